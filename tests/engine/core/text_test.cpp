#include "engine/core/text.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

#include "engine/core/global.h"
#include "engine/core/log.h"

namespace play {
namespace {

TEST(Text, NumbersHaveTheShortestDigitsAndNoExponent) {
  EXPECT_EQ(ToString(-42), "-42");
  EXPECT_EQ(ToString(std::numeric_limits<std::int64_t>::min()), "-9223372036854775808");
  EXPECT_EQ(ToString(true) + ToString(false), "TrueFalse");
  EXPECT_EQ(ToString(20.0f), "20");
  EXPECT_EQ(ToString(0.4567f), "0.4567");
  EXPECT_EQ(ToString(12345678.0f), "12345678");
  EXPECT_EQ(ToString(0.1), "0.1");
  EXPECT_EQ(ToString(1e-7), "0.0000001");
  EXPECT_EQ(ToString(1e20), "100000000000000000000");
  for (const double number : {std::numeric_limits<double>::max(), std::numeric_limits<double>::denorm_min(), 1 / 3.0})
    EXPECT_EQ(ParseDouble(ToString(number)), number);
  EXPECT_EQ(ParseFloat(ToString(std::numeric_limits<float>::denorm_min())), std::numeric_limits<float>::denorm_min());
}

TEST(Text, ReadsNumbersStrictly) {
  struct {
    std::string_view text;
    std::optional<int> number;
    std::optional<float> fraction;
  } cases[] = {
      {"12", 12, 12.0f},
      {" +12\n", 12, 12.0f},
      {"-0012", -12, -12.0f},
      {"2147483647", 2147483647, 2147483648.0f},
      {"2147483648", {}, 2147483648.0f},
      {"1.5", {}, 1.5f},
      {".5", {}, 0.5f},
      {"-2.5E-1", {}, -0.25f},
      {"", {}, {}},
      {" ", {}, {}},
      {"+", {}, {}},
      {"-", {}, {}},
      {"+-1", {}, {}},
      {"--1", {}, {}},
      {"- 1", {}, {}},
      {"1 2", {}, {}},
      {"1,000", {}, {}},
      {"0x10", {}, {}},
      {"12a", {}, {}},
      {"nan", {}, {}},
      {"-inf", {}, {}},
      {"1e99", {}, {}},
      {"1,5", {}, {}},
      {".", {}, {}},
  };
  for (const auto& [text, number, fraction] : cases) {
    EXPECT_EQ(ParseInt(text), number) << text;
    EXPECT_EQ(ParseFloat(text), fraction) << text;
  }
  EXPECT_EQ(ParseLong("-9223372036854775808"), std::numeric_limits<std::int64_t>::min());
  EXPECT_EQ(ParseLong("9223372036854775808"), std::nullopt);
  EXPECT_EQ(ParseBool(" tRUE "), true);
  EXPECT_EQ(ParseBool("False"), false);
  EXPECT_EQ(ParseBool("1"), std::nullopt);
}

TEST(Text, FormatFollowsTheFormatOfEachSlot) {
  struct {
    std::string_view text;
    FormatArgument value;
    std::string_view expected;
  } cases[] = {
      {"{0}", 0.25f, "0.25"},
      {"<{0}>", "a{0}b", "<a{0}b>"},
      {"{0}", true, "True"},
      {"{0:D2}", 5, "05"},
      {"{0:D2}", 123, "123"},
      {"{0:D2}", -5, "-05"},
      {"{0:000}", 7, "007"},
      {"{0:000}", 1234, "1234"},
      {"{0:000}", 6.5, "007"},
      {"{0:F2}", 59.999f, "60.00"},
      {"{0:F2}", 3, "3.00"},
      {"{0:F2}", 1.005, "1.01"},
      {"{0:F2}", -0.001, "0.00"},
      {"{0:F0}", 2.5, "3"},
      {"{0:F2}", 999.995, "1000.00"},
      {"{0:N}", 1234.5, "1,234.50"},
      {"{0:N0}", -1234567, "-1,234,567"},
      {"{0:N}", 999.999, "1,000.00"},
      {"{0:0.####}", 0.5, "0.5"},
      {"{0:0.####}", 3.0, "3"},
      {"{0:0.####}", 1.23456, "1.2346"},
      {"{0:#,###0}", 0, "0"},
      {"{0:#,###0}", 999, "999"},
      {"{0:#,###0}", 1234567, "1,234,567"},
      {"{0:0.0#}", 2, "2.0"},
      {"{0:#.##}", 0.5, ".5"},
  };
  for (const auto& [text, value, expected] : cases) EXPECT_EQ(Format(text, {value}), expected) << text;
  EXPECT_EQ(Format("{0}:{1:D2}:{2:D2} {3}", 26, 3, 9, "left"), "26:03:09 left");
  EXPECT_EQ(Format("{1}{0}{1}", 1, 2), "212");
}

TEST(Text, FormatLeavesWhatItCannotFillAndSaysSoOnce) {
  GlobalBase::ResetAll();
  const auto count = [] { return LogLines().size(); };
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Format("{0} of {1}", 3), "3 of {1}");
  ASSERT_EQ(count(), 1u);
  EXPECT_NE(LogLines().back().text.find("{1}"), std::string::npos);

  EXPECT_EQ(Format("{0:D2}", 1.5), "{0:D2}");
  EXPECT_EQ(Format("{0:huge}", 1), "{0:huge}");
  EXPECT_EQ(Format("{0:F999999999}", 1), "{0:F999999999}");
  EXPECT_EQ(Format("{99999999999}", 1), "{99999999999}");
  const std::size_t braces = count();
  for (const std::string_view text : {"", "{", "}", "{}", "a {b} {", "{0", "{ {"}) EXPECT_EQ(Format(text, 1), text);
  EXPECT_EQ(Format("{{0}}", 1), "{1}");
  EXPECT_EQ(count(), braces);
}

TEST(Text, LetterCaseFollowsUnicode) {
  struct {
    std::string_view lower, upper;
  } cases[] = {{"straße i", "STRAßE I"},
               {"éàœ ÿ", "ÉÀŒ Ÿ"},
               {"ąćęłńśźż", "ĄĆĘŁŃŚŹŻ"},
               {"привет ё", "ПРИВЕТ Ё"},
               {"αθήνα", "ΑΘΉΝΑ"},
               {"ѐѡ ԁ", "ЀѠ Ԁ"},
               {"ǆ", "Ǆ"},
               {"ᾳ", "ᾼ"},
               {"𐐨", "𐐀"},
               {"ⓐ ａ", "Ⓐ Ａ"},
               {"日本 123", "日本 123"},
               {"დ", "Დ"}};
  for (const auto& [lower, upper] : cases) {
    EXPECT_EQ(ToUpper(lower), upper);
    EXPECT_EQ(ToLower(upper), lower);
  }
  EXPECT_EQ(ToUpper("ıſςµ"), "ISΣΜ");
  EXPECT_EQ(ToUpper("Straße"), "STRAßE");
  EXPECT_EQ(ToLower("İẞK"), "ißk");

  EXPECT_EQ(ToTitleCase("the QUICK fox's ǆ-éclair, d’or (again)"), "The Quick Fox's ǅ-Éclair, D’or (Again)");
  EXPECT_TRUE(EqualIgnoringCase("Prefabs/ÉCRAN", "prefabs/écran"));
  EXPECT_FALSE(EqualIgnoringCase("abc", "abcd"));
}

TEST(Text, CharactersAreCountedAndBoundsChecked) {
  const std::string text = "aé日😀";
  EXPECT_EQ(CharacterCount(text), 4u);
  EXPECT_EQ(CharacterAt(text, 3), U'😀');
  EXPECT_THROW(CharacterAt(text, 4), std::out_of_range);
  EXPECT_EQ(Substring(text, 1, 2), "é日");
  EXPECT_EQ(Substring(text, 2), "日😀");
  EXPECT_EQ(Substring(text, 4), "");
  EXPECT_THROW(Substring(text, 5), std::out_of_range);
  EXPECT_EQ(EncodeUtf8(DecodeUtf8(text)), text);
  EXPECT_EQ(EncodeUtf8(char32_t{0xD800}), "\uFFFD");
}

TEST(Text, RepairsWhatIsNotUtf8) {
  struct {
    std::string_view damaged, repaired;
  } cases[] = {
      {"fine é日😀", "fine é日😀"},
      {"a\x80z", "a\uFFFDz"},        // a continuation byte without its first byte
      {"\xE6\x97", "\uFFFD"},        // cut off
      {"\xE6\x97z", "\uFFFDz"},      // the next character is not swallowed
      {"\xC0\xAF", "\uFFFD\uFFFD"},  // "/", encoded in two bytes
      {"\xE0\x80\xAF", "\uFFFD\uFFFD\uFFFD"},
      {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // half a surrogate pair
      {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond Unicode
      {"\xFF", "\uFFFD"},
  };
  for (const auto& [damaged, repaired] : cases) EXPECT_EQ(ToValidUtf8(damaged), repaired);
}

TEST(Text, SplitsTrimsAndJoins) {
  using Pieces = std::vector<std::string>;
  EXPECT_EQ(Split(",a,,b,", ','), (Pieces{"", "a", "", "b", ""}));
  EXPECT_EQ(Split("", ','), Pieces{""});
  EXPECT_EQ(Split("a\r\n\r\nb\n", "\r\n"), (Pieces{"a", "", "b\n"}));
  EXPECT_EQ(Trim("\t\u3000 a b\u00A0\n"), "a b");
  EXPECT_EQ(Trim(" \n "), "");
  EXPECT_EQ(Join(Pieces{"a", "", "b"}, ", "), "a, , b");
  EXPECT_EQ(Join(std::vector<int>{1, -2}, ","), "1,-2");
  EXPECT_EQ(Join(std::vector<bool>{true, false}, ","), "True,False");
  EXPECT_EQ(Join(Pieces{}, ","), "");
}

}  // namespace
}  // namespace play

/*
 * Checks the game's texts in two ways. One test reads the real locale files and compares each
 * language with the list of keys and with the slots of the English texts. The others write small
 * files into a test folder, in the bracket format or as comma-separated rows, and check how a
 * language is loaded, switched and refused, and which texts stay readable after an error. The last
 * test feeds the row reader directly.
 */
#include "game/data/strings.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "engine/content/folder.h"
#include "engine/core/text.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/data/csv_reader.h"
#include "game/data/language_key.h"
#include "game/data/string_utility.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

/// The slots of a text that the game fills in, such as {0} and {1}.
std::multiset<std::string> Slots(const std::string& text) {
  // A multiset ignores the order, which differs between languages, but still notices a slot that
  // is used twice in one text and once in the other.
  std::multiset<std::string> slots;
  // In "Run {0} m" the braces are at 4 and 6, so 6 + 1 - 4 = 3 characters are taken: "{0}".
  for (std::size_t open = 0; (open = text.find('{', open)) != std::string::npos; ++open)
    slots.insert(text.substr(open, text.find('}', open) + 1 - open));
  return slots;
}

/// Returns the texts of one language, and adds whatever is wrong with their keys to `faults`.
std::map<LanguageKey, std::string> TextsOf(const std::string& language, std::vector<std::string>& faults) {
  std::map<LanguageKey, std::string> texts;
  const std::string file = ReadContentText("Text/" + language + "_locale.txt");
  std::string_view key, text;
  // Each call fills in the next key and text and returns where to go on; a negative position ends
  // the loop.
  for (std::ptrdiff_t at = 0;
       (at = StringUtility::GetNextKeyValuePair(file, static_cast<std::size_t>(at), key, text)) >= 0;) {
    const std::optional<LanguageKey> known = FromName<LanguageKey>(key);
    if (!known || known == LanguageKey::NULL_)
      faults.push_back(language + " has a text for " + std::string(key) + ", which isn't a key");
    else if (!texts.emplace(*known, text).second) faults.push_back(language + " has two texts for " + std::string(key));
  }
  return texts;
}

TEST(Strings, EveryLanguageHasEveryText) {
  // Faults are collected rather than asserted one by one, so a single failure lists them all.
  std::vector<std::string> faults;
  const std::map<LanguageKey, std::string> english = TextsOf("English", faults);
  for (const auto& [code, name] : allLanguages) {
    const std::string language(name);
    std::map<LanguageKey, std::string> texts = TextsOf(language, faults);
    for (const LanguageKey key : EnumValues<LanguageKey>()) {
      if (key == LanguageKey::NULL_) continue;
      // The index operator adds an empty text for a key that isn't there, so a missing text and an
      // empty one are reported alike.
      if (texts[key].empty()) faults.push_back(language + " has no text for " + ToString(key));
      else if (english.contains(key) && Slots(texts[key]) != Slots(english.at(key)))
        faults.push_back(language + " fills other slots than English in " + ToString(key));
    }
  }
  EXPECT_EQ(Join(faults, "\n"), "");
}

class StringFiles : public testing::Test {
 protected:
  TestContent content;

  /// A file with every text. A text is "text of KEY" unless `others` has another one.
  static std::string Whole(const std::map<std::string, std::string>& others = {}) {
    // This line stands before the first bracket and must not end up in any text.
    std::string file = "A note before the first text.\n";
    for (const LanguageKey key : EnumValues<LanguageKey>()) {
      if (key == LanguageKey::NULL_) continue;
      const auto other = others.find(ToString(key));
      file += "[" + ToString(key) + "] " + (other == others.end() ? "text of " + ToString(key) : other->second) + "\n";
    }
    return file;
  }
};

TEST_F(StringFiles, AreReadAtTheFirstTextAndAtEachSwitch) {
  // The line break inside the text is kept, the spaces at its end are not.
  content.Write("Text/English_locale.txt", Whole({{"TAP_TO_PLAY", "Tap\nto run  "}}));
  content.Write("Text/German_locale.txt", Whole({{"TAP_TO_PLAY", "Lauf \\[jetzt\\]!"}}));
  // No language has been set: the first Get loads English by itself.
  EXPECT_EQ(Strings::Get(LanguageKey::TAP_TO_PLAY), "Tap\nto run");
  EXPECT_EQ(Strings::Language(), "english");
  Strings::SetLanguage("German");
  // A key given as a string is found whatever its case, and the backslashes stay in the text.
  EXPECT_EQ(Strings::Get("tap_to_play"), "Lauf \\[jetzt\\]!");
  EXPECT_EQ(Strings::Get(LanguageKey::CHARACTERS_INVENTOR), "text of CHARACTERS_INVENTOR")
      << "the text after an escaped bracket was lost";
  EXPECT_EQ(Strings::Get(""), "");
  EXPECT_FALSE(Strings::Exists("TAP_TO_SLEEP"));
  EXPECT_THROW(Strings::Get("TAP_TO_SLEEP"), std::invalid_argument);
}

TEST_F(StringFiles, ThatAreFaultyLeaveTheRestReadable) {
  content.Write("Text/English_locale.txt", Whole());
  content.Write("Text/German_locale.txt", "[TAP_TO_PLAY] Lauf!");
  content.Write("Text/French_locale.txt", Whole() + "[NULL] rien");
  Strings::SetLanguage("English");

  // There is no such file, so the switch fails before it touches the current language and its
  // texts.
  EXPECT_THROW(Strings::SetLanguage("Klingon"), std::runtime_error);
  EXPECT_EQ(Strings::Language(), "English");
  EXPECT_EQ(Strings::Get(LanguageKey::TAP_TO_PLAY), "text of TAP_TO_PLAY");

  try {
    Strings::SetLanguage("German");
    // Reached only when the switch didn't throw. The try block is there because the message is
    // checked too.
    ADD_FAILURE() << "nothing has reported that texts are missing";
  } catch (const std::runtime_error& error) {
    EXPECT_STREQ(error.what(), "Strings.Load: String not set for UPGRADE_SCREEN_SINGLE_USE");
  }
  // The switch has thrown, but the one text that the file does have was loaded.
  EXPECT_EQ(Strings::Get(LanguageKey::TAP_TO_PLAY), "Lauf!");
  EXPECT_THROW(Strings::SetLanguage("French"), std::runtime_error);
}

TEST_F(StringFiles, AreReadToTheEndWhenAKeyHasNoNameInTheCode) {
  // The unknown key comes first: a reader that stopped there would lose every other text.
  content.Write("Text/English_locale.txt", "[MY_NEW_TEXT] Hello\n" + Whole());
  try {
    Strings::SetLanguage("English");
    ADD_FAILURE() << "nothing has reported the key";
  } catch (const std::invalid_argument& error) {
    EXPECT_STREQ(error.what(), "there is no text with the key MY_NEW_TEXT: a new key also needs its name in "
                               "game/data/language_key.h");
  }
  EXPECT_EQ(Strings::Get(LanguageKey::TAP_TO_PLAY), "text of TAP_TO_PLAY");
}

TEST_F(StringFiles, CanBeRowsWithCommas) {
  // The first row has a comma and doubled quotes inside a quoted field; the second has no key and
  // is skipped.
  content.Write("CSV/English_locale.csv", "TAP_TO_PLAY,\"Tap, then \"\"run\"\"\"\r\n,a note\r\nBP_CLOSE,Close\r\n");
  content.Write("CSV/German_locale.csv", "tap_to_play,Lauf!");
  // The format decides which file the next switch reads, so it is set first.
  Strings::SetDocumentFormat(Strings::DocumentFormat::CSV);
  Strings::SetLanguage("English");
  EXPECT_EQ(Strings::Get(LanguageKey::TAP_TO_PLAY), "Tap, then \"run\"");
  EXPECT_EQ(Strings::Get(LanguageKey::BP_CLOSE), "Close");
  EXPECT_EQ(Strings::Get(LanguageKey::BP_NAME), "BP_NAME") << "a missing text shows its key";
  EXPECT_FALSE(Strings::HasText(LanguageKey::BP_NAME));
  // Unlike in Get, a key in a file has to match in case.
  EXPECT_THROW(Strings::SetLanguage("German"), std::invalid_argument);
}

TEST(CSVReader, SplitsRowsIntoFields) {
  // Each pair is the input and the expected rows, with fields joined by | and rows by a slash.
  // Blank lines give no row, and a quote that is never closed gives no rows at all.
  const std::pair<const char*, const char*> cases[] = {
      {"a,b\nc", "a|b / c"},
      {"\r\n\r\na,b\r\n\r\nc,d\r\n", "a|b / c|d"},
      {"a,\nb,c", "a| / b|c"},  // an empty translation doesn't swallow the next row
      {"a,\"\"\nb", "a| / b"},
      {"a,\"x,y\",b", "a|x,y|b"},
      {"a,\"x\",\nb", "a|x| / b"},
      {"a,\"x \"\"y\"\"\"\nb", "a|x \"y\" / b"},
      {"a,\"one\ntwo\"\nb", "a|one\ntwo / b"},
      {"a,one\\ntwo", "a|one\ntwo"},
      {"a,\"never closed\nb", ""},
      {"", ""},
  };
  for (const auto& [text, expected] : cases) {
    // The reader returns null after the last row.
    CSVReader reader(text);
    std::vector<std::string> rows;
    while (const std::vector<std::string>* row = reader.ReadLine()) rows.push_back(Join(*row, "|"));
    EXPECT_EQ(Join(rows, " / "), expected) << text;
  }
}

}  // namespace
}  // namespace play

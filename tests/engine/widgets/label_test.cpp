/*
 * Checks how a label turns a string into lines, glyphs and positions: fitting into its size,
 * breaking by script, markup, translation, broken input, other scripts, direction and missing
 * fonts. Nothing is drawn; the tests ask the label for its measures, shown text and caret
 * rectangles. Most labels come from Write, and Lines and the lambda in ArabicAndHebrewRunToTheLeft
 * rebuild from the rectangles what a reader would see. The Font tests replace the content folder
 * first and make their label afterwards, so that it meets the fonts.json written there.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/text/text_layout.h"
#include "tests/engine/content/test_content.h"
#include "tests/engine/widgets/screens.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

// A width of 0 sets no limit, a height of 0 lets the label grow, and 0 lines allow as many as
// needed. The lambda holds its values by reference, so Add has to run it before Write returns.
// Expected widths and heights below rest on the font size of 40.
Label& Write(Screens& screens, std::string text, glm::ivec2 size = {0, 0}, int lines = 0) {
  return MakeObject("label", &screens.root).Add<Label>([&](Label& label) {
    label.text = std::move(text);
    label.size = size;
    label.lines = lines;
    label.fontSize = 40;
  });
}

/// The label's text, with "|" wherever a new line begins.
std::string Lines(const Label& label) {
  // Finds the breaks by the caret: when its middle lies lower than for the character before, a new
  // line has begun. A space at a break stays at the end of its line. It suits texts without tags,
  // because caret positions count tags and the shown text has none.
  std::string lines;
  const std::string shown = label.shownText();
  const int count = static_cast<int>(CharacterCount(shown));
  float height = 0;
  for (int i = 0; i < count; ++i) {
    const float y = label.CaretRectangle(i).center().y;
    if (i > 0 && y < height) lines += '|';
    height = y;
    lines += EncodeUtf8(CharacterAt(shown, static_cast<std::size_t>(i)));
  }
  return lines;
}

TEST(Label, TheSizeDecidesTheFit) {
  Screens screens;
  const std::string text = "Collect five hundred coins in one run";
  const Label& free = Write(screens, text);
  EXPECT_EQ(free.lineCount(), 1);
  EXPECT_EQ(free.height(), 40);
  EXPECT_GT(free.width(), 600);
  EXPECT_EQ(Write(screens, "one\ntwo").lineCount(), 2);

  const Label& grows = Write(screens, text, {300, 0});
  EXPECT_EQ(grows.width(), 300);
  // The first line takes the font size of 40 and each further one 50, so 140 means three lines.
  EXPECT_EQ(grows.height(), 40 + 2 * 50);
  EXPECT_EQ(grows.shrunkTo(), 1);

  // Three lines would need 140 and only 80 are there, so the letters shrink, but not yet to the
  // limit of one half.
  const Label& shrinks = Write(screens, text, {300, 80});
  EXPECT_EQ(shrinks.height(), 80);
  EXPECT_LT(shrinks.shrunkTo(), 1);
  EXPECT_GT(shrinks.shrunkTo(), 0.5f);
  EXPECT_FALSE(shrinks.truncated());

  // Three times the text in a single low line doesn't fit at half size either. Shrinking stops
  // there and the rest is cut off.
  const Label& truncated = Write(screens, text + ". " + text + ". " + text, {200, 40});
  EXPECT_EQ(truncated.shrunkTo(), 0.5f);
  EXPECT_TRUE(truncated.truncated());

  // Here the limit of one half gives way, since leaving digits out would change the value.
  const Label& number = Write(screens, "1,234,567", {40, 40}, 1);
  EXPECT_LT(number.shrunkTo(), 0.5f);
  EXPECT_FALSE(number.truncated()) << "it would be another number";

  EXPECT_EQ(Write(screens, text, {300, 200}, 1).lineCount(), 1);
  EXPECT_LE(Write(screens, text, {300, 200}, 2).lineCount(), 2);
  // The height is free, but more lines don't help a single word that is too wide, so it shrinks
  // instead.
  const Label& word = Write(screens, "Geschwindigkeitsbegrenzung", {400, 0});
  EXPECT_EQ(word.lineCount(), 1) << "a word is never broken";
  EXPECT_LT(word.shrunkTo(), 1);
}

TEST(Label, BreaksAsItsScriptDoes) {
  Screens screens;
  struct Case {
    std::string text;
    int width;
    std::string lines;
  };
  // The widths go with letters of size 40, where a Chinese or Japanese sign is about 40 wide. So
  // 140 has room for three signs, but the opening bracket would be the third and moves down to
  // what it encloses. Likewise a dash, comma or full stop doesn't begin a line, and a number stays
  // with its sign or unit.
  for (const Case& each :
       std::vector<Case>{{"well-known words", 120, "well-|known |words"},
                         {"at -5 degrees", 100, "at -5 |degrees"},
                         {"no word stays alone here", 340, "no word stays |alone here"},
                         {"Проведите вверх — и прыжок!", 400, "Проведите |вверх — и прыжок!"},
                         {"コインを集める。はい", 280, "コインを|集める。はい"},
                         {"走れ「今」すぐに", 140, "走れ|「今」|すぐに"},
                         {"チャンスをつかめ", 80, "チャ|ンス|をつ|かめ"},
                         {"走りながら回タップで乗れます", 340, "走りながら|回タップで|乗れます"},
                         {"收集500枚金币", 160, "收集|500枚|金币"},
                         {"达到240,000分开放", 320, "达到240,000分|开放"},
                         {"一跃跳上火车，反正楼梯也关着。", 360, "一跃跳上火车，|反正楼梯也关着。"}}) {
    const Label& label = Write(screens, each.text, {each.width, 0});
    EXPECT_EQ(Lines(label), each.lines) << label.shrunkTo();
  }
  // Two lines at full size need 90 and there are 60, so shrinking can't be avoided, and the word
  // still has to stay whole.
  EXPECT_EQ(Lines(Write(screens, "シーズンは終わりました", {260, 60})), "シーズンは|終わりました")
      << "It shrinks anyway.";
  EXPECT_EQ(Lines(Write(screens, "走りながら2回タップで乗れます。", {370, 100})), "走りながら2回|タップで乗れます。")
      << "A foreign word is broken only as a last resort.";
  // A zero-width space marks a place where the word may be broken. It takes no room, but it is
  // still a character of the shown text.
  EXPECT_EQ(Lines(Write(screens, "スコア\u200bブースト +5", {300, 100})), "スコア\u200b|ブースト +5")
      << "unless the word says where";
}

TEST(Label, ReadsItsMarkup) {
  Screens screens;
  struct Case {
    std::string text, shown;
  };
  // Tags that are understood vanish from the shown text. What only looks like one stays as
  // written: a [b] that is never closed, a [-] without a colour before it, or six characters that
  // aren't all hexadecimal. Escaped text keeps its brackets while tags after it still work.
  for (const Case& each :
       std::vector<Case>{{"[234A7D]Reach [EC7500]500[-] m[-]", "Reach 500 m"},
                         {"[b]fat[/b] [i]lean[/i] [u]low[/u] [s]out[/s]", "fat lean low out"},
                         {"[url=https://a.b/c]here[/url]", "here"},
                         {"[b]open and [x] and [ and [-] and [12345G]", "[b]open and [x] and [ and [-] and [12345G]"},
                         {Label::EscapeMarkup("[ff0000]Max[-]") + "[00ff00]![-]", "[ff0000]Max[-]!"}})
    EXPECT_EQ(Write(screens, each.text).shownText(), each.shown);
  Label& plain = Write(screens, "[ff0000]Max[-]");
  plain.markup = false;
  EXPECT_EQ(plain.shownText(), "[ff0000]Max[-]");
}

TEST(Label, PositionsCountTheTagsToo) {
  Screens screens;
  const Label& label = Write(screens, "[b]ab[/b] [url=x]cd[/url]");
  const Rectangle box = label.rectangle();
  // Tags count as characters here: [b] takes 0 to 2, so the first letter is at 3, and the whole
  // string has 25. A point beyond either end gives the nearest position there, and positions
  // within a tag share the place of the letter that follows.
  EXPECT_EQ(label.CaretPositionAt({box.low.x - 5, 0}), 3);
  EXPECT_EQ(label.CaretPositionAt({box.high.x + 5, 0}), 25);
  EXPECT_EQ(label.CaretRectangle(0).low.x, label.CaretRectangle(3).low.x);
  EXPECT_EQ(label.LinkAt({box.high.x - 5, 0}), "x");
  EXPECT_EQ(label.LinkAt({box.low.x + 5, 0}), "");
  ASSERT_EQ(label.SelectionRectangles(3, 5).size(), 1u);
  // The ends of a selection may come in either order. One that crosses a line break gets a
  // rectangle for each line.
  EXPECT_NEAR(label.SelectionRectangles(5, 3)[0].high.x, label.CaretRectangle(5).low.x, 0.01f);
  EXPECT_EQ(Write(screens, "one\ntwo").SelectionRectangles(1, 6).size(), 2u);
}

TEST(Label, KeysFollowTheLanguageAndWrittenTextsStay) {
  Screens screens;
  std::string language = "en";
  *Label::translate = [&](const std::string& key) -> std::optional<std::string> {
    if (key == "PLAY") return language == "en" ? "Play" : "Spielen";
    return {};
  };
  const auto keyed = [&](const std::string& key) -> Label& {
    return MakeObject("label", &screens.root).Add<Label>([&](Label& label) { label.key = key; });
  };
  Label &shown = keyed("PLAY"), &hidden = keyed("PLAY"), &written = keyed("PLAY"), &direct = keyed("PLAY");
  EXPECT_EQ(shown.text, "Play");
  // A key without a translation is shown itself.
  EXPECT_EQ(keyed("NOBODY").shownText(), "NOBODY");
  Label& late = keyed("NOBODY");
  late.key = "PLAY";
  EXPECT_EQ(late.shownText(), "Play");
  hidden.object().SetActive(false);
  // Text set by SetText or by assignment takes the place of the key's text, so a change of
  // language must leave it alone.
  written.SetText("48,260");
  direct.text = "7";
  const int before = shown.width();

  language = "de";
  // The labels that are switched on have their new text and width when this returns. The hidden
  // one catches up when it is switched on.
  Label::TranslateAll();
  EXPECT_EQ(shown.shownText(), "Spielen");
  EXPECT_GT(shown.width(), before) << "in the same call";
  EXPECT_EQ(written.shownText(), "48,260");
  EXPECT_EQ(direct.shownText(), "7");
  hidden.object().SetActive(true);
  EXPECT_EQ(hidden.shownText(), "Spielen");
}

TEST(Label, TabularDigitsKeepTheWidth) {
  Screens screens;
  Label& label = Write(screens, "111");
  // A 1 is usually narrower than an 8 or a 0. With digits of equal width a running counter doesn't
  // jitter.
  label.tabularDigits = true;
  const int width = label.width();
  label.SetText("808");
  EXPECT_EQ(label.width(), width);
}

TEST(Label, SurvivesWhateverIsWritten) {
  Screens screens;
  // Both bytes are invalid in UTF-8, and each one becomes a replacement character of three bytes.
  EXPECT_EQ(Write(screens, "a\xff\xfe z").shownText(), "a\xef\xbf\xbd\xef\xbf\xbd z");
  // A tab becomes a space, and the other control characters vanish, except for the line break.
  EXPECT_EQ(Write(screens, "a\tb\r\nc\x01\x7f\u0085").shownText(), "a b\nc");
  EXPECT_EQ(Write(screens, "").width(), 0);
  // A position beyond the end is allowed and gives a caret without width.
  EXPECT_EQ(Write(screens, "").CaretRectangle(3).size().x, 0);
  std::string endless;
  // This makes 250,000 characters, of which the label may keep fewer than 2000 bytes: what can't
  // show must not cost anything.
  for (int i = 0; i < 50000; ++i) endless += "word ";
  const Label& label = Write(screens, endless, {200, 100});
  EXPECT_TRUE(label.truncated());
  EXPECT_LT(label.shownText().size(), 2000u) << "only what can show";
  EXPECT_EQ(Write(screens, "\xf3\xa0\x80\xa0?").lineCount(), 1);
}

TEST(Label, ShowsNamesInOtherScriptsAndLeavesUnknownSignsOut) {
  Screens screens;
  for (const char* name :
       {"สมชาย", "محمد", "דוד",   "अमित", "ரவி",  "김민준", "አበበ",  "བསོད་ནམས", "އަހުމަދު", "𞤀𞤸𞤥𞤢𞤣",  "ᱥᱚᱱᱟ",   "ꯇꯣꯝꯕ",
        "ꦧꦸꦢꦶ",    "ᬫᬤᬾ",  "ᮃᮞᮦᮕ᮪", "𐴀𐴞𐴕",  "ᏍᏏᏉᏯ", "ܐܫܘܪ",   "𑄌𑄋𑄴𑄟𑄳𑄦", "ᠪᠠᠲᠤ",    "ꆈꌠ", "Αλέξης", "Ana 🔥", "★ Jo ♥"}) {
    TextLayout layout;
    layout.Update({.text = name});
    const int letters = static_cast<int>(layout.markup().characters.size());
    // The second value for the last letter is the end of the glyphs to look at. Index 0 is the one
    // that fonts reserve for a missing character, so finding it means that no font has the letter.
    EXPECT_GT(layout.GlyphsOf(letters - 1).second, 0) << name;
    for (int i = 0; i < layout.GlyphsOf(letters - 1).second; ++i) EXPECT_NE(layout.glyph(i).index, 0u) << name;
  }
  const int width = Write(screens, "Jo").width();
  // Signs without a glyph take no room at all, so the name is as wide as without them. An unknown
  // letter, below, is shown as a box because leaving it out would change the word.
  for (const char* unknown : {"Jo\U0001f970", "Jo\U0001f3fd", "Jo\u200d\ufe0f"})
    EXPECT_EQ(Write(screens, unknown).width(), width) << unknown;
  EXPECT_GT(Write(screens, "Joᚠ").width(), width) << "a letter without a font is a box";
}

TEST(Label, ArabicAndHebrewRunToTheLeft) {
  Screens screens;
  const auto order = [&](const std::string& text) {
    const Label& label = Write(screens, text);
    // The map sorts the letters by the middle of their rectangles, so walking through it reads
    // them from left to right as they are seen.
    std::map<float, std::string> letters;
    const int count = static_cast<int>(CharacterCount(text));
    for (int i = 0; i < count; ++i)
      letters[label.SelectionRectangles(i, i + 1)[0].center().x] =
          EncodeUtf8(CharacterAt(text, static_cast<std::size_t>(i)));
    std::string visible;
    for (const auto& [x, letter] : letters) visible += letter;
    return visible;
  };
  EXPECT_EQ(order("אבג"), "גבא");
  // The first letter decides the direction of the line. Here it is Latin, so the line runs to the
  // right, but the number after the Hebrew word is placed on its left, with its own digits in
  // their usual order. In the next text it is Hebrew, and the parts change sides.
  EXPECT_EQ(order("Max אבג 12!"), "Max 12 גבא!");
  EXPECT_EQ(order("אב Max גד"), "דג Max בא");
  const Label& name = Write(screens, "אבג");
  // In a word that runs to the left, position 0 is at the right edge and the last position at the
  // left one.
  EXPECT_GT(name.CaretRectangle(0).center().x, name.CaretRectangle(3).center().x);
  EXPECT_EQ(name.CaretPositionAt({name.rectangle().high.x, 0}), 0);
  EXPECT_EQ(name.CaretPositionAt({name.rectangle().low.x, 0}), 3);
}

TEST(Font, AMissingFileIsNamedAndTheNextOneStandsIn) {
  TestContent content;
  content.Write("kit/fonts.json", R"({"display": {"files": [
    {"file": "nowhere/Nobody.ttf", "package": "fonts-nobody"},
    {"file": "truetype/open-sans/OpenSans-ExtraBold.ttf", "package": "fonts-open-sans"}]}})");
  // The first file of the list doesn't exist, so the width must come from the second. The error
  // names the package to install, which is what helps whoever reads it.
  Label& label = MakeObject("label").Add<Label>([](Label& made) { made.text = "Seen"; });
  EXPECT_GT(label.width(), 20);
  EXPECT_NE(content.Errors().find("fonts-nobody"), std::string::npos);
}

TEST(Font, WithoutAnyFileLabelsAreEmptyAndAllElseWorks) {
  ExpectError("Nobody.ttf is missing");
  TestContent content;
  content.Write("kit/fonts.json",
                R"({"display": {"files": [{"file": "nowhere/Nobody.ttf", "package": "fonts-nobody"}]}})");
  Label& label = MakeObject("label").Add<Label>([](Label& made) { made.text = "Unseen\nlines"; });
  EXPECT_EQ(label.width(), 0);
  EXPECT_EQ(label.CaretRectangle(3).size().x, 0);
  // Lines are counted from the line break in the text, so the count is right even without a single
  // glyph.
  EXPECT_EQ(label.lineCount(), 2);
}

}  // namespace
}  // namespace play

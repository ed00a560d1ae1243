/*
 * Runs the layout check on one deliberately broken layout and compares its whole report. The test
 * first sets up a content folder of its own with the real kit, then writes texts and a layout in
 * which each child breaks a rule, and finally calls CheckLayout. The order matters, because the
 * check reads its styles, sprites, sounds and texts from that folder.
 */
#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "engine/widgets/preview/layout_check.h"
#include "engine/widgets/preview/layout_preview.h"
#include "tests/engine/content/test_content.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

TEST(LayoutCheck, ReportsEverythingAtOnce) {
  // Has to be read before TestContent is made: from then on ContentFolder() names the test's own
  // folder, which is the target of the copies.
  const std::filesystem::path real = ContentFolder();
  TestContent content;
  for (const char* folder : {"kit", "sprites", "materials"})
    std::filesystem::copy(real / folder, std::filesystem::path(ContentFolder()) / folder,
                          std::filesystem::copy_options::recursive);
  // The folder must exist before the sound is copied; otherwise the copy would become a file named
  // sounds.
  std::filesystem::create_directory(ContentFolder() + "/sounds");
  std::filesystem::copy(real / "sounds/button.ogg", ContentFolder() + "/sounds");
  // Written after the kit is copied, so it replaces the real texts. LONG fits its label in English
  // and is too long in German and Russian, so the report must name just these two.
  content.Write("kit/texts.json",
                R"({ "LONG": { "en": "Short", "de": "Unübersehbar lang", "ru": "Очень длинный текст" } })");
  // Some children break two rules: title has its own font size and letters that shrink, while
  // small is silent and smaller than 88 × 88. Cover reaches from -30 to 70 and comes later, so it
  // takes the touch at 0, the middle of covered.
  content.Write("Prefabs/Broken.json", R"({
    "Panel": {},
    "children": {
      "title": { "Label": { "key": "LONG", "style": "text", "size": [150, 40], "fontSize": 30 } },
      "tiny": { "position": [0, 100], "Label": { "text": "a ᚠ", "style": "text", "size": [150, 40], "color": "FF0000" } },
      "Ok": { "position": [-400, 300], "template": "kit/YesButton", "children": { "text": { "Label": "MISSING" } } },
      "small": { "position": [0, -300], "Sprite": { "sprite": "chip_go", "size": [60, 60] }, "TouchArea": {}, "Button": {} },
      "unseen": { "position": [200, -300], "Widget": { "size": [100, 100] }, "TouchArea": {}, "Button": { "sound": "sounds/button" } },
      "pale": { "position": [0, 200], "Label": { "text": "a", "size": [150, 40] } },
      "covered": { "position": [0, -450], "template": "kit/YesButton" },
      "cover": { "position": [20, -450], "Widget": { "size": [100, 100] }, "TouchArea": {} }
    } })");
  // One comparison covers wording, number and order, so an additional complaint fails as well as a
  // lost one. The report goes by kind of rule and not by child, which is why tiny and title turn
  // up twice, apart from each other. The kit is the real one, so a change to its styles or to
  // YesButton can alter this result.
  EXPECT_EQ(
      Join(CheckLayout("Prefabs/Broken", MakeScreenRoot()), "\n"),
      "Prefabs/Broken.json: title: Label.fontSize belongs in a style: use one that has it, or add one to content/kit/styles.json\n"
      "Prefabs/Broken.json: tiny: Label.color is a colour in numbers: use a name of the palette in content/kit/styles.json\n"
      "Prefabs/Broken.json: Ok/text: there is no text \"MISSING\": add it to the texts or correct the key\n"
      "Prefabs/Broken.json: small: its tap is silent: give it \"Button\": { \"sound\": … }\n"
      "Prefabs/Broken.json: unseen: its press isn't seen: give its Button a \"target\" that shows something, or bind \"pressed\"\n"
      "Prefabs/Broken.json: tiny: no font has the character \"\u16a0\"\n"
      "Prefabs/Broken.json: pale: it has no style, so it is white on paper: give it a style\n"
      "Prefabs/Broken.json: Ok: it reaches beyond the screen: anchor it to the nearest side (\"position\": [\"right\", …])\n"
      "Prefabs/Broken.json: small: its touch area is 60 × 60: make it 88 × 88 at least (\"TouchArea\": { \"size\": … })\n"
      "Prefabs/Broken.json: covered: \"cover\" takes the touches on its middle: move one of them, or switch its area off\n"
      "Prefabs/Broken.json: title: its letters shrink below 80 %: give it more room, another line, or a shorter text (in de, ru)");
}

}  // namespace
}  // namespace play

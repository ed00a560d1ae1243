/*
 * Checks three parts of the menus: how a page scrolls to its sections, what the popup with the
 * rules explains for each mode, and which picture a promotion card ends up with. Page and card are
 * copied from their templates onto a bare screen root, while the popup is opened and closed by a
 * script in a full run. The card gets its pictures through http and the ImageManager, so the
 * answers have to be in place before it is refreshed.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/random.h"
#include "engine/device/http.h"
#include "engine/device/image.h"
#include "engine/device/preferences.h"
#include "engine/draw/texture.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/net/image_manager.h"
#include "game/social/promotion/ui_info.h"
#include "game/ui/kit/page.h"
#include "tests/game/ui/recorder.h"
#include "tests/support/logged_errors.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(Page, ARequestedSectionMovesToTheTopEvenIfLittleFollows) {
  Stage stage;
  Page& page = *Copy(*Load<Template>("kit/Page")->root, &MakeScreenRoot()).Get<Page>();
  std::vector<Object*> sections;
  for (const int height : {900, 300, 500, 200}) {
    sections.push_back(&MakeObject("section", page.sections.get()));
    sections.back()->Add<Widget>().SetSize({600, height});
  }
  sections[1]->SetActive(false);
  page.Arrange();
  stage.Frames(2);
  // The distance from the upper edge of the clear area, inside the soft border, down to the
  // section's upper edge. A section's position is its middle, hence the half height. 0 means that
  // it stands at the top.
  const auto belowEdge = [&](const Object* section) {
    const Panel& panel = page.view->panel();
    return panel.View().high.y - panel.softness.y - section->localPosition().y - section->Get<Widget>()->height() / 2;
  };
  EXPECT_NEAR(belowEdge(sections[2]), 900 + page.gap, 1) << "the inactive one takes no room";

  page.JumpTo(*sections[3]);
  EXPECT_NEAR(belowEdge(sections[3]), 0, 1);
  // No correction is due for a move of zero, so the page counts this position as within its
  // limits.
  EXPECT_NEAR(page.view->ClampMove({0, 0}).y, 0, 1) << "a touch would make it spring back";
  page.ScrollTo(*sections[2]);
  // ScrollTo takes time, unlike JumpTo, whose result was read without a frame in between.
  stage.Seconds(2);
  EXPECT_NEAR(belowEdge(sections[2]), 0, 1);

  page.JumpToTop();
  page.ScrollIntoView(*sections[0]);
  EXPECT_NEAR(belowEdge(sections[0]), 0, 1) << "all of it was visible already";
  page.ScrollIntoView(*sections[2]);
  const Panel& panel = page.view->panel();
  // The clear height without the soft border at both ends. A section of 500 that has been moved up
  // just far enough starts at room - 500.
  const float room = panel.View().size().y - 2 * panel.softness.y;
  EXPECT_NEAR(belowEdge(sections[2]), room - 500, 1) << "it stands at the lower edge";
  page.ScrollIntoView(*sections[0]);
  EXPECT_NEAR(belowEdge(sections[0]), 0, 1);
}

TEST(HowToPlaypopup, ExplainsTheRequestedModeAndNotAgainByItself) {
  const struct {
    int state;
    const char *lastRow, *text, *firstShow;
  } cases[] = {{1, "row2", "Reach the top target, *", "dailyFirstShowHowToPlay"},
               {3, "row3", "Every target pays a reward", "teamFirstShowHowToPlay"},
               {2, "row3", "You run as *", "carzyFirstShowHowToPlay"}};
  RunScreens run;
  for (const auto& [state, lastRow, text, firstShow] : cases) {
    // Marks the explanation as still to be shown. Opening the popup on request must clear the
    // mark, so that it doesn't open again by itself.
    preferences->Write(firstShow, 1);
    *DailyChallengeDatas::HowToPlayState = state;
    EXPECT_EQ(run.Play("open popup HowToPlaypopup; wait 0.5"), "");
    EXPECT_EQ(run.Play(std::string("expect label HowToPlaypopup/") + lastRow + "/text \"" + text + "\""), "");
    // The first mode has only two rows. The same run then shows modes with three, so a row hidden
    // once has to come back.
    EXPECT_EQ(run.Sees("HowToPlaypopup/row3"), state != 1);
    EXPECT_EQ(run.Play("tap HowToPlaypopup/okBtn; wait 0.5"), "");
    EXPECT_EQ(preferences->ReadInt(firstShow), 0) << firstShow;
  }
}

TEST(UIInfo, ShowsOnlyThePictureOfItsCurrentGame) {
  PlayerStage stage;
  // The pictures are told apart by size alone: 100, 200 and 50.
  const auto png = [](int size) {
    Image noise{size, size, std::vector<std::uint8_t>(static_cast<std::size_t>(size) * size * 4)};
    for (std::uint8_t& each : noise.pixels) each = static_cast<std::uint8_t>(random.From(1).UpTo(255));
    return EncodePng(noise);
  };
  http->SetAnswer("http://a/first.png", {.text = png(100)});
  http->SetAnswer("http://a/second.png", {.text = png(200)});
  // This picture is known from the start and needs no request.
  ImageManager::Instance().Add("http://a/known.png", Texture::Make(50, 50));
  UIInfo& card = *Copy(*Load<Template>("Prefabs/PromotionCard")->root, &MakeScreenRoot()).Get<UIInfo>();

  card.Refresh(0, "First", "http://a/first.png", "https://store.example/first");
  // The card is reused while the first picture is still on its way. Its late answer must not
  // replace the known one, so the width has to be 50 and not 100.
  card.Refresh(5, "Known", "http://a/known.png", "https://store.example/known");
  stage.Frames(5);
  EXPECT_EQ(card.image->texture->size().x, 50);
  EXPECT_EQ(std::string(card.sprite->sprite), "promotion_download_btn2");

  card.Refresh(2, "Second", "http://a/second.png", "file:///etc/passwd");
  stage.Frames(5);
  EXPECT_EQ(card.image->texture->size().x, 200);
  // The error has to be announced before the tap that logs it. The card's target is a local file
  // this time, which must not be opened.
  ExpectError("isn't opened");
  card.OnClick();
}

}  // namespace
}  // namespace play

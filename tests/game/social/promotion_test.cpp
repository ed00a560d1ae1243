#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "engine/widgets/picture.h"
#include "game/net/image_manager.h"
#include "game/platform/tavro_sdk.h"
#include "game/social/promotion/pomotion_info_helper.h"
#include "game/social/promotion/promotion_game_info_manager.h"
#include "standins/sdk/desktop_sdk.h"
#include "tests/support/allocations.h"
#include "tests/support/stage.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

PromotionGameInfoManager& Games() { return PromotionGameInfoManager::Instance(); }

// Keeps the order of Packs(), so one comparison checks both which games are listed and how they
// are sorted.
std::string Packages() {
  std::string all;
  for (const auto* pack : Games().Packs()) all += pack->package + " ";
  return all;
}

TEST(Promotion, ListsWhatIsNotInstalledByPriority) {
  Stage stage;
  TavroSdk::Instance().Init();
  // Refused are empty text, an array, a missing "open", an "open" that is text instead of a
  // boolean, and an open list without a game.
  for (const char* closed : {"", "[]", R"({"a": {}})", R"({"open": "true", "a": {}})", R"({"open": true})"})
    EXPECT_FALSE(Games().Analysis(closed)) << closed;
  // "b" is no object and drops out without spoiling the rest. The package is what follows "id=",
  // or the whole text if there is none, as with "one".
  EXPECT_TRUE(Games().Analysis(R"({"open": true, "a": {"priority": 5, "app": "market://x?y=1&id=five"}, "b": 4,
                                   "c": {"priority": 1, "app": "one"}, "d": {"priority": 3, "app": "id=three"}})"));
  EXPECT_EQ(Packages(), "one three five ");
  // Installed games are filtered when Packs() is called, so this shows without a second Analysis.
  stage.sdk.answers["hasApp three"] = true;
  EXPECT_EQ(Packages(), "one five ");
}

TEST(Promotion, TheIconAsksThePhoneOnceASecondWhatIsInstalled) {
  Stage stage;
  TavroSdk::Instance().Init();
  EXPECT_TRUE(Games().Analysis(R"({"open": true, "a": {"app": "id=one"}})"));
  Object& holder = MakeObject("games");
  holder.Add<PomotionInfoHelper>([&](PomotionInfoHelper& icon) { icon.child = &MakeObject("button", &holder); });
  // Forgets the calls made so far, so that only the icon's own questions are counted.
  stage.sdk.calls.clear();
  stage.Seconds(10);
  EXPECT_NEAR(static_cast<double>(std::ranges::count(stage.sdk.calls, "hasApp one")), 10, 1);
}

/// The menu's icon for other games, which the stand-ins name.
struct Icon : Stage {
  // The server and its story must be in place before the request goes out, because the story
  // decides which replies are lost. The second at the end lets the pictures arrive.
  explicit Icon(std::string_view story) {
    SetSdk(MakeDesktopSdk());
    TavroSdk::Instance().Init();
    UseStandInServer(*this);
    EXPECT_EQ(Play(story), "");
    Games().RequestPromotionGameInfo();
    Object& holder = MakeObject("games");
    helper = holder.Add<PomotionInfoHelper>([&](PomotionInfoHelper& made) {
      made.child = &MakeObject("button", &holder);
      made.icon = made.child->Add<Picture>();
    });
    Seconds(1);
  }
  bool Shows(std::string_view game) const {
    const auto picture =
        ImageManager::Instance().GetTexture(Format("http://server.invalid/pictures/{0}_icon.png", game));
    // Without the test for a picture, an icon with no texture would equal a picture that hasn't
    // come.
    return helper->Active() && picture && helper->icon->texture == picture;
  }
  Ref<PomotionInfoHelper> helper;
};

TEST(Promotion, TheIconMovesOnWithoutAskingForMemory) {
  Icon icon("wait 0");
  EXPECT_TRUE(icon.Shows("teapot"));
  const std::size_t before = Allocations();
  // Stepping the helper directly keeps the rest of the stage out of the count.
  for (int step = 0; step < 21 * 60; ++step) icon.helper->Step();
  EXPECT_EQ(Allocations(), before);
  EXPECT_TRUE(icon.Shows("muffin"));
}

TEST(Promotion, ACoverThatFailedIsAskedForAgainAfterAWhile) {
  Icon icon("server next sock_cover.png lost");
  // The constructor has already used one second, so this stops one second before the retry and the
  // next two seconds pass it.
  icon.Seconds(PromotionGameInfoManager::retrySeconds - 2);
  EXPECT_FALSE(icon.helper->Active());
  icon.Seconds(2);
  EXPECT_TRUE(icon.helper->Active());
}

TEST(Promotion, AnIconThatFailedIsAskedForAgainAtItsNextTurn) {
  // The muffin is lost twice and the sock once, so the muffin needs a third request.
  Icon icon("server next muffin_icon.png lost; server next muffin_icon.png lost; server next sock_icon.png lost");
  icon.Seconds(35);
  EXPECT_TRUE(icon.Shows("teapot"));  // instead of the muffin
  icon.Seconds(10);
  EXPECT_TRUE(icon.Shows("sock"));
  icon.Seconds(40);
  EXPECT_TRUE(icon.Shows("muffin"));
}

}  // namespace
}  // namespace play

/*
 * Tests the small parts around the menu's main screen on a bare stage: the list of side buttons,
 * the notice of a newer version and the display of a power-up's tiers. Each test builds the few
 * objects that a component needs and wires them in the callback given to Add. It then advances
 * frames or seconds until the component has reacted. The version tests take the newest version
 * from an answer planted in the stage's SDK, which must be there before the delayed check runs.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/device/system_info.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget.h"
#include "game/data/upgrades.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/main/version.h"
#include "game/screens/menu/shop/ui_tier_helper.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/dy_list.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(DyList, ClosesUpWhereAButtonIsMissing) {
  Stage stage;
  Object& column = MakeObject("column");
  std::vector<Object*> buttons;
  column.Add<DyList>([&](DyList& list) {
    for (const char* name : {"gift", "offer", "mail"}) {
      buttons.push_back(&MakeObject(name, &column));
      list.goes.emplace_back(&buttons.back()->Add<IChild>());
    }
    list.pitch = {100, 100};
    list.moreBtn = MakeObject("more", &column);
    list.moreTip = Copy(*Load<Template>("kit/Badge")->root, &column).Get<Badge>();
    list.tray = MakeObject("tray", &column).Add<Widget>();
    // The tray starts closed, so a button that doesn't fit in the column has nowhere to be shown.
    list.tray->object().SetActive(false);
  });
  stage.Frames(2);
  DyList& list = *column.Get<DyList>();
  // The pitch is 100, so the second button sits at -100. The third one no longer fits and is
  // parked beyond x 1000.
  EXPECT_EQ(buttons[1]->localPosition().y, -100);
  EXPECT_GT(buttons[2]->localPosition().x, 1000) << "It waits for the tray.";
  EXPECT_TRUE(list.moreBtn->active());
  list.ToggleTray();
  stage.Frames();
  EXPECT_EQ(buttons[2]->localPosition(), glm::vec3(-66, -66, 0));

  // With one button hidden the remaining two fit, so the third moves up to -100. The open tray and
  // the button for more are no longer needed and must both go.
  buttons[1]->SetActive(false);
  stage.Frames();
  EXPECT_EQ(buttons[2]->localPosition(), glm::vec3(0, -100, 0));
  EXPECT_FALSE(list.moreBtn->active() || list.tray->object().active());
}

TEST(Version, IsComparedPartByPart) {
  const struct {
    const char *own, *newest;
    bool shows;
  } cases[] = {{"1.2.3", "1.3.0", true}, {"1.3.0", "1.2.9", false}, {"1.2", "1.2.1", true},   {"1.10", "1.9", false},
               {"1.0", "soon!", false},  {"1.0", "", false},        {"1.2.3", "1.2.3", false}};
  for (const auto& [own, newest, shows] : cases) {
    Stage stage;
    MakeObject("GlobalInit").Add<GlobalInit>();
    systemInfo->version = own;
    systemInfo->network = true;
    stage.sdk.answers["getRemoteConfigString data"] = std::string(newest);
    Object& object = MakeObject("version");
    Ref<Object> child(&MakeObject("button", &object));
    const Version& version = object.Add<Version>([&](Version& made) { made.child = child; });
    // The check comes between 2.5 and 3.5 seconds after the start, so nothing may show before it,
    // whatever the answer is.
    stage.Seconds(2.5);
    EXPECT_FALSE(version.Active());
    stage.Seconds(1);
    EXPECT_EQ(version.Active(), shows) << own << " " << newest;
    EXPECT_EQ(PlayerInfo::Instance().updateFromLastApp(), shows) << own << " " << newest;
  }
}

/// The game was started without a network, and stays open until the next day.
TEST(Version, IsLookedUpAgainOnANewDay) {
  Stage stage;
  MakeObject("GlobalInit").Add<GlobalInit>();
  systemInfo->network = false;
  Object& object = MakeObject("version");
  const Version& version = object.Add<Version>([&](Version& made) { made.child = &MakeObject("button", &object); });
  // Switching the object off and on makes the component start over, and 3.5 seconds are enough for
  // its delayed check.
  const auto isShownOn = [&](const char* newest) {
    stage.sdk.answers["getRemoteConfigString data"] = newest;
    object.SetActive(false);
    object.SetActive(true);
    stage.Seconds(3.5);
    return version.Active();
  };
  EXPECT_FALSE(isShownOn("9"));
  systemInfo->network = true;
  // The network is back, but the answer equals the installed version, so there is nothing to show.
  EXPECT_FALSE(isShownOn(systemInfo->version.c_str()));
  clock.SetUtc(clock.utc() + Duration::Days(1));
  // Runs after the clock has moved, so that the new date is noticed and the next start asks again.
  NewDay::Check();
  EXPECT_TRUE(isShownOn("9"));
}

TEST(Version, OffersTheRewardUntilItIsPaid) {
  Stage stage;
  MakeObject("GlobalInit").Add<GlobalInit>();
  systemInfo->network = true;
  // The newest version is the installed one, so only the stored flag can bring up the reward.
  stage.sdk.answers["getRemoteConfigString data"] = systemInfo->version;
  for (const bool queued : {true, false}) {
    PlayerInfo::Instance().updateFromLastApp.Set(queued);
    Object& object = MakeObject("version");
    object.Add<Version>([&](Version& made) { made.child = &MakeObject("button", &object); });
    stage.Seconds(1);
    // One second is too early for the check, so this interrupts it. The full wait after switching
    // on again shows that it starts anew.
    object.SetActive(false);  // a run begins before the check
    stage.Seconds(1);
    object.SetActive(true);
    stage.Seconds(3.5);
    EXPECT_EQ(UIScreenController::Instance().IsPopupAlreadyQueued("NewUpdatePopup"), queued);
    // Queuing the popup doesn't pay the reward, so the flag has to stay as it was.
    EXPECT_EQ(PlayerInfo::Instance().updateFromLastApp(), queued);
    // Empties the queue, otherwise the round without a reward would find the popup of the first
    // one.
    UIScreenController::Instance().ClosePopup();
  }
}

TEST(UITierHelper, ShowsHowFarAPowerUpIs) {
  Stage stage;
  MakeObject("GlobalInit").Add<GlobalInit>();
  Object& row = MakeObject("row");
  Label& length = MakeObject("length", &row).Add<Label>();
  UITierHelper& tiers = row.Add<UITierHelper>([&](UITierHelper& made) { made.lengthLbl = &length; });
  tiers.SetupTiers(PropType::coinmagnet);
  // Tiers count from 0, so with four of them the last is 3 and the slots are numbered 1 to 3.
  const int last = Upgrades::upgrades().at(PropType::coinmagnet).numberOfTiers - 1;
  const auto reached = [&] {
    int count = 0;
    for (int i = 1; i <= last; ++i) count += row.Child("ActiveSlot" + ToString(i))->active();
    return count;
  };
  for (int tier = 0; tier <= last; ++tier) {
    EXPECT_EQ(reached(), tier);
    EXPECT_EQ(length.object().active(), tier > 0);
    // The current slot is marked only between the ends: not before the first upgrade and not once
    // the last tier is reached.
    EXPECT_EQ(row.Child("CurSlot")->active(), tier > 0 && tier < last);
    if (tier < last) PlayerInfo::Instance().IncreasePowerupTier(PropType::coinmagnet);
    // The display doesn't follow the profile by itself here; it is refreshed after each upgrade
    // and checked in the next round.
    tiers.ResetTiers();
  }
}

}  // namespace
}  // namespace play

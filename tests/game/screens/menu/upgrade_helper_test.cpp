/*
 * Builds a shop row by hand from labels, an icon and a buy button, then checks what the row writes
 * into them for one upgrade. InitPermanent has to run before the refreshes, or the price stays
 * empty. After the player's tier changes, RefreshTitle and RefreshUpgrade are called again to
 * bring the row up to date.
 */
#include "game/screens/menu/shop/upgrade_helper.h"

#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/shop/purchases/buy_button_ingame.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

TEST(UpgradeHelper, ShowsTheCurrentTierAndThePriceOfTheNext) {
  PlayerStage stage;
  Object& object = MakeObject("row");
  const auto label = [&](const char* name) { return &MakeObject(name, &object).Add<Label>(); };
  Label *title = label("title"), *score = label("score"), *price = label("price");
  Object &buy = MakeObject("buy", &object), &done = MakeObject("done", &object);
  UpgradeHelper& row = object.Add<UpgradeHelper>([&](UpgradeHelper& made) {
    made.type = PropType::scorebooster;
    made.powerupIcon = &MakeObject("icon", &object).Add<Sprite>();
    made.titleLbl = title;
    made.decriptionLbl = label("description");
    made.scoreLbl = score;
    made.button = &MakeObject("button", &object).Add<BuyButtonIngame>([&](BuyButtonIngame& button) {
      button.priceLbl = price;
      button.buyGo = &buy;
      button.hideGo = &done;
    });
  });
  row.RefreshUpgrade(PropType::scorebooster);
  EXPECT_EQ(price->text, "") << "it isn't filled yet";

  row.InitPermanent();
  row.RefreshTitle();
  row.RefreshUpgrade(PropType::scorebooster);
  EXPECT_EQ(title->text, "SCORE BOOSTER +5");
  EXPECT_EQ(score->text, "+5");
  EXPECT_EQ(price->text, "2,000");
  EXPECT_TRUE(buy.active() && !done.active());

  // Four more tiers bring the score from +5 to +10 and leave nothing to buy, so the button hides
  // buyGo and shows hideGo instead.
  for (int i = 0; i < 4; ++i) stage.player().IncreasePowerupTier(PropType::scorebooster);
  row.RefreshTitle();
  row.RefreshUpgrade(PropType::scorebooster);
  EXPECT_EQ(score->text, "+10");
  EXPECT_TRUE(!buy.active() && done.active());
}

}  // namespace
}  // namespace play

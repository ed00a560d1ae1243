/*
 * Opens the shop on a small stage and checks its footer: which tab is chosen, which tabs carry a
 * dot, and where leaving leads. The fixture builds the footer from inline layouts, and its Tabs
 * helper turns one child of each tab into a string such as "-x-". State comes from the player, the
 * offers and a static flag of the screen controller, so tests set these before they call the
 * footer's methods.
 */
#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/screens/menu/shop/ui_footer_handler.h"
#include "game/shop/offers/offers_datas.h"
#include "tests/game/ui/recorder.h"

namespace play {
namespace {

/// The shop with its footer. The tabs have only the parts that these tests need.
struct Footer : ScreensStage {
  Footer()
      : ScreensStage({}, {{"screens/CoinsUI_shop",
                           R"({ "UIBaseScreen": { "FooterPrefab": "Prefabs/Footer", "selectedFooterButton": 2 } })"},
                          {"Footer", R"({ "UIFooterHandler": {}, "children": {
                             "upgradesTab": { "template": "Prefabs/Tab" }, "shopTab": { "template": "Prefabs/Tab" }, "offersTab": { "template": "Prefabs/Tab" } } })"},
                          {"Tab", R"({ "TouchArea": {}, "children": { "chosen": {},
                             "news": { "Badge": {}, "Notification": {}, "children": { "dot": {}, "text": { "Label": {} } } } } })"}}) {
    // The footer is created along with its screen, so it can only be looked up after the push.
    screens.PushScreen("CoinsUI_shop");
    footer = *At("CoinsUI_shop").GetBelow<UIFooterHandler>();
  }
  // One character for each tab, in the order upgrades, shop, offers. Each tab must have a child of
  // the given name.
  std::string Tabs(const char* child) const {
    std::string on;
    for (const Ref<Object>& tab : {footer->upgradesTab, footer->shopTab, footer->offersTab})
      on += tab->Child(child)->active() ? 'x' : '-';
    return on;
  }
  Ref<UIFooterHandler> footer;
};

TEST(Footer, ShowsTheTabOfItsScreen) {
  Footer shop;
  EXPECT_EQ(shop.Tabs("chosen"), "-x-");
  // The chosen tab takes no touches, so the shop can't be opened on top of itself.
  EXPECT_FALSE(shop.footer->shopTab->Get<TouchArea>()->enabled());
  EXPECT_TRUE(shop.footer->offersTab->Get<TouchArea>()->enabled());
}

TEST(Footer, MarksWhatCanBeBought) {
  Footer shop;
  PlayerInfo& player = shop.stage().player();
  player.SetAmountOfLevel(3);
  const struct {
    int coins;
    bool claimed;
    // Without coins no upgrade can be bought, so only shop and offers are marked. 100000 coins add
    // the first dot, and the claimed offer removes the last.
    const char* dots;
  } cases[] = {{0, false, "-xx"}, {100000, false, "xxx"}, {100000, true, "xx-"}};  // the free chest is always waiting
  for (const auto& [coins, claimed, dots] : cases) {
    SetBalance(Currency::Coins, coins);
    OffersDatas::SetTodayThreeReward(1, {.bought = claimed});
    // The dots are read without a frame in between, so both updates must take effect at once.
    shop.footer->UpdateUpgradeTip();
    shop.footer->CheckOffersShopRedPointTip();
    EXPECT_EQ(shop.Tabs("news/dot"), dots) << coins;
  }
}

TEST(Footer, LeadsBackToWhereTheShopWasOpened) {
  Footer shop;
  shop.footer->OnClickLeave();
  EXPECT_EQ(shop.screens.GetTopScreenName(), "FrontUI");

  shop.screens.PushScreen("CoinsUI_shop");
  *UIScreenController::leavetoEventScreen = true;
  shop.footer->OnClickLeave();
  EXPECT_EQ(shop.screens.GetTopScreenName(), "EventScreen");

  shop.screens.PushScreen("GameoverUI");
  // The test doesn't lower the event flag from above, yet this time the way back has to end at the
  // result.
  shop.stage().player().lastScreenIsGameOver = true;
  shop.screens.PushScreen("CoinsUI_shop");
  shop.footer->OnClickLeave();
  EXPECT_EQ(shop.screens.GetTopScreenName(), "GameoverUI");
}

}  // namespace
}  // namespace play

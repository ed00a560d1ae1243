#include "engine/core/fields.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/offers/offers_datas.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Sells a double day, on which each token of the pass counts twice: "BPX2PropPopup". The price is in event tokens.
class BPX2PropPopup : public UIBaseScreen {
 public:
  COMPONENT(BPX2PropPopup, price)
  ACTIONS(BPX2PropPopup, OnClickBuy)
  Ref<PriceTag> price;

  void Init() override {
    UIBaseScreen::Init();
    InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    price->Show(Currency::EventTokens, OffersDatas::Instance().BPX2price);
  }

  void OnClickBuy() {
    Close();
    const BattlePassManager& season = BattlePassManager::Instance();
    if (!season.IsInBattlePass()) return season.ShowWhyClosed();
    const int cost = OffersDatas::Instance().BPX2price;
    const InAppManagerPopupData shortage{.type = InAppDataType::charge, .cost = cost, .onlyInSeason = true};
    if (shortage.amount() > 0) return InAppManager::SetupNativePopup(shortage);
    if (PurchaseHandler::Charge(Currency::EventTokens, cost, "token")) GameStats::Instance().SetBPX2();
  }
};
DEFINE(BPX2PropPopup)

}  // namespace play

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/shop/videos/check_reward_video.h"

namespace play {

/// Sells `number` boards, head starts or score boosters for coins, or gives them for a video: kit/ConsumableOffer.
class ConsumableButton : public Component, public IPurchaseHandler {
 public:
  COMPONENT(ConsumableButton, type, number, buy, getLbl, free, freeViewLbl)
  ACTIONS(ConsumableButton, OnClick, OnFreeViewClick)
  PropType type = PropType::helmet;
  int number = 1;
  Ref<PriceTag> buy;
  Ref<Label> getLbl;
  Ref<CheckRewardVideo> free;
  Ref<Label> freeViewLbl;

  /// The buttons are its children, and are switched on after it. Only then can they look for a video.
  void Enabled() override { refreshDue_ = true; }
  void LateStep() override {
    if (refreshDue_) Refresh();
  }

  void OnClick() { PurchaseHandler::PurchaseUpgrade(type, true, *this, number); }
  void OnFreeViewClick() {
    free->Watch({.owner = this, .rewardId = 12, .allowInterstitial = true, .onWatched = [this] { Reward(); }});
  }

 private:
  void Refresh() {
    refreshDue_ = false;
    buy->Show(Currency::Coins, Upgrades::upgrades().at(type).getPrice(0) * number);
    getLbl->SetText(Format(Strings::Get(LanguageKey::UI_SCREEN_SHOP_GET_NUMBER), number));
    freeViewLbl->SetText("+" + ToString(number));
    free->RefreshvideoBtn();
  }

  void Reward() {
    const RewardType reward = type == PropType::helmet          ? RewardType::helmet
                              : type == PropType::headstart2000 ? RewardType::headstart2000
                                                                : RewardType::scorebooster;
    FreeRewardManager::SetRewardType(reward, "buy", "", number);
    Refresh();
  }

  bool refreshDue_ = false;
};
DEFINE(ConsumableButton)

}  // namespace play

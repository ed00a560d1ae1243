#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/reward_looks.h"
#include "game/shop/offers/offers_datas.h"
#include "game/shop/offers/offers_ui_screen.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// Sells one of today's offers for its price or for a video: "OffersPropPopup", opened with the slot's number.
class OffersPropPopup : public UIBaseScreen {
 public:
  COMPONENT(OffersPropPopup, Title, goods, propfreshTime, priceObj, m_checkrewardvideo)
  ACTIONS(OffersPropPopup, OnClickBuy, OnFreeViewClick)
  Ref<Label> Title;
  Ref<ScoringReward> goods;
  Ref<Countdown> propfreshTime;
  Ref<PriceTag> priceObj;
  Ref<CheckRewardVideo> m_checkrewardvideo;

  void Init() override {
    UIBaseScreen::Init();
    InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    OffersDatas::RefreshIfDue();
    nextPick_ = OffersDatas::freshTime().NextFreeDTime();
    propfreshTime->RunUntil(nextPick_);
    slot_ = Arguments<int>();
    index_ = OffersDatas::TodayThreeReward(slot_).index;
    offer_ = OffersDatas::OfferIn(slot_);
    Title->SetText(PassRewardName(offer_.reward));
    goods->FreshReward3(offer_.reward, offer_.rewardnum);
    priceObj->object().SetActive(!offer_.isVideo);
    priceObj->Show(offer_.currency(), offer_.neednum);
    m_checkrewardvideo->object().SetActive(offer_.isVideo);
    if (offer_.isVideo) m_checkrewardvideo->RefreshvideoBtn();
  }

  void OnClickBuy() {
    Close();
    if (!offer_.IsForSale()) return BattlePassManager::Instance().ShowWhyClosed();  // the season has ended
    if (!isBought() && PurchaseHandler::Charge(offer_.currency(), offer_.neednum)) reward();
  }

  void OnFreeViewClick() {
    m_checkrewardvideo->Watch({.owner = this,
                               .rewardId = 21,
                               .allowInterstitial = true,
                               .onWatched =
                                   [this] {
                                     if (!isBought()) reward();
                                     Close();
                                   },
                               .onFailed = [this] { Close(); }});
  }

 private:
  /// At midnight the slot gets another offer, even while this popup is open. The offer that the popup shows then
  /// belongs to the day before.
  bool isOfToday() const { return OffersDatas::freshTime().NextFreeDTime() == nextPick_; }
  bool isBought() const { return isOfToday() && OffersDatas::TodayThreeReward(slot_).bought; }

  void reward() {
    FreeRewardManager::PayReward(offer_.reward, offer_.rewardnum, "flashdeals");
    // Writes the index, too, because the season's end may have put another offer into the slot.
    if (isOfToday()) OffersDatas::SetTodayThreeReward(slot_, {index_, true});
    GameStats::Instance().OnFreshTipInFooter();
    const auto* offers = UIScreenController::Instance().GetScreen<OffersUI_Screen>("OffersUI_shop");
    if (FlyUIControl* flights = FlyUIControl::Instance(); flights && offers)
      flights->Fly_Normal(offer_.reward, goods->object().position(), offers->TargetOf(offer_.reward).position(),
                          offer_.rewardnum);
  }

  int slot_ = 0, index_ = 0;
  OneOffersRewardPool offer_;  // the offer as it was shown
  DateTime nextPick_;
};
DEFINE(OffersPropPopup)

}  // namespace play

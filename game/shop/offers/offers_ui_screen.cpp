/*
 * Draws the shop's tab of offers: cells for the daily slots, cells for season items, and the
 * section of the double day. Everything goes through Fresh(), which runs when the tab is shown or
 * regains focus, after the last popup closes and when the battle pass changes state. The cells
 * keep no copy of an offer; they read OffersDatas or their SeasonItem anew each time, and a tap on
 * one only opens a popup that does the selling.
 */
#include "game/shop/offers/offers_ui_screen.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/reward_looks.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/offers/offers_datas.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/page.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(OffersPropCell)
DEFINE(RoleOfferCells)
DEFINE(OffersUI_Screen)

// ---- the cells

void OffersPropCell::fresh() {
  const OneOffersRewardPool offer = OffersDatas::OfferIn(curid);
  const bool bought = OffersDatas::TodayThreeReward(curid).bought;
  reward->FreshReward3(offer.reward, offer.rewardnum);
  rewardName->SetText(PassRewardName(offer.reward));
  soldoutObj->SetActive(bought);
  // At most one of the sold-out mark, the video mark and the price is visible: a bought slot shows
  // only the first, whichever way it was paid for.
  ADObj->SetActive(!bought && offer.isVideo);
  priceObj->object().SetActive(!bought && !offer.isVideo);
  priceObj->Show(offer.currency(), offer.neednum);
}

void OffersPropCell::OnClickGoToPop() {
  if (!OffersDatas::TodayThreeReward(curid).bought) UIScreenController::Instance().PushPopup("OffersPropPopup", curid);
}

SeasonItem RoleOfferCells::item() const {
  return reward == SeasonReward::none ? SeasonItem{characterType, helmType} : SeasonItem::Of(reward);
}

void RoleOfferCells::fresh() {
  const SeasonItem item = this->item();
  picture->SetSprite(item.sprite());
  itemName->SetText(item.name());
  // A bonus of 2 reads "+2"; without a bonus the label is emptied, so no old text stays.
  skill2ContentLbl->SetText(item.scoreBonus() > 0 ? "+" + ToString(item.scoreBonus()) : "");
  soldout->SetActive(item.isOwned());
  View->SetActive(item.isEarnable());
  const std::optional<Price> price = item.price();
  // An item without a price hides the tag, and Show() is then skipped because there is nothing to
  // pass to it.
  PricePay->object().SetActive(price.has_value());
  if (price) PricePay->Show(*price);
}

void RoleOfferCells::OnClickGoToPop() { UIScreenController::Instance().PushPopup("SeasoRoleOrBoardPopup", item()); }

// ---- the screen

void OffersUI_Screen::Init() {
  UIBaseScreen::Init();
  purse_ = InitializeCoinbox(true, true, true, true);
}

// Must stay paired with the removal in Disabled(), so that a disabled screen is not redrawn.
void OffersUI_Screen::Enabled() { BattlePassManager::Instance().OnStateChange.Add(this, &OffersUI_Screen::Fresh); }
void OffersUI_Screen::Disabled() { BattlePassManager::Instance().OnStateChange.Remove(this, &OffersUI_Screen::Fresh); }

void OffersUI_Screen::Show() {
  UIBaseScreen::Show();
  AdStrategy::CloseBanner();
  Fresh();
  page->JumpToTop();
}

void OffersUI_Screen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  Fresh();
  page->JumpToTop();
}

void OffersUI_Screen::OnLastPopupClosing() {
  page->JumpToTop();
  // OffersPropPopup marks its slot as bought only after Close(), so a redraw at this moment would
  // still show the offer as unsold.
  Start(FreshAfterPurchase());
}

/// A popup closes right before it charges the price.
Routine OffersUI_Screen::FreshAfterPurchase() {
  co_await NextFrame();
  Fresh();
}

void OffersUI_Screen::Fresh() {
  const bool inSeason = !BattlePassBtn::IsBattlePassOver(), doubled = OffersDatas::TokensAreDoubled();
  seasonItems->SetActive(inSeason);
  doubleDay->SetActive(inSeason);
  for (RoleOfferCells* cell : GetAllBelow<RoleOfferCells>(true)) cell->fresh();

  // Has to come before the countdown and the cells, because it may replace the picks they are
  // about to show.
  OffersDatas::RefreshIfDue();
  offersRewardTime->RunUntil(OffersDatas::freshTime().NextFreeDTime());
  for (OffersPropCell* cell : GetAllBelow<OffersPropCell>(true)) cell->fresh();
  GameStats::Instance().OnFreshTipInFooter();

  BPX2price->object().SetActive(!doubled);
  BPX2price->Show(Currency::EventTokens, OffersDatas::Instance().BPX2price);
  BPX2time->object().SetActive(doubled);
  if (doubled) BPX2time->RunUntil(OffersDatas::freshTimeBPX2().NextFreeDTime());
  // Comes last, since the steps above may have shown or hidden whole sections of the page.
  page->Arrange();
}

void OffersUI_Screen::OnShowBPX2Pop() {
  if (!OffersDatas::TokensAreDoubled()) UIScreenController::Instance().PushPopup("BPX2PropPopup");
}

const Object& OffersUI_Screen::TargetOf(RewardType type) const {
  // Event tokens have their own counter on this page. Other rewards fly to the coin box, which
  // exists only after Init().
  return type == RewardType::daibi ? *daibiNum : purse_->TargetOf(type);
}

}  // namespace play

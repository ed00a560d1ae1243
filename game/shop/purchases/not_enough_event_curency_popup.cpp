/*
 * Sells the missing event tokens for keys at a price that depends on how many are missing. `Show`
 * puts the shortage and the price from `KeysFor` on the popup, and `Exchange` later charges the
 * price held by the tag `buy`. If the keys don't suffice either, it opens a second shortage popup
 * for them.
 */
#include "game/shop/purchases/not_enough_event_curency_popup.h"

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(NotEnoughEventCurencyPopup)

int NotEnoughEventCurencyPopup::KeysFor(int tokens) {
  struct Band {
    int from, keys;      // `from` tokens cost this many keys
    float tokensPerKey;  // for the tokens beyond `from`
  };
  static constexpr Band bands[] = {{0, 5, 600},       {3'000, 10, 300},  {5'000, 17, 250},  {7'000, 25, 150},
                                   {8'000, 32, 120},  {9'000, 41, 100},  {10'000, 51, 90},  {11'000, 63, 80},
                                   {12'000, 76, 70},  {13'000, 91, 60},  {14'000, 108, 50}, {15'000, 128, 40},
                                   {20'000, 253, 35}, {25'000, 396, 80}, {30'000, 459, 170}};
  // The last band whose `from` is reached wins, so the bands must stay in ascending order.
  Band band = bands[0];
  for (const Band& each : bands)
    if (tokens >= each.from) band = each;
  // For 3,500 tokens the band from 3,000 applies: 10 keys plus 500 / 300 rounded up, which is 2,
  // makes 12. Each band starts at the keys where the one before it ends, so the price never drops
  // as the amount grows.
  return band.keys + Ceiling(static_cast<float>(tokens - band.from) / band.tokensPerKey);
}

void NotEnoughEventCurencyPopup::Show() {
  UIBaseScreen::Show();
  const auto& shortage = Arguments<InAppManagerPopupData>();
  if (shortage.cost == 0) return;  // opened without a shortage
  Title->SetText(shortage.popupTitle());
  description->SetText(shortage.popupDescription());
  amountLbl->SetText("+" + AmountText(shortage.amount()));
  buy->Show(Currency::Keys, KeysFor(shortage.amount()));
}

void NotEnoughEventCurencyPopup::Exchange() {
  const auto& shortage = Arguments<InAppManagerPopupData>();
  // The balance may have grown since the popup opened; then there is nothing left to sell, and no
  // keys are taken.
  if (shortage.amount() <= 0) return Close();
  const BattlePassManager& season = BattlePassManager::Instance();
  if (shortage.onlyInSeason && !season.IsInBattlePass()) {
    Close();
    return season.ShowWhyClosed();
  }
  if (!PlayerInfo::Instance().Spend(Currency::Keys, buy->amount())) {
    InAppManagerPopupData keys{InAppDataType::Key, buy->amount(), shortage.openers};
    // This popup joins the openers, so it closes too if the player goes on to the shop for keys.
    keys.openers.push_back("NotEnoughEventCoinsPopup");
    return InAppManager::SetupNativePopup(keys);
  }
  FreeRewardManager::PayReward(RewardType::daibi, shortage.amount());
  if (!season.IsInBattlePass()) BattlePassManager::SetDaiBi_0.Set(1);  // or the menu would turn them into coins
  Close();
}

}  // namespace play

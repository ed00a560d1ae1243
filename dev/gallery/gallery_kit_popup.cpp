#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/controls/button.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Shows each part of the kit in each of its states. Prices and rewards need a player, so this is a popup of the real
/// game: a story opens it with `open popup GalleryKitPopup`.
class GalleryKitPopup : public UIBaseScreen {
 public:
  COMPONENT(GalleryKitPopup, time, claim, price, badge, reward, disabled)
  ACTIONS(GalleryKitPopup, Pay, TimeIsUp)
  std::vector<Ref<Countdown>> time;     // one for each TimeFormat
  std::vector<Ref<ClaimButton>> claim;  // one for each ClaimState
  std::vector<Ref<PriceTag>> price;
  std::vector<Ref<Badge>> badge;
  std::vector<Ref<RewardIcon>> reward;  // one for each RewardType, from `coins` on
  std::vector<Ref<Button>> disabled;

  void Show() override {
    UIBaseScreen::Show();
    const double seconds[] = {183'900, 11'100, 245, 6};
    for (std::size_t i = 0; i < time.size(); ++i) time[i]->RunUntil(clock.utc() + Duration::Seconds(seconds[i]));
    for (std::size_t i = 0; i < claim.size(); ++i) claim[i]->Show(static_cast<ClaimState>(i));
    price[0]->Show(Currency::Coins, 500);
    price[1]->Show(Currency::Coins, PlayerInfo::Instance().amountOfCoins() + gift);
    price[2]->Show(Currency::EventTokens, 40);
    badge[0]->Show(true);
    badge[1]->ShowCount(3);
    badge[2]->ShowCount(120);
    for (std::size_t i = 0; i < reward.size(); ++i)
      reward[i]->Show(static_cast<RewardType>(i + 1), i == 0 ? 12'500 : 3);
    for (const Ref<Button>& button : disabled) button->SetUsable(false);
  }

  void Pay() { PlayerInfo::Instance().Add(Currency::Coins, gift); }
  void TimeIsUp() { claim[0]->Show(ClaimState::Ready); }

 private:
  static constexpr int gift = 100;  // coins
};
DEFINE(GalleryKitPopup)

}  // namespace play

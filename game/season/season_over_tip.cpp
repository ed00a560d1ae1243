#include "engine/core/fields.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

/// Turns the event tokens of a season that has ended into the same number of coins: "SeasonOverTip".
class SeasonOverTip : public UIBaseScreen {
 public:
  COMPONENT(SeasonOverTip, given, gained)
  ACTIONS(SeasonOverTip, onClickButton)
  Ref<RewardIcon> given, gained;

  void Init() override {
    UIBaseScreen::Init();
    coinBox_ = InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    const int tokens = BattlePassManager::Instance().ExpiredTokens();
    given->Show(RewardType::daibi, tokens);
    gained->Show(RewardType::coins, tokens);
  }

  void onClickButton() {
    Close();
    const int tokens = BattlePassManager::Instance().TakeExpiredTokens();
    if (tokens == 0) return;
    FreeRewardManager::PayReward(RewardType::coins, tokens, "eventcoins");
    if (FlyUIControl* flights = FlyUIControl::Instance())
      flights->Fly_Normal(RewardType::coins, gained->object().position(),
                          coinBox_->TargetOf(RewardType::coins).position(), tokens, 1);
  }

 private:
  Ref<CoinBoxSizer> coinBox_;
};
DEFINE(SeasonOverTip)

}  // namespace play

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/audio/audio_player.h"
#include "game/social/mail/recode_manager.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "RedeemPopup": the coins and keys of a good code, opened with its Goods.
class RedeemPopup : public UIBaseScreen {
 public:
  COMPONENT(RedeemPopup, coinNum, gemNum)
  ACTIONS(RedeemPopup, GetRecodeReward)
  Ref<Label> coinNum, gemNum;

  void Show() override {
    UIBaseScreen::Show();
    AudioPlayer::Instance().PlaySound("Get_reward_sfx", true);
    coinNum->SetText("X" + Text(RecodeManager::CoinsIn(Arguments<Goods>())));
    gemNum->SetText("X" + Text(RecodeManager::KeysIn(Arguments<Goods>())));
  }

  void GetRecodeReward() {
    RecodeManager::GetRecodeGoods();
    Close();
  }
};
DEFINE(RedeemPopup)

}  // namespace play

/*
 * Shows one card for coins and one for keys, laid out by which of the two the code has given. The
 * amounts come from the popup's argument, but the button pays through RecodeManager, from its
 * saved list.
 */
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/audio/audio_player.h"
#include "game/social/mail/recode_manager.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "RedeemPopup" shows the coins and keys of an accepted gift code. Its argument is the Goods.
class RedeemPopup : public UIBaseScreen {
 public:
  COMPONENT(RedeemPopup, coins, keys, coinNum, gemNum)
  ACTIONS(RedeemPopup, GetRecodeReward)
  Ref<PrizeCard> coins, keys;
  Ref<Label> coinNum, gemNum;

  void Show() override {
    UIBaseScreen::Show();
    AudioPlayer::Instance().PlaySound("Get_reward_sfx", true);
    const int coinAmount = RecodeManager::CoinsIn(Arguments<Goods>());
    const int gemAmount = RecodeManager::KeysIn(Arguments<Goods>());
    coinNum->SetText("X" + ToString(coinAmount));
    gemNum->SetText("X" + ToString(gemAmount));
    // With 100 coins and 5 keys, the cards stand at -150 and 150. With keys alone, their card
    // stands at 0 and the other is hidden. With neither, coinsAlone holds, so the coins card shows
    // "X0" in the middle.
    const bool coinsAlone = gemAmount == 0, keysAlone = coinAmount == 0 && !coinsAlone;
    Place(*coins, !keysAlone, coinsAlone ? 0 : -offset);
    Place(*keys, !coinsAlone, keysAlone ? 0 : offset);
  }

  void GetRecodeReward() {
    // RecodeManager also hands this payment to PushPopup as a callback. Whichever call comes
    // second finds the list empty.
    RecodeManager::GetRecodeGoods();
    Close();
  }

 private:
  static constexpr float offset = 150;  // of each card from the middle

  static void Place(PrizeCard& card, bool shown, float x) {
    card.object().SetActive(shown);
    card.object().SetLocalPosition({x, card.object().localPosition().y, 0});
  }
};
DEFINE(RedeemPopup)

}  // namespace play

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/net/facebook_manger.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/ui/kit/amount_text.h"

namespace play {

/// The shop's button to the game's social page. The first visit brings coins.
class FbshopHelper : public Component {
 public:
  COMPONENT(FbshopHelper, icon, Smallicon, lab, FB_lab, FB_lab_gift, title_lab_claim)
  ACTIONS(FbshopHelper, ClickBtn)
  Ref<Sprite> icon, Smallicon;
  Ref<Label> lab, FB_lab_gift;  // shown until the coins are claimed
  Ref<Label> FB_lab;            // shown afterwards
  Ref<Label> title_lab_claim;

  void Enabled() override { Refresh(); }

  /// Pays and saves first, because the phone may end the game while the page is open.
  void ClickBtn() {
    if (fbkey.IsSet()) return FacebookManger::URL();
    fbkey.Set(0);
    FreeRewardManager::SetRewardType(RewardType::coins, "fbgift", "fbgift", coins);
    TrySaveTogether([](bool written) {
      if (written) FacebookManger::URL();
    });
    Refresh();
  }

 private:
  static constexpr Preference fbkey{"GetShopFburlRewardX"};  // set once the coins are claimed
  static constexpr int coins = 500;

  void Refresh() {
    using enum LanguageKey;
    const bool claimed = fbkey.IsSet();
    icon->SetSprite(claimed ? "fb_icon_big" : "box_icon_coin");
    for (Object* each : {&Smallicon->object(), &lab->object(), &FB_lab_gift->object()}) each->SetActive(!claimed);
    FB_lab->object().SetActive(claimed);
    lab->SetText(Format(Strings::Get(COIN_BUTTON_HELPER_NUMBER_OF_COINS), AmountText(coins)));
    title_lab_claim->SetKey(ToString(claimed ? UI_POPUP_SETTING_FOLLOW : UI_POPUP_DAILY_BUTTON_GET));
  }
};
DEFINE(FbshopHelper)

}  // namespace play

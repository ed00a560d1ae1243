#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/shop/offers/special_offers.h"
#include "game/shop/packs/pack_offer.h"
#include "game/shop/packs/value_role.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

/// The button of a PackOffer at the menu's side, with the time that is left: packs/Button. It appears and disappears
/// automatically.
class PackButton : public IChild {
 public:
  COMPONENT(PackButton, popupName, child, icon, timeLbl)
  ACTIONS(PackButton, OnClick)
  std::string popupName;
  Ref<Object> child;  // everything that can be seen or touched
  Ref<Sprite> icon;
  Ref<Countdown> timeLbl;

  bool Active() const override { return child->ActiveInScene(); }
  void OnClick() { UIScreenController::Instance().PushPopup(popupName); }

  void Enabled() override { child->SetActive(false); }

  void Step() override {
    const PackOffer& offer = PackOffer::Of(popupName);
    const bool isAvailable = PlayerInfo::Instance().tutorialCompleted() && offer.IsOnMenu();
    if (isAvailable && offer.availability == PackOffer::Availability::ValueRole) {
      ValueRole::Begin();
      icon->SetSprite(Characters::characterData().at(ValueRole::roles[ValueRole::offered()]).buttonIconSpriteName);
    } else if (isAvailable && offer.availability == PackOffer::Availability::Collection) {
      icon->SetSprite(CollectUpgradeManager::GetCollect(offer.livePack()->title)->bigicon);
    }
    if (isAvailable == child->active()) return;
    child->SetActive(isAvailable);
    if (isAvailable) Appear(offer);
  }

 private:
  void Appear(const PackOffer& offer) {
    timeLbl->Run([&offer] { return offer.timeLeft(); });
    SpecialOffers::Select(offer.billId);  // the shop shows the same offer as the menu
  }
};
DEFINE(PackButton)

}  // namespace play

/*
 * Shows a shop chest with the button that fits its price, and opens it once that price is met.
 * Refresh reads the chest's data and sets the price button if there is a currency; for a chest
 * unlocked by viewing, Step keeps choosing between free and video by the timer. OnClick acts on
 * the type last shown. A free tap, a watched video and a successful purchase all end in OpenChest,
 * which leaves the rest to OpenBoxPopup.
 */
#include "game/progression/chests/ui_chest_button.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chest_model_factory.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/shop/videos/check_reward_video.h"

namespace play {

DEFINE(UIChestButton)

void UIChestButton::Init() { chestModelParent->Show(ChestModelFactory::GetChestInCell(chestType)); }
Object* UIChestButton::chestGo() const { return chestModelParent->model(); }
void UIChestButton::ShowChestModel() { chestModelParent->object().SetActive(true); }
void UIChestButton::HideChestModel() { chestModelParent->object().SetActive(false); }

void UIChestButton::Refresh() {
  // ShowAs ignores a type that is already set, so this reset makes it update the buttons again. If
  // the chest has no data, the type stays None and a tap only raises onClick.
  type_ = Type::None;
  const Chest* chest = ChestsData::GetChest(chestType);
  if (!chest) return LogError("There is not chest of " + ToString(chestType), this);
  if (const ChestTemplate* chestTemplate = ChestsData::GetChestTemplate(chestType))
    description->SetKey(ToString(chestTemplate->description));
  followsTimer_ = chest->unlockType == UnlockType::view;
  if (const Price cost = chest->cost(); cost.currency) {
    buyGo->Show(cost);
    ShowAs(Type::Buy);
  }
  // Gives a chest that follows the timer its button now, not only at the next step.
  Step();
}

// followsTimer_ stays as it was, so Step leaves the cell free only if the cell does not follow the
// timer.
void UIChestButton::SetChestType() {
  chestType = ChestType::View;
  ShowAs(Type::Free);
}

void UIChestButton::Step() {
  if (followsTimer_) ShowAs(ShopManager::Instance().IsCoolingDownOver_Free() ? Type::Free : Type::Video);
}

void UIChestButton::ShowAs(Type type) {
  // Step calls this again and again; only a change of type may restart the animation and refresh
  // the video button.
  if (std::exchange(type_, type) == type) return;
  buyGo->object().SetActive(type == Type::Buy);
  viewGo->object().SetActive(type == Type::Video);
  freeGo->SetActive(type == Type::Free);
  tipGo->SetActive(type == Type::Free);
  if (type == Type::Video) viewGo->RefreshvideoBtn();
  if (type != Type::Buy) chestModelParent->Play("Video_box_can_open");
}

// ---- tapped

void UIChestButton::OnClick() {
  switch (type_) {
    case Type::Free:  // the timer is saved together with the prizes
      ShopManager::Instance().SetNewTime_Free();
      PlayerInfo::Instance().SetOpenFreeChestCount(PlayerInfo::Instance().openFreeChestCount() + 1);
      OpenChest();
      break;
    case Type::Video: OnFreeViewClick(); break;
    case Type::Buy: PurchaseHandler::PurchaseChest(chestType, *this); break;
    case Type::None: break;
  }
  onClick();
}

void UIChestButton::OnFreeViewClick() {
  constexpr int rewardId = 16;
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,shopchest");
  // The day's count and the chest wait for this callback, so the tap alone changes neither.
  const auto watched = [this] {
    ProfileValue<int>& today = PlayerInfo::Instance().openFreeViewChestCountPerDay;
    today.Set(today() + 1);
    OpenChest();
  };
  viewGo->Watch({.owner = this, .rewardId = rewardId, .allowInterstitial = true, .onWatched = watched});
}

void UIChestButton::PurchaseSuccessful() {
  PlayerInfo& player = PlayerInfo::Instance();
  // Only purchases of the Normal chest are counted here; the other types are just opened.
  if (chestType == ChestType::Normal) player.SetOpenNormalChestCount(player.openNormalChestCount() + 1);
  OpenChest();
}

void UIChestButton::OpenChest() { OpenBoxPopup::Open(chestType); }

}  // namespace play

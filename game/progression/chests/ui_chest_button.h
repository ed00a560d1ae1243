#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/progression/chests/chests_data.h"
#include "game/shop/purchases/purchase_handler.h"

namespace play {

class CheckRewardVideo;
class ChestView;
class Label;
class PriceTag;

/// A chest in the shop (rewards/ChestCell). It costs coins or keys. Only the free chest costs a video, or nothing when
/// its timer has run out.
class UIChestButton : public Component, public IPurchaseHandler {
 public:
  COMPONENT(UIChestButton, chestType, chestModelParent, description, buyGo, freeGo, viewGo, tipGo, glow)
  ACTIONS(UIChestButton, OnClick)
  ChestType chestType = ChestType::Normal;
  Ref<ChestView> chestModelParent;
  Ref<Label> description;
  Ref<PriceTag> buyGo;  // only one of these three buttons is shown
  Ref<Object> freeGo;
  Ref<CheckRewardVideo> viewGo;
  Ref<Object> tipGo;
  Ref<Object> glow;

  enum class Type { None, Buy, Video, Free };
  Type type() const { return type_; }

  void Init();  // creates the model
  void Refresh();
  void SetChestType();  // turns a copy of a cell into the free chest, for the tutorial
  Object* chestGo() const;
  void ShowChestModel();
  void HideChestModel();
  void ShowParticles(bool isActive) { glow->SetActive(isActive); }

  void OnClick();
  Event<> onClick;  // raised after each tap, whatever its outcome

  void PurchaseSuccessful() override;
  void Step() override;

 private:
  void ShowAs(Type type);
  void OnFreeViewClick();
  void OpenChest();

  Type type_ = Type::None;
  bool followsTimer_ = false;  // the chest costs a video or nothing, depending on the free chest's timer
};

}  // namespace play

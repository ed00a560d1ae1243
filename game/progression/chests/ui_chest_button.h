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

/// A chest in the shop: rewards/ChestCell. It is bought, had for a video, or free when its time has come.
class UIChestButton : public Component, public IPurchaseHandler {
 public:
  COMPONENT(UIChestButton, chestType, chestModelParent, description, buyGo, freeGo, viewGo, tipGo, glow)
  ACTIONS(UIChestButton, OnClick)
  ChestType chestType = ChestType::Normal;
  Ref<ChestView> chestModelParent;
  Ref<Label> description;
  Ref<PriceTag> buyGo;  // one of these three is shown
  Ref<Object> freeGo;
  Ref<CheckRewardVideo> viewGo;
  Ref<Object> tipGo;
  Ref<Object> glow;

  enum class Type { None, Buy, Video, Free };
  Type type() const { return type_; }

  void Init();  // makes the model
  void Refresh();
  void SetChestType();  // makes a copy of a cell the free chest, for the tutorial
  Object* chestGo() const;
  void ShowChestModel();
  void HideChestModel();
  void ShowParticles(bool isActive) { glow->SetActive(isActive); }

  void OnClick();
  Event<> onClick;  // after each tap, whatever came of it

  void PurchaseSuccessful() override;
  void Step() override;

 private:
  void ShowAs(Type type);
  void OnFreeViewClick();
  void OpenChest();

  Type type_ = Type::None;
  bool followsTimer_ = false;  // of the free chest
};

}  // namespace play

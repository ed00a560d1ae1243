#pragma once

#include <vector>

#include "game/progression/chests/chests_data.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class ClaimButton;
class Label;
class RewardCards;

/// Opens the chests of ShopManager::chestType: "Box_Open". What is in them belongs to the player before he sees it.
class OpenBoxPopup : public UIBaseScreen {
 public:
  COMPONENT(OpenBoxPopup, Title, rewards, getBtn)
  Ref<Label> Title;  // the chest's name
  Ref<RewardCards> rewards;
  Ref<ClaimButton> getBtn;

  void Show() override;

 private:
  static std::vector<PrizeEntry> First();  // draws and pays
};

}  // namespace play

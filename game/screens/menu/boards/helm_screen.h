#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/data/helm_type.h"
#include "game/screens/menu/selection/selection_screen.h"

namespace play {

class HelmetSelectButton;

/// "HelmScreen": the player looks through the boards, with the runner on the centred one, buys them and chooses one.
class HelmScreen : public SelectionScreen {
 public:
  COMPONENT(HelmScreen, skill1Go, skill1Icon, skill1Label, selectBtn)
  Ref<Object> skill1Go;
  Ref<Sprite> skill1Icon;
  Ref<Label> skill1Label;
  Ref<HelmetSelectButton> selectBtn;

  static const char* AbilityIcon(HelmType type);  // null for a board without an ability

  // Other screens set these, and each works once. Without them, this screen opens on the player's current board.
  static inline Global<bool> forceCenterOnCurrentlySelectedHelmet;  // moves to that board while the screen is open
  static inline Global<bool> forceCenterOnForceSelectedHelmet;      // opens on the board to try out
  static inline Global<bool> forceRefreshOnHelmetScreen;  // the season has changed, and with it the boards on offer

  bool resetHelmAnimation = false;  // the runner has to be put on the shown board again

  void Init() override;
  void Show() override;
  void Hide() override;
  void Step() override;
  void OnLastPopupClosing() override { resetHelmAnimation = true; }
  bool modelsStandStill() const override { return true; }

 protected:
  void ShowCentered(int index) override;
  void OnCenteredTapped() override;
  void Refresh() override;
  void RefreshMarks() override;
  void OnUncovered() override { resetHelmAnimation = true; }

 private:
  void InitHelms();
  void MountShownBoard();
  void CenterScrollOn(HelmType type);
  void RotateBoards();

  std::vector<HelmType> helmList_;  // in the row's order
  HelmType shown_ = HelmType::normal;
};

}  // namespace play

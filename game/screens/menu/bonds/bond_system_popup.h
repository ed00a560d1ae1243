#pragma once

#include <vector>

#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/run/swipe_dir.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class BondSystem;
class ClipPlayer;
class Label;
class Sprite;
class TouchArea;

/// "BondSystemPopup": the four bonds, one on each page. It opens on the bond that was last shown or activated. A bond
/// that is complete becomes active when its page is shown.
class BondSystemPopup : public UIBaseScreen {
 public:
  COMPONENT(BondSystemPopup, EntanglementTitle, AttribuateDescription, bondSystems, point, unlockAnimatoin, lockobj,
            done, tip, TipSprTween, tipclosebtn)
  ACTIONS(BondSystemPopup, left, right, TipClick, TipClose)
  Ref<Label> EntanglementTitle, AttribuateDescription;
  std::vector<Ref<BondSystem>> bondSystems;
  std::vector<Ref<Sprite>> point;   // the pages' dots
  Ref<ClipPlayer> unlockAnimatoin;  // "bond_unlocked": the lock bursts and the postmark appears
  Ref<Object> lockobj, done;
  Ref<Object> tip;  // the help
  Ref<WidgetTween> TipSprTween;
  Ref<TouchArea> tipclosebtn;

  static void Announce(EntanglementAbility activated);  // opens the popup on this bond, after all waiting popups

  void left();  // to the previous page, and from the first one to the last
  void right();
  void TipClick();
  void TipClose();

  void Init() override;
  void Show() override;
  void Hide() override;

 private:
  void Refresh();
  void ShowLock(bool active, bool celebrate);
  void OnSwipe(SwipeDir direction);
  void OnTipDragged(Object&) { TipClose(); }
};

}  // namespace play

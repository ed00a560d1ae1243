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

/// The four bonds, a page each: "BondSystemPopup". It opens on the bond last shown or activated. A bond that is
/// complete becomes active when its page is shown.
class BondSystemPopup : public UIBaseScreen {
 public:
  COMPONENT(BondSystemPopup, EntanglementTitle, AttribuateDescription, bondSystems, point, unlockAnimatoin, lockobj,
            done, tip, TipSprTween, tipclosebtn)
  ACTIONS(BondSystemPopup, left, right, TipClick, TipClose)
  Ref<Label> EntanglementTitle, AttribuateDescription;
  std::vector<Ref<BondSystem>> bondSystems;
  std::vector<Ref<Sprite>> point;   // the pages' dots
  Ref<ClipPlayer> unlockAnimatoin;  // "bond_unlocked": the lock bursts and the postmark comes
  Ref<Object> lockobj, done;
  Ref<Object> tip;  // the help
  Ref<WidgetTween> TipSprTween;
  Ref<TouchArea> tipclosebtn;

  static void Announce(EntanglementAbility activated);  // opens it on that bond, behind the popups that wait

  void left();  // the page before; both go round
  void right();
  void TipClick();
  void TipClose();

  void Init() override;
  void Show() override;
  void Hide() override;

 private:
  void fresh();
  void ShowLock(bool active, bool celebrate);
  void OnSwipe(SwipeDir direction);
  void OnTipDragged(Object&) { TipClose(); }
};

}  // namespace play

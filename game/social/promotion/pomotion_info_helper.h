#pragma once

#include "game/profile/remembered.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

class Picture;

/// The menu's icon of the makers' other games. It shows one after the other, and leads to their cards.
class PomotionInfoHelper : public IChild {
 public:
  COMPONENT(PomotionInfoHelper, icon, child)
  ACTIONS(PomotionInfoHelper, OnClickGo)
  Ref<Picture> icon;
  Ref<Object> child;  // the button

  /// There are games, and all their covers have come. Asks for those that are missing.
  static bool IsShowing();
  static constexpr Remembered HasPomotionInfoPopup{"HasPomotionInfoPopup"};  // 1: shown today

  bool Active() const override { return child && child->active(); }
  void OnClickGo();

  void Created() override { child->SetActive(false); }
  void Step() override;

 private:
  static constexpr float secondsForEach = 20;

  int lastIndex_ = -1, lastCount_ = 0;  // of the games, when the icon last changed
  float time_ = 0;                      // seconds since then
};

}  // namespace play

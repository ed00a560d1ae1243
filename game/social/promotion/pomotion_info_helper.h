#pragma once

#include "game/profile/preference.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

class Picture;

/// The menu's icon for the makers' other games. It shows their icons in turn. A tap opens "PromotionInfoPopup".
class PomotionInfoHelper : public IChild {
 public:
  COMPONENT(PomotionInfoHelper, icon, child)
  ACTIONS(PomotionInfoHelper, OnClickGo)
  Ref<Picture> icon;
  Ref<Object> child;  // the button

  /// Whether there are games to show, and all their covers have been downloaded. Requests missing covers.
  static bool IsShowing();
  static constexpr Preference HasPomotionInfoPopup{"HasPomotionInfoPopup"};  // 1: the popup has opened today

  bool Active() const override { return child && child->active(); }
  void OnClickGo();

  void Created() override { child->SetActive(false); }
  void Step() override;

 private:
  static constexpr float secondsForEach = 20;

  int lastIndex_ = -1, lastCount_ = 0;  // the game's index and the number of games when the icon last changed
  float time_ = 0;                      // seconds since the icon last changed
};

}  // namespace play

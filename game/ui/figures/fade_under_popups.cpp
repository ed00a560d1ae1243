#include "engine/core/fields.h"
#include "engine/widgets/widget_tween.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// Hides its object, which shows figures, while a popup covers it. The figures fade while the view behind the popup
/// dims or brightens.
class FadeUnderPopups : public Component {
 public:
  COMPONENT(FadeUnderPopups)

  void Enabled() override { Fade(0); }
  void LateStep() override {
    if (IsCovered() != isHidden_) Fade(0.15f);
  }

 private:
  void Fade(float duration) {
    isHidden_ = IsCovered();
    AlphaTween::Begin(object(), duration, isHidden_ ? 0 : 1);
  }

  /// Figures on a popup are covered only by the popups over it.
  bool IsCovered() const {
    const UIScreenController& screens = UIScreenController::Instance();
    const UIBaseScreen* owner = GetAbove<UIBaseScreen>();
    const bool isOnPopup = owner && owner->object().parent() == screens.popupAnchor;
    return isOnPopup ? owner->isCovered() : screens.HidesFigures();
  }

  bool isHidden_ = false;
};
DEFINE(FadeUnderPopups)

}  // namespace play

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/panel.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// Hides the figures on its object's panel while popups hide figures. They fade while the view dims or brightens.
class FadeUnderPopups : public Component {
 public:
  COMPONENT(FadeUnderPopups)

  void Enabled() override { Get<Panel>()->alpha = Target(); }
  void LateStep() override {
    constexpr float duration = 0.15f;
    const float step = clock.realFrameTime / duration;
    float& alpha = Get<Panel>()->alpha;
    alpha = std::clamp(Target(), alpha - step, alpha + step);
  }

 private:
  static float Target() { return UIScreenController::Instance().HidesFigures() ? 0 : 1; }
};
DEFINE(FadeUnderPopups)

}  // namespace play

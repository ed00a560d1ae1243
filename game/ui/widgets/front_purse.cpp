#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/maths.h"
#include "engine/widgets/widget.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// Makes sure that only one purse is visible. While a popup with its own purse covers this screen, it hides the
/// screen's `parts`: its purse, or whatever the screen shows there instead. They fade in while that popup closes.
class FrontPurse : public Component {
 public:
  COMPONENT(FrontPurse, parts)
  std::vector<Ref<Widget>> parts;

  void Enabled() override {
    shown_->emplace_back(this);
    alpha_.reset();
  }
  void Disabled() override { std::erase(*shown_, this); }

  void LateStep() override {
    constexpr float fadeTime = 0.1f;
    const float target = IsCovered() ? 0 : 1;
    alpha_ = alpha_ ? MoveTowards(*alpha_, target, clock.realFrameTime / fadeTime) : target;
    for (const Ref<Widget>& part : parts) part->SetAlpha(*alpha_);
  }

 private:
  bool IsCovered() const {
    const UIBaseScreen* screen = GetAbove<UIBaseScreen>();
    if (!screen || screen->onFocus() || shown_->back() == this) return false;
    const std::string popup = UIScreenController::Instance().GetCurrentPopupName();
    return !popup.empty() && popup != screen->object().name;  // otherwise, the last popup over this screen is closing
  }

  std::optional<float> alpha_;  // none until the first frame, in which the parts don't fade
  static inline Global<std::vector<Ref<FrontPurse>>> shown_;  // the one that appeared last is at the end
};
DEFINE(FrontPurse)

}  // namespace play

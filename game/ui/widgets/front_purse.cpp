#include <algorithm>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/maths.h"
#include "engine/widgets/widget.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Makes sure that only one purse is visible. While a popup with its own purse covers this screen, it hides the
/// screen's `parts`: its purse, or whatever the screen shows there instead. They fade in when the popup has gone.
class FrontPurse : public Component {
 public:
  COMPONENT(FrontPurse, parts)
  std::vector<Ref<Widget>> parts;

  void Enabled() override {
    shown_->emplace_back(this);
    alpha_ = 1;
  }
  void Disabled() override { std::erase(*shown_, this); }

  void LateStep() override {
    constexpr float fadeSeconds = 0.1f;
    const UIBaseScreen* screen = GetAbove<UIBaseScreen>();
    const bool isCovered = screen && !screen->onFocus() && shown_->back() != this;
    alpha_ = isCovered ? 0 : MoveTowards(alpha_, 1, clock.realFrameTime / fadeSeconds);
    for (const Ref<Widget>& part : parts) part->SetAlpha(alpha_);
  }

 private:
  float alpha_ = 1;
  static inline Global<std::vector<Ref<FrontPurse>>> shown_;  // the one that appeared last is at the end
};
DEFINE(FrontPurse)

}  // namespace play

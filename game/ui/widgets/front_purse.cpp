#include <algorithm>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/widgets/widget.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Makes sure that only one purse is visible. While a popup with its own purse covers this screen, it hides the
/// screen's `parts`: its purse, or whatever the screen shows there instead.
class FrontPurse : public Component {
 public:
  COMPONENT(FrontPurse, parts)
  std::vector<Ref<Widget>> parts;

  void Enabled() override { shown_->emplace_back(this); }
  void Disabled() override { std::erase(*shown_, this); }

  void LateStep() override {
    const UIBaseScreen* screen = GetAbove<UIBaseScreen>();
    const bool covered = screen && !screen->onFocus() && shown_->back() != this;
    for (const Ref<Widget>& part : parts) part->SetAlpha(covered ? 0 : 1);
  }

 private:
  static inline Global<std::vector<Ref<FrontPurse>>> shown_;  // the one that appeared last is at the end
};
DEFINE(FrontPurse)

}  // namespace play

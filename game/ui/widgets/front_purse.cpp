#include <algorithm>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/widgets/widget.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Only one purse is seen at a time: this one, or what a screen without a purse has in its place, is invisible while a
/// popup with a purse of its own covers the screen.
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
  static inline Global<std::vector<Ref<FrontPurse>>> shown_;  // in the order of their appearance
};
DEFINE(FrontPurse)

}  // namespace play

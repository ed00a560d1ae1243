#include <algorithm>

#include "engine/core/fields.h"
#include "engine/device/touches.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/run/game.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Says what levels are for, below the button that opened it: "PlayerLevelPopup". Any tap closes it.
class PlayerLevelPopup : public UIBaseScreen {
 public:
  COMPONENT(PlayerLevelPopup, tip)
  Ref<Widget> tip;

  void Show() override {
    UIBaseScreen::Show();
    constexpr float below = 48, edge = 16;
    const glm::vec3 button = object().ToLocal(*Game::PopClickBtnPos);
    const float room = (Root::Of(object())->width() - static_cast<float>(tip->width())) / 2 - edge;
    tip->object().SetLocalPosition({std::clamp(button.x, -room, room), button.y - below, 0});
    Start(CloseAtTap());
  }

 private:
  /// When the finger lifts: closed before that, it would be opened again by a tap on its own button.
  Routine CloseAtTap() {
    co_await NextFrame();
    co_await Until([] { return touches->primaryPressed(); });
    co_await Until([] { return touches->primaryReleased() || touches->all().empty(); });
    Close();
  }
};
DEFINE(PlayerLevelPopup)

}  // namespace play

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/experience.h"
#include "game/run/game.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// The popup "PlayerLevelPopup". It opens below its button, and explains what levels are for. At the top level, it
/// shows the player's score multiplier instead. Any tap closes it.
class PlayerLevelPopup : public UIBaseScreen {
 public:
  COMPONENT(PlayerLevelPopup, tip, label)
  Ref<Widget> tip;
  Ref<Label> label;

  void Init() override {
    UIBaseScreen::Init();
    window->resized.Add(this, [this] {
      if (isActive()) Close();  // the button has moved away
    });
  }

  void Show() override {
    UIBaseScreen::Show();
    if (const int level = PlayerInfo::Instance().amountOfLevel(); level >= Experience::topLevel)
      label->SetText(Strings::Get(LanguageKey::UI_POPUP_PLAYER_LEVEL_SCORE_MULTIPLE) + " " + FactorText(level));
    constexpr float below = 48, edge = 16;
    const glm::vec3 button = object().ToLocal(*Game::PopClickBtnPos);
    const float room = (Root::Of(object())->width() - static_cast<float>(tip->width())) / 2 - edge;
    tip->object().SetLocalPosition({std::clamp(button.x, -room, room), button.y - below, 0});
    Start(CloseAtTap());
  }

 private:
  /// Closes the popup when a finger is lifted that has touched the screen since the popup opened. If the popup closed
  /// as soon as a finger touches, a tap on the button that opened it would open it again. Fingers that were already on
  /// the screen don't count.
  Routine CloseAtTap() {
    int before = 0;  // the number of the last touch that was already there
    for (const Touch& touch : touches->all())
      if (touch.phase != TouchPhase::Began) before = std::max(before, touch.number);
    co_await Until([before] {
      return std::ranges::any_of(
          touches->all(), [before](const Touch& touch) { return touch.number > before && !IsDown(touch.phase); });
    });
    Close();
  }
};
DEFINE(PlayerLevelPopup)

}  // namespace play

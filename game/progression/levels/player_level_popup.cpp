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

/// Says what levels are for, below the button that opened it: "PlayerLevelPopup". Who has them all is told what they
/// have brought. Any tap closes it.
class PlayerLevelPopup : public UIBaseScreen {
 public:
  COMPONENT(PlayerLevelPopup, tip, label)
  Ref<Widget> tip;
  Ref<Label> label;

  void Init() override {
    UIBaseScreen::Init();
    window->resized.Add(this, [this] {
      if (isActive()) Close();  // the button moves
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
  /// When a finger lifts that has come down since: closed before that, it would be opened again by a tap on its own
  /// button. Others may rest on the screen.
  Routine CloseAtTap() {
    int before = 0;  // the last touch that was there already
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

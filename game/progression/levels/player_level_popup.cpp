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
  /// When the finger lifts: closed before that, it would be opened again by a tap on its own button.
  Routine CloseAtTap() {
    co_await NextFrame();
    co_await Until([] { return touches->pressed(); });
    const int finger = touches->pressed()->id;
    co_await Until([finger] {
      const Touch* released = touches->released();
      return !touches->Find(finger) || (released && released->id == finger);
    });
    Close();
  }
};
DEFINE(PlayerLevelPopup)

}  // namespace play

#include <cmath>
#include <numbers>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/screens/hud/ingame/ingame_screen.h"

namespace play {

/// A bar with a power-up's icon and remaining time. If the power-up stays in the list after its time, the icon blinks,
/// as for a board in its cool-down.
class UIPowerupHelper : public Component {
 public:
  COMPONENT(UIPowerupHelper, slider, icon, anchor)
  Ref<Bar> slider;
  Ref<Sprite> icon;
  Ref<Anchor> anchor;

  void SetPowerupSlot(const ActiveProp& powerup) {
    constexpr glm::vec4 dim{0.5f, 0.45f, 0.55f, 0.6f}, white{1};
    constexpr float blinksEachSecond = 2;
    if (std::exchange(type_, powerup.type) != powerup.type) icon->SetSprite(Upgrades::upgrades().at(type_).iconName);
    const bool lingers = powerup.timeLeft < 0;
    slider->object().SetActive(!lingers);
    slider->SetValue(powerup.timeLeft / PlayerInfo::Instance().GetPowerupDuration(type_));
    const float wave = std::cos(powerup.timeLeft * blinksEachSecond * 2 * std::numbers::pi_v<float>);
    icon->color = lingers ? Lerp(dim, white, (wave + 1) / 2) : white;
  }

 private:
  PropType type_ = PropType::_notset;
};
DEFINE(UIPowerupHelper)

/// Shows a bar for each running power-up, in two columns above the bottom corners. The newest is at the top left. The
/// run's multiplier flashes while a power-up doubles it.
class UIPowerupHandler : public Component {
 public:
  COMPONENT(UIPowerupHandler, PowerupPrefab, corner, rowHeight)
  Asset<Template> PowerupPrefab;
  glm::vec2 corner{0};  // from a bottom corner to the middle of the lowest bar
  float rowHeight = 72;

  void Created() override {
    constexpr std::size_t kinds = 5;  // the number of timed power-ups; making their bars now saves time in the run
    while (slots_.size() < kinds) AddSlot();
  }

  void LateStep() override {
    const GameStats::ActivePropList& running = GameStats::Instance().GetActivePowerups();
    while (slots_.size() < running.size()) AddSlot();
    const ActiveProp* doubling = nullptr;
    for (std::size_t slot = 0; slot < slots_.size(); ++slot) {
      UIPowerupHelper& bar = *slots_[slot];
      bar.object().SetActive(slot < running.size());
      if (slot >= running.size()) continue;
      const std::size_t age = running.size() - 1 - slot;
      bar.anchor->offset.y = corner.y + static_cast<float>(age / 2) * rowHeight;
      bar.SetPowerupSlot(*running[age]);
      if (running[age]->type == PropType::doubleMultiplier) doubling = running[age].get();
    }
    FlashMultiplier(doubling);
  }

 private:
  void AddSlot() {
    const bool left = slots_.size() % 2 == 0;
    UIPowerupHelper& bar = *Copy(*PowerupPrefab->root, &object()).Get<UIPowerupHelper>();
    bar.object().name = "bar" + std::to_string(slots_.size());
    bar.anchor->side = left ? Side::BottomLeft : Side::BottomRight;
    bar.anchor->offset = {left ? corner.x : -corner.x, corner.y};
    bar.object().SetActive(false);
    slots_.emplace_back(bar);
  }

  void FlashMultiplier(const ActiveProp* doubling) {
    constexpr glm::vec4 green{0.62f, 0.9f, 0.2f, 1}, darkGreen{0.33f, 0.7f, 0.23f, 1}, white{1};
    constexpr glm::vec4 colors[] = {green, darkGreen, green, white, green};
    constexpr double phasesEachSecond = 8.2343;
    IngameScreen& screen = *GetAbove<IngameScreen>();
    if (doubling) {
      const double phase = std::fmod((clock.gameTime - doubling->timeActivated) * phasesEachSecond, 4);
      const auto from = static_cast<std::size_t>(phase);
      screen.multiplierLabel->color = Lerp(colors[from], colors[from + 1], static_cast<float>(std::fmod(phase, 1)));
    } else if (flashes_) {
      screen.ResetMultiplierLabelColour();
    }
    flashes_ = doubling != nullptr;
  }

  std::vector<Ref<UIPowerupHelper>> slots_;
  bool flashes_ = false;
};
DEFINE(UIPowerupHandler)

}  // namespace play

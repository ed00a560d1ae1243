#include <glm/geometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/draw/light.h"
#include "game/run/game.h"
#include "game/track/laying/track_controller.h"

namespace play {

/// Lights the menu's stage from the front. When a run begins it swings round to the street's sun, and then leaves the
/// lighting to the city.
class StageLight : public Component {
 public:
  COMPONENT(StageLight, light, front, seconds)
  Ref<Light> light;  // as authored until a world has been entered, then like that world's
  glm::vec3 front{0, 0, 1};
  float seconds = 1;

  void Created() override { street_ = light->direction; }

  void LateStep() override {
    const Game* game = Game::Instance();
    share_ = game && game->IsInTopMenu() ? 1 : share_ - clock.frameTime / seconds;
    light->SetEnabled(false);
    if (share_ <= 0) return;
    if (const Light* world = WorldLight()) TakeOver(*world);
    light->direction = glm::normalize(glm::mix(street_, front, share_));
    light->SetEnabled(true);  // anew in each frame: of all lights, the one switched on last holds
  }

 private:
  static const Light* WorldLight() {
    const TrackController* track = TrackController::Instance();
    return track ? track->GetCurrentLight() : nullptr;
  }
  void TakeOver(const Light& world) {
    street_ = world.direction;
    light->ramp = world.ramp;
    light->crease = world.crease;
    light->fog = world.fog;
    light->zenith = world.zenith;
  }

  glm::vec3 street_{0};
  float share_ = 0;
};
DEFINE(StageLight)

}  // namespace play

#include <glm/geometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/draw/light.h"
#include "game/run/game.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/track_controller.h"

namespace play {

/// Lights the stage of the menu from the front. When a run begins, it turns to the direction of the city's light, and
/// the shadows turn with it. Then the city's own light takes over.
class StageLight : public Component {
 public:
  COMPONENT(StageLight, light, front, seconds)
  Ref<Light> light;  // from content at first; once a world is entered, it copies that world's light
  glm::vec3 front{0, 0, 1};
  float seconds = 1;

  void Created() override { worldDirection_ = light->direction; }

  void LateStep() override {
    const Game* game = Game::Instance();
    frontWeight_ = game && game->IsInTopMenu() ? 1 : frontWeight_ - clock.frameTime / seconds;
    light->SetEnabled(false);
    if (frontWeight_ <= 0) return;
    if (const Light* world = WorldLight()) CopyFrom(*world);
    light->direction = glm::normalize(glm::mix(worldDirection_, front, frontWeight_));
    InitAssets::Instance()->BlendShadowLight(frontWeight_);
    light->SetEnabled(true);  // in every frame, because only the light that was switched on last counts
  }

 private:
  static const Light* WorldLight() {
    const TrackController* track = TrackController::Instance();
    return track ? track->GetCurrentLight() : nullptr;
  }
  void CopyFrom(const Light& world) {
    worldDirection_ = world.direction;
    light->ramp = world.ramp;
    light->crease = world.crease;
    light->fog = world.fog;
    light->zenith = world.zenith;
  }

  glm::vec3 worldDirection_{0};
  float frontWeight_ = 0;  // 1: the light comes from `front`; 0: from the world's direction
};
DEFINE(StageLight)

}  // namespace play

#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// The jump from a launch pad. The runner follows a parabola, and at its end falls back to the street.
class LaunchJump : public CharacterState {
 public:
  COMPONENT(LaunchJump, fadeInPosition, yOffset)
  float fadeInPosition = 0.1f;  // over which fraction of the arc the runner joins it
  float yOffset = 1;            // how far above the pad the arc begins

  bool PauseActiveModifiers() const override { return true; }
  /// `jumpDistance` is the length of the whole arc, `totalDistance` the length of the part that the runner follows.
  void SetBoundJumpData(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position);
  bool isActive = false;

 protected:
  /// The differences between the launch pads in the street and those in the mine.
  struct Settings {
    float speed;
    std::optional<float> endZ;  // where the jump ends; by default, after `totalDistance`
    Event<>*start, *stop;
  };
  Routine Fly(Settings settings);

 private:
  void Leave() override;
  float HeightAt(float progress) const;  // `progress`: along the arc, 0 to 1
  float CameraProgress(float progress) const;
  void Drop();

  float jumpHeight_ = 95, jumpDistance_ = 800, totalDistance_ = 800;
  float padY_ = 0;
  float entry_ = 0;  // the progress at which the runner has entered the arc
  Event<>* stop_ = nullptr;
};

}  // namespace play

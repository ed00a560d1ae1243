#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// The throw of a launch pad along a parabola, from whose end the runner falls back into running.
class LaunchJump : public CharacterState {
 public:
  COMPONENT(LaunchJump, fadeInPosition, yOffset)
  float fadeInPosition = 0.1f;  // the share of the arc over which the height eases in
  float yOffset = 1;            // above the pad

  bool PauseActiveModifiers() const override { return true; }
  /// `jumpDistance` is the length of the whole arc, `totalDistance` that of the part which he follows.
  void SetBoundJumpData(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position);
  bool isActive = false;

 protected:
  /// In what the pads of the street and of the mine differ.
  struct Kind {
    float speed;
    std::optional<float> endZ;  // none: after `totalDistance`
    Event<>*start, *stop;
  };
  Routine Fly(Kind kind);

 private:
  void Leave() override;
  float HeightAt(float share) const;  // of the arc's length
  float CameraProgress(float share) const;
  void Drop();

  float jumpHeight_ = 95, jumpDistance_ = 800, totalDistance_ = 800;
  float padY_ = 0;
  float entry_ = 0;  // the share of the arc below a runner who is above the pad
  Event<>* stop_ = nullptr;
};

}  // namespace play

#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Character;
class CharacterModel;
class LianYiPs;
class ParticleFollow;
class Particles;

/// The effects that go with the runner. They stand beside him in the scene and follow his figure.
class CharacterRenderingEffects : public Component {
 public:
  COMPONENT(CharacterRenderingEffects, flypackParticles, flypackParticleStart, flypackParticleIng, flypackParticleEnd,
            clouds, speedup, speedupFollow, jumpRoolPs, jumpRollFollow, landingPs, bumpPs, _showSnow, _snow, _snowLow,
            _showStars, _stars, _zOffset, CelebratePS, FallIntoWaterPS, LianYiPSes)
  OptionalRef<Object> flypackParticles;  // all of the jetpack's
  OptionalRef<ParticleFollow> flypackParticleStart, flypackParticleIng, flypackParticleEnd;
  OptionalRef<Particles> clouds;  // gather ahead of a flight, and stay where they are
  OptionalRef<Object> speedup;
  OptionalRef<ParticleFollow> speedupFollow;
  OptionalRef<Particles> jumpRoolPs;
  OptionalRef<ParticleFollow> jumpRollFollow;
  OptionalRef<Particles> landingPs, bumpPs;
  bool _showSnow = false;
  OptionalRef<Particles> _snow, _snowLow;  // for strong and for weak devices
  bool _showStars = false;
  OptionalRef<Object> _stars;
  float _zOffset = 0;  // of the snow, ahead of the runner
  OptionalRef<Object> CelebratePS, FallIntoWaterPS;
  std::vector<Ref<LianYiPs>> LianYiPSes;  // taken in turn

  void Initialize(CharacterModel& characterModel);  // by CharacterRendering

  // The jetpack's phases
  void SetStartParticlesActive();
  void SetIngParticlesActive();
  void SetEndParticlesActive();
  void StopFlypack(const glm::vec3& scale);  // that the take-off had stretched

  void SetSpeedupActive();
  void SetSpeedupDeactive();
  void SetJumpRool();  // a roll that began in the air lands
  void PlayLanding();
  void PlayBump();  // into whatever it was
  void ActivateSnow();
  void DeactivateSnow();
  void PlayCelebrateFX();
  void PlayFallIntoWaterFX();
  void SetFallIntoWaterPSPositionY(float y);  // of the water
  void PlayLianYiFX(float y);

  void Created() override;
  void Step() override;

 private:
  void SnowAsInStartCity();
  void ShowFlypack(const ParticleFollow* phase);
  void ShowFor(Object* effect, RoutineHandle& timer);
  Routine HideLater(Ref<Object> effect);

  Ref<Character> character_;
  Ref<Particles> currentSnow_;  // none where no snow is to be seen
  bool snowActive_ = false;
  glm::vec3 snowPlace_{0}, starsPlace_{0};
  std::size_t nextRipple_ = 0;
  RoutineHandle celebration_, splash_;
};

}  // namespace play

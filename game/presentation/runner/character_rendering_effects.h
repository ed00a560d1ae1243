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

/// The effects around the runner. They are separate objects in the scene, which follow the runner's figure.
class CharacterRenderingEffects : public Component {
 public:
  COMPONENT(CharacterRenderingEffects, flypackParticles, flypackParticleStart, flypackParticleIng, flypackParticleEnd,
            clouds, speedup, speedupFollow, jumpRoolPs, jumpRollFollow, landingPs, bumpPs, _showSnow, _snow, _snowLow,
            _showStars, _stars, _zOffset, CelebratePS, FallIntoWaterPS, LianYiPSes)
  OptionalRef<Object> flypackParticles;  // the parent of all jetpack effects
  OptionalRef<ParticleFollow> flypackParticleStart, flypackParticleIng, flypackParticleEnd;
  OptionalRef<Particles> clouds;  // appear ahead during a flight; the runner flies past them
  OptionalRef<Object> speedup;
  OptionalRef<ParticleFollow> speedupFollow;
  OptionalRef<Particles> jumpRoolPs;
  OptionalRef<ParticleFollow> jumpRollFollow;
  OptionalRef<Particles> landingPs, bumpPs;
  bool _showSnow = false;
  OptionalRef<Particles> _snow, _snowLow;  // for strong and for weak devices
  bool _showStars = false;
  OptionalRef<Object> _stars;
  float _zOffset = 0;  // how far ahead of the runner the snow is
  OptionalRef<Object> CelebratePS, FallIntoWaterPS;
  std::vector<Ref<LianYiPs>> LianYiPSes;  // the ripples, used in turn

  void Initialize(CharacterModel& characterModel);  // called by CharacterRendering

  // The phases of a jetpack flight
  void SetStartParticlesActive();
  void SetIngParticlesActive();
  void SetEndParticlesActive();
  void StopFlypack(const glm::vec3& scale);  // `scale`: from before the take-off, which has stretched the effects

  void SetSpeedupActive();
  void SetSpeedupDeactive();
  void SetJumpRool();  // the runner lands in a roll
  void PlayLanding();
  void PlayBump();  // the runner has bumped into something
  void ActivateSnow();
  void DeactivateSnow();
  void PlayCelebrateFX();
  void PlayFallIntoWaterFX();
  void SetFallIntoWaterPSPositionY(float y);  // the height of the water
  void PlayLianYiFX(float y);

  void Created() override;
  void Step() override;

 private:
  void OnIntroRun();
  void ShowFlypack(const ParticleFollow* phase);
  void ShowFor(Object* effect, RoutineHandle& timer);
  Routine HideLater(Ref<Object> effect);

  Ref<Character> character_;
  Ref<Particles> currentSnow_;  // null if no snow is ever shown
  bool snowActive_ = false;
  glm::vec3 snowPosition_{0}, starsPosition_{0};
  std::size_t nextRipple_ = 0;
  RoutineHandle celebration_, splash_, wind_;
};

}  // namespace play

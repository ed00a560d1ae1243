/*
 * Declares private handlers for the runner's events and keeps a reference to the Character between
 * calls. Parameters tell the variants of an event apart: a stumble comes with its type, hit sides
 * and collider name, a flight with whether it is a headstart.
 */
#pragma once

#include "engine/core/component.h"
#include "game/run/runner/character.h"

namespace play {

/// Plays the sounds of the runner's movements and power-ups.
class CharacterAudio : public Component {
 public:
  COMPONENT(CharacterAudio)
  void Started() override;

 private:
  void HandleOnChangeTrack(OnChangeTrackDirection direction);
  void HandleOnJump();
  void HandleOnRoll();
  void HandleOnLanding(Object& runner);
  void HandleOnStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                       const std::string& colliderName);
  void HandleOnTurboHeadstartInput();
  void HandleOnScoreBoostActivated();
  void OnStartFlypack(bool isHeadstart);
  void OnStopFlypack();
  void PauseLoops(bool paused);

  Ref<Character> character_;
};

}  // namespace play

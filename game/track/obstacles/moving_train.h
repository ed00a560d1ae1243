#pragma once

#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/enumeration.h"
#include "game/track/obstacles/moving_o.h"

namespace play {

class ClipPlayer;
class SoundClip;
class SoundSource;

ENUMERATION(TrainType, Across = 0, Along)

/// A train, bus or car that drives along or across the track. It may brake and stop in front of the runner.
class MovingTrain : public MovingO {
 public:
  COMPONENT(MovingTrain, type, willStop, distanceWhenStop, trianPassClip, childFollow, distanceWhenAnimation)
  TrainType type = TrainType::Along;
  bool willStop = false;
  int distanceWhenStop = 0;  // where it stops: the distance from the runner
  Asset<SoundClip> trianPassClip;
  OptionalRef<Object> childFollow;  // moves along with the train
  int distanceWhenAnimation = 200;  // the train's clips begin at this distance from the runner

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;
  void LateStep() override;

 protected:
  float Distance() const override;
  float Speed() const override;

 private:
  void Follow() const;
  void HandlePause(bool pause);
  void RandomizeSound();
  void PlaySound();
  std::vector<Ref<ClipPlayer>> anims_;
  Ref<SoundSource> trainPassSource_;
  bool isAnimating_ = false, hasStopped_ = false, needsSound_ = false, isSoundWaiting_ = false;
  bool isSoundPaused_ = false;
  float volume_ = 0;
};

}  // namespace play

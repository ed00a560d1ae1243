#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// Makes a figure play clips one after the other, on stages that have no PointsManager. Its owner calls OnUpdate in
/// each frame. The classes derived from it choose the clips; this one plays nothing.
class StageMenuSequence : public Component {
 public:
  COMPONENT(StageMenuSequence, anim)
  ACTIONS(StageMenuSequence, StartPlayIdleRummagesAnimation, StopPlayIdleRummagesAnimation, OnNewGameStart)
  OptionalRef<ClipPlayer> anim;

  virtual void StartPlayIdleRummagesAnimation();
  virtual void StopPlayIdleRummagesAnimation();  // stops and removes the clips
  void OnNewGameStart();                         // ends the sequence
  void OnUpdate();
  bool IsPlaying() const { return static_cast<bool>(animationRoutine_); }

 protected:
  virtual std::vector<Asset<Clip>> Clips() const { return {}; }
  virtual Asset<Clip> Next() { return {}; }  // null ends the sequence

 private:
  Routine Play();
  Routine animationRoutine_;
  float animationTime_ = 0;  // seconds left of the clip
  bool isPlay_ = false;
};

/// Plays the same clip again and again.
class LoopMode : public StageMenuSequence {
 public:
  COMPONENT(LoopMode, loopClip)
  Asset<Clip> loopClip;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {loopClip}; }
  Asset<Clip> Next() override { return loopClip; }
};

/// Plays the clips in order, and then repeats the last one.
class OrderMode : public StageMenuSequence {
 public:
  COMPONENT(OrderMode, orders)
  std::vector<Asset<Clip>> orders;
  void StartPlayIdleRummagesAnimation() override;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return orders; }
  Asset<Clip> Next() override;

 private:
  std::size_t selectIndex_ = 0;
};

/// Plays the clips in random order, but none twice in a row. The runner's figure is moved to this object's position.
class RandomMode : public StageMenuSequence {
 public:
  COMPONENT(RandomMode, idelRummages)
  std::vector<Asset<Clip>> idelRummages;
  void StartPlayIdleRummagesAnimation() override;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return idelRummages; }
  Asset<Clip> Next() override;

 private:
  Asset<Clip> selectClip_;
};

}  // namespace play

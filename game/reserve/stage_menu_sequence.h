#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// A figure that plays clips one after the other, for stages without sequences of points. Its owner steps it once a
/// frame. By itself it plays nothing; the modes below say what comes next.
class StageMenuSequence : public Component {
 public:
  COMPONENT(StageMenuSequence, anim)
  ACTIONS(StageMenuSequence, StartPlayIdleRummagesAnimation, StopPlayIdleRummagesAnimation, OnNewGameStart)
  OptionalRef<ClipPlayer> anim;

  virtual void StartPlayIdleRummagesAnimation();
  virtual void StopPlayIdleRummagesAnimation();  // the clip that plays goes on to its end
  void OnNewGameStart();
  void OnUpdate();
  bool IsPlaying() const { return static_cast<bool>(animationRoutine_); }

 protected:
  virtual std::vector<Asset<Clip>> Clips() const { return {}; }
  virtual Asset<Clip> Next() { return {}; }  // none: it is over

 private:
  Routine Play();
  Routine animationRoutine_;
  float animationTime_ = 0;  // seconds left of the clip
  bool isPlay_ = false;
};

/// The same clip again and again.
class LoopMode : public StageMenuSequence {
 public:
  COMPONENT(LoopMode, loopClip)
  Asset<Clip> loopClip;

 protected:
  std::vector<Asset<Clip>> Clips() const override { return {loopClip}; }
  Asset<Clip> Next() override { return loopClip; }
};

/// One after the other; the last one stays.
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

/// By chance, never one twice in a row. The runner's own figure stands at this object's place meanwhile.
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

#pragma once

#include <string_view>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;
class ClipState;

/// Plays the clips of a sequence on the figure `anim`. The figure `follow` does the same.
class PointAnimationCtrl : public Component {
 public:
  COMPONENT(PointAnimationCtrl, anim, follow)
  OptionalRef<ClipPlayer> anim, follow;

  void AddClip(const Asset<Clip>& clip);
  void RemoveClip(const Asset<Clip>& clip);
  void Play(std::string_view name);
  void CrossFade(std::string_view name, float time);
  void CrossFadeQueued(std::string_view name, float time);
  void SetSpeed(std::string_view name, float speed);
  void Stop();  // stops only `anim`
  bool IsEnable(std::string_view name) const;
  void Sample(const Asset<Clip>& clip, int frame);  // shows this frame of the clip
  ClipState* Item(std::string_view name) const;     // null if there is no such clip

 private:
  template <class Do> void ForBoth(Do act);
};

}  // namespace play

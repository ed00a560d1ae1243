#pragma once

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
class Label;
class Sprite;

/// Names the next great reward of the pass, below the list. Which reward that is depends only on how far the list is
/// scrolled, so on a tall phone the reward may already be in view.
class MilestoneTip : public Component {
 public:
  COMPONENT(MilestoneTip, BottomTipAni, text, icon)
  Ref<ClipPlayer> BottomTipAni;
  Ref<Label> text;
  Ref<Sprite> icon;

  void Collapse();
  void Follow(float scrollValue);         // called every frame; 0 is the start of the list, 1 its end
  static int TierFor(float scrollValue);  // 0: none

 private:
  Routine SwitchTo(int tier);
  void Fill(int tier);

  int shownTier_ = 0;
  RoutineHandle switching_;
};

}  // namespace play

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// What characters do in menus: they breathe, look around and stretch, celebrate a high score, or turn around when the
/// player has unlocked them. Only one of these cycles runs at a time.
class AvatarAnimations : public Component {
 public:
  /// Something that the character holds, and the character's clip that moves it. The thing's own clip has the same
  /// name + "_other".
  struct Pair {
    RECORD(Pair, anim, anim2, clip)
    OptionalRef<ClipPlayer> anim, anim2;  // outfit 1 has the second one
    std::string clip;
  };
  COMPONENT(AvatarAnimations, celebratePath, Breath, startClip, Idles, highscorePopupPath, UnlockPopup, animationPair)
  std::string celebratePath = "B_Celebrate";
  Asset<Clip> Breath;
  Asset<Clip> startClip;  // played first in the idle cycle
  std::vector<Asset<Clip>> Idles;
  std::vector<std::string> highscorePopupPath{"B_Celebrate_alert"};
  std::vector<Asset<Clip>> UnlockPopup;
  std::vector<Pair> animationPair;

  Ref<ClipPlayer> Target;  // the figure's clip player; null: the nearest one above
  bool Paused = false;     // while true, the cycle waits

  void Init();  // only the first call counts; every cycle calls it, too
  void StartIdleAnimations(int themeId);
  void StartHighscoreAnimations(int themeId);
  void StartUnlockAnimations(int themeId);
  /// Keeps breathing while a popup pauses the game. `IsUnlock`: plays `startClip` after two seconds.
  void StartIdleAnimationsUnscale(int themeId, bool IsUnlock);
  void StopIdleAnimations();
  bool PlayIdleAnimations() const { return cycle_ != Cycle::None; }  // whether a cycle is running

  void Contact(std::string_view clipName);   // shows and moves what the character holds in this clip
  void SetTime0(std::string_view clipName);  // starts these movements again
  void SetFalse();                           // hides everything that the character holds

  void Step() override;

 private:
  enum class Cycle { None, Idle, Highscore, Unlock, Unscaled };
  void Begin(Cycle cycle, int themeId, Routine routine);
  void Register(const Asset<Clip>& clip);
  Routine IdleRoutine();
  Routine RandomClipsRoutine(std::vector<Asset<Clip>> clips, Asset<Clip> opening);
  Routine UnscaledRoutine(bool unlock);
  Routine PlayToEnd(Asset<Clip> clip, float seconds = 0);  // 0: the clip's length
  template <class Act> void ForPairs(std::string_view clipName, Act act);
  float FrameTime() const;

  bool hasInited_ = false;
  Asset<Clip> celebrate_;
  std::vector<Asset<Clip>> highscores_;
  Cycle cycle_ = Cycle::None;
  Routine routine_;
  std::vector<std::string> added_;  // the clips that were added to the figure for this cycle
  int themeId_ = 0;                 // the outfit
};

}  // namespace play

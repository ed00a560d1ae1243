#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// What a character does in menus: he breathes, looks around and stretches, celebrates a high score, or turns while he
/// is unlocked. One of these cycles runs at a time.
class AvatarAnimations : public Component {
 public:
  /// Something that the character holds moves along with one of his clips: its own clip has the same name with
  /// "_other".
  struct Pair {
    RECORD(Pair, anim, anim2, clip)
    OptionalRef<ClipPlayer> anim, anim2;  // the second one in outfit 1
    std::string clip;
  };
  COMPONENT(AvatarAnimations, celebratePath, Breath, startClip, Idles, highscorePopupPath, UnlockPopup, animationPair)
  std::string celebratePath = "B_Celebrate";
  Asset<Clip> Breath;
  Asset<Clip> startClip;  // opens the idle cycle
  std::vector<Asset<Clip>> Idles;
  std::vector<std::string> highscorePopupPath{"B_Celebrate_alert"};
  std::vector<Asset<Clip>> UnlockPopup;
  std::vector<Pair> animationPair;

  Ref<ClipPlayer> Target;  // of the figure; the nearest one above when there is none
  bool Paused = false;     // the cycle waits

  void Init();  // once; the cycles do it too
  void StartIdleAnimations(int themeId);
  void StartHighscoreAnimations(int themeId);
  void StartUnlockAnimations(int themeId);
  /// Breathes on while the game stands still, under a popup. With `IsUnlock` it opens after two seconds.
  void StartIdleAnimationsUnscale(int themeId, bool IsUnlock);
  void StopIdleAnimations();
  bool PlayIdleAnimations() const { return cycle_ != Cycle::None; }

  void Contact(std::string_view clipName);  // what goes with the clip begins
  void SetTime0(std::string_view clipName);
  void SetFalse();  // all of it disappears

  void Step() override;

 private:
  enum class Cycle { None, Idle, Highscore, Unlock, Unscaled };
  void Begin(Cycle cycle, int themeId, Routine routine);
  void Register(const Asset<Clip>& clip);
  Routine IdleRoutine();
  Routine ShowRoutine(std::vector<Asset<Clip>> clips, Asset<Clip> opening);
  Routine UnscaledRoutine(bool unlock);
  Routine PlayOut(Asset<Clip> clip, float seconds = 0);  // its length, unless given
  template <class Act> void ForPairs(std::string_view clipName, Act act);
  float FrameTime() const;

  bool hasInited_ = false;
  Asset<Clip> celebrate_;
  std::vector<Asset<Clip>> highscores_;
  Cycle cycle_ = Cycle::None;
  Routine routine_;
  std::vector<std::string> added_;  // clips that the figure has only for this cycle
  int themeId_ = 0;                 // the outfit
};

}  // namespace play

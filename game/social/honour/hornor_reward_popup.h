#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Sprite;

/// "HornorRewardPopup" shows the player's result and reward for a past season of the honour ranking or the scoring
/// challenge. It closes at once if there is nothing to show.
///   PushPopup("HornorRewardPopup", HornorRewardPopup::ShowWhat::ScoringChallenge);
class HornorRewardPopup : public UIBaseScreen {
 public:
  COMPONENT(HornorRewardPopup, Scorelab, Ranktip, hornorIcon, scoreIcon, moreIcons)
  ACTIONS(HornorRewardPopup, GetHornorReward)
  Ref<Label> Scorelab, Ranktip;
  Ref<Sprite> hornorIcon, scoreIcon;
  Ref<Object> moreIcons;  // next to scoreIcon; shown for a rank without a reward

  enum class ShowWhat { Honour, ScoringChallenge };
  static inline Global<bool> closePop;   // the player has taken the challenge's reward, or there was none
  static inline Global<bool> TodayOpen;  // an honour result was shown today, and its reward wasn't collected

  void Show() override;
  void GetHornorReward();  // called by the popup's button

 private:
  bool ShowHonour();
  bool ShowChallenge();
  static void ClaimHonour();
  static void ClaimChallenge();
};

/// Opens "HornorRewardPopup" if a reward of the honour ranking is waiting.
struct HornorRewardTip {
  static void Check();
};

}  // namespace play

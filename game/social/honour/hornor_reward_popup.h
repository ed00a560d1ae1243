#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Sprite;

/// Last season's result and its reward, of the honour ranking or the scoring challenge: "HornorRewardPopup". It closes
/// at once when there is nothing to show.
///   PushPopup("HornorRewardPopup", HornorRewardPopup::ShowWhat::ScoringChallenge);
class HornorRewardPopup : public UIBaseScreen {
 public:
  COMPONENT(HornorRewardPopup, Scorelab, Ranktip, hornorIcon, scoreIcon, moreIcons)
  ACTIONS(HornorRewardPopup, GetHornorReward)
  Ref<Label> Scorelab, Ranktip;
  Ref<Sprite> hornorIcon, scoreIcon;
  Ref<Object> moreIcons;  // beside scoreIcon, for a place without goods

  enum class ShowWhat { Honour, ScoringChallenge };
  static inline Global<bool> closePop;   // the challenge's reward has been taken, or there was none
  static inline Global<bool> TodayOpen;  // the honour result has been shown on this day

  void Show() override;
  void GetHornorReward();  // its button

 private:
  bool ShowHonour();
  bool ShowChallenge();
  static void ClaimHonour();
  static void ClaimChallenge();
};

/// Opens that popup while an honour reward waits.
struct HornorRewardTip {
  static void Check();
};

}  // namespace play

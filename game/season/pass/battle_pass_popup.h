#pragma once

#include <optional>

#include "engine/core/global.h"
#include "game/profile/remembered.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Bar;
class ClipPlayer;
class Countdown;
class Label;
class List;
class MilestoneTip;
class PriceTag;

/// The season's pass: "BattlePassPopup". A bar lies on the first locked row of its list. It offers to skip that tier or
/// counts down to its day, and travels down when more tiers have opened. If the season ends while it is open, what it
/// offers can be collected until it is closed.
class BattlePassPopup : public UIBaseScreen {
 public:
  COMPONENT(BattlePassPopup, RewardLevel, CollectNum, CollectNumSlider, BPX2time, list, milestone, TimeOver, updateBtn,
            lockBar, unlocklevelAni, Skip_tip, unlockTip, unlockTimelab, UnlockPopup, SkipTipPopup, SkipTipTween,
            skipPrice)
  ACTIONS(BattlePassPopup, CloseByPlayer, OpenSkipTipPop, SkipTipPop, CloseSkipTipPop, GetApp)
  Ref<Label> RewardLevel, CollectNum;  // the tier that is being filled, and its points
  Ref<Bar> CollectNumSlider;
  Ref<Countdown> BPX2time;  // of the double day
  Ref<List> list;
  Ref<MilestoneTip> milestone;
  Ref<Object> TimeOver;             // the season is over, or none is known
  Ref<Object> updateBtn;            // on it: the way to the next season
  Ref<Object> lockBar;              // in the list's view
  Ref<ClipPlayer> unlocklevelAni;   // its padlock
  Ref<Object> Skip_tip, unlockTip;  // on it: the skip button or the countdown
  Ref<Countdown> unlockTimelab;
  Ref<ClipPlayer> UnlockPopup;  // announces new tiers
  Ref<Object> SkipTipPopup;     // asks before a skip
  Ref<WidgetTween> SkipTipTween;
  Ref<PriceTag> skipPrice;

  static inline Global<std::optional<int>> SpShowIdx;  // the tier that it scrolls to when it is shown next
  static constexpr Remembered LastGetLevel{"BattlePassLastGetLevel", 1};  // where the lock bar was last seen

  void CloseByPlayer();  // not while the lock bar travels
  void OpenSkipTipPop();
  void SkipTipPop();
  void CloseSkipTipPop();
  void GetApp();
  void SetPosLerpFirst();  // sweeps from the list's end to its start, after the season's greeting

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void Hide() override;
  void Step() override;

 private:
  void FreshMainUI();
  void DrawHeader();
  void DrawLockBar();
  void FillRow(Object& row, int index) const;
  static bool UnlockIsDue();
  Routine ShowUnlockAni();

  // ---- scrolling (battle_pass_popup_scrolling.cpp); a scroll value is 0 at the list's start and 1 at its end
  float scrollValue() const;
  void SetScrollValue(float value);
  float GetPos(int tier) const;  // the value that shows it below the tier before it
  void PlaceLockBar(float tier);
  void FirstSetScrollPos();
  void ScrollToWishedTier(float delay);
  Routine SetPosLerp(int tier, float delay);
  Routine Sweep();
  Routine Glide(float to, float seconds);

  RoutineHandle unlocking_, scrolling_;
  double nextCheck_ = 0;  // real time
};

}  // namespace play

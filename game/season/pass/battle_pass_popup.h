#pragma once

#include <optional>

#include "engine/core/global.h"
#include "game/profile/preference.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Bar;
class ClipPlayer;
class Countdown;
class Label;
class List;
class MilestoneTip;
class PriceTag;
class Sheet;

/// The season's pass: "BattlePassPopup". A lock bar marks the first locked row of the list. It offers to skip that tier
/// or counts down to its day, and moves down when more tiers open. If the season ends while the popup is open, rewards
/// can be collected until it is closed.
class BattlePassPopup : public UIBaseScreen {
 public:
  COMPONENT(BattlePassPopup, RewardLevel, CollectNum, CollectNumSlider, BPX2time, list, milestone, TimeOver, updateBtn,
            lockBar, unlocklevelAni, Skip_tip, unlockTip, unlockTimelab, UnlockPopup, SkipTipPopup, skipPrice)
  ACTIONS(BattlePassPopup, CloseByPlayer, OpenSkipTipPop, SkipTipPop, GetApp)
  Ref<Label> RewardLevel, CollectNum;  // the tier that is being filled, and its points
  Ref<Bar> CollectNumSlider;
  Ref<Countdown> BPX2time;  // the time left of the double day
  Ref<List> list;
  Ref<MilestoneTip> milestone;
  Ref<Object> TimeOver;             // shown if the season isn't running when the popup opens
  Ref<Object> updateBtn;            // on TimeOver: leads to the update for the next season
  Ref<Object> lockBar;              // scrolls with the list
  Ref<ClipPlayer> unlocklevelAni;   // the lock bar's padlock
  Ref<Object> Skip_tip, unlockTip;  // on the lock bar: the skip button or the countdown
  Ref<Countdown> unlockTimelab;
  Ref<ClipPlayer> UnlockPopup;  // says that more tiers have opened
  Ref<Sheet> SkipTipPopup;      // asks before a skip
  Ref<PriceTag> skipPrice;

  static inline Global<std::optional<int>> SpShowIdx;  // the tier to which the popup scrolls when it is next shown
  static constexpr Preference LastGetLevel{"BattlePassLastGetLevel", 1};  // where the player last saw the lock bar

  void CloseByPlayer();    // does nothing while the opening of more tiers is shown
  void OpenSkipTipPop();   // asks whether to skip the tier for keys
  void SkipTipPop();       // the answer is yes: skips it
  void GetApp();           // opens the game's store page, for the update
  void SetPosLerpFirst();  // after a new season's greeting: scrolls from the list's end to its start

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void Hide() override;
  void Step() override;

 private:
  void Refresh();
  void ShowHeader();
  void ShowLockBar();
  void FillRow(Object& row, int index) const;
  static bool UnlockIsDue();
  Routine ShowUnlockAni();

  // ---- scrolling (battle_pass_popup_scrolling.cpp); a scroll value is 0 at the list's start and 1 at its end
  float scrollValue() const;
  void SetScrollValue(float value);
  float ScrollValueOf(int tier) const;  // the scroll value that shows the tier with two rows above it
  void PlaceLockBar(float tier);
  void SetFirstScrollValue();
  void ScrollToRequestedTier(float delay);
  Routine ScrollToTier(int tier, float delay);
  Routine Sweep();
  Routine Glide(float to, float seconds);

  RoutineHandle unlocking_, scrolling_;
  double nextCheck_ = 0;  // the real time when Step looks for changes again
};

}  // namespace play

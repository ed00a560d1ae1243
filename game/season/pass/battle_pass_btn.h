#pragma once

#include "game/profile/remembered.h"
#include "game/season/events/event_button.h"
#include "game/ui/kit/new_minute.h"

namespace play {

class Badge;
class Bar;
class ClipPlayer;
class Countdown;
class Label;
struct PassPosition;

/// The status of the season's pass, which all screens share, and the button that shows it and opens the pass.
class BattlePassBtn : public EventButton {
 public:
  using btnState = EventButtonState;

  // ---- the status (battle_pass_status.cpp)
  static btnState CheckState();
  static btnState btstate() { return CheckState(); }
  static int ShowIdx();            // the next tier to claim: the one that is ready, or that waits for its day
  static bool IsBattlePassOver();  // or no season is known
  static bool ShowsDoubleDay();    // while the season runs, which it may outlast

  static bool HasRewardToGet(int tier);  // a fixed tier can be claimed now
  static bool HasRewardToGet();          // any of them
  static int NextLoopTier();
  static bool HasLoopRewardToGet();
  static bool HasCd(int tier);  // the points have reached it, and it waits for its day
  static bool IsLockedByID(int CurIdx, int GetIdx);

  static void SetStartState();  // a run begins; the result moves on from here
  static btnState lastbtstate();
  static constexpr Remembered LastCollectNum{"BattlePassLastCollectNum"};

  // ---- the button
  COMPONENT(BattlePassBtn, Normal, GetReward, TimeState, Finish, No_online, icon, doubleicon, unlockTimelab, CollectNum,
            CollectNumSlider, news, anim, tutorial)
  ACTIONS(BattlePassBtn, Open, Fresh)
  Ref<Object> Normal, GetReward, TimeState, Finish, No_online;  // one is shown
  Ref<Object> icon, doubleicon;
  Ref<Countdown> unlockTimelab;
  Ref<Label> CollectNum;
  Ref<Bar> CollectNumSlider;
  Ref<Badge> news;
  Ref<ClipPlayer> anim;          // "gameover_bp_get" while a reward waits, "gameover_bp_fin" when a tier is full
  OptionalRef<Object> tutorial;  // a finger for new players

  void Open();
  void Fresh() { FreshUI(CheckState()); }

  btnState state() const override { return CheckState(); }
  void FreshGameoverUIBefore(std::function<void()> then) override;
  void FreshGameoverUIAfter() override;

  void Created() override;
  void Enabled() override;
  void Step() override;  // the double day may end

 private:
  void FreshUI(btnState state);
  void ShowNews();  // a tier or the scoring challenge's prize can be collected
  void ShowPosition(const PassPosition& position);
  void ResetBtnAniamtion();
  Routine showUp(PassPosition from);

  NewMinute minute_;
  RoutineHandle filling_;
  std::function<void()> afterFilling_;
};

}  // namespace play

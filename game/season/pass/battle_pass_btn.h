#pragma once

#include "game/profile/preference.h"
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
  static int ShowIdx();            // the next tier to claim, whether or not it is ready
  static bool IsBattlePassOver();  // true as well while no season is known
  static bool ShowsDoubleDay();    // the season is running, and tokens count twice

  static bool HasRewardToGet(int tier);  // this fixed tier can be claimed now
  static bool HasRewardToGet();          // any fixed tier can be claimed now
  static int NextLoopTier();
  static bool HasLoopRewardToGet();
  static bool HasCd(int tier);                       // the player has to wait for this tier's day
  static bool IsLockedByID(int CurIdx, int GetIdx);  // the tier `CurIdx` is locked, if `GetIdx` tiers are open

  static void SetStartState();  // called when a run begins: the result animates the button from this state
  static btnState lastbtstate();
  static constexpr Preference LastCollectNum{"BattlePassLastCollectNum"};  // the points when the run began

  // ---- the button
  COMPONENT(BattlePassBtn, Normal, GetReward, TimeState, Finish, No_online, icon, doubleicon, unlockTimelab, CollectNum,
            CollectNumSlider, news, anim, tutorial)
  ACTIONS(BattlePassBtn, Open, Fresh)
  Ref<Object> Normal, GetReward, TimeState, Finish, No_online;  // one of these is shown
  Ref<Object> icon, doubleicon;
  Ref<Countdown> unlockTimelab;
  Ref<Label> CollectNum;
  Ref<Bar> CollectNumSlider;
  Ref<Badge> news;
  Ref<ClipPlayer> anim;  // "gameover_bp_get" while a reward waits, "gameover_bp_fin" when a tier has been filled
  OptionalRef<Object> tutorial;  // a finger that points new players to the button

  void Open();
  void Fresh() { FreshUI(CheckState()); }

  btnState state() const override { return CheckState(); }
  void FreshGameoverUIBefore(std::function<void()> then) override;
  void FreshGameoverUIAfter() override;
  bool isFilling() const override { return afterFilling_ != nullptr; }

  void Created() override;
  void Enabled() override;
  void Step() override;  // removes the mark of the double day when that ends

 private:
  void FreshUI(btnState state);
  void ShowNews();  // counts a tier that can be collected, and the scoring challenge if it has news
  void ShowPosition(const PassPosition& position);
  void ResetAnimation();
  Routine AnimateProgress(PassPosition from);

  NewMinute minute_;
  RoutineHandle filling_;
  std::function<void()> afterFilling_;
};

}  // namespace play

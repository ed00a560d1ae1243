#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/data/reward_type.h"
#include "game/profile/remembered.h"
#include "game/profile/remembered_from.h"

namespace play {

class TimeCoolDown;
struct ModeProgress;
struct Tier;

/// The special mode in which the player borrows the season's runner and adds run to run: five stages of six steps.
struct CrazyRunner {
  static inline Global<bool> InCrazyRunnerGame;  // also in team work; ask CurrentWorld()

  static constexpr int lastStage = 4, steps = 6, videoStep = 1;  // stages and steps count from 0
  static int stage() { return Level() + Add(); }
  static std::string StageText(int ahead);                  // "2/5": the present one, or one after it
  static int calculateByCRMutiply(int mutiply, int score);  // a target under multiplier 1 to 7; else 0
  static int S(int step);                                   // its target in the present stage
  static bool C(int step) { return Score() >= S(step); }
  static bool CRnotVideo(int step) { return step == videoStep || CR(step); }
  static bool CR(int reward) { return (Reward() >> reward & 1) != 0; }  // it is claimed
  static int FirstUnclaimedStep();                                      // `steps` when there is none
  static bool StageIsClaimed() { return FirstUnclaimedStep() == steps; }
  static bool StageIsDone();  // all steps are claimed but perhaps that for a video
  static bool IsComplete() { return stage() == lastStage && StageIsDone(); }
  static ModeProgress Progress();

  struct Pair {
    RewardType i = RewardType::notset;
    int j = 0;  // the amount
  };
  static std::vector<Pair> GR(int l, int step);  // the rewards of a step; here stages count from 1
  static Tier StepAsTier(int step);              // of the present stage, to be claimed
  static Pair LastPrize() { return GR(lastStage + 1, steps - 1).front(); }
  static std::string PrizeText();  // tells of it; empty once it is won
  static std::string Rules();      // who runs, and how long he waits afterwards

  // ---- runs
  static void StartGame();
  static void AddRun(int score);  // up to the stage's last target; the cool-down begins
  static TimeCoolDown timeCoolDown();
  static bool IsReady();              // for the next run
  static bool RunCounts();            // not from a stage's last target on until the next stage opens
  static bool SkipCoolDownForKeys();  // false, and the player is told, when he has too few

  // ---- stages
  /// When the stage after each opens, in days from the season's start, and what has to be claimed by then.
  struct Calendar {
    int days[lastStage];
    bool (*isDone)();
  };
  static constexpr Calendar popupCalendar{{1, 3, 5, 7}, StageIsDone}, hubCalendar{{4, 6, 8, 10}, StageIsClaimed};
  static Span TimeToNextStage(const Calendar& calendar);
  static bool OpenStageOnItsDay(const Calendar& calendar);  // false while it isn't due
  static constexpr int stagePrice = 300;                    // keys
  static bool BuyNextStage();

  static void BeginNewSeason();
  static void MigrateOnce();  // gives a player from before the multipliers his own

  static constexpr Remembered Score{"CrazyRunnerScore"};  // of all runs of the season
  static constexpr Remembered Mutiply{"CrazyRunnerMutiply", 1};
  static constexpr Remembered CDPrice{"CrazyRunnerCDPrice", 2};  // keys that skip the next cool-down
  static constexpr Remembered clickcrazy{"CrazyClick"};
  static constexpr Remembered LastLevel{"CrazyRunnerLastLevel"};
  static constexpr RememberedFrom Reward{"CrazyRunnerReward"};  // a bit for each claimed one
  static constexpr Remembered Level{"CrazyRunnerLevel"};
  static constexpr Remembered Add{"CrazyRunnerAdd"};
  static constexpr Remembered LastInCrazyRunner{"LastInCrazyRunner"};
  static constexpr Remembered firstShowHowToPlay{"carzyFirstShowHowToPlay", 1};     // 1: still to be explained
  static constexpr Remembered AutoShowStartPopup{"AutoShowCrazyRunnerStartPopup"};  // 1: shown today
};

}  // namespace play

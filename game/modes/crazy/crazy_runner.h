#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/data/reward_type.h"
#include "game/profile/preference.h"
#include "game/profile/preference_with_min.h"

namespace play {

class TimeCoolDown;
struct ModeProgress;
struct Tier;

/// Rush hour, one of the two special modes. The player borrows the season's runner, and the scores of all runs add up.
/// There are five stages with six steps each.
struct CrazyRunner {
  static inline Global<bool> InCrazyRunnerGame;  // true in Teamwork, too; ask CurrentWorld() instead

  static constexpr int lastStage = 4, stepCount = 6, videoStep = 1;  // stages and steps count from 0
  static int stage() { return stagesOpened() + stagesBought(); }
  static std::string StageText(int ahead);                // "2/5": the current stage, or a later one
  static int calculateByCRMutiply(int band, int score);   // scales a target for a level band from 1 to 7; else 0
  static int S(int step);                                 // the step's target in the current stage
  static bool C(int step) { return Score() >= S(step); }  // the step's target is reached
  static bool CRnotVideo(int step) { return step == videoStep || CR(step); }  // claimed, or the step for a video
  static bool CR(int step) { return (claimedSteps() >> step & 1) != 0; }      // this step is claimed
  static int FirstUnclaimedStep();                                            // `stepCount` if all are claimed
  static bool StageIsClaimed() { return FirstUnclaimedStep() == stepCount; }
  static bool StageIsDone();  // all steps are claimed, except perhaps the one for a video
  static bool IsComplete() { return stage() == lastStage && StageIsDone(); }
  static ModeProgress Progress();

  struct Pair {
    RewardType i = RewardType::notset;
    int j = 0;  // the amount
  };
  static std::vector<Pair> GR(int stageNumber, int step);  // the rewards of a step; the first stage is number 1
  static Tier StepAsTier(int step);                        // a step of the current stage, for claiming it
  static Pair LastPrize() { return GR(lastStage + 1, stepCount - 1).front(); }
  static std::string PrizeText();  // names the last prize; empty once it is won
  static std::string Rules();      // says who runs, and how long the player then has to wait

  // ---- runs
  static void StartGame();
  static void AddRun(int score);  // adds to the score, up to the stage's last target, and begins the cool-down
  static TimeCoolDown timeCoolDown();
  static bool IsReady();              // the next run may begin
  static bool RunCounts();            // false from a stage's last target until the next stage opens
  static bool SkipCoolDownForKeys();  // returns false, and says so, if the player has too few keys

  // ---- stages
  /// The days on which the later stages open, counted from the season's start. `isDone` says whether the player has
  /// claimed enough of the current stage.
  struct Calendar {
    int days[lastStage];
    bool (*isDone)();
  };
  static constexpr Calendar popupCalendar{{1, 3, 5, 7}, StageIsDone}, hubCalendar{{4, 6, 8, 10}, StageIsClaimed};
  static Duration TimeToNextStage(const Calendar& calendar);
  static bool OpenStageOnItsDay(const Calendar& calendar);  // returns false if no stage is due
  static constexpr int stagePrice = 300;                    // in keys
  static bool BuyNextStage();

  static void BeginNewSeason();
  static void MigrateOnce();  // sets the level band for players who come from a version without it

  static constexpr Preference Score{"CrazyRunnerScore"};           // the score of all runs in this season
  static constexpr Preference band{"CrazyRunnerMutiply", 1};       // the player's level band, 1 to 7, for the targets
  static constexpr Preference skipPrice{"CrazyRunnerCDPrice", 2};  // the keys for skipping the next cool-down
  static constexpr Preference clickcrazy{"CrazyClick"};            // how often the popup has been shown in this stage
  static constexpr Preference LastLevel{"CrazyRunnerLastLevel"};   // not used
  static constexpr PreferenceWithMin claimedSteps{"CrazyRunnerReward"};  // bit i: step i is claimed
  static constexpr Preference stagesOpened{"CrazyRunnerLevel"};          // how many stages have opened on their day
  static constexpr Preference stagesBought{"CrazyRunnerAdd"};
  /// 1: the player is in Rush hour. If the game is killed there, the next start still reads 1.
  static constexpr Preference LastInCrazyRunner{"LastInCrazyRunner"};
  static constexpr Preference firstShowHowToPlay{"carzyFirstShowHowToPlay", 1};  // 1: the rules haven't been shown yet
  static constexpr Preference AutoShowStartPopup{"AutoShowCrazyRunnerStartPopup"};  // 1: the popup was shown today
};

}  // namespace play

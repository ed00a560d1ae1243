#pragma once

#include <memory>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "game/data/prop_type.h"
#include "game/profile/preference.h"
#include "game/profile/preference_with_min.h"
#include "game/run/active_prop.h"
#include "game/run/run_context.h"
#include "game/run/run_count.h"

namespace play {

/// Counts the distance, score and coins of a run, and everything else that a mission may ask for. It also has the
/// timers of the running power-ups. All this can be read until the next run begins.
class GameStats {
  using Target = TaskTarget;
  using NotifyOn = RunCount::NotifyOn;

 public:
  static GameStats& Instance();
  void Reset();  // called when a run begins

  Event<> OnCoinsChanged, OnScoreChanged, OnJumpsChanged, OnRollsChanged, OnChestsChanged, OnCollectsChanged,
      OnCoinsWithHelmetChanged, OnWeeklyCollectsChanged, OnGameOverPlayLotteryCountIncreased;

  // ---- distance: `meters` is in metres, all others are in units of the track
  float meters = 0;
  float metersRunLeftTrack = 0, metersRunCenterTrack = 0, metersRunRightTrack = 0;
  float metersFly = 0, metersRunGround = 0, metersRunTrain = 0, metersRunStation = 0;
  // Where the last token of the season ticket and the last weekly collectible were laid
  float LastMetersForBattlePassPickup = 0, LastMetersForWeeklyCollectPickup = 0;
  float duration = 0;  // seconds until the crash

  // ---- score
  int score() const { return runContext->score; }
  void CalculateScore();  // adds the points for the distance since the last call
  void AddScoreForPickup(PropType type);
  void AddScoreForPickup(int magnitude);
  static int CoinToScoreConversion(int coins);
  void SkipScore(float z);  // the distance up to `z` earns no points
  void ResetScore();
  float meterScore = 0;  // how many metres the last CalculateScore has counted
  bool scoreBooster5Activated() const { return runContext->scoreBooster5Activated; }
  void SetScoreBooster5Activated(bool active);
  int scoreBoosterActivated() const { return runContext->scoreBoosterActivated; }
  void SetScoreBoosterActivated(int bonus);  // the board's bonus to the multiplier

  // ---- what has happened in the run
  RunCount coins{{.reports = {Target::EarnCoin}, .clears = {Target::NoCoinsWithoutScore}, .byAmount = true},
                 OnCoinsChanged};
  RunCount jumps{
      {.reports = {Target::Jump}, .clears = {Target::NoJumpsWithoutScore, Target::NoJumpAndRollWithoutScore}},
      OnJumpsChanged};
  RunCount rolls{
      {.reports = {Target::Roll}, .clears = {Target::NoRollsWithoutScore, Target::NoJumpAndRollWithoutScore}},
      OnRollsChanged};
  RunCount rollsLeftTrack{{.reports = {Target::RollLeft}}};
  RunCount rollsCenterTrack{{.reports = {Target::RollCenter}}};
  RunCount rollsRightTrack{{.reports = {Target::RollRight}}};
  RunCount rollUnderBarrier{{.reports = {Target::RollUnderBarriers, Target::DodgeBarriers}}};
  RunCount jumpBarrier{{.reports = {Target::JumpBarriers, Target::DodgeBarriers}}};
  RunCount jumpsOverTrains{{.reports = {Target::JumpTrain}}};
  RunCount jumpsOverBuses{{.reports = {Target::JumpBus}}};
  RunCount jumpsOverCars{{.reports = {Target::JumpCar}}};
  RunCount trainHit{{.reports = {Target::CrashTrains}}}, movingTrainHit{{.reports = {Target::CrashTrains}}};
  RunCount busHit{{.reports = {Target::CrashBuses}}}, movingBusHit{{.reports = {Target::CrashBuses}}};
  RunCount carHit{{.reports = {Target::CrashCars}}}, movingCarHit{{.reports = {Target::CrashCars}}};
  RunCount flowerBedHit{{.reports = {Target::CrashFlowerBeds}}};
  RunCount barrierHit{{.reports = {Target::CrashBarriers}}};

  RunCount coinsCoinMagnet{{.reports = {Target::CoinsWithMagnet}}};
  RunCount coinsWithFlypack{{.reports = {Target::CoinsWithJetpack}}};
  RunCount coinsWithSpringJump{{.reports = {Target::CollectCoinsWithPowerJumper}}};
  RunCount coinsInAir{{.reports = {Target::EarnCoinWithoutTouchingGround}}};
  RunCount coinsCollectedOnLeftTrack{{.reports = {Target::CollectCoinsLeftLane}}};
  RunCount coinsCollectedOnCenterTrack{{.reports = {Target::CollectCoinsCenterLane}}};
  RunCount coinsCollectedOnRightTrack{{.reports = {Target::CollectCoinsRightLane}}};
  RunCount coinsWithHelmet{{}, OnCoinsWithHelmetChanged, NotifyOn::Change};

  RunCount powerJumperPickups{{.reports = {Target::PickUpPowerJumpers}}};
  RunCount saveMeSymbolPickup{{.reports = {Target::PickupKeys}}};  // keys
  RunCount flypackPickups{{.reports = {Target::Jetpack}, .oneOfEach = true}};
  RunCount superShoesPickups{{.reports = {Target::SuperSneakers}, .oneOfEach = true}};
  RunCount coinMagnetsPickups{{.reports = {Target::Magnets}, .oneOfEach = true}};
  RunCount doubleMultiplierPickups{{.reports = {Target::DoubleMultiplier}, .oneOfEach = true}};
  int KindsOfPowerup() const;  // how many of the four kinds above the runner has picked up
  RunCount pickedUpPowerups{
      {.reports = {Target::Powerups}, .clears = {Target::NoPowerUpsWithoutScore}, .lifetime = Stat::PickupPowerup}};
  // Tokens of campaigns and of the season ticket, and the week's collectibles
  RunCount collectPickups{{}, OnCollectsChanged, NotifyOn::Change};
  RunCount weeklycollectPickups{{}, OnWeeklyCollectsChanged, NotifyOn::Change};

  int trackChanges = 0, jumpHighBarrier = 0, fallIntoWater = 0, grindedTrains = 0;
  int guardHitScreen = 0, guardFallWater = 0, superChestPickups = 0;
  int MetersForBattlePassPickupTimes = 0;  // index of the gap before the next token of the season ticket
  double superSneakerTime = 0;             // the game time up to which wearing super shoes has been reported
  int reviveCount = 0;                     // how many free revives are left

  /// The chests that the runner has found: one bit for each place on the track that can have a chest.
  int chestPickups() const { return chestPickups_; }
  void SetChestPickups(int chests);
  /// How often the player has spun the wheel on the result screen.
  int gameOverPlayLotteryCount() const { return gameOverPlayLotteryCount_; }
  void SetGameOverPlayLotteryCount(int count);

  // For RunSettlement
  bool settled = true;          // the run is over and everything it earned is stored; also true before the first run
  int savedCoins = 0;           // how many of PlayerInfo::unclaimedCoins are from this run
  bool chestsAreSaved = false;  // RunChests has already stored chests of this run

  // For the reports at the end of a run
  int helmets = 0, headstartUseInGame = 0, scoreboosterUseInGame = 0, adsavemeUseInGame = 0, pauseUseInGame = 0,
      gemssavemeUseInGame = 0, sceneryViewInGame = 0, sceneryEnterInGame = 0;

  // ---- the timers of running power-ups (powerup_timers.cpp)
  using ActivePropList = std::vector<std::shared_ptr<ActiveProp>>;
  std::shared_ptr<ActiveProp> RegisterPowerup(PropType type);  // replaces a running timer of the same type
  void UpdatePowerupTimes(float frameTime);                    // each frame
  const ActivePropList& GetActivePowerups() const { return listOfActivePowerups_; }
  void ClearPowerups();
  void MineCarClearPowerups();    // removes the timers of power-ups that a mine ride has ended
  void RemoveHoverHelmPowerup();  // the board has broken: its cool-down begins
  bool pausePowerups = false;
  Event<float> OnHelmetInCooling;  // every frame: the fraction of the board's cool-down that remains

  // ---- values of other features
  Duration SetDailytimespan;  // shifts the clock of the daily challenges and offers; always 0

  // The week's two kinds of collectibles: how many the player has, and how many are needed.
  static constexpr Preference WeeklyCollectNum1{"WeeklyCollectNum111"}, WeeklyCollectNum2{"WeeklyCollectNum222"};
  static constexpr Preference WeeklyCollectTaskMaxNum1{"WeeklyCollectTaskMaxNum1", 2};
  static constexpr Preference WeeklyCollectTaskMaxNum2{"WeeklyCollectTaskMaxNum2", 2};
  static bool WeeklyCollectTaskCompeleted1() { return WeeklyCollectNum1() >= WeeklyCollectTaskMaxNum1(); }
  static bool WeeklyCollectTaskCompeleted2() { return WeeklyCollectNum2() >= WeeklyCollectTaskMaxNum2(); }
  static bool WeeklyCollectTaskAllCompeleted();
  static void ResetWeeklyCollectTask();  // clears the collection and chooses new goals

  // The daily challenges (daily_values.cpp)
  static constexpr PreferenceWithMin dailyHistoryScore{"dailyHistoryScore"};  // the score of the day's best run
  static constexpr PreferenceWithMin dailyHistorySliderValue{"dailyHistorySliderValue"};  // the bar, in thousandths
  static constexpr PreferenceWithMin dailyScoreLevel{"dailyScoreLevel", 1};       // the day's level band, 1 to 7
  static constexpr PreferenceWithMin dilyChallengeReward{"DilyChallengeReward"};  // a bit for each claimed tier
  static constexpr PreferenceWithMin coinChallengeReward{"CoinChallengeReward"};  // a bit for each claimed coin box
  static int rankChallengeRandomScore(int band);                                  // the score to beat for this band
  void SetDailyChallenge();                                                       // begins a new day
  static void freshDailyScoreLevel();                                             // sets the day's level band
  static void freshRankChallengeRandomScore();                                    // chooses new scores to beat

  // Teamwork: the same values as for the daily score
  static constexpr PreferenceWithMin teamHistoryScore{"teamHistoryScore"};  // the sum of all runs in this cycle
  static constexpr PreferenceWithMin teamHistorySliderValue{"teamHistorySliderValue"};
  static constexpr PreferenceWithMin teamScoreLevel{"teamScoreLevel", 1};
  static constexpr PreferenceWithMin teamChallengeReward{"teamChallengeReward"};
  static void freshTeamScoreLevel();  // sets the cycle's level band

  // The season ticket and the offers (season_values.cpp). The setters ignore values that are too low.
  static int BattlePassCollectNum();  // how many tickets the player has collected this season
  static void SetBattlePassCollectNum(int points);
  static int BattlePassRewardIdx();  // the last claimed stop, or -1
  static void SetBattlePassRewardIdx(int tier);
  static bool BattlePassNewSeaon();  // the new season hasn't been introduced yet
  static void SetBattlePassNewSeaon(bool isNew);
  static inline Global<bool> inBattlePassPop;           // the popup of the season ticket is open
  void SetOffersReward();                               // begins a new day of offers
  static void freshOffersRewardsPool();                 // chooses new offers
  void SetBPX2();                                       // begins a day on which every collected ticket counts twice
  Duration SetDailytimespanTwoDay = Duration::Days(1);  // length of that day, and of the daily challenges' grace period
  Event<> OnFreshTipInFooter;                           // the daily offers have changed

 private:
  void AddScore(int points);
  void ReportActivePowerups() const;

  float metersLastUsedForScore_ = 0;
  int chestPickups_ = 0, gameOverPlayLotteryCount_ = 0;
  ActivePropList listOfActivePowerups_;
};

}  // namespace play

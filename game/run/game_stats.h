#pragma once

#include <memory>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "game/data/prop_type.h"
#include "game/profile/remembered.h"
#include "game/profile/remembered_from.h"
#include "game/run/active_prop.h"
#include "game/run/run_context.h"
#include "game/run/run_count.h"

namespace play {

/// What is counted during a run: its distance, score, coins and everything that a mission may ask for; and the
/// power-ups that are running. It stays readable until the next run begins.
class GameStats {
  using Target = TaskTarget;
  using Tells = RunCount::Tells;

 public:
  static GameStats& Instance();
  void Reset();  // a run begins

  Event<> OnCoinsChanged, OnScoreChanged, OnJumpsChanged, OnRollsChanged, OnChestsChanged, OnCollectsChanged,
      OnCoinsWithHelmetChanged, OnWeeklyCollectsChanged, OnGameOverPlayLotteryCountIncreased;

  // ---- distance, in meters but for the last two
  float meters = 0;
  float metersRunLeftTrack = 0, metersRunCenterTrack = 0, metersRunRightTrack = 0;
  float metersFly = 0, metersRunGround = 0, metersRunTrain = 0, metersRunStation = 0;
  float LastMetersForBattlePassPickup = 0, LastMetersForWeeklyCollectPickup = 0;  // units of the track
  float duration = 0;                                                             // seconds up to the crash

  // ---- score
  int score() const { return runContext->score; }
  void CalculateScore();  // adds that of the way since the last call
  void AddScoreForPickup(PropType type);
  void AddScoreForPickup(int magnitude);
  static int CoinToScoreConversion(int coins);
  void SkipScore(float z);  // the way up to there earns nothing
  void ResetScore();
  float meterScore = 0;  // meters of the last addition
  bool scoreBooster5Activated() const { return runContext->scoreBooster5Activated; }
  void SetScoreBooster5Activated(bool active);
  int scoreBoosterActivated() const { return runContext->scoreBoosterActivated; }
  void SetScoreBoosterActivated(int bonus);  // of the board

  // ---- what has happened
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
  RunCount coinsWithHelmet{{}, OnCoinsWithHelmetChanged, Tells::Changes};

  RunCount powerJumperPickups{{.reports = {Target::PickUpPowerJumpers}}};
  RunCount saveMeSymbolPickup{{.reports = {Target::PickupKeys}}};  // keys
  RunCount flypackPickups{{.reports = {Target::Jetpack}, .oneOfEach = true}};
  RunCount superShoesPickups{{.reports = {Target::SuperSneakers}, .oneOfEach = true}};
  RunCount coinMagnetsPickups{{.reports = {Target::Magnets}, .oneOfEach = true}};
  RunCount doubleMultiplierPickups{{.reports = {Target::DoubleMultiplier}, .oneOfEach = true}};
  int KindsOfPowerup() const;  // how many of these four the run has brought
  RunCount pickedUpPowerups{
      {.reports = {Target::Powerups}, .clears = {Target::NoPowerUpsWithoutScore}, .lifetime = Stat::PickupPowerup}};
  RunCount collectPickups{{}, OnCollectsChanged, Tells::Changes};
  RunCount weeklycollectPickups{{}, OnWeeklyCollectsChanged, Tells::Changes};

  int trackChanges = 0, jumpHighBarrier = 0, fallIntoWater = 0, grindedTrains = 0;
  int guardHitScreen = 0, guardFallWater = 0, superChestPickups = 0, MetersForBattlePassPickupTimes = 0;
  double superSneakerTime = 0;  // game time since when the super shoes are worn
  int reviveCount = 0;          // free revives that are left

  /// The chests of the run, a bit for each place of the track where one can be.
  int chestPickups() const { return chestPickups_; }
  void SetChestPickups(int chests);
  int gameOverPlayLotteryCount() const { return gameOverPlayLotteryCount_; }
  void SetGameOverPlayLotteryCount(int count);

  // For RunSettlement
  bool settled = true;         // the run is over, and all that it has brought is kept; or there was none yet
  int keptCoins = 0;           // what PlayerInfo::unclaimedCoins has of it
  bool chestsAreKept = false;  // RunChests has those of this run, besides those of earlier ones

  // For the reports at the end of a run
  int helmets = 0, headstartUseInGame = 0, scoreboosterUseInGame = 0, adsavemeUseInGame = 0, pauseUseInGame = 0,
      gemssavemeUseInGame = 0, sceneryViewInGame = 0, sceneryEnterInGame = 0;

  // ---- power-ups that are running (active_props.cpp)
  using ActivePropList = std::vector<std::shared_ptr<ActiveProp>>;
  std::shared_ptr<ActiveProp> RegisterPowerup(PropType type);  // in place of a running one of its type
  void UpdatePowerupTimes(float frameTime);                    // each frame
  const ActivePropList& GetActivePowerups() const { return listOfActivePowerups_; }
  void ClearPowerups();
  void MineCarClearPowerups();    // those that don't fit into a mine car
  void RemoveHoverHelmPowerup();  // the board is used up and cools down
  bool pausePowerups = false;
  Event<float> OnHelmetInCooling;  // the share that is left, each frame

  // ---- values of other features
  Span SetDailytimespan;  // daily features count from this much later than now

  // The week's two kinds of collectibles: how many the player has, and how many he needs.
  static constexpr Remembered WeeklyCollectNum1{"WeeklyCollectNum111"}, WeeklyCollectNum2{"WeeklyCollectNum222"};
  static constexpr Remembered WeeklyCollectTaskMaxNum1{"WeeklyCollectTaskMaxNum1", 2};
  static constexpr Remembered WeeklyCollectTaskMaxNum2{"WeeklyCollectTaskMaxNum2", 2};
  static bool WeeklyCollectTaskCompeleted1() { return WeeklyCollectNum1() >= WeeklyCollectTaskMaxNum1(); }
  static bool WeeklyCollectTaskCompeleted2() { return WeeklyCollectNum2() >= WeeklyCollectTaskMaxNum2(); }
  static bool WeeklyCollectTaskAllCompeleted();
  static void ResetWeeklyCollectTask();  // nothing collected, and new goals

  // The daily challenges (daily_values.cpp)
  static constexpr RememberedFrom dailyHistoryScore{"dailyHistoryScore"};              // of the day's best run
  static constexpr RememberedFrom dailyHistorySliderValue{"dailyHistorySliderValue"};  // thousandths of a bar
  static constexpr RememberedFrom dailyScoreLevel{"dailyScoreLevel", 1};               // the day's level band
  static constexpr RememberedFrom dilyChallengeReward{"DilyChallengeReward"};          // a bit for each tier taken
  static constexpr RememberedFrom coinChallengeReward{"CoinChallengeReward"};          // and for each box
  static int rankChallengeRandomScore(int band);                                       // the score to beat for it
  void SetDailyChallenge();                                                            // begins a new day
  static void freshDailyScoreLevel();
  static void freshRankChallengeRandomScore();

  // Team work, as the daily score
  static constexpr RememberedFrom teamHistoryScore{"teamHistoryScore"};  // of all runs of the cycle
  static constexpr RememberedFrom teamHistorySliderValue{"teamHistorySliderValue"};
  static constexpr RememberedFrom teamScoreLevel{"teamScoreLevel", 1};
  static constexpr RememberedFrom teamChallengeReward{"teamChallengeReward"};
  static void freshTeamScoreLevel();

  // The season's pass and the offers (season_values.cpp). Setters ignore what is out of range.
  static int BattlePassCollectNum();  // the season's points
  static void SetBattlePassCollectNum(int points);
  static int BattlePassRewardIdx();  // the last tier claimed, or -1
  static void SetBattlePassRewardIdx(int tier);
  static bool BattlePassNewSeaon();  // the season's greeting is still due
  static void SetBattlePassNewSeaon(bool isNew);
  static inline Global<bool> inBattlePassPop;
  void SetOffersReward();  // begins a new day of offers
  static void freshOffersRewardsPool();
  void SetBPX2();                               // begins the double day
  Span SetDailytimespanTwoDay = Span::Days(1);  // its length
  Event<> OnFreshTipInFooter;                   // an offer's reward was given

 private:
  void AddScore(int points);
  void ReportActivePowerups() const;

  float metersLastUsedForScore_ = 0;
  int chestPickups_ = 0, gameOverPlayLotteryCount_ = 0;
  ActivePropList listOfActivePowerups_;
};

}  // namespace play

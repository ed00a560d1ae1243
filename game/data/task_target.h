#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// Everything that missions and achievements can count.
ENUMERATION(TaskTarget,
  none = 0, EarnCoin, SpendCoin, PickupKeys, SpendKeys, Score, NoCoinsWithoutScore, NoJumpsWithoutScore,
  NoRollsWithoutScore, NoPowerUpsWithoutScore, ScoreWithScorebooster, ScoreBooster, Headstart, Helmet, HelmetExpire,
  Raft, Chestes, SuperSneakers, Jetpack, Magnets, DoubleMultiplier, Powerups, ActivePowerups, OneOfEachPowerup,
  DailyQuests, DailyQuestInRow, Roll, RollLeft, RollCenter, RollRight, Jump, GuardJump, CoinsWithMagnet,
  CoinsWithJetpack, CollectCoinsLeftLane, CollectCoinsCenterLane, CollectCoinsRightLane, CollectCoinsWithPowerJumper,
  EarnCoinWithoutTouchingGround, GetExactlyAmountOfCoins, PickUpPowerJumpers, LandOnTrainInRow, StayInOneLane,
  CrashBarriers, CrashTrains, CrashBuses, CrashCars, CrashFlowerBeds, DodgeBarriers, JumpBarriers, RollUnderBarriers,
  JumpTrain, JumpBus, JumpCar, BumpTrain, BumpBush, BumpLightSignal, BumpBarrier, BuyMysterybox, HaveUpgrades,
  HaveHeadStartLarge, HaveCharacters, HaveCharacterThemes, ReachTaskSet, ReachTask, TimeDeath, BeatOwnHighscore,
  RecordShare, OpenAnyChestCount, LotteryDrawCount, ViewVideoDays, EnterPortalAmount, GetHelmetAmount, PlayerLevel,
  RunWithSuperSneakers, StayInOneLaneWithScore, NoJumpAndRollWithoutScore, GoldenRankCount, DiamondRankCount,
  ChampionRankCount)

/// The kinds of goals. Most count the target of the same name; "…SingleRun" counts within one run.
ENUMERATION(TaskType,
  none = 0, EarnCoin, EarnCoinSingleRun, SpendCoin, PickupKeysSingleRun, PickupKeys, SpendKeys, Score,
  ScoreSingleRun, NoCoinsWithoutScore, ScoreWithScorebooster, NoJumpsWithoutScore, NoRollsWithoutScore,
  NoPowerUpsWithoutScore, Jetpack, JetpackSingleRun, SuperSneakers, SuperSneakersSingleRun, Magnets,
  MagnetsSingleRun, Chestes, Headstart, ScoreBooster, Helmet, HelmetExpire, HelmetExpireSingleRun, DoubleMultiplier,
  DoubleMultiplierSingleRun, PickUpPowerJumpers, PickUpPowerJumpersSingleRun, Powerups, ActivePowerups,
  OneOfEachPowerup, BuyMysterybox, HaveUpgrades, HaveHeadStartLarge, HaveCharacters, HaveCharacterThemes, Jump,
  JumpSingleRun, GuardJump, Roll, RollSingleRun, RollLeft, RollCenter, RollRight, CrashBarriers,
  CrashBarriersSingleRun, CrashTrains, CrashBuses, CrashCars, CrashFlowerBeds, DodgeBarriers, DodgeBarriersSingleRun,
  RollUnderBarriers, JumpBarriers, JumpTrain, JumpTrainSingleRun, JumpBus, JumpBusSingleRun, JumpCar,
  JumpCarSingleRun, BumpTrain, BumpTrainSingleRun, BumpBush, BumpLightSignal, BumpLightSignalSingleRun, BumpBarrier,
  BumpBarrierSingleRun, TimeDeath, ReachTaskSet, ReachTask, DailyQuests, DailyQuestInRow, LandOnTrainInRow,
  StayInOneLane, BeatOwnHighscore, CoinsWithJetpack, CoinsWithMagnet, CollectCoinsLeftLane, CollectCoinsCenterLane,
  CollectCoinsRightLane, CollectCoinsWithPowerJumper, EarnCoinWithoutTouchingGround, GetExactlyAmountOfCoins,
  RecordShare, OpenAnyChestCount, LotteryDrawCount, ViewVideoDays, EnterPortalAmount, GetHelmetAmount, PlayerLevel,
  RunWithSuperSneakersSingleRun, StayInOneLaneWithScore, NoJumpAndRollWithoutScore, GoldenRankCount,
  DiamondRankCount, ChampionRankCount)

}  // namespace play

#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// The keys of the values in the save file, which stores their names, not their numbers. Some exist only for old files.
ENUMERATION(PlayerInfoKey,
  AmountOfCoins = 0, HighestScore = 1, HasRemoveAd = 3, NewDailyLandingPayedOut = 6, CurrentCharacter = 7,
  CurrentMissionSet = 8, CurrentMissionSetProgress = 9, CollectedCharacterTokens = 10, TranscendByLeadborad = 11,
  TutorialCompleted = 12, TutorialStep = 13, DoubleCoins = 15, NewDailyLandingInRow = 17, MissionCompletedSum = 18,
  NumberOfRunsSinceLastGuideline = 19, AutoShowChangePlayerName = 20, HasFacebookLogin = 21,
  HasShownPlayerMenuPopup = 22, ShouldShownPlayerMenuPopup = 23, FirstGameOverNoRemind = 24,
  HasShownMission1Popup = 25, HasRated = 26, HasTaskCompleted = 27, DailyLandingLastPayoutDayOfYear = 29,
  HasScoreboosterTutorial = 30, HasHoverboardsBeenSeen = 31, UnlockedHoverboardTypes = 32, CurrentHoverboard = 33,
  TaskCompleted = 34, HasCharacterBeenSeen = 37, AmountOfKeys = 39, OpenFreeChestCount = 40, CompleteTaskCount = 41,
  First7DaysQuest = 42, CharacterThemesUnlocked = 43, CharacterLastSelectedThemes = 44, CharacterThemesSeen = 45,
  PendingRewards = 46, NumberOfRuns = 48, Stats = 49, FirstInstallDate = 51, LastTaskSkipDate = 52,
  AmountOfGameChestesOpened = 53, LotteryRemainCount = 54, LotteryLastDateTime = 55, NextDailyLimit = 56,
  LastShowFreeUpgradeDate = 57, FreeUpgradeCount = 58, MenuSliderShow = 59, TopRunData = 60,
  AchievementProgress = 61, NewAchievementProgress = 62, AchievementRewardState = 63, GameOverFullAdCount = 64,
  GameOverFullAdLastDate = 65, ForceNextCityOrder = 66, CurrentTrialAim = 67, GameOverUITryCount = 68,
  GameOverUITryNextTime = 69, LastPlayTime = 72, UpdateRewardIndex = 73, UpdateFromLastApp = 74,
  LastPushLocalNotificationDateTime = 75, Version = 76, AmountOfOpenGameApp = 77, LastOpenViewVideoDateTime = 78,
  WallWalkTutorialCount = 79, GameOverDoubleCoinViewCycleCount = 80, DonotClickGameOverDoubleCoinViewCount = 81,
  IsNewPlayer = 82, LastGameOverDoubleCoinViewDate = 83, LastClearSingleUserDateTime = 84,
  LastSendSingerUserAverageTime = 85, LastSendDayAveragePlayTime = 86, OpenAppCountDaily = 87, PlayOnceTimes = 88,
  PlayDailyTimes = 89, GameOverDoubleCoinsShowCountOneDay = 90, GameOverDoubleCoinsShowCountTwoDay = 91,
  GameOverDoubleCoinsShowCountLastDay = 92, WatchDoublePlayerLevel = 93, PlayerLevel = 94,
  LastGameOverDoubleCoinsDateTime = 95, UpdateDateTime = 96, CurrentTrialProgress = 97, NextBlackFive = 98,
  NewDayVideoShop = 99, OnlineZonePayedOut = 100, OpenAppInNewDayStartDateTime = 101, OnlineTotalSeconds = 102,
  LotteryFreeCount = 103, LotteryFreeLastDateTime = 104, AmountOfLevel = 105, AmountOfExp = 106,
  SkipTaskVideoCount = 107, TaskRewardPayedOut = 108, HasHeadStartTutorial = 109, DailyLandingTrigger = 110,
  WatchFreeVideoTime = 111, NumberOfRunsPerDay = 112, VideoRecordShareCount = 113, NumberOfRecord = 114,
  ShowRatingPopupCount = 115, OpenFreeViewChestCountPerDay = 116, WatchFreeVideoForCharacterTypeCount = 117,
  OpenNormalChestCount = 118, ClickGameOverChestButtonCountPerDay = 119, CollectPopupShow = 120,
  CollectPopupClick = 121, UpgradeTutorialStep = 122, HadBuyCoin = 125, HadBuyKeys = 126, SkipTaskVideoTaskSet = 127,
  VideoShopEveryDayShowTip = 128, DailyLandingLastPayoutYear = 129, CharacterOrHelmetIndex = 130,
  OnTryingHelmet = 131, HelmetIndex = 132, _dailyTaskScore = 133, AmountOfDaibi = 134, HasScoreAdd = 135,
  WorkCharacterCD = 136, _teamTaskScore = 137, dailytaskFriendItems = 138, teamFriendItems = 139,
  crazyFriendItems = 140, current_wordGet = 141, UnclaimedCoins = 142, OwedWordChests = 143)

}  // namespace play

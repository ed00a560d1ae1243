#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/ordered_map.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/prop_type.h"
#include "game/profile/currency.h"
#include "game/profile/kept_moment.h"
#include "game/profile/player_info_key.h"
#include "game/profile/remembered.h"
#include "game/profile/saved_records.h"
#include "game/profile/statistics.h"
#include "game/profile/top_run_data.h"
#include "game/progression/rewards/celebration_reward.h"

namespace play {

enum class PrizeEntryType : int;
struct Price;

/// Everything about the player that survives a restart, apart from the preferences: balances, level, characters,
/// outfits, boards, power-ups, missions, counters. The first call of `Instance` creates and loads the profile. The
/// tables of characters and achievements must be loaded before that, because the profile has a list entry for each of
/// their rows.
///
/// Simple values are public: `player.tutorialStep()` reads one, `player.tutorialStep.Set(2)` sets it. Values whose
/// changes have consequences are private, at the end of the class, and have functions of their own.
class PlayerInfo : public KeptValues, public Listener {
 public:
  static PlayerInfo& Instance();  // during loading: the profile that is being loaded
  PlayerInfo();

  // Kept in the preferences
  static constexpr Remembered HadShowActivityPopup{"HadShowActivityPopup"};  // set once ActivityDailyPopup has opened
  static constexpr Remembered istodayshowchallenge{"istodayshowchallenge"};
  static constexpr Remembered istodayClickChallengeActive{"istodayClickChallengeActive"};
  static constexpr Remembered CurHornorScore{"hornorScore"};
  static constexpr Remembered MyScoringChallengeScore{"MyScoringChallengeScore"};
  static constexpr Remembered EntanglementIsAlreadyTeached{"EntanglementIsAlreadyTeached"};

  // ---- values that aren't saved
  bool immediatelySave = false;  // a save has been requested
  bool hadLevelup = false;       // a level-up that no screen has shown yet
  std::optional<CelebrationReward> lastAddedReward;
  std::array<float, 4> levelUpTask{};  // mission set and progress of its missions at the start of the run
  bool canshowfinger = true;
  int LastSeasonSocre = 0;
  int GlobalRank = -1;
  int VipRank = -1;
  bool lastScreenIsGameOver = false;
  bool showActivityOpen = false;
  bool leveluping = false;
  bool hadLevelupChest = false;
  bool isGameOverToUpLevel = false;

  // ---- events
  Event<> onCoinsChanged, onKeysChanged;  // raised by every payment
  Event<> onExpChanged, onLevelChanged, onScoreMultiplierChanged;
  Event<CharacterType> OnCharacterOutfitUnlocked, OnSymbolCollected;
  Event<HelmType> OnHelmUnlocked;
  Event<> onPowerupAmountChanged;
  Event<PropType> onPowerupTireChanged;

  // ---- saving (save.cpp)
  void Load();  // begins a new profile if there is none to load
  void InitNew();
  // After a payout or purchase, call SaveTogether() (save_together.h), and none of these.
  std::string Payload() const;  // the profile as a save writes it
  bool Save();                  // at once; a failure is logged, and the save tried again
  void CheckSave();             // called every frame outside of runs; saves at most once a second
  void SaveIfDirty();           // saves changes, if there are any: now or at the end of the frame
  void SaveIfImmediatelyDirty() { immediatelySave = true; }  // saves at the next CheckSave()
  void SetNewVersionLevel();                                 // the one-time update of old profiles
  bool HasChanges() const;  // since the last save, including changes that don't call for one
  void SetSaved(bool saved);

  // ---- the purse (purse.cpp)
  // All payments go through these functions. Coins and keys that are spent count for missions. If `event` is given, the
  // payment is reported to the statistics under that name.
  int amountOfCoins() const { return coins_(); }
  int amountOfKeys() const { return keys_(); }
  int amountOfDaibi() const { return daibi_(); }  // event tokens
  void Give(Currency currency, int amount, std::string_view event = {});
  void EarnCoins(int amount, std::string_view event = {});  // these coins count for missions to earn coins
  /// Returns false, and changes nothing, if the player has too little. A payment for skipping a mission doesn't count
  /// for that mission, or it could complete the mission set before the skip does.
  bool Take(Currency currency, int price, std::string_view event = {}, int skippedMission = -1);
  bool CanPay(const Price& price) const;  // false for prices in a campaign's tokens, which are stored elsewhere
  void AddSaveGemToUnlock() { Give(Currency::Keys, 1, "pickup"); }  // a key picked up in a run

  // ---- level, experience, scores (balances.cpp)
  int amountOfLevel() const { return std::clamp(level_(), 1, 30); }
  void SetAmountOfLevel(int level);
  int amountOfExp() const { return exp_(); }
  void GiveExp(std::int64_t points);  // and raises the level as far as the points reach
  float GetExpCoefficient(int level) const;
  std::string GetLeValue() const;
  int highestScore() const { return highestScore_(); }
  void SetHighestScore(int score);  // only ever raises it
  void ResetHighestScoreTo(int score) { highestScore_.Set(score); }
  int playerLevel() const { return playerLevel_(); }  // the player's segment, 0 to 3
  void SetPlayerLevel(int segment);
  int rawMultiplier() const { return std::clamp(currentTaskSet_() + 1, 1, 30); }

  // ---- score multipliers (balances.cpp)
  int multiplier() const;       // shown in menus
  int scoreMultiplier() const;  // of this run
  bool doubleScore() const { return doubleScore_; }
  void SetDoubleScore(bool on);
  bool hasScoreAdd() const { return hasScoreAdd_(); }
  void SetHasScoreAdd(bool has);
  void TriggerOnScoreMultiplierChanged() { onScoreMultiplierChanged(); }

  // ---- characters and their tokens (characters.cpp)
  Kept<int> currentCharacter{*this, Key::CurrentCharacter, 0};  // a CharacterType
  // One number for each character. Bits 0 to 15 are its tokens, read as a signed number; bit 16 is set if it is owned.
  Kept<std::vector<int>> collectedCharacterTokens{*this, Key::CollectedCharacterTokens, Tokens, Marks::Never};
  Kept<OrderedMap<CharacterType, bool>> hasCharacterBeenSeen{*this, Key::HasCharacterBeenSeen};
  Kept<OrderedMap<CharacterType, int>> watchFreeVideoForCharacterTypeCount{
      *this, Key::WatchFreeVideoForCharacterTypeCount, {}, Marks::Never};
  Kept<OrderedMap<CharacterType, std::string>> teamworkCharacterCD{*this, Key::WorkCharacterCD, {}, Marks::Never};
  int GetCollectedSymbols(CharacterType type) const;
  bool IsUnlockCharacterType(CharacterType type) const;
  bool IsCollectionComplete(CharacterType type) const { return IsUnlockCharacterType(type); }
  bool IsSymbolUseful(CharacterType type) const;
  void CollectSymbol(CharacterType type, int amount);  // tokens unlock the character, then buy its outfits
  void DecreaseSymbol(CharacterType type, int amount);
  bool CheckSymbol(CharacterType type) const;  // owned with all its bonus outfits, which only four characters have
  int characterOrHelmetIndex() const { return std::max(characterOrHelmetIndex_(), 0); }
  void SetCharacterOrHelmetIndex(int index) { characterOrHelmetIndex_.Set(index); }
  bool HasFeaturedCharacter() const { return characterOrHelmetIndex_() >= 0; }

  // ---- outfits (characters.cpp); index 0 is the default look and never stored
  Kept<OrderedMap<CharacterType, std::vector<int>>> characterThemesUnlocked{
      *this, Key::CharacterThemesUnlocked, {}, Marks::Never};
  Kept<OrderedMap<CharacterType, int>> lastSelectedThemes{*this, Key::CharacterLastSelectedThemes, {}, Marks::Never};
  Kept<OrderedMap<CharacterType, std::vector<int>>> characterThemesSeen{
      *this, Key::CharacterThemesSeen, {}, Marks::Never};
  bool IsThemeUnlockedForCharacter(CharacterType type, int index) const;
  void UnlockTheme(CharacterType type, int index);
  void ThemeSeen(CharacterType type, int index);
  bool IsThemeSeenForCharacter(CharacterType type, int index) const;
  int GetIndexForLastSelectedTheme(CharacterType type) const;
  void SetLastSelectedTheme(CharacterType type, int index);
  int currentThemeIndex() const { return GetIndexForLastSelectedTheme(static_cast<CharacterType>(currentCharacter())); }
  void SetCurrentThemeIndex(int index) { SetLastSelectedTheme(static_cast<CharacterType>(currentCharacter()), index); }
  int HasThemeUnlockedForCharactersNum() const;

  // ---- what can be bought now (characters.cpp)
  bool CanUnlockCharacter(CharacterType type) const;
  bool CanUnlockCharacterTheme(CharacterType type, int index) const;
  bool CanUnlockCharacterOrTheme(CharacterType type) const;
  bool CanUnlockCharacterOrCTheme() const;

  // ---- season characters, counters, repairs (characters.cpp)
  bool isCharacterActive(CharacterType type) const;
  DateTime CharacterStartAvailabilityDate(CharacterType type) const;
  DateTime CharacterExpirationDate(CharacterType type) const;
  DateTime DefaultExpirationDateForCharacter(CharacterType type) const;
  Span CharacterExpirationTimespan(CharacterType type) const;
  int GetWatchCountForCharacterType(CharacterType type) const;
  int AddWatchCountForCharacterType(CharacterType type);
  void UpdateGoogleAchievement_UnlockedCharacterCount() const;
  void StatisticsRoles(CharacterType type, int index) const;
  void ResetCollectedCharacterTokens();
  void ResetCharacter();

  // ---- boards (boards.cpp)
  Kept<HelmType> currentHelmet{*this, Key::CurrentHoverboard, HelmType::normal};
  Kept<OrderedMap<HelmType, bool>> helmetUnlockStatus{*this, Key::UnlockedHoverboardTypes};
  Kept<OrderedMap<HelmType, bool>> hasHelmetBeenSeen{*this, Key::HasHoverboardsBeenSeen};
  Kept<bool> onTryingHelmet{*this, Key::OnTryingHelmet, false};  // true in a new profile
  void UnlockHelmet(HelmType type);
  void LockHelm(HelmType type);
  void MarkHelmetAsSeen(HelmType type);
  bool HasHelmetBeenSeen(HelmType type) const;
  bool CanUnlockHelmet(HelmType type) const;
  bool CanUnlockHelm() const;
  float GetHelmCoolDown() const { return 5; }
  int helmetIndex() const { return std::max(helmetIndex_(), 0); }
  void SetHelmetIndex(int index) { helmetIndex_.Set(index); }

  // ---- power-ups (upgrades.cpp)
  OrderedMap<PropType, int> upgradeTiers;  // only types that have tiers are in the map
  Kept<int> freeUpgradeCount{*this, Key::FreeUpgradeCount, 3, Marks::Never};
  KeptMoment lastShowFreeUpgradeDate{*this, Key::LastShowFreeUpgradeDate, Now, Marks::Never, NextFreeUpgrade};
  int GetCurrentTier(PropType type) const;
  void IncreasePowerupTier(PropType type);
  int GetUpgradeTierSum() const;
  float GetPowerupDuration(PropType type) const;
  float GetPowerupDuration(PrizeEntryType prize) const;  // 0 for all but the head start and the score booster
  float GetPowerupSpeed(PropType type) const;
  float GetPowerupLandSpeed(PropType type) const;
  int GetUpgradeAmount(PropType type) const;
  void IncreaseUpgradeAmount(PropType type, int amount);
  void UseUpgrade(PropType type);
  bool CheckIfFreeUpgrade();
  void UseFreeUpgrade();
  bool CanIncreasePowerup();

  // ---- daily login (daily.cpp)
  Kept<bool> dailyLandingPayedOut{*this, Key::NewDailyLandingPayedOut, false, Marks::Never};
  Kept<int> dailyLandingInRow{*this, Key::NewDailyLandingInRow, 0, Marks::Never};
  Kept<int> dailyLandingLastPayoutDayOfYear{*this, Key::DailyLandingLastPayoutDayOfYear, 0, Marks::Never};
  Kept<int> dailyLandingLastPayoutYear{*this, Key::DailyLandingLastPayoutYear, ThisYear, Marks::Never};
  Kept<bool> isFirst7DaysQuest{*this, Key::First7DaysQuest, true};
  bool IsInFirst7Days() const;                  // stays true on the last day after its reward was claimed
  int GetDailyLandingDaysInRow(bool& isToday);  // `isToday`: today's reward was claimed, or the date isn't known
  bool DailyLandingPayOut() const { return !dailyLandingPayedOut(); }
  void ReceiveDailyLandingPayout(int multiple, std::function<void()> callback);
  void ResetDailyLanding();
  void InitDailyLanding() { dailyLandingPayedOut.Set(false); }
  void CheckIfWeShouldRemoveProgressForDailyQuestInRow();

  // ---- online time, prize wheel, videos, double coins (daily.cpp)
  Kept<int> onlineTotalSeconds{*this, Key::OnlineTotalSeconds, 0, Marks::Never};
  KeptMoment openAppInNewDayStartDateTime{*this, Key::OpenAppInNewDayStartDateTime, Now, Marks::Never};
  Kept<std::vector<bool>> onlineRewardPayedOut{*this, Key::OnlineZonePayedOut, FourFalse, Marks::Never};
  Kept<int> lotteryFreeRemainCount{*this, Key::LotteryFreeCount, 1};
  KeptMoment lastLotteryFreeDateTime{*this, Key::LotteryFreeLastDateTime, Now, Marks::Never, NextFreeSpin};
  Kept<int> lotteryWatchViewRemainCount{*this, Key::LotteryRemainCount, 2};
  Kept<DateTime> lastLotteryFreeViewDateTime{*this, Key::LotteryLastDateTime, Now, Marks::Never};
  Kept<DateTime> lastViewVideoDateTime{*this, Key::LastOpenViewVideoDateTime, Yesterday, Marks::Never};
  Kept<int> watchFreeVideoTime{*this, Key::WatchFreeVideoTime, 5, Marks::Always};
  Kept<bool> videoShopEveryDayShowTip{*this, Key::VideoShopEveryDayShowTip, true};
  Kept<bool> newDayVideoShop{*this, Key::NewDayVideoShop, true};
  Kept<int> openFreeViewChestCountPerDay{*this, Key::OpenFreeViewChestCountPerDay, 0};
  Kept<int> clickGameOverChestButtonCountPerDay{*this, Key::ClickGameOverChestButtonCountPerDay, 0};
  Kept<bool> hasDoubleCoins{*this, Key::DoubleCoins, false};
  Kept<int> gameOverDoubleCoinViewCycleCount{*this, Key::GameOverDoubleCoinViewCycleCount, 0, Marks::Never};
  Kept<int> gameOverDoubleCoinsShowCountOneDay{*this, Key::GameOverDoubleCoinsShowCountOneDay, 0, Marks::Never};
  Kept<int> gameOverDoubleCoinsShowCountTwoDay{*this, Key::GameOverDoubleCoinsShowCountTwoDay, 0, Marks::Never};
  Kept<int> gameOverDoubleCoinsShowCountLastDay{*this, Key::GameOverDoubleCoinsShowCountLastDay, 0};
  KeptMoment lastGameOverDoubleCoinsDateTime{*this, Key::LastGameOverDoubleCoinsDateTime, Now, Marks::Never};
  Kept<int> watchDoublePlayerLevel{*this, Key::WatchDoublePlayerLevel, 0};
  KeptMoment updateDateTime{*this, Key::UpdateDateTime, Now, Marks::Never};
  void CalcOnlineTotalSeconds();
  int GetOnlineTime();
  void SkipOnlineTime();
  void CheckOnlineNewDayOpen();
  bool GetOnlineZonePayedOut(int index) const;
  void SetOnlineZonePayedOut(int index, bool payedOut);
  bool AllOnlineZonePayedOut() const;
  void ResetOnlineZonePayedOut();
  bool CheckIfLotteryCanFree();
  void UseLotteryFree();
  std::string LotteryFreeTimeSpan();
  bool CheckIfLotteryCanWatchFreeView();
  void UseLotteryWatchView();
  void CheckViewVideo();
  bool CheckTaskSkip();
  int GetGameoverDoubleCoin(int coins) const { return std::clamp(coins, 500, 3000); }
  int CheckGameOverDoubleCoinViewRate(int coins);
  int UpdateSpanDays();
  void CheckGameOverDoubleCoinsSpanDays();
  int LastThreeDaysGameOverDoubleCoinsCount() const;
  void UpdateGameOverDoubleCoinsShowCount();

  // ---- missions and achievements (progress.cpp)
  // Task numbers: 0 to 2 are the current missions, 3 + 3a + t is tier t of achievement a.
  Kept<int> skipTaskVideoCount{*this, Key::SkipTaskVideoCount, 0, Marks::Always};
  Kept<int> skipTaskVideoTaskSet{*this, Key::SkipTaskVideoTaskSet, -1, Marks::Always};
  KeptMoment lastTaskSkipDate{*this, Key::LastTaskSkipDate, Now, Marks::Always};
  Kept<int> taskSetCompleted{*this, Key::TaskCompleted, 0, Marks::Always};
  Kept<bool> hasTaskCompleted{*this, Key::HasTaskCompleted, false};
  Kept<std::vector<bool>> taskRewardPayedOut{*this, Key::TaskRewardPayedOut, ThreeTrue, Marks::Never};
  Kept<std::vector<int>> oldAchievementProgress{*this, Key::AchievementProgress, Counters, Marks::Never};
  Kept<std::vector<int>> achievementProgress{*this, Key::NewAchievementProgress, TierCounters, Marks::Never};
  Kept<std::vector<bool>> achievementAwardPayedOut{*this, Key::AchievementRewardState, TierFlags, Marks::Never};
  int currentTaskSet() const { return currentTaskSet_(); }
  bool HasTaskProgress() const { return !currentTaskProgress_().empty(); }
  void SetCurrentTaskProgress(int task, int progress);
  int GetCurrentTaskProgress(int task) const;
  bool IncrementCurrentTaskProgress(int task, int target);
  void InitCurrentTaskSet(int taskSet, int taskCount, bool resetProgress);
  bool IsNewUser() const { return rawMultiplier() < 2; }
  int GetCurrentAchievementIndex(int achievement) const;  // how many of its tiers have been paid out
  bool GetCurrentAchivementReward(int index) const;
  void SetCurrentAchivementReward(int index);
  bool GetAllAchievementAward() const;  // whether a finished tier waits to be paid out
  bool GetIndexTaskRewardPayedOut(int index) const { return taskRewardPayedOut().at(static_cast<std::size_t>(index)); }
  void ResetTaskReward();
  void ResetLevelUpTask();
  int taskCompletedSum();
  void SetTaskCompletedSum(int sum) { taskCompletedSum_.Set(sum); }
  int completeTaskCount() const { return completeTaskCount_(); }
  void SetCompleteTaskCount(int count);
  int openFreeChestCount() const { return openFreeChestCount_(); }
  void SetOpenFreeChestCount(int count);
  int openNormalChestCount() const { return openNormalChestCount_(); }
  void SetOpenNormalChestCount(int count) { openNormalChestCount_.Set(std::max(count, 0)); }
  void GetOldAchivementProgress();  // counts what the player owns
  void newGetOldAchivementProgress();

  // ---- pending rewards (progress.cpp)
  Kept<PendingRewards> pendingRewards{*this, Key::PendingRewards, {}, Marks::Always};
  // The day in the streak of each completed word whose chest is still closed. Saved only if there are any.
  Kept<std::vector<int>> owedWordChests{*this, Key::OwedWordChests, {}, Marks::Never};
  // Coins of a run that aren't in the balance yet (see RunCoins). Saved only if there are any.
  Kept<int> unclaimedCoins{*this, Key::UnclaimedCoins, 0, Marks::Always};
  void AddPendingReward(const CelebrationReward& reward);
  void RemovePendingReward(const CelebrationReward& reward);

  // ---- runs, hints, small flags (hints.cpp)
  Kept<int> numberOfRuns{*this, Key::NumberOfRuns, 0};
  Kept<int> numberOfRunsSinceLastGuideline{*this, Key::NumberOfRunsSinceLastGuideline, 0, Marks::Never};
  Kept<int> forceNextCityOrder{*this, Key::ForceNextCityOrder, 0};
  Kept<int> tutorialStep{*this, Key::TutorialStep, 0};
  Kept<bool> tutorialCompleted{*this, Key::TutorialCompleted, false};
  Kept<int> closeTutorialStep{*this, Key::UpgradeTutorialStep, 0};  // the step of the upgrade tutorial
  Kept<bool> hasHeadStartTutorial{*this, Key::HasHeadStartTutorial, false};
  Kept<bool> hasScoreboosterTutorial{*this, Key::HasScoreboosterTutorial, false};
  Kept<OrderedMap<std::string, int>> wallWalkTutorialCount{*this, Key::WallWalkTutorialCount, {}, Marks::Never};
  Kept<bool> shouldShowPlayerMenuPopup{*this, Key::ShouldShownPlayerMenuPopup, false};
  Kept<bool> hasShownPlayerMenuPopup{*this, Key::HasShownPlayerMenuPopup, false};
  Kept<bool> menuSliderShow{*this, Key::MenuSliderShow, true};
  Kept<bool> firstGameOverNoRemind{*this, Key::FirstGameOverNoRemind, true};
  Kept<bool> autoShowChangePlayerName{*this, Key::AutoShowChangePlayerName, true};
  Kept<bool> hasFacebookLogin{*this, Key::HasFacebookLogin, false, Marks::Always};
  Kept<bool> hasRated{*this, Key::HasRated, false};
  void RunCompleted();
  bool CheckWallWalkingTutorial(const std::string& city);
  void AddWallWalkingTutorial(const std::string& city);
  bool IsCanshowRate() const;
  bool hasRemoveAd() const { return hasRemoveAd_(); }
  void SetHasRemoveAd(bool has);
  std::string GetCodeID(bool isVideo) const;

  // ---- challenges, words and friends
  Kept<Scores> dailyTaskScore{*this, Key::_dailyTaskScore, {}, Marks::Never};
  Kept<Scores> teamTaskScore{*this, Key::_teamTaskScore, {}, Marks::Never};
  Kept<OrderedMap<std::string, int>> dailytaskFriendItems{*this, Key::dailytaskFriendItems, {}, Marks::Never};
  Kept<OrderedMap<std::string, int>> teamFriendItems{*this, Key::teamFriendItems, {}, Marks::Never};
  Kept<OrderedMap<std::string, int>> crazyFriendItems{*this, Key::crazyFriendItems, {}, Marks::Never};
  Kept<int> current_wordGet{*this, Key::current_wordGet, 0, Marks::Never};  // found letters of today's word, a bit each
  Kept<play::TopRunData> topRunData{*this, Key::TopRunData, {}, Marks::Never};
  Kept<bool> transcendByLeadborad{*this, Key::TranscendByLeadborad, false};

  // ---- offers and advertisements
  Kept<bool> hadBuyCoin{*this, Key::HadBuyCoin, false};
  Kept<bool> hadBuyKeys{*this, Key::HadBuyKeys, false};
  Kept<bool> nextBlackFive{*this, Key::NextBlackFive, true};
  Kept<bool> nextDailyLimit{*this, Key::NextDailyLimit, true};
  Kept<bool> collectPopupShow{*this, Key::CollectPopupShow, false};
  Kept<DateTime> collectPopupClick{*this, Key::CollectPopupClick, Yesterday};
  Kept<int> gameOverFullAdCount{*this, Key::GameOverFullAdCount, 0};
  Kept<DateTime> gameOverFullAdDate{*this, Key::GameOverFullAdLastDate, Today};

  // ---- the player's days with the game, and lifetime counters
  Statistics stats;  // saved as one text, under Key::Stats
  KeptMoment firstInstallDate{*this, Key::FirstInstallDate, Now, Marks::Always};
  Kept<bool> isNewPlayer{*this, Key::IsNewPlayer, false};
  Kept<int> version{*this, Key::Version, 0, Marks::Always};  // 0 until GlobalInit has updated the profile
  Kept<bool> updateFromLastApp{*this, Key::UpdateFromLastApp, false};
  Kept<int> updateRewardIndex{*this, Key::UpdateRewardIndex, 0};
  Kept<int> openGameAppAmount{*this, Key::AmountOfOpenGameApp, 0, Marks::Always};
  Kept<int> openAppCountDaily{*this, Key::OpenAppCountDaily, 0};
  Kept<DateTime> lastPlayDate{*this, Key::LastPlayTime, Now, Marks::Always};
  Kept<int> playOnceTimes{*this, Key::PlayOnceTimes, 0, Marks::Always};  // milliseconds played since this start
  Kept<int> playDailyTimes{*this, Key::PlayDailyTimes, 0, Marks::Always};
  Kept<DateTime> lastPushLocalNotificationDateTime{*this, Key::LastPushLocalNotificationDateTime, Now, Marks::Never};

 private:
  using Key = PlayerInfoKey;
  Kept<int> daibi_{*this, Key::AmountOfDaibi, 0, Marks::Always};
  Kept<int> coins_{*this, Key::AmountOfCoins, 3000, Marks::Always};
  Kept<int> level_{*this, Key::AmountOfLevel, 1, Marks::Always};
  Kept<int> exp_{*this, Key::AmountOfExp, 0, Marks::Always};
  Kept<int> highestScore_{*this, Key::HighestScore, 0};
  Kept<int> currentTaskSet_{*this, Key::CurrentMissionSet, -1};
  Kept<int> openFreeChestCount_{*this, Key::OpenFreeChestCount, 0};
  Kept<int> openNormalChestCount_{*this, Key::OpenNormalChestCount, 0};
  Kept<int> completeTaskCount_{*this, Key::CompleteTaskCount, 0};
  Kept<bool> hasRemoveAd_{*this, Key::HasRemoveAd, false};
  Kept<bool> hasScoreAdd_{*this, Key::HasScoreAdd, false};
  Kept<int> playerLevel_{*this, Key::PlayerLevel, 0};
  Kept<int> characterOrHelmetIndex_{*this, Key::CharacterOrHelmetIndex, -1};
  Kept<int> helmetIndex_{*this, Key::HelmetIndex, -1};
  Kept<std::vector<int>> currentTaskProgress_{*this, Key::CurrentMissionSetProgress};  // empty before the first set
  Kept<int> taskCompletedSum_{*this, Key::MissionCompletedSum, 0, Marks::Never};
  Kept<int> keys_{*this, Key::AmountOfKeys, 10, Marks::Always};

  static DateTime Now();
  static DateTime Today();  // by the local date
  static DateTime Yesterday();
  static DateTime NextFreeSpin(), NextFreeUpgrade();  // when the next one is due, if one is used now
  static int ThisYear();
  static std::vector<int> Counters();      // one counter for each achievement
  static std::vector<int> TierCounters();  // one counter for each tier of each achievement
  static std::vector<bool> TierFlags();
  static std::vector<int> Tokens();  // one for each character
  static std::vector<bool> ThreeTrue() { return {true, true, true}; }
  static std::vector<bool> FourFalse() { return {false, false, false, false}; }

  OrderedMap<PropType, int> upgradeAmounts;  // stocks of consumables; only these types are in the map

  struct Purse;
  static const Purse& PurseOf(Currency currency);
  int& Token(CharacterType type);
  int Token(CharacterType type) const;
  bool CanPayForOutfit(CharacterType type) const;  // for at least one outfit that the player lacks
  void CountOwned(bool alsoTaskNumbers);
  void Read(const std::string& payload);

  bool doubleScore_ = false;
  float lastImmediatelySaveTime_ = 0;
};

}  // namespace play

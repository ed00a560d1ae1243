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
#include "game/profile/player_info_key.h"
#include "game/profile/preference.h"
#include "game/profile/profile_time.h"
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
class PlayerInfo : public ProfileValues, public RefTarget {
 public:
  static PlayerInfo& Instance();  // during loading: the profile that is being loaded
  PlayerInfo();

  // Stored in the preferences
  static constexpr Preference HadShowActivityPopup{"HadShowActivityPopup"};  // set once ActivityDailyPopup has opened
  // Set to 1 once the player has seen the scoring challenge today, and once today's activity
  static constexpr Preference istodayshowchallenge{"istodayshowchallenge"};
  static constexpr Preference istodayClickChallengeActive{"istodayClickChallengeActive"};
  // The best score of the honour ranking's season, and the total of the scoring challenge's season
  static constexpr Preference CurHornorScore{"hornorScore"};
  static constexpr Preference MyScoringChallengeScore{"MyScoringChallengeScore"};
  // Set to 1 once the game has explained the bonds between characters
  static constexpr Preference EntanglementIsAlreadyTeached{"EntanglementIsAlreadyTeached"};

  // ---- values that aren't saved
  bool immediatelySave = false;  // a save has been requested
  bool hadLevelup = false;       // a level-up that no screen has shown yet
  std::optional<CelebrationReward> lastAddedReward;
  std::array<float, 4> levelUpTask{};  // mission set and progress of its missions at the start of the run
  bool canshowfinger = true;           // the finger of the tutorial may point at buttons of the menu
  int LastSeasonSocre = 0;             // in the honour ranking
  int GlobalRank = -1;                 // in the week's list of the world
  int VipRank = -1;                    // in the week's list of VIPs
  bool lastScreenIsGameOver = false;   // the result of a run has opened since the menu was last shown
  bool showActivityOpen = false;       // the daily rewards wait until the player has seen the day's runner or board
  bool leveluping = false;             // the popup for a new level is open
  bool hadLevelupChest = false;        // that popup was queued by LevelUp_TaskPopup::QueueIfDue
  bool isGameOverToUpLevel = false;    // that popup leads to the result of the run

  // ---- events
  Event<> onCoinsChanged, onKeysChanged;  // raised whenever the player gets or pays some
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
  void Add(Currency currency, int amount, std::string_view event = {});
  void EarnCoins(int amount, std::string_view event = {});  // these coins count for missions to earn coins
  /// Returns false, and changes nothing, if the player has too little. A payment for skipping a mission doesn't count
  /// for that mission, or it could complete the mission set before the skip does.
  bool Spend(Currency currency, int price, std::string_view event = {}, int skippedMission = -1);
  bool CanPay(const Price& price) const;  // false for prices in a campaign's tokens, which are stored elsewhere
  void AddSaveGemToUnlock() { Add(Currency::Keys, 1, "pickup"); }  // a key picked up in a run

  // ---- level, experience, scores (level_and_score.cpp)
  int amountOfLevel() const { return std::clamp(level_(), 1, 30); }
  void SetAmountOfLevel(int level);
  int amountOfExp() const { return exp_(); }
  void AddExp(std::int64_t points);  // and raises the level as far as the points reach
  float GetExpCoefficient(int level) const;
  std::string GetLeValue() const;  // the level as text
  int highestScore() const { return highestScore_(); }
  void SetHighestScore(int score);  // only ever raises it
  void ResetHighestScoreTo(int score) { highestScore_.Set(score); }
  int playerLevel() const { return playerLevel_(); }  // the player's segment, 0 to 3
  void SetPlayerLevel(int segment);
  int rawMultiplier() const { return std::clamp(currentTaskSet_() + 1, 1, 30); }  // from the mission set

  // ---- score multipliers (level_and_score.cpp)
  int multiplier() const;       // shown in menus
  int scoreMultiplier() const;  // of this run
  bool doubleScore() const { return doubleScore_; }
  void SetDoubleScore(bool on);
  bool hasScoreAdd() const { return hasScoreAdd_(); }  // the player has bought 5 more for the score multiplier
  void SetHasScoreAdd(bool has);
  void TriggerOnScoreMultiplierChanged() { onScoreMultiplierChanged(); }

  // ---- characters and their tokens (characters.cpp)
  ProfileValue<int> currentCharacter{*this, Key::CurrentCharacter, 0};  // a CharacterType
  // One number for each character. Bits 0 to 15 are its tokens, read as a signed number; bit 16 is set if it is owned.
  ProfileValue<std::vector<int>> collectedCharacterTokens{*this, Key::CollectedCharacterTokens, Tokens,
                                                          MarkDirty::Never};
  ProfileValue<OrderedMap<CharacterType, bool>> hasCharacterBeenSeen{*this, Key::HasCharacterBeenSeen};
  ProfileValue<OrderedMap<CharacterType, int>> watchFreeVideoForCharacterTypeCount{
      *this, Key::WatchFreeVideoForCharacterTypeCount, {}, MarkDirty::Never};
  /// When each character of the team has rested, and can run again.
  ProfileValue<OrderedMap<CharacterType, std::string>> teamworkCharacterCD{
      *this, Key::WorkCharacterCD, {}, MarkDirty::Never};
  int GetCollectedSymbols(CharacterType type) const;
  bool IsUnlockCharacterType(CharacterType type) const;  // the player owns the character
  bool IsCollectionComplete(CharacterType type) const { return IsUnlockCharacterType(type); }
  bool IsSymbolUseful(CharacterType type) const;       // the player has fewer tokens than the character costs
  void CollectSymbol(CharacterType type, int amount);  // tokens unlock the character, then buy its outfits
  void DecreaseSymbol(CharacterType type, int amount);
  bool CheckSymbol(CharacterType type) const;  // owned with all its bonus outfits, which only four characters have
  // The day's trial runner, as an index in RunContext::characterTypes
  int characterOrHelmetIndex() const { return std::max(characterOrHelmetIndex_(), 0); }
  void SetCharacterOrHelmetIndex(int index) { characterOrHelmetIndex_.Set(index); }
  bool HasFeaturedCharacter() const { return characterOrHelmetIndex_() >= 0; }

  // ---- outfits (characters.cpp); index 0 is the default look and never stored
  ProfileValue<OrderedMap<CharacterType, std::vector<int>>> characterThemesUnlocked{
      *this, Key::CharacterThemesUnlocked, {}, MarkDirty::Never};
  ProfileValue<OrderedMap<CharacterType, int>> lastSelectedThemes{
      *this, Key::CharacterLastSelectedThemes, {}, MarkDirty::Never};
  ProfileValue<OrderedMap<CharacterType, std::vector<int>>> characterThemesSeen{
      *this, Key::CharacterThemesSeen, {}, MarkDirty::Never};
  bool IsThemeUnlockedForCharacter(CharacterType type, int index) const;
  void UnlockTheme(CharacterType type, int index);
  void ThemeSeen(CharacterType type, int index);
  bool IsThemeSeenForCharacter(CharacterType type, int index) const;
  int GetIndexForLastSelectedTheme(CharacterType type) const;
  void SetLastSelectedTheme(CharacterType type, int index);
  int currentThemeIndex() const { return GetIndexForLastSelectedTheme(static_cast<CharacterType>(currentCharacter())); }
  void SetCurrentThemeIndex(int index) { SetLastSelectedTheme(static_cast<CharacterType>(currentCharacter()), index); }
  int HasThemeUnlockedForCharactersNum() const;  // how many outfits the player owns, with the default looks

  // ---- what can be bought now (characters.cpp)
  bool CanUnlockCharacter(CharacterType type) const;
  bool CanUnlockCharacterTheme(CharacterType type, int index) const;
  bool CanUnlockCharacterOrTheme(CharacterType type) const;
  bool CanUnlockCharacterOrCTheme() const;  // any character, or any outfit of an owned one

  // ---- season characters, counters, repairs (characters.cpp)
  bool isCharacterActive(CharacterType type) const;
  DateTime CharacterStartAvailabilityDate(CharacterType type) const;
  DateTime CharacterExpirationDate(CharacterType type) const;
  DateTime DefaultExpirationDateForCharacter(CharacterType type) const;
  Duration CharacterExpirationTimespan(CharacterType type) const;
  int GetWatchCountForCharacterType(CharacterType type) const;  // videos watched to get this character
  int AddWatchCountForCharacterType(CharacterType type);
  void UpdateGoogleAchievement_UnlockedCharacterCount() const;
  void StatisticsRoles(CharacterType type, int index) const;  // reports that the player has got this outfit
  // These two repair old profiles: they unlock the characters for which the player has enough tokens.
  void ResetCollectedCharacterTokens();
  void ResetCharacter();

  // ---- boards (boards.cpp)
  ProfileValue<HelmType> currentHelmet{*this, Key::CurrentHoverboard, HelmType::normal};
  ProfileValue<OrderedMap<HelmType, bool>> helmetUnlockStatus{*this, Key::UnlockedHoverboardTypes};
  ProfileValue<OrderedMap<HelmType, bool>> hasHelmetBeenSeen{*this, Key::HasHoverboardsBeenSeen};
  // The player wants to ride the trial board on days that bring one. True in a new profile.
  ProfileValue<bool> onTryingHelmet{*this, Key::OnTryingHelmet, false};
  void UnlockHelmet(HelmType type);
  void LockHelm(HelmType type);
  void MarkHelmetAsSeen(HelmType type);
  bool HasHelmetBeenSeen(HelmType type) const;
  bool CanUnlockHelmet(HelmType type) const;
  bool CanUnlockHelm() const;                  // at least one board
  float GetHelmCoolDown() const { return 5; }  // seconds
  // The trial board, as an index in RunContext::helmetTypes
  int helmetIndex() const { return std::max(helmetIndex_(), 0); }
  void SetHelmetIndex(int index) { helmetIndex_.Set(index); }

  // ---- power-ups (upgrades.cpp)
  OrderedMap<PropType, int> upgradeTiers;  // only types that have tiers are in the map
  ProfileValue<int> freeUpgradeCount{*this, Key::FreeUpgradeCount, 3, MarkDirty::Never};
  /// When the next free upgrade is due.
  ProfileTime lastShowFreeUpgradeDate{*this, Key::LastShowFreeUpgradeDate, Now, MarkDirty::Never, NextFreeUpgrade};
  int GetCurrentTier(PropType type) const;
  void IncreasePowerupTier(PropType type);
  int GetUpgradeTierSum() const;
  float GetPowerupDuration(PropType type) const;
  float GetPowerupDuration(PrizeEntryType prize) const;  // 0 for all but the head start and the score booster
  float GetPowerupSpeed(PropType type) const;
  float GetPowerupLandSpeed(PropType type) const;
  int GetUpgradeAmount(PropType type) const;  // how many of a consumable the player has
  void IncreaseUpgradeAmount(PropType type, int amount);
  void UseUpgrade(PropType type);
  bool CheckIfFreeUpgrade();
  void UseFreeUpgrade();
  bool CanIncreasePowerup();  // the player can afford the next tier of at least one power-up

  // ---- daily login (daily.cpp)
  ProfileValue<bool> dailyLandingPayedOut{*this, Key::NewDailyLandingPayedOut, false, MarkDirty::Never};
  ProfileValue<int> dailyLandingInRow{*this, Key::NewDailyLandingInRow, 0, MarkDirty::Never};
  ProfileValue<int> dailyLandingLastPayoutDayOfYear{*this, Key::DailyLandingLastPayoutDayOfYear, 0, MarkDirty::Never};
  ProfileValue<int> dailyLandingLastPayoutYear{*this, Key::DailyLandingLastPayoutYear, ThisYear, MarkDirty::Never};
  ProfileValue<bool> isFirst7DaysQuest{*this, Key::First7DaysQuest, true};
  bool IsInFirst7Days() const;                  // stays true on the last day after its reward was claimed
  int GetDailyLandingDaysInRow(bool& isToday);  // `isToday`: today's reward was claimed, or the date isn't known
  bool DailyLandingPayOut() const { return !dailyLandingPayedOut(); }  // today's reward hasn't been claimed
  void ReceiveDailyLandingPayout(int multiple, std::function<void()> callback);
  void ResetDailyLanding();
  void InitDailyLanding() { dailyLandingPayedOut.Set(false); }
  void CheckIfWeShouldRemoveProgressForDailyQuestInRow();

  // ---- online time, prize wheel, videos, double coins (daily.cpp)
  ProfileValue<int> onlineTotalSeconds{*this, Key::OnlineTotalSeconds, 0, MarkDirty::Never};
  /// When the time online was last counted.
  ProfileTime openAppInNewDayStartDateTime{*this, Key::OpenAppInNewDayStartDateTime, Now, MarkDirty::Never};
  ProfileValue<std::vector<bool>> onlineRewardPayedOut{*this, Key::OnlineZonePayedOut, FourFalse, MarkDirty::Never};
  ProfileValue<int> lotteryFreeRemainCount{*this, Key::LotteryFreeCount, 1};
  /// When the next free spin is due.
  ProfileTime lastLotteryFreeDateTime{*this, Key::LotteryFreeLastDateTime, Now, MarkDirty::Never, NextFreeSpin};
  ProfileValue<int> lotteryWatchViewRemainCount{*this, Key::LotteryRemainCount, 2};
  ProfileValue<DateTime> lastLotteryFreeViewDateTime{*this, Key::LotteryLastDateTime, Now, MarkDirty::Never};
  ProfileValue<DateTime> lastViewVideoDateTime{*this, Key::LastOpenViewVideoDateTime, Yesterday, MarkDirty::Never};
  ProfileValue<int> watchFreeVideoTime{*this, Key::WatchFreeVideoTime, 5, MarkDirty::Always};  // videos left today
  ProfileValue<bool> videoShopEveryDayShowTip{*this, Key::VideoShopEveryDayShowTip, true};
  ProfileValue<bool> newDayVideoShop{*this, Key::NewDayVideoShop, true};  // the shop needs today's presents
  ProfileValue<int> openFreeViewChestCountPerDay{*this, Key::OpenFreeViewChestCountPerDay, 0};
  ProfileValue<int> clickGameOverChestButtonCountPerDay{*this, Key::ClickGameOverChestButtonCountPerDay, 0};
  ProfileValue<bool> hasDoubleCoins{*this, Key::DoubleCoins, false};  // each coin on the track counts twice
  ProfileValue<int> gameOverDoubleCoinViewCycleCount{*this, Key::GameOverDoubleCoinViewCycleCount, 0, MarkDirty::Never};
  // How often the player has doubled a run's coins: on the first, the second and the latest of three days
  ProfileValue<int> gameOverDoubleCoinsShowCountOneDay{*this, Key::GameOverDoubleCoinsShowCountOneDay, 0,
                                                       MarkDirty::Never};
  ProfileValue<int> gameOverDoubleCoinsShowCountTwoDay{*this, Key::GameOverDoubleCoinsShowCountTwoDay, 0,
                                                       MarkDirty::Never};
  ProfileValue<int> gameOverDoubleCoinsShowCountLastDay{*this, Key::GameOverDoubleCoinsShowCountLastDay, 0};
  ProfileTime lastGameOverDoubleCoinsDateTime{*this, Key::LastGameOverDoubleCoinsDateTime, Now, MarkDirty::Never};
  ProfileValue<int> watchDoublePlayerLevel{*this, Key::WatchDoublePlayerLevel, 0};  // a segment, 0 to 3
  ProfileTime updateDateTime{*this, Key::UpdateDateTime, Now, MarkDirty::Never};
  void CalcOnlineTotalSeconds();
  int GetOnlineTime();
  void SkipOnlineTime();  // the time since the last count won't be counted
  void CheckOnlineNewDayOpen();
  bool GetOnlineZonePayedOut(int index) const;
  void SetOnlineZonePayedOut(int index, bool payedOut);
  bool AllOnlineZonePayedOut() const;
  void ResetOnlineZonePayedOut();
  bool CheckIfLotteryCanFree();  // whether the player has a free spin
  void UseLotteryFree();
  std::string LotteryFreeTimeSpan();      // the time until the next free spin: 03:59:59
  bool CheckIfLotteryCanWatchFreeView();  // whether a video gives another spin today
  void UseLotteryWatchView();
  void CheckViewVideo();  // a video was watched: counts the day for missions, once
  bool CheckTaskSkip();   // whether a video can skip a mission now
  int GetGameoverDoubleCoin(int coins) const { return std::clamp(coins, 500, 3000); }  // what the video adds
  int CheckGameOverDoubleCoinViewRate(int coins);  // stores and returns -1 for few coins, 1 for many, or else 0
  int UpdateSpanDays();                            // days since `updateDateTime`
  // These two move the counts of the last three days: by the days since the last call, or by one day.
  void CheckGameOverDoubleCoinsSpanDays();
  void UpdateGameOverDoubleCoinsShowCount();
  int LastThreeDaysGameOverDoubleCoinsCount() const;

  // ---- missions and achievements (progress.cpp)
  // Task numbers: 0 to 2 are the current missions, 3 + 3a + t is tier t of achievement a.
  ProfileValue<int> skipTaskVideoCount{*this, Key::SkipTaskVideoCount, 0, MarkDirty::Always};
  ProfileValue<int> skipTaskVideoTaskSet{*this, Key::SkipTaskVideoTaskSet, -1, MarkDirty::Always};
  ProfileTime lastTaskSkipDate{*this, Key::LastTaskSkipDate, Now, MarkDirty::Always};
  ProfileValue<int> taskSetCompleted{*this, Key::TaskCompleted, 0, MarkDirty::Always};
  ProfileValue<bool> hasTaskCompleted{*this, Key::HasTaskCompleted, false};  // any mission, ever
  ProfileValue<std::vector<bool>> taskRewardPayedOut{*this, Key::TaskRewardPayedOut, ThreeTrue, MarkDirty::Never};
  ProfileValue<std::vector<int>> oldAchievementProgress{*this, Key::AchievementProgress, Counters, MarkDirty::Never};
  ProfileValue<std::vector<int>> achievementProgress{*this, Key::NewAchievementProgress, TierCounters,
                                                     MarkDirty::Never};
  ProfileValue<std::vector<bool>> achievementAwardPayedOut{*this, Key::AchievementRewardState, TierFlags,
                                                           MarkDirty::Never};
  int currentTaskSet() const { return currentTaskSet_(); }
  bool HasTaskProgress() const { return !currentTaskProgress_().empty(); }
  void SetCurrentTaskProgress(int task, int progress);
  int GetCurrentTaskProgress(int task) const;
  bool IncrementCurrentTaskProgress(int task, int target);
  void InitCurrentTaskSet(int taskSet, int taskCount, bool resetProgress);
  bool IsNewUser() const { return rawMultiplier() < 2; }
  int GetCurrentAchievementIndex(int achievement) const;  // how many of its tiers have been paid out
  bool GetCurrentAchivementReward(int index) const;       // whether a tier was paid out; `index` is 3a + t
  void SetCurrentAchivementReward(int index);             // marks the tier as paid out
  bool GetAllAchievementAward() const;                    // whether a finished tier waits to be paid out
  bool GetIndexTaskRewardPayedOut(int index) const { return taskRewardPayedOut().at(static_cast<std::size_t>(index)); }
  void ResetTaskReward();
  void ResetLevelUpTask();  // sets `levelUpTask` to the current progress
  int taskCompletedSum();   // completed mission sets
  void SetTaskCompletedSum(int sum) { taskCompletedSum_.Set(sum); }
  int completeTaskCount() const { return completeTaskCount_(); }  // completed missions
  void SetCompleteTaskCount(int count);
  int openFreeChestCount() const { return openFreeChestCount_(); }
  void SetOpenFreeChestCount(int count);
  int openNormalChestCount() const { return openNormalChestCount_(); }
  void SetOpenNormalChestCount(int count) { openNormalChestCount_.Set(std::max(count, 0)); }
  // These raise the achievements' progress to what the player already has: characters, outfits, boards …
  void GetOldAchivementProgress();
  void newGetOldAchivementProgress();

  // ---- pending rewards (progress.cpp)
  ProfileValue<PendingRewards> pendingRewards{*this, Key::PendingRewards, {}, MarkDirty::Always};
  // The day in the streak of each completed word whose chest is still closed. Saved only if there are any.
  ProfileValue<std::vector<int>> owedWordChests{*this, Key::OwedWordChests, {}, MarkDirty::Never};
  // Coins of a run that aren't in the balance yet (see RunCoins). Saved only if there are any.
  ProfileValue<int> unclaimedCoins{*this, Key::UnclaimedCoins, 0, MarkDirty::Always};
  void AddPendingReward(const CelebrationReward& reward);
  void RemovePendingReward(const CelebrationReward& reward);

  // ---- runs, hints, small flags (runs_and_hints.cpp)
  ProfileValue<int> numberOfRuns{*this, Key::NumberOfRuns, 0};
  ProfileValue<int> numberOfRunsSinceLastGuideline{*this, Key::NumberOfRunsSinceLastGuideline, 0, MarkDirty::Never};
  ProfileValue<int> forceNextCityOrder{*this, Key::ForceNextCityOrder, 0};  // portals lead only to this city; 0: to any
  ProfileValue<int> tutorialStep{*this, Key::TutorialStep, 0};
  ProfileValue<bool> tutorialCompleted{*this, Key::TutorialCompleted, false};
  ProfileValue<int> closeTutorialStep{*this, Key::UpgradeTutorialStep, 0};  // the step of the upgrade tutorial
  ProfileValue<bool> hasHeadStartTutorial{*this, Key::HasHeadStartTutorial, false};
  ProfileValue<bool> hasScoreboosterTutorial{*this, Key::HasScoreboosterTutorial, false};
  ProfileValue<OrderedMap<std::string, int>> wallWalkTutorialCount{
      *this, Key::WallWalkTutorialCount, {}, MarkDirty::Never};
  ProfileValue<bool> shouldShowPlayerMenuPopup{*this, Key::ShouldShownPlayerMenuPopup, false};
  ProfileValue<bool> hasShownPlayerMenuPopup{*this, Key::HasShownPlayerMenuPopup, false};
  ProfileValue<bool> menuSliderShow{*this, Key::MenuSliderShow, true};  // the menu's side panel is open
  ProfileValue<bool> firstGameOverNoRemind{*this, Key::FirstGameOverNoRemind, true};
  ProfileValue<bool> autoShowChangePlayerName{*this, Key::AutoShowChangePlayerName, true};
  ProfileValue<bool> hasFacebookLogin{*this, Key::HasFacebookLogin, false, MarkDirty::Always};
  ProfileValue<bool> hasRated{*this, Key::HasRated, false};
  void RunCompleted();
  bool CheckWallWalkingTutorial(const std::string& city);
  void AddWallWalkingTutorial(const std::string& city);
  bool IsCanshowRate() const;
  bool hasRemoveAd() const { return hasRemoveAd_(); }
  void SetHasRemoveAd(bool has);
  std::string GetCodeID(bool isVideo) const;  // identifies an advertisement in reports

  // ---- challenges, words and friends
  ProfileValue<Scores> dailyTaskScore{*this, Key::_dailyTaskScore, {}, MarkDirty::Never};
  ProfileValue<Scores> teamTaskScore{*this, Key::_teamTaskScore, {}, MarkDirty::Never};
  ProfileValue<OrderedMap<std::string, int>> dailytaskFriendItems{
      *this, Key::dailytaskFriendItems, {}, MarkDirty::Never};
  ProfileValue<OrderedMap<std::string, int>> teamFriendItems{*this, Key::teamFriendItems, {}, MarkDirty::Never};
  ProfileValue<OrderedMap<std::string, int>> crazyFriendItems{*this, Key::crazyFriendItems, {}, MarkDirty::Never};
  /// The found letters of today's word, a bit each.
  ProfileValue<int> current_wordGet{*this, Key::current_wordGet, 0, MarkDirty::Never};
  ProfileValue<play::TopRunData> topRunData{*this, Key::TopRunData, {}, MarkDirty::Never};
  ProfileValue<bool> transcendByLeadborad{*this, Key::TranscendByLeadborad, false};  // the player has passed a rival

  // ---- offers and advertisements
  ProfileValue<bool> hadBuyCoin{*this, Key::HadBuyCoin, false};
  ProfileValue<bool> hadBuyKeys{*this, Key::HadBuyKeys, false};
  ProfileValue<bool> nextBlackFive{*this, Key::NextBlackFive, true};  // ValueRole can offer the next character
  ProfileValue<bool> nextDailyLimit{*this, Key::NextDailyLimit, true};
  ProfileValue<bool> collectPopupShow{*this, Key::CollectPopupShow, false};
  ProfileValue<DateTime> collectPopupClick{*this, Key::CollectPopupClick, Yesterday};
  ProfileValue<int> gameOverFullAdCount{*this, Key::GameOverFullAdCount, 0};
  ProfileValue<DateTime> gameOverFullAdDate{*this, Key::GameOverFullAdLastDate, Today};  // the last day of NewDay::utc

  // ---- the player's days with the game, and lifetime counters
  Statistics stats;  // saved as one text, under Key::Stats
  ProfileTime firstInstallDate{*this, Key::FirstInstallDate, Now, MarkDirty::Always};
  ProfileValue<bool> isNewPlayer{*this, Key::IsNewPlayer, false};        // false only until the first start is complete
  ProfileValue<int> version{*this, Key::Version, 0, MarkDirty::Always};  // 0 until GlobalInit has updated the profile
  ProfileValue<bool> updateFromLastApp{*this, Key::UpdateFromLastApp, false};
  ProfileValue<int> updateRewardIndex{*this, Key::UpdateRewardIndex, 0};
  ProfileValue<int> openGameAppAmount{*this, Key::AmountOfOpenGameApp, 0, MarkDirty::Always};
  ProfileValue<int> openAppCountDaily{*this, Key::OpenAppCountDaily, 0};
  ProfileValue<DateTime> lastPlayDate{*this, Key::LastPlayTime, Now, MarkDirty::Always};
  ProfileValue<int> playOnceTimes{*this, Key::PlayOnceTimes, 0, MarkDirty::Always};    // ms played since this start
  ProfileValue<int> playDailyTimes{*this, Key::PlayDailyTimes, 0, MarkDirty::Always};  // ms, before this start
  ProfileValue<DateTime> lastPushLocalNotificationDateTime{*this, Key::LastPushLocalNotificationDateTime, Now,
                                                           MarkDirty::Never};

 private:
  using Key = PlayerInfoKey;
  ProfileValue<int> daibi_{*this, Key::AmountOfDaibi, 0, MarkDirty::Always};
  ProfileValue<int> coins_{*this, Key::AmountOfCoins, 3000, MarkDirty::Always};
  ProfileValue<int> level_{*this, Key::AmountOfLevel, 1, MarkDirty::Always};
  ProfileValue<int> exp_{*this, Key::AmountOfExp, 0, MarkDirty::Always};
  ProfileValue<int> highestScore_{*this, Key::HighestScore, 0};
  ProfileValue<int> currentTaskSet_{*this, Key::CurrentMissionSet, -1};
  ProfileValue<int> openFreeChestCount_{*this, Key::OpenFreeChestCount, 0};
  ProfileValue<int> openNormalChestCount_{*this, Key::OpenNormalChestCount, 0};
  ProfileValue<int> completeTaskCount_{*this, Key::CompleteTaskCount, 0};
  ProfileValue<bool> hasRemoveAd_{*this, Key::HasRemoveAd, false};
  ProfileValue<bool> hasScoreAdd_{*this, Key::HasScoreAdd, false};
  ProfileValue<int> playerLevel_{*this, Key::PlayerLevel, 0};
  ProfileValue<int> characterOrHelmetIndex_{*this, Key::CharacterOrHelmetIndex, -1};
  ProfileValue<int> helmetIndex_{*this, Key::HelmetIndex, -1};
  ProfileValue<std::vector<int>> currentTaskProgress_{*this, Key::CurrentMissionSetProgress};  // empty at first
  ProfileValue<int> taskCompletedSum_{*this, Key::MissionCompletedSum, 0, MarkDirty::Never};
  ProfileValue<int> keys_{*this, Key::AmountOfKeys, 10, MarkDirty::Always};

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
  int& PackedTokens(CharacterType type);
  int PackedTokens(CharacterType type) const;
  bool CanPayForOutfit(CharacterType type) const;  // for at least one outfit that the player lacks
  void CountOwned(bool alsoByTaskNumber);
  void Read(const std::string& payload);

  bool doubleScore_ = false;
  float lastSaveCheckTime_ = 0;  // game time of the last CheckSave() that did anything
};

}  // namespace play

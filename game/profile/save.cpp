/*
 * Turns the profile into bytes and back, and tracks whether it has to be written. The first access
 * loads the save: a missing or unreadable one gives a new profile, while a disk error goes up to
 * the caller and leaves no instance behind. Later changes happen in memory and are recorded in
 * flags. The joint save asks for these flags, takes the payload, clears them, and sets one again
 * if the write fails before its commit point.
 */
#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/device/disk.h"
#include "game/data/characters.h"
#include "game/profile/file_util.h"
#include "game/profile/player_info.h"
#include "game/profile/save_file.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/achievements.h"
#include "game/run/tutorial/tutorial_controller.h"

namespace play {

namespace {

constexpr int formatVersion = 1;

/// The position of a value in the save file. Values that aren't listed here come last, in the order of their
/// declaration.
std::ptrdiff_t PositionInFile(const ProfileValueBase* value) {
  using enum PlayerInfoKey;
  // clang-format off
  constexpr PlayerInfoKey order[] = {
      AmountOfDaibi, AmountOfCoins, AmountOfLevel, AmountOfExp, SkipTaskVideoCount, SkipTaskVideoTaskSet,
      TaskCompleted, HighestScore, current_wordGet, NewDailyLandingPayedOut, CurrentCharacter, CurrentMissionSet,
      LastShowFreeUpgradeDate, FreeUpgradeCount, TranscendByLeadborad, LotteryRemainCount, LotteryLastDateTime,
      LotteryFreeCount, LotteryFreeLastDateTime, LastPlayTime, WatchFreeVideoTime, HasScoreboosterTutorial,
      OpenFreeChestCount, OpenNormalChestCount, CompleteTaskCount, TutorialCompleted, TutorialStep,
      HasHeadStartTutorial, UpgradeTutorialStep, HasRemoveAd, HasScoreAdd, DoubleCoins, FirstInstallDate,
      LastTaskSkipDate, NextDailyLimit, NumberOfRunsSinceLastGuideline, AutoShowChangePlayerName, HasFacebookLogin,
      MenuSliderShow, FirstGameOverNoRemind, HasRated, HadBuyCoin, HadBuyKeys, ShouldShownPlayerMenuPopup,
      GameOverFullAdCount, GameOverFullAdLastDate, ForceNextCityOrder, OpenFreeViewChestCountPerDay,
      ClickGameOverChestButtonCountPerDay, CollectPopupShow, CollectPopupClick, HasShownPlayerMenuPopup,
      GameOverDoubleCoinsShowCountOneDay, GameOverDoubleCoinsShowCountTwoDay, GameOverDoubleCoinsShowCountLastDay,
      WatchDoublePlayerLevel, PlayOnceTimes, PlayDailyTimes, UpdateDateTime, OpenAppCountDaily,
      LastGameOverDoubleCoinsDateTime, PlayerLevel, HasTaskCompleted, First7DaysQuest, UpdateRewardIndex,
      UpdateFromLastApp, OnTryingHelmet, LastPushLocalNotificationDateTime, LastOpenViewVideoDateTime, Version,
      AmountOfOpenGameApp, GameOverDoubleCoinViewCycleCount, CharacterOrHelmetIndex, HelmetIndex, IsNewPlayer,
      TopRunData, CurrentMissionSetProgress, AchievementProgress, NewAchievementProgress, AchievementRewardState,
      OnlineZonePayedOut, TaskRewardPayedOut, OnlineTotalSeconds, OpenAppInNewDayStartDateTime, NextBlackFive,
      NewDayVideoShop, CollectedCharacterTokens, NewDailyLandingInRow, DailyLandingLastPayoutDayOfYear,
      DailyLandingLastPayoutYear, MissionCompletedSum, HasHoverboardsBeenSeen, UnlockedHoverboardTypes,
      CurrentHoverboard, HasCharacterBeenSeen, AmountOfKeys, _dailyTaskScore, _teamTaskScore, CharacterThemesUnlocked,
      CharacterLastSelectedThemes, WatchFreeVideoForCharacterTypeCount, CharacterThemesSeen, WorkCharacterCD,
      WallWalkTutorialCount, dailytaskFriendItems, teamFriendItems, crazyFriendItems, PendingRewards,
      VideoShopEveryDayShowTip, NumberOfRuns, OwedWordChests, UnclaimedCoins};
  // clang-format on
  return std::ranges::find(order, value->key) - std::begin(order);
}

// Owns the only profile. The pointer is null until the first Instance() and again after a disk
// error, so the next call tries to load once more.
struct Holder {
  std::unique_ptr<PlayerInfo> player;
};
Global<Holder> holder;

}  // namespace

PlayerInfo& PlayerInfo::Instance() {
  if (!holder->player) {
    if (Characters::characterData().empty() || Achievements::achievementArray().empty())
      LogError("the profile is used before the tables of characters and achievements are loaded");
    // Stored before loading, so that a call of Instance() during Load gets this object and doesn't
    // start a second load.
    holder->player = std::make_unique<PlayerInfo>();
    try {
      holder->player->Load();
    } catch (const DiskError&) {
      holder->player.reset();  // an empty profile must never be played with and saved
      throw;
    }
  }
  return *holder->player;
}

PlayerInfo::PlayerInfo() {
  // Values that aren't listed share one position, the length of the list, so only a stable sort
  // keeps them in the order of their declaration. Payload walks the values in this order.
  std::ranges::stable_sort(all, {}, PositionInFile);
  for (const PropType type : {PropType::helmet, PropType::headstart2000, PropType::chest, PropType::scorebooster})
    upgradeAmounts[type] = 0;
  // Read drops a saved tier whose type has no entry yet, so a type missing here would lose its
  // tier at each load. Amounts are taken for all types.
  for (const PropType type : {PropType::flypack, PropType::supershoes, PropType::coinmagnet, PropType::doubleMultiplier,
                              PropType::headstart2000, PropType::scorebooster})
    upgradeTiers[type] = 0;
}

// This is UTC, while the three below follow the local calendar, so their dates can differ: at
// 01:00 local time, two hours ahead of UTC, it is still 23:00 of the day before here.
DateTime PlayerInfo::Now() { return clock.utc(); }
DateTime PlayerInfo::Today() { return clock.local().midnight(); }
DateTime PlayerInfo::Yesterday() { return Today() - Duration::Days(1); }
int PlayerInfo::ThisYear() { return clock.local().year(); }
// This list and the three below take their sizes from the tables, so those must be loaded first.
// Read uses only the sizes.
std::vector<int> PlayerInfo::Counters() {
  return std::vector<int>(static_cast<std::size_t>(Achievements::NUMBER_OF_ACHIEVEMENTS()));
}
std::vector<int> PlayerInfo::TierCounters() { return std::vector<int>(Achievements::achievementArray().size()); }
std::vector<bool> PlayerInfo::TierFlags() { return std::vector<bool>(Achievements::achievementArray().size()); }
std::vector<int> PlayerInfo::Tokens() { return std::vector<int>(Characters::characterData().size()); }

// ---- loading

void PlayerInfo::Load() {
  LogInfo("Load:" + ToString(clock.frameCount));
  std::string payload;
  try {
    payload = SaveFile::Load();
    Read(payload);
  } catch (const FileUtil::NoFile&) {
    InitNew();
  } catch (const DiskError&) {
    throw;  // the save still exists, and a new profile would overwrite it
  } catch (const std::exception& failure) {
    LogError("The saved profile can't be read and a new one begins; the old files are kept: " +
             std::string(failure.what()));
    SaveFile::SetAside();
    // Also overwrites what a Read that stopped halfway has set, except for topRunData, which is
    // kept.
    InitNew();
  }
  // Needs the payload, as a journal belongs to a profile only if it begins with the SHA1 of these
  // bytes. If no save could be loaded, the payload is empty and matches no journal.
  FinishInterruptedSave(payload);
}

// Must read the parts in the order in which Payload writes them: version, texts, amounts, tiers.
// All are parsed before any value is touched. Values are found by key, so a save without a newer
// key still loads, and that value gets its default.
void PlayerInfo::Read(const std::string& payload) {
  BinaryReader reader(payload);
  reader.ReadInt();  // the format's version, which has never changed
  const OrderedMap<PlayerInfoKey, std::string> texts = FileUtil::ReadEnumStringDictionary<PlayerInfoKey>(reader);
  const OrderedMap<PropType, int> amounts = FileUtil::ReadEnumIntDictionary<PropType>(reader);
  const OrderedMap<PropType, int> tiers = FileUtil::ReadEnumIntDictionary<PropType>(reader);

  const std::vector<int> tokens = Tokens();
  for (ProfileValueBase* value : all) {
    const auto text = texts.find(value->key);
    value->Reset();
    // An absent key, a readable text and an empty text all pass silently; only other texts are
    // reported.
    if (text == texts.end() || value->FromText(text->second) || text->second.empty()) continue;
    LogError("the saved value of " + ToString(value->key) + " can't be read: " + text->second);
  }
  // Tables grow from version to version, and these lists grow with them. They never shrink: entries beyond a smaller
  // table are kept for a version with a larger one.
  const auto fit = [](auto& list, std::size_t size) { list.resize(std::max(list.size(), size)); };
  // With a table of 45, a saved list of 40 grows to 45, and one of 50 stays at 50.
  fit(collectedCharacterTokens.raw(), tokens.size());
  fit(oldAchievementProgress.raw(), Counters().size());
  fit(achievementProgress.raw(), TierCounters().size());
  fit(achievementAwardPayedOut.raw(), TierFlags().size());
  fit(onlineRewardPayedOut.raw(), 4);
  fit(taskRewardPayedOut.raw(), 3);
  // A negative set means that no tasks are running; Payload then leaves the progress out.
  if (currentTaskSet() >= 0) fit(currentTaskProgress_.raw(), 3);

  // A character that isn't in the table falls back to 0. With an empty table, each one would seem
  // unknown and the player's choice would be lost, so the check is skipped.
  const auto& characters = Characters::characterData();
  if (!characters.empty() && !characters.contains(static_cast<CharacterType>(currentCharacter())))
    currentCharacter.raw() = 0;

  const auto statistics = texts.find(Key::Stats);
  stats.Parse(statistics == texts.end() ? "" : statistics->second);
  for (const auto& [type, amount] : amounts) upgradeAmounts[type] = amount;
  for (const auto& [type, tier] : tiers)
    if (upgradeTiers.contains(type)) upgradeTiers[type] = tier;
  // Filling in the values isn't a change to save. The coins below are one, so the flags must be
  // cleared before them.
  SetSaved(true);
  if (unclaimedCoins() <= 0) return;  // otherwise the program ended before the player could collect them
  // With 500 coins and 120 unclaimed, the balance becomes 620 and the rest 0. Both are in the same
  // payload, so no save can hold the credited coins and still owe them.
  coins_.Set(ClampToInt(std::int64_t{coins_()} + unclaimedCoins()));
  unclaimedCoins.Set(0);
}

void PlayerInfo::InitNew() {
  // Copied first, because the loop resets this value too.
  const TopRunData identity = topRunData();
  for (ProfileValueBase* value : all) value->Reset();
  topRunData.raw() = identity;
  onTryingHelmet.raw() = true;
  stats.Parse("");
  for (auto& [type, amount] : upgradeAmounts) amount = type == PropType::helmet ? 3 : 0;
  for (auto& [type, tier] : upgradeTiers) tier = 0;
  changed = false;  // a new profile is only written once something changes
}

// ---- saving

bool PlayerInfo::HasChanges() const { return changed || dirty || immediatelySave || stats.changed; }

// The joint save passes true once it has taken the payload, not when the disk is done, so changes
// made during the write count as new. After a failure it passes false, and `dirty` alone is enough
// to have the profile written again.
void PlayerInfo::SetSaved(bool saved) {
  if (saved) immediatelySave = changed = stats.changed = false;
  dirty = !saved;
}

std::string PlayerInfo::Payload() const {
  OrderedMap<PlayerInfoKey, std::string> texts;
  for (const ProfileValueBase* value : all) {
    // What is left out here and in the next two lines gets its default at the next load, as Read
    // resets each value first.
    if (value == &currentTaskProgress_ && currentTaskSet() < 0) continue;
    if (value == &owedWordChests && owedWordChests().empty()) continue;
    if (value == &unclaimedCoins && unclaimedCoins() <= 0) continue;
    texts.insert_or_assign(value->key, value == &level_ ? ToString(amountOfLevel()) : value->ToText());
  }
  texts.insert_or_assign(Key::Stats, stats.ToString());
  BinaryWriter writer;
  writer.WriteInt(formatVersion);
  FileUtil::WriteEnumStringDictionary(writer, texts);
  FileUtil::WriteEnumIntDictionary(writer, upgradeAmounts);
  FileUtil::WriteEnumIntDictionary(writer, upgradeTiers);
  return writer.bytes();
}

// Writes at once and waits for the disk; false means that the last try failed. The flag makes the
// joint save write the profile even if its digest is the same as that on the disk.
bool PlayerInfo::Save() {
  immediatelySave = true;
  return SaveAll();
}

void PlayerInfo::CheckSave() {
  const auto now = static_cast<float>(clock.gameTime);
  // Checks at most once per second of game time: after a check at 10.0, 10.9 returns and 11.2 goes
  // on. Nothing is written here; the mark only lasts until the end of a frame, and a later check
  // sets it again if the flags remain.
  if (now <= lastSaveCheckTime_ + 1) return;
  lastSaveCheckTime_ = now;
  if (now > 3 && (immediatelySave || dirty)) MarkProfileDue();
}

void PlayerInfo::SaveIfDirty() {
  if (!immediatelySave && !dirty && !stats.dirty) return;
  // Changed preferences must go out with the profile in one journaled save, which waits while a
  // run is moving. Otherwise Save writes immediately.
  if (preferences->changed()) SaveTogether();  // at the end of the frame, when all changes are complete
  else Save();
}

// ---- the one-time update of old profiles

void PlayerInfo::SetNewVersionLevel() {
  constexpr Preference done{"SetNewVersionLevel0002"};
  if (tutorialStep() > TutorialStep::EndTutorial && !done.IsSet()) {
    newGetOldAchivementProgress();
    // A count of 7 becomes 4, while 5 stays.
    if (watchFreeVideoTime() > 5) watchFreeVideoTime.Set(4);
    SaveTogether();
  }
  // Set for players still in the tutorial too, so the update never reaches them later. IsSet asks
  // whether the key exists, so 0 is enough. SaveTogether has only requested a save, so this mark
  // still gets into it.
  done.Set(0);
}

}  // namespace play

/*
 * Keeps the profile's counters for missions and achievements, the flags for rewards already paid,
 * and the queue of rewards waiting to be celebrated. Missions and achievements share one task
 * numbering: 0 to 2 are the current missions, and from 3 on come the achievements, three tiers
 * each. Many changes go through `raw()`, which doesn't mark the profile as dirty, so these
 * functions set `dirty` themselves. Counting what the player owns feeds the same achievement
 * counters that gameplay increments.
 */
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notifications_observer.h"

namespace play {

// ---- progress

void PlayerInfo::SetCurrentTaskProgress(int task, int progress) {
  // Task 5, for example, is entry 2 of the achievement counters. An entry that doesn't exist makes
  // `at` throw.
  std::vector<int>& counters = task < 3 ? currentTaskProgress_.raw() : achievementProgress.raw();
  counters.at(static_cast<std::size_t>(task < 3 ? task : task - 3)) = progress;
  dirty = true;
}

// A missing mission counter reads as 0, while a missing achievement counter throws.
int PlayerInfo::GetCurrentTaskProgress(int task) const {
  if (task > 2) return achievementProgress().at(static_cast<std::size_t>(task - 3));
  const std::vector<int>& counters = currentTaskProgress_();
  return task >= 0 && task < static_cast<int>(counters.size()) ? counters[static_cast<std::size_t>(task)] : 0;
}

// Returns true only for the step that reaches the target. With target 5, going from 4 to 5 returns
// true, and later calls return false and change nothing.
bool PlayerInfo::IncrementCurrentTaskProgress(int task, int target) {
  const int progress = GetCurrentTaskProgress(task);
  if (progress >= target) return false;
  SetCurrentTaskProgress(task, progress + 1);
  return progress + 1 == target;
}

// Calling this again with the current set keeps its progress. The callback runs last, so that it
// sees the new set and counters.
void PlayerInfo::InitCurrentTaskSet(int taskSet, int taskCount, bool resetProgress) {
  if (taskSet == currentTaskSet()) return;
  currentTaskSet_.Set(taskSet);
  if (resetProgress) currentTaskProgress_.raw().assign(static_cast<std::size_t>(taskCount), 0);
  onScoreMultiplierChanged();
  dirty = true;
}

// A stored 0 means not yet counted and is replaced on first reading: set 4 gives 5.
int PlayerInfo::taskCompletedSum() {
  if (taskCompletedSum_() == 0) taskCompletedSum_.Set(currentTaskSet() + 1);
  return taskCompletedSum_();
}

void PlayerInfo::ResetTaskReward() {
  taskRewardPayedOut.raw().assign(3, true);
  dirty = true;
}

// Slot 0 holds the set, slots 1 to 3 the progress of its missions, with -1 for a complete one.
// Fewer than three missions make `at` throw.
void PlayerInfo::ResetLevelUpTask() {
  levelUpTask[0] = static_cast<float>(currentTaskSet());
  const std::vector<TasksManager::TaskInfo> missions = TasksManager::Instance().GetTaskInfo();
  for (std::size_t i = 0; i < 3; ++i)
    levelUpTask[i + 1] = missions.at(i).complete ? -1.0f : static_cast<float>(missions[i].progress);
}

// ---- achievements

int PlayerInfo::GetCurrentAchievementIndex(int achievement) const {
  // Searches from the highest tier down, so the result is the highest paid tier plus one, or 0 if
  // none is paid. Achievement 2 uses flags 6 to 8; if 7 is set and 8 isn't, the result is 2.
  for (int tier = 2; tier >= 0; --tier)
    if (achievement >= 0 && GetCurrentAchivementReward(3 * achievement + tier)) return tier + 1;
  return 0;
}

bool PlayerInfo::GetCurrentAchivementReward(int index) const {
  return index >= 0 && index < static_cast<int>(achievementAwardPayedOut().size()) &&
         achievementAwardPayedOut()[static_cast<std::size_t>(index)];
}

void PlayerInfo::SetCurrentAchivementReward(int index) {
  if (index < 0 || index >= static_cast<int>(achievementAwardPayedOut().size())) return;
  achievementAwardPayedOut.raw()[static_cast<std::size_t>(index)] = true;
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::AchiementFinished);
  dirty = true;
}

// Tells whether a completed tier still waits for its reward, looking only at the tier after the
// highest paid one. Achievement 2 with one paid tier checks task 3 + 6 + 1 = 10. At tier 3
// everything is paid, and the number would belong to the next achievement.
bool PlayerInfo::GetAllAchievementAward() const {
  for (int achievement = 0; achievement < Achievements::NUMBER_OF_ACHIEVEMENTS(); ++achievement) {
    const int tier = GetCurrentAchievementIndex(achievement);
    if (tier < 3 && TasksManager::Instance().GetTaskInfo(3 + 3 * achievement + tier).complete) return true;
  }
  return false;
}

// ---- counters that are reported to the platform's achievements

namespace {

// Reports each milestone reached so far, not just the newest: a count of 12 reports box_1, box_5
// and box_10 on every call.
void ReportMilestones(std::string_view name, int count, std::initializer_list<int> milestones) {
  for (const int milestone : milestones)
    if (count >= milestone)
      TavroSdk::Instance().UpdateGoogleAchievement(std::string(name) + ToString(milestone), milestone);
}

}  // namespace

void PlayerInfo::SetOpenFreeChestCount(int count) {
  ReportMilestones("box_", count, {1, 5, 10, 20, 50});
  openFreeChestCount_.Set(std::max(count, 0));
}

void PlayerInfo::SetCompleteTaskCount(int count) {
  ReportMilestones("tasks_", count, {6, 30, 60});
  completeTaskCount_.Set(std::max(count, 0));
}

// ---- achievements that count what the player owns

void PlayerInfo::GetOldAchivementProgress() { CountOwned(false); }
void PlayerInfo::newGetOldAchivementProgress() { CountOwned(true); }

void PlayerInfo::CountOwned(bool alsoByTaskNumber) {
  int characters = 0, outfits = 0, boards = 0, tiers = 0;
  for (const auto& [type, row] : Characters::characterData()) {
    if (!IsUnlockCharacterType(type)) continue;
    ++characters;
    // Outfits count only for characters that are unlocked themselves.
    const auto owned = characterThemesUnlocked().find(type);
    if (owned != characterThemesUnlocked().end()) outfits += static_cast<int>(owned->second.size());
  }
  for (const HelmType type : Helmets::helmOrder()) {
    const Helmets::UnlockType unlock = Helmets::helmData().at(type).unlockType;
    const bool isFree = unlock == Helmets::UnlockType::alwaysUnlocked || unlock == Helmets::UnlockType::free;
    if (isFree || helmetUnlockStatus().contains(type)) ++boards;
  }
  for (const auto& [type, row] : Upgrades::upgrades()) tiers += GetCurrentTier(type);

  // Progress never goes down.
  const auto raise = [this](int task, int count) {
    SetCurrentTaskProgress(task, std::max(GetCurrentTaskProgress(task), count));
  };
  const std::vector<Task>& achievements = Achievements::achievementArray();
  for (std::size_t i = 0; i < achievements.size(); ++i) {
    const int task = static_cast<int>(i) + 3;
    switch (achievements[i].type) {
      case TaskType::HaveCharacters: raise(task, characters); break;
      case TaskType::HaveCharacterThemes: raise(task, outfits); break;
      case TaskType::GetHelmetAmount: raise(task, boards); break;
      case TaskType::HaveUpgrades: raise(task, tiers); break;
      case TaskType::PlayerLevel: raise(task, amountOfLevel()); break;
      default: break;
    }
  }
  // The bound on `task - 3` skips numbers beyond the end of the table. `raise` keeps the larger
  // value if a task was already handled by its type.
  if (alsoByTaskNumber)  // whatever the types of these tasks are
    for (const auto& [first, count] : {std::pair(24, characters), std::pair(27, outfits), std::pair(18, boards)})
      for (int task = first; task < first + 3 && task - 3 < static_cast<int>(achievements.size()); ++task)
        raise(task, count);
  dirty = true;
}

// ---- pending rewards

void PlayerInfo::AddPendingReward(const CelebrationReward& reward) {
  // Remembered even if the queue already holds this Uid and stays as it is.
  lastAddedReward = reward;
  PendingRewards& queue = pendingRewards.raw();
  if (std::ranges::find(queue, reward.Uid, &CelebrationReward::Uid) != queue.end()) return;
  // Without a queued high score this is `end()`, so the insertion below appends. Otherwise a new
  // high score replaces the old one, and other rewards go just before it.
  const auto highScore = std::ranges::find(queue, CelebrationRewardOrigin::NewHighScore, &CelebrationReward::origin);
  if (highScore != queue.end() && reward.origin == CelebrationRewardOrigin::NewHighScore) *highScore = reward;
  else queue.insert(highScore, reward);  // the high score is celebrated last
  dirty = true;
}

void PlayerInfo::RemovePendingReward(const CelebrationReward& reward) {
  PendingRewards& queue = pendingRewards.raw();
  auto found = std::ranges::find(queue, reward.Uid, &CelebrationReward::Uid);
  const bool isChest =
      reward.origin == CelebrationRewardOrigin::Chest || reward.origin == CelebrationRewardOrigin::SuperChest;
  // A chest whose Uid isn't queued removes the first queued reward of the same origin instead.
  if (found == queue.end() && isChest) found = std::ranges::find(queue, reward.origin, &CelebrationReward::origin);
  if (found == queue.end()) return;
  // Compares with the entry found, which may have another Uid than `reward`, and must come before
  // `erase` invalidates the iterator.
  if (lastAddedReward && lastAddedReward->Uid == found->Uid) lastAddedReward.reset();
  queue.erase(found);
  dirty = true;
}

}  // namespace play

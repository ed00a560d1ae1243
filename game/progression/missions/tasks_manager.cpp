/*
 * Counts what the player does towards three missions and the achievements, and completes them. All
 * goals share one row of slots: missions first, then the tiers of the achievements. An event
 * enters through PlayerDidThis(), AddProgress() adds it to each matching slot, and Complete() pays
 * a mission or announces an achievement. Stored progress lives in PlayerInfo, while goals that
 * must be met within one run use runProgress_ between the two calls of SetInRun(). Completing the
 * third mission begins the next set at once, even in the middle of an event, so slots have to be
 * looked up again afterwards.
 */
#include "game/progression/missions/tasks_manager.h"

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"
#include "game/data/strings.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/notifications_observer.h"
#include "game/run/game_stats.h"
#include "game/run/run_context.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr int missions = 3;  // the slots before the achievements
constexpr Preference paidAtLevel{"MissionPaidAtLevel_"};

/// The player's level when the mission was paid. Only the last four sets are remembered: no run completes more.
Preference<int, std::string> PaidAtLevel(int set, int mission) {
  // Four sets share the keys in turn. Mission 1 of set 6 has the key 3 * 2 + 1 = 7, and set 10
  // later overwrites it.
  constexpr int sets = 4;
  return paidAtLevel.For(missions * (set % sets) + mission);
}

Global<TasksManager> tasksManager;

PlayerInfo& Player() { return PlayerInfo::Instance(); }
// Achievements have three tiers each and begin at slot 3. Slot 7 is therefore achievement 7 / 3 -
// 1 = 1 and tier 7 % 3 = 1, both counted from 0.
int AchievementOf(int slot) { return slot / 3 - 1; }
int TierOf(int slot) { return slot % 3; }

}  // namespace

TasksManager& TasksManager::Instance() {
  const bool first = !tasksManager.exists();
  TasksManager& tasks = *tasksManager;
  // Not in the constructor, because code that is notified of the new set calls Instance(), too.
  if (first) tasks.SetCurrentTaskSet(Player().currentTaskSet());
  return tasks;
}

// ---- slots

int TasksManager::Slot::Threshold() const {
  // An aim of 5 minutes becomes a threshold of 300 seconds. The product is taken in 64 bits, so
  // that a huge aim is clamped instead of overflowing.
  const bool inMinutes = rule.taskTarget == TaskTarget::RunWithSuperSneakers;  // which is reported in seconds
  return inMinutes ? ClampToInt(std::int64_t{60} * task.aim) : task.aim;
}

const std::vector<TasksManager::Slot>& TasksManager::Slots() const {
  const int set = currentTaskSet();
  // The slots are asked for with each event, so they are rebuilt only when the player's set has
  // changed.
  if (!slots_.empty() && slotsOfSet_ == set) return slots_;
  // Achievements are appended once and stay. Later changes of the set replace only the first three
  // slots.
  if (slots_.empty()) {
    slots_.resize(missions);
    for (const Task& task : Achievements::achievementArray()) slots_.push_back(SlotOf(task));
  }
  const TaskSet tasks = SetAt(set);
  for (std::size_t i = 0; i < tasks.size(); ++i) slots_[i] = SlotOf(tasks[i]);
  slotsOfSet_ = set;
  // Built anew from all slots, since a target of the old set may no longer be counted by anything.
  std::fill(counted_.begin(), counted_.end(), false);
  for (const Slot& slot : slots_) counted_[slot.rule.taskTarget] = true;
  return slots_;
}

/// If there is no rule for a kind of goal, nothing counts for such goals. A mission of that kind can only be skipped.
TasksManager::Slot TasksManager::SlotOf(const Task& task) const {
  const auto& rules = TasksData::taskTemplates();
  const auto rule = rules.find(task.type);
  // If the whole table of rules is empty, no error is logged for the single goals, as loading has
  // already reported it.
  if (rule == rules.end() && task.type != TaskType::none && !rules.empty())
    LogError("there is no rule for goals of the kind " + ToString(task.type));
  return {task, rule == rules.end() ? TaskTemplate() : rule->second};
}

// The reference points into slots_, where a new set overwrites the missions in place. Copy the
// slot if it is needed after something that may complete a mission.
const TasksManager::Slot& TasksManager::SlotAt(int slot) const { return Slots().at(static_cast<std::size_t>(slot)); }

TaskSet TasksManager::SetAt(int set) const {
  // Outside of the tables the set consists of empty goals of the kind none, which GetTaskInfo()
  // never reports as complete.
  if (set < 0 || set >= taskSetCount()) return {};
  const auto index = static_cast<std::size_t>(set);
  const std::vector<TaskSet>& story = TasksData::singleuseTasks();
  // Repeatable sets are numbered on after the storyline. With 30 storyline sets, set 32 is the
  // repeatable set 2.
  return index < story.size() ? story[index] : TasksData::repeatableTasks()[index - story.size()];
}

// ---- what the player does

/// Calls `act` with each slot that counts the target. Most events count for no slot, and `counted_` says so quickly.
template <class Act> void TasksManager::ForEachSlotThatCounts(TaskTarget target, Act act) {
  // Brings counted_ up to date before it is read, in case the set has changed since the last
  // event.
  Slots();
  if (!counted_[target]) return;
  for (int slot = 0; slot < static_cast<int>(slots_.size()); ++slot) {
    if (slots_[static_cast<std::size_t>(slot)].rule.taskTarget != target) continue;
    act(slot);
    Slots();  // `act` may have completed the mission set: the later slots then belong to the next set
  }
}

void TasksManager::PlayerDidThis(TaskTarget target, int magnitude, int taskToIgnore) {
  ForEachSlotThatCounts(target, [&](int slot) {
    // Goals for a single run ignore what happens outside of a run, for instance in the menu.
    if (slot != taskToIgnore && (inRun() || !SlotAt(slot).rule.singleRun)) AddProgress(slot, magnitude);
  });
}

/// The progress to which the next event is added.
int TasksManager::CurrentProgress(int slot) const {
  const int stored = Player().GetCurrentTaskProgress(slot);
  // A goal that has been reached reads its stored value even during a run, so it stays reached.
  const bool byRun = inRun() && SlotAt(slot).rule.singleRun && stored < SlotAt(slot).Threshold();
  return byRun ? runProgress_[static_cast<std::size_t>(slot)] : stored;
}

void TasksManager::AddProgress(int slot, int magnitude) {
  const TaskTemplate rule = SlotAt(slot).rule;
  const int threshold = SlotAt(slot).Threshold();
  PlayerInfo& player = Player();
  if (player.GetCurrentTaskProgress(slot) >= threshold) return;  // each goal is reached only once

  // Events count for the later tiers of an achievement, too, but each tier is completed only when its turn comes.
  bool mayFinish = true;
  if (slot >= missions && !rule.add) {
    // If one tier has been claimed, tier 0 ignores the event, tier 1 may finish, and tier 2 only
    // gathers progress.
    const int claimed = player.GetCurrentAchievementIndex(AchievementOf(slot));
    if (claimed > TierOf(slot) || rule.completeIfLess) return;
    mayFinish = claimed == TierOf(slot);
  }

  // Added in 64 bits and clamped, so that a large total cannot wrap round to a negative one.
  const int total = ClampToInt(std::int64_t{CurrentProgress(slot)} + magnitude);
  const bool inOneGo = rule.taskTarget == TaskTarget::GetExactlyAmountOfCoins;
  if (rule.completeIfEqual) {
    // For exact coins the single amount counts and not the sum. With a threshold of 50, an event
    // of 49 is dropped without a trace, and a later 1 does not complete it.
    if ((inOneGo ? magnitude : total) != threshold || (inOneGo && !mayFinish)) return;
  } else {
    if (inRun() && (rule.singleRun || !rule.completeIfLess)) runProgress_[static_cast<std::size_t>(slot)] = total;
    if (rule.completeIfLess ? total > threshold : total < threshold) {
      // Progress for a single run is kept only in runProgress_, so that it does not carry over
      // into the next run.
      if (!rule.singleRun) player.SetCurrentTaskProgress(slot, total);
      return;
    }
  }
  // Stores the threshold and not the total, and does so before Complete(). That call checks the
  // stored progress of the whole set, and it reports events that can come back here, where the
  // first check then stops this slot.
  player.SetCurrentTaskProgress(slot, threshold);
  if (mayFinish) Complete(slot);
}

void TasksManager::RemoveProgressForThis(TaskTarget target) {
  ForEachSlotThatCounts(target, [&](int slot) {
    // A completed goal keeps its progress. Clearing it would open the goal again, and it could be
    // paid twice.
    if (!GetTaskInfo(slot).complete) ResetProgress(slot);
  });
}

/// Reports the time and the points since the last report. After a change of lane, the caller also removes the progress.
void TasksManager::ReportLane() {
  RunContext& run = *runContext;
  PlayerDidThis(TaskTarget::StayInOneLane, Truncate(clock.gameTime - run.sameLaneTimeStamp));
  PlayerDidThis(TaskTarget::StayInOneLaneWithScore, run.score - run.sameLaneScoreStamp);
  // Both stamps move to the present, so the next report does not count the same time and points
  // again.
  run.sameLaneTimeStamp = clock.gameTime;
  run.sameLaneScoreStamp = run.score;
}

void TasksManager::TryRemoveProgressForThis(TaskTarget target) {
  ForEachSlotThatCounts(target, [&](int slot) {
    const auto& [task, rule] = SlotAt(slot);
    const int progress = CurrentProgress(slot);
    // Below the aim, goals lose their progress unless they have completeIfLess. Exactly at the
    // aim, they lose it unless they have completeIfEqual. Above the aim nothing is removed.
    const bool counts = progress < task.aim ? !rule.completeIfLess : progress == task.aim && !rule.completeIfEqual;
    if (counts && !GetTaskInfo(slot).complete) ResetProgress(slot);
  });
}

void TasksManager::ResetProgress(int slot) {
  // Both places are cleared, because CurrentProgress() reads one or the other depending on the
  // rule and on whether a run is going on.
  Player().SetCurrentTaskProgress(slot, 0);
  if (inRun()) runProgress_[static_cast<std::size_t>(slot)] = 0;
}

bool TasksManager::IsTaskTargetActive(TaskTarget target) const {
  const auto slot = std::ranges::find(Slots(), target, [](const Slot& each) { return each.rule.taskTarget; });
  return slot != slots_.end() &&
         Player().GetCurrentTaskProgress(static_cast<int>(slot - slots_.begin())) < slot->task.aim;
}

void TasksManager::OnChangeIsCharacterOnGround(Object& character) {
  constexpr float roof = 1;  // lower than any roof
  // Landing on a roof does not end the series of coins. Only a height below 1 does.
  if (character.localPosition().y < roof) RemoveProgressForThis(TaskTarget::EarnCoinWithoutTouchingGround);
}

// ---- completion

void TasksManager::Complete(int slot) {
  if (slot < missions) CompleteMission(slot);
  else CompleteAchievement(slot);
}

void TasksManager::CompleteMission(int slot) {
  const Slot mission = SlotAt(slot);  // a copy, since the set may change meanwhile
  // Noted before the report below, which can itself complete the last open mission and begin the
  // next set. The payment is still filed under the set to which this mission belonged.
  const int set = currentTaskSet();
  if (mission.rule.taskTarget == TaskTarget::RecordShare) OrvelApp::Statistics2("shareTaskComplete", 1);
  PlayerDidThis(TaskTarget::ReachTask, 1);

  PlayerInfo& player = Player();
  player.SetCompleteTaskCount(player.completeTaskCount() + 1);
  PayMission(set, slot);
  if (!onTaskComplete.empty())
    onTaskComplete(Format(Strings::Get(mission.rule.description), AmountText(mission.task.aim)));
  player.hasTaskCompleted.Set(true);
  player.stats.Add(Stat::TaskCompleted);

  // Comes after the payment, so that the player gets the reward of the third mission before the
  // set is replaced.
  if (std::ranges::all_of(GetTaskInfo(), &TaskInfo::complete)) SetNewTaskSet();
}

TasksManager::Reward TasksManager::RewardAt(int level) {
  constexpr int coinsAtTopLevel = 150;
  // The flag says whether the reward is in coins. At the top level experience would be of no use,
  // so coins are paid instead.
  if (level >= Experience::topLevel) return {true, coinsAtTopLevel};
  return {false, LevelExpManager::GetTaskLevelRewards(static_cast<float>(level))[LevelAwardType::Exp]};
}

/// For a paid mission, uses the level at that time, since the player may have risen to another one.
TasksManager::Reward TasksManager::RewardOf(int set, int mission) const {
  // Missions of any set but the current one count as paid. If no level was recorded for them, the
  // current level is used.
  const bool isPaid = set != currentTaskSet() || GetTaskInfo(mission).complete;
  const int level = Player().amountOfLevel();
  return RewardAt(isPaid ? PaidAtLevel(set, mission).Or(level) : level);
}

void TasksManager::PayMission(int set, int slot) const {
  PlayerInfo& player = Player();
  // The reward is fixed and the level recorded before anything is paid, since AddExp() may raise
  // the level. RewardOf() then finds the same amount later.
  const auto [inCoins, amount] = RewardAt(player.amountOfLevel());
  PaidAtLevel(set, slot).Set(player.amountOfLevel());
  if (inCoins) player.Add(Currency::Coins, amount, "taskfinish");
  else player.AddExp(amount);
  if (!inCoins && !isClickSkip) OrvelApp::Statistics2("get_exp_mission_complete", amount);
  SaveTogether();
}

/// The reward isn't paid here, but when the player claims it.
void TasksManager::CompleteAchievement(int slot) {
  const AchievementInfo* info = GetAchievementInfo(slot);
  // The number of the achievement follows the title after an underscore: for slot 7 the message
  // ends in "_1". Listeners have to split it off.
  if (info && !onAchievementComplete.empty())
    onAchievementComplete(Format(Strings::Get(info->title), AmountText(SlotAt(slot).task.aim)) + "_" +
                          ToString(AchievementOf(slot)));
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::AchiementFinished);
}

// ---- the run

void TasksManager::SetInRun(bool running) {
  if (running) {
    // One counter for each slot, all starting from 0. The indices are those of Slots().
    runProgress_.assign(Slots().size(), 0);
    return;
  }
  if (!inRun()) return;

  // Leaving from the pause screen earns nothing for goals of staying below an aim, or quitting
  // early would complete them.
  const bool quitFromPause = UIScreenController::Instance().GetTopScreenName() == "PauseUI";
  for (int slot = 0; !quitFromPause && slot < static_cast<int>(runProgress_.size()); ++slot) {
    // Copied and not referenced, because Complete() may replace the missions during the loop.
    const auto [task, rule] = SlotAt(slot);
    // Such goals can be judged only when the run is over. With an aim of 5, a run that ends at 4
    // completes the goal, and one that ends at 5 does not.
    const bool stayedBelow =
        rule.singleRun && rule.completeIfLess && runProgress_[static_cast<std::size_t>(slot)] < task.aim;
    if (!stayedBelow || GetTaskInfo(slot).complete) continue;
    Player().SetCurrentTaskProgress(slot, task.aim);
    Complete(slot);
  }

  // Reports the last stretch while the run still counts, and only then drops what is left, so that
  // time in a lane does not add up across runs.
  ReportLane();
  RemoveProgressForThis(TaskTarget::StayInOneLane);
  RemoveProgressForThis(TaskTarget::StayInOneLaneWithScore);
  runContext->sameLaneScoreStamp = 0;
  // Comes last, because the steps above still read and write these counters.
  runProgress_.clear();
}

// ---- the player's progress

TasksManager::TaskInfo TasksManager::GetTaskInfo(int slot) const {
  if (slot < 0 || slot >= static_cast<int>(Slots().size())) return {};
  const auto& [task, rule] = SlotAt(slot);
  TaskInfo info{task, rule, Player().GetCurrentTaskProgress(slot)};
  // The check for the kind matters for empty goals: their aim is 0, so a progress of 0 would
  // otherwise make them complete.
  info.complete = task.type != TaskType::none && info.progress >= SlotAt(slot).Threshold();
  // During a run, an open goal for a single run shows the count of this run instead of the stored
  // one.
  if (!info.complete && rule.singleRun && inRun()) info.progress = runProgress_[static_cast<std::size_t>(slot)];
  return info;
}

std::vector<TasksManager::TaskInfo> TasksManager::GetTaskInfo() const {
  return {GetTaskInfo(0), GetTaskInfo(1), GetTaskInfo(2)};
}

std::vector<TasksManager::TaskInfo> TasksManager::GetTaskInfoByID(const std::array<float, 4>& snapshot) const {
  std::vector<TaskInfo> infos;
  // The set of a snapshot need not be the current one, so its slots are built directly and not
  // taken from Slots().
  const TaskSet tasks = SetAt(Truncate(snapshot[0]));
  for (std::size_t i = 0; i < tasks.size(); ++i) {
    const Slot slot = SlotOf(tasks[i]);
    // A snapshot {4, 12, -1, 0} means set 4 with 12 for the first mission, the second completed
    // and the third untouched. The -1 stays in the progress, so display code must look at the
    // complete flag first.
    infos.push_back({slot.task, slot.rule, Truncate(snapshot[i + 1]), snapshot[i + 1] == -1});
  }
  return infos;
}

const AchievementInfo* TasksManager::GetAchievementInfo(int slot) const {
  const std::vector<AchievementInfo>& infos = Achievements::achievementInfo();
  // There is one entry for each tier, so slot 3 has index 0. Missions give a negative index and
  // therefore null.
  const int index = slot - missions;
  return index >= 0 && index < static_cast<int>(infos.size()) ? &infos[static_cast<std::size_t>(index)] : nullptr;
}

// ---- the sets of missions

int TasksManager::currentTaskSet() const { return Player().currentTaskSet(); }
int TasksManager::taskSetStoryCount() const { return static_cast<int>(TasksData::singleuseTasks().size()); }
int TasksManager::taskSetCount() const {
  return taskSetStoryCount() + static_cast<int>(TasksData::repeatableTasks().size());
}

void TasksManager::SetCurrentTaskSet(int set) {
  // A stored set can lie beyond shortened tables: with 40 sets, 45 becomes 39. Without any sets
  // the clamp would have no valid range, so nothing is done.
  if (taskSetCount() > 0) Player().InitCurrentTaskSet(std::clamp(set, 0, taskSetCount() - 1), missions, true);
}

void TasksManager::SetNewTaskSet() {
  // The new missions take over the same three counters and must not inherit the old counts. The
  // counters of the achievements run on.
  if (inRun()) std::fill_n(runProgress_.begin(), missions, 0);
  const int finished = currentTaskSet();
  const bool wasRepeatable = finished >= taskSetStoryCount();
  // A chest is queued only for a repeatable set, and only outside of a run.
  if (wasRepeatable && !inRun()) UIScreenController::Instance().QueueChest(false);

  PlayerInfo& player = Player();
  player.SetTaskCompletedSum(player.taskCompletedSum() + 1);
  // After the last set it goes back to the first repeatable one. With 30 storyline and 10
  // repeatable sets, 39 is followed by 30.
  player.InitCurrentTaskSet(finished + 1 < taskSetCount() ? finished + 1 : taskSetStoryCount(), missions, true);
  // The powerups already used in this run are reported once more, because the new set has not seen
  // them.
  if (inRun()) PlayerDidThis(TaskTarget::OneOfEachPowerup, GameStats::Instance().KindsOfPowerup());
  // Reported after the change, so a mission of the new set can count it too.
  PlayerDidThis(TaskTarget::ReachTaskSet, 1);
}

// ---- skipping

int TasksManager::GetSkipCoinAmount() const { return Player().amountOfLevel() * 100 + 1100; }

void TasksManager::SkipTask(int mission) {
  // Keeps a completed mission from being paid and counted again.
  if (GetTaskInfo(mission).complete) return;
  // Fills the progress up to the threshold and then takes the same way as a mission completed by
  // playing, including the reward and the next set.
  Player().SetCurrentTaskProgress(mission, SlotAt(mission).Threshold());
  Complete(mission);
}

void TasksManager::SkipAchievement(int tier) {
  // The tiers of all achievements are counted through: 4 leads to slot 7, the second tier of the
  // second achievement.
  const int slot = tier + missions;
  Player().SetCurrentTaskProgress(slot, SlotAt(slot).task.aim);
  Complete(slot);
}

}  // namespace play

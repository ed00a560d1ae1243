/*
 * Counts what the player does towards three missions and the achievements, which share one list of
 * slots with the missions in front. Events enter through PlayerDidThis, which passes them to Count
 * for each slot that fits; a slot that reaches its goal goes on to Complete. PlayerInfo keeps the
 * lasting progress, while runProgress_ holds the counts of the current run, from SetInRun(true) to
 * SetInRun(false). Completing the last open mission brings the next set, which can happen in the
 * middle of an event, so slots are looked up afresh instead of being held on to.
 */
#include "game/progression/tasksmanager.h"

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"
#include "game/data/strings.h"
#include "game/platform/orvelapp.h"
#include "game/profile/playerinfo.h"
#include "game/progression/achievements.h"
#include "game/progression/levelexpmanager.h"
#include "game/progression/notificationsobserver.h"
#include "game/run/runcontext.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

namespace {

constexpr int missions = 3;                        // the slots before the achievements
constexpr int highestLevel = 30;

Global<TasksManager> tasksManager;

PlayerInfo& Player() { return PlayerInfo::Instance(); }
// Slots come in threes, and the first three are missions: slot 7 is achievement 7 / 3 - 1 = 1,
// tier 7 % 3 = 1, both counted from 0.
int AchievementOf(int slot) { return slot / 3 - 1; }
int TierOf(int slot) { return slot % 3; }

}  // namespace

TasksManager& TasksManager::Instance() {
  const bool first = !tasksManager.made();
  // The saved set goes through SetCurrentTaskSet, which clamps a number beyond the tables to a set
  // that exists.
  TasksManager& tasks = *tasksManager;
  // Not in the constructor: whoever hears of the new set asks for this object.
  if (first) tasks.SetCurrentTaskSet(Player().currentTaskSet());
  return tasks;
}

// ---- slots

int TasksManager::Slot::Threshold() const {
  const bool inMinutes = rule.taskTarget == TaskTarget::RunWithSuperSneakers;  // which is reported in seconds
  // An aim of 2 becomes 120 seconds. The product is formed in 64 bits, so a huge aim is capped
  // instead of overflowing.
  return inMinutes ? Saturated(std::int64_t{60} * task.aim) : task.aim;
}

// Builds the list on first use. When the set changes, only the missions are overwritten, in place,
// so a reference to one of them then shows the new mission.
const std::vector<TasksManager::Slot>& TasksManager::Slots() const {
  const int set = currentTaskSet();
  if (!slots_.empty() && slotsOfSet_ == set) return slots_;
  if (slots_.empty()) {
    // Makes room for the missions first, so that the achievements start at index 3.
    slots_.resize(missions);
    for (const Task& task : Achievements::achievementArray()) slots_.push_back(SlotOf(task));
  }
  const TaskSet tasks = SetAt(set);
  for (std::size_t i = 0; i < tasks.size(); ++i) slots_[i] = SlotOf(tasks[i]);
  slotsOfSet_ = set;
  // Rebuilt from all slots: targets of the old set may be gone, while those of the achievements
  // have to stay.
  counted_.reset();
  for (const Slot& slot : slots_) counted_.set(static_cast<std::size_t>(slot.rule.taskTarget));
  return slots_;
}

/// A goal of a kind without a rule counts nothing; a mission like that can only be skipped.
TasksManager::Slot TasksManager::SlotOf(const Task& task) const {
  const auto& rules = TasksData::taskTemplates();
  const auto rule = rules.find(task.type);
  if (rule == rules.end() && task.type != TaskType::none && !rules.empty()) LogError("there is no rule for goals of the kind " + Text(task.type));
  return {task, rule == rules.end() ? TaskTemplate() : rule->second};
}

// Numbers run through the story sets first and then the repeatable ones: with 10 story sets, set
// 12 is entry 2 of the repeatable list.
TaskSet TasksManager::SetAt(int set) const {
  if (set < 0 || set >= taskSetCount()) return {};
  const auto index = static_cast<std::size_t>(set);
  const std::vector<TaskSet>& story = TasksData::singleuseTasks();
  return index < story.size() ? story[index] : TasksData::repeatableTasks()[index - story.size()];
}

// ---- what the player does

/// Most events concern nobody, and learn it here.
bool TasksManager::IsCounted(TaskTarget target) const {
  // Called for its effect: it brings counted_ up to date if the set has changed.
  Slots();
  return counted_.test(static_cast<std::size_t>(target));
}

// Can be entered again from within Count, because a completed mission reports ReachTask and a
// finished set reports ReachTaskSet.
void TasksManager::PlayerDidThis(TaskTarget target, int magnitude, int taskToIgnore) {
  if (!IsCounted(target)) return;
  // A completion can change the mission set; the event then goes on to the later slots of the new one.
  for (int i = 0; i < static_cast<int>(Slots().size()); ++i) {
    const TaskTemplate& rule = Slots()[static_cast<std::size_t>(i)].rule;
    if (rule.taskTarget == target && i != taskToIgnore && (inRun() || !rule.singleRun)) Count(i, magnitude);
  }
}

/// What the event is added to.
int TasksManager::ProgressToCount(int slot, int threshold) const {
  // A singleRun goal continues from the run's own count, so an earlier run adds nothing to it.
  // Outside a run, or once the goal is reached, the stored progress applies.
  const int stored = Player().GetCurrentTaskProgress(slot);
  const bool byRun = Slots()[static_cast<std::size_t>(slot)].rule.singleRun && stored < threshold && inRun();
  return byRun ? runProgress_[static_cast<std::size_t>(slot)] : stored;
}

// Adds an event to one slot. Reaching the goal stores exactly the threshold, whatever the total
// was, and that stored value is what marks the slot as complete from then on.
void TasksManager::Count(int i, int magnitude) {
  const Slot slot = Slots()[static_cast<std::size_t>(i)];
  const TaskTemplate& rule = slot.rule;
  const int aim = slot.Threshold();
  PlayerInfo& player = Player();
  if (player.GetCurrentTaskProgress(i) >= aim) return;         // each goal is reached once

  // Later tiers of an achievement count along, and finish when it is their turn.
  bool mayFinish = true;
  // With claimed at 1, tier 0 is left alone, tier 1 may finish, and tier 2 counts along without
  // calling Complete. Missions and rules with `add` skip this test.
  if (i >= missions && !rule.add) {
    const int claimed = player.GetCurrentAchievementIndex(AchievementOf(i));
    if (claimed > TierOf(i) || rule.completeIfLess) return;
    mayFinish = claimed == TierOf(i);
  }

  const int total = Saturated(std::int64_t{ProgressToCount(i, aim)} + magnitude);
  const auto keepForRun = [&] { if (inRun()) runProgress_[static_cast<std::size_t>(i)] = total; };

  if (rule.completeIfEqual) {
    // GetExactlyAmountOfCoins compares the single event: with an aim of 50, one event of 50
    // completes it, but 30 and then 20 don't. Other rules of this kind compare the total. A
    // mismatch stores nothing.
    const bool inOneGo = rule.taskTarget == TaskTarget::GetExactlyAmountOfCoins;
    if ((inOneGo ? magnitude : total) != aim || (inOneGo && !mayFinish)) return;
    player.SetCurrentTaskProgress(i, aim);
  } else if (rule.completeIfLess ? total <= aim : total >= aim) {
    if (rule.completeIfLess && rule.singleRun) keepForRun();
    player.SetCurrentTaskProgress(i, aim);
  } else {
    // The goal isn't reached yet. A singleRun total is kept for this run only; other totals are
    // stored with the player and last into later runs.
    if (rule.singleRun || !rule.completeIfLess) keepForRun();
    if (!rule.singleRun) player.SetCurrentTaskProgress(i, total);
    return;
  }
  if (mayFinish) Complete(i);
}

void TasksManager::RemoveProgressForThis(TaskTarget target) {
  if (!IsCounted(target)) return;
  // Completed slots are passed over, since erasing their progress would open them again.
  for (int i = 0; i < static_cast<int>(Slots().size()); ++i)
    if (Slots()[static_cast<std::size_t>(i)].rule.taskTarget == target && !GetTaskInfo(i).complete) Forget(i);
}

void TasksManager::TryRemoveProgressForThis(TaskTarget target) {
  if (!IsCounted(target)) return;
  for (int i = 0; i < static_cast<int>(Slots().size()); ++i) {
    const Slot& slot = Slots()[static_cast<std::size_t>(i)];
    if (slot.rule.taskTarget != target || GetTaskInfo(i).complete) continue;
    const int progress = ProgressToCount(i, slot.task.aim);
    // With an aim of 10, a progress of 4 is erased unless the rule has completeIfLess, and 10
    // unless it has completeIfEqual; 12 is kept.
    const bool counts = progress < slot.task.aim ? !slot.rule.completeIfLess : progress == slot.task.aim && !slot.rule.completeIfEqual;
    if (counts) Forget(i);
  }
}

// Clears both counts, because ProgressToCount reads one or the other depending on the rule and the
// run.
void TasksManager::Forget(int slot) {
  Player().SetCurrentTaskProgress(slot, 0);
  if (inRun()) runProgress_[static_cast<std::size_t>(slot)] = 0;
}

bool TasksManager::IsTaskTargetActive(TaskTarget target) const {
  const std::vector<Slot>& slots = Slots();
  const auto slot = std::ranges::find(slots, target, [](const Slot& each) { return each.rule.taskTarget; });
  return slot != slots.end() && Player().GetCurrentTaskProgress(static_cast<int>(slot - slots.begin())) < slot->task.aim;
}

void TasksManager::OnChangeIsCharacterOnGround(Object& character) {
  constexpr float roof = 1;                        // lower than any
  // A character at a height of 1 or more keeps the progress, so standing on a roof doesn't count
  // as touching the ground.
  if (character.localPosition().y < roof) RemoveProgressForThis(TaskTarget::EarnCoinWithoutTouchingGround);
}

// ---- completion

void TasksManager::Complete(int slot) {
  if (slot < missions) CompleteMission(slot);
  else CompleteAchievement(slot);
}

void TasksManager::CompleteMission(int slot) {
  const Slot mission = Slots()[static_cast<std::size_t>(slot)];            // this one, also if the set changes meanwhile
  if (mission.rule.taskTarget == TaskTarget::RecordShare) OrvelApp::Statistics2("shareTaskComplete", 1);
  // The slot is already stored as complete, so Count passes over it here. This call can complete
  // other missions and even bring a new set.
  PlayerDidThis(TaskTarget::ReachTask, 1);

  PlayerInfo& player = Player();
  player.SetCompleteTaskCount(player.completeTaskCount() + 1);
  PayMission();
  if (!onTaskComplete.empty()) onTaskComplete(Format(Strings::Get(mission.rule.description), mission.task.aim));
  player.hasTaskCompleted.Set(true);
  player.stats.Add(Stat::TaskCompleted);

  // Reads the current set again. If the call to PlayerDidThis above has already brought a new one,
  // its missions are tested here, so the finished set isn't left twice.
  if (std::ranges::all_of(GetTaskInfo(), &TaskInfo::complete)) SetNewTaskSet();
}

void TasksManager::PayMission() const {
  PlayerInfo& player = Player();
  if (player.amountOfLevel() >= highestLevel) {
    constexpr int coins = 150;
    player.SetAmountOfCoins(player.amountOfCoins() + coins);
    // isClickSkip only holds back the statistics; the coins are paid either way.
    if (!isClickSkip) OrvelApp::Statistics3(StatisticsEventOne::coins_get, "taskfinish", coins);
  } else {
    const int exp = LevelExpManager::GetTaskLevelRewards(static_cast<float>(player.amountOfLevel()))[LevelAwardType::Exp];
    player.SetAmountOfExp(player.amountOfExp() + exp);
    if (!isClickSkip) OrvelApp::Statistics2("get_exp_mission_complete", exp);
  }
}

/// Its reward is paid when the player claims it.
void TasksManager::CompleteAchievement(int slot) {
  // Without an info there is no message, but the notification below still goes out. The message
  // ends with the achievement's number, as in "_1" for slot 7.
  const AchievementInfo* info = GetAchievementInfo(slot);
  if (info && !onAchievementComplete.empty())
    onAchievementComplete(Format(Strings::Get(info->title), Slots()[static_cast<std::size_t>(slot)].task.aim) + "_" + Text(AchievementOf(slot)));
  NotificationsObserver::NotifyNotificationDataChange(NotificationType::AchiementFinished);
}

// ---- the run

void TasksManager::SetInRun(bool running) {
  if (running) {
    runProgress_.assign(Slots().size(), 0);
    return;
  }
  if (!inRun()) return;

  const bool leftInPause = UIScreenController::Instance().GetTopScreenName() == "PauseUI";
  for (int i = 0; !leftInPause && i < static_cast<int>(Slots().size()); ++i) {
    const Slot slot = Slots()[static_cast<std::size_t>(i)];
    // Such a goal is met by holding back: with an aim of 3 and no event during the run, the count
    // is 0 and the goal completes here. Leaving from the pause screen earns nothing.
    const bool stayedBelow = slot.rule.singleRun && slot.rule.completeIfLess && runProgress_[static_cast<std::size_t>(i)] < slot.task.aim;
    if (!stayedBelow || GetTaskInfo(i).complete) continue;
    Player().SetCurrentTaskProgress(i, slot.task.aim);
    Complete(i);
  }

  // The last stretch in one lane is still open when the run ends, so it is reported first; what
  // doesn't complete a goal is then erased.
  PlayerDidThis(TaskTarget::StayInOneLane, Truncate(clock.gameTime - runContext->sameLaneTimeStamp));
  RemoveProgressForThis(TaskTarget::StayInOneLane);
  PlayerDidThis(TaskTarget::StayInOneLaneWithScore, runContext->score - runContext->sameLaneScoreStamp);
  RemoveProgressForThis(TaskTarget::StayInOneLaneWithScore);
  runContext->sameLaneScoreStamp = 0;
  // Has to come last, since the steps above still read and write the run's counts.
  runProgress_.clear();
}

// ---- how far the player is

TasksManager::TaskInfo TasksManager::GetTaskInfo(int i) const {
  if (i < 0 || i >= static_cast<int>(Slots().size())) return {};
  const Slot& slot = Slots()[static_cast<std::size_t>(i)];
  TaskInfo info{slot.task, slot.rule, Player().GetCurrentTaskProgress(i)};
  // A slot of type none is never complete, whatever its numbers say.
  info.complete = slot.task.type != TaskType::none && info.progress >= slot.Threshold();
  if (!info.complete && slot.rule.singleRun && inRun()) info.progress = runProgress_[static_cast<std::size_t>(i)];
  return info;
}

std::vector<TasksManager::TaskInfo> TasksManager::GetTaskInfo() const { return {GetTaskInfo(0), GetTaskInfo(1), GetTaskInfo(2)}; }

// The snapshot holds the set's number and then each mission's progress, with -1 for a completed
// one: {4, 10, -1, 0} is set 4 with its second mission done.
std::vector<TasksManager::TaskInfo> TasksManager::GetTaskInfoByID(const std::array<float, 4>& snapshot) const {
  std::vector<TaskInfo> infos;
  const TaskSet tasks = SetAt(Truncate(snapshot[0]));
  for (std::size_t i = 0; i < tasks.size(); ++i) {
    const Slot slot = SlotOf(tasks[i]);
    infos.push_back({slot.task, slot.rule, Truncate(snapshot[i + 1]), snapshot[i + 1] == -1});
  }
  return infos;
}

const AchievementInfo* TasksManager::GetAchievementInfo(int slot) const {
  const std::vector<AchievementInfo>& infos = Achievements::achievementInfo();
  // Slot 3 has the first info; a mission gives a negative index and so null.
  const int index = slot - missions;
  return index >= 0 && index < static_cast<int>(infos.size()) ? &infos[static_cast<std::size_t>(index)] : nullptr;
}

// ---- the sets of missions

int TasksManager::currentTaskSet() const { return Player().currentTaskSet(); }
int TasksManager::taskSetStoryCount() const { return static_cast<int>(TasksData::singleuseTasks().size()); }
int TasksManager::taskSetCount() const { return taskSetStoryCount() + static_cast<int>(TasksData::repeatableTasks().size()); }

void TasksManager::SetCurrentTaskSet(int set) {
  // Without any sets the upper bound would be -1, below the lower one, which std::clamp doesn't
  // allow.
  if (taskSetCount() > 0) Player().InitCurrentTaskSet(std::clamp(set, 0, taskSetCount() - 1), missions, true);
}

void TasksManager::SetNewTaskSet() {
  // Keeps the old missions' counts from flowing into the new ones; achievements keep theirs.
  if (inRun()) std::fill_n(runProgress_.begin(), missions, 0);
  const int left = currentTaskSet();
  const bool leftRepeatable = left >= taskSetStoryCount();
  if (leftRepeatable && !inRun()) UIScreenController::Instance().QueueChest(false);

  PlayerInfo& player = Player();
  player.SetTaskCompletedSum(player.taskCompletedSum() + 1);
  // After the last set it goes back to the first repeatable one: with 10 story and 5 repeatable
  // sets, 14 is followed by 10.
  player.InitCurrentTaskSet(left + 1 < taskSetCount() ? left + 1 : taskSetStoryCount(), missions, true);
  // Reported after the switch, so it counts for the missions of the new set.
  PlayerDidThis(TaskTarget::ReachTaskSet, 1);
}

// ---- skipping

int TasksManager::GetSkipCoinAmount() const { return Player().amountOfLevel() * 100 + 1100; }

void TasksManager::SkipTask(int mission) {
  if (GetTaskInfo(mission).complete) return;
  // Stored before Complete, whose check for a finished set would otherwise still find this mission
  // open.
  Player().SetCurrentTaskProgress(mission, Slots()[static_cast<std::size_t>(mission)].Threshold());
  Complete(mission);
}

void TasksManager::SkipAchievement(int tier) {
  // Tiers are numbered across all achievements: tier 4 is slot 7.
  const int slot = tier + missions;
  Player().SetCurrentTaskProgress(slot, Slots()[static_cast<std::size_t>(slot)].task.aim);
  Complete(slot);
}

}  // namespace play

/*
 * Orders the achievements, draws their rows and handles claims. The number of claimed tiers, kept
 * by PlayerInfo, selects the tier that a row works on, and that tier's slot in TasksManager
 * supplies goal and progress. GetState combines the two, and both the order and the look of a row
 * follow from it. A claim redraws just its own row, which stays where it is until the list is
 * shown again.
 */
#include "game/progression/missions/achievement_list.h"

#include <algorithm>
#include <numeric>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/missions/task_row.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/list.h"
#include "game/ui/widgets/text_color.h"

namespace play {

DEFINE(AchievementCell)
DEFINE(AchievementList)

namespace {

using State = AchievementList::State;
constexpr int tiers = 3;

int ClaimedTiers(int achievement) { return PlayerInfo::Instance().GetCurrentAchievementIndex(achievement); }
// Achievements begin at slot 3 and take three slots each, with tiers counted from 0: tier 1 of
// achievement 2 is slot 3 + 6 + 1 = 10.
int SlotOf(int achievement, int tier) { return 3 + tiers * achievement + tier; }
// With all three tiers claimed, the count of 3 would point at the next achievement's first slot.
// It is held at 2, so a finished row goes on showing its last tier.
int CurrentSlot(int achievement) { return SlotOf(achievement, std::min(ClaimedTiers(achievement), tiers - 1)); }

// An aim of 0 gives a ratio of 0 instead of a division by zero.
float ProgressRatio(const TasksManager::TaskInfo& goal) {
  return goal.task.aim > 0 ? static_cast<float>(TaskRow::ShownProgress(goal)) / static_cast<float>(goal.task.aim) : 0;
}

}  // namespace

// ---- the list

State AchievementList::GetState(int achievement) {
  // Tested first, because the slot stays on the last tier after that has been claimed, and its
  // completed goal would read as Reached.
  if (ClaimedTiers(achievement) == tiers) return State::AllClaimed;
  return TasksManager::Instance().GetTaskInfo(CurrentSlot(achievement)).complete ? State::Reached : State::Open;
}

std::vector<int> AchievementList::Order() {
  std::vector<int> order(Achievements::NUMBER_OF_ACHIEVEMENTS());
  std::iota(order.begin(), order.end(), 0);
  // Compares the state first, so the numeric order of State is the order of the groups. Progress
  // counts only among open achievements and is negated to put the larger first: 0.9 becomes -0.9
  // and comes before -0.2. Equal ones keep the order of the table.
  std::ranges::stable_sort(order, {}, [](int achievement) {
    const State state = GetState(achievement);
    const float progress = ProgressRatio(TasksManager::Instance().GetTaskInfo(CurrentSlot(achievement)));
    return std::pair(state, state == State::Open ? -progress : 0);
  });
  return order;
}

void AchievementList::Show() {
  object().SetActive(true);
  const std::vector<int> order = Order();
  // The callback holds its own copy of the order, since the local vector ends with this function.
  list->Show<AchievementCell>(
      order.size(), [order](AchievementCell& cell, int row) { cell.RefreshUI(order[static_cast<std::size_t>(row)]); });
}

void AchievementList::Refresh() { list->Refresh(); }
void AchievementList::Hide() { object().SetActive(false); }

// ---- a row

void AchievementCell::RefreshUI(int achievement) {
  const State state = AchievementList::GetState(achievement);
  const int claimed = ClaimedTiers(achievement);
  const TasksManager::TaskInfo goal = TasksManager::Instance().GetTaskInfo(CurrentSlot(achievement));
  const AchievementInfo* info = TasksManager::Instance().GetAchievementInfo(CurrentSlot(achievement));
  // Without a title there is neither a heading nor a reward in the row, but the goal and its
  // progress are still shown.
  const bool known = info && !info->title.empty();

  title->SetText(known ? Format(Strings::Get(info->title), AmountText(goal.task.aim)) : "");
  title->color = state == State::Open ? colorOpen : colorReached;
  context->SetText(
      Format(Strings::Get(goal.rule.description), TextColor::InColor(AmountText(goal.task.aim), aimColor)));
  bronzeSlotSpr->SetActive(claimed > 0);
  sliverSlotSpr->SetActive(claimed > 1);
  goldSlotSpr->SetActive(claimed > 2);

  progressSlider->object().SetActive(state == State::Open);
  progressSlider->SetValue(ProgressRatio(goal));
  progressLabel->SetText(AmountText(TaskRow::ShownProgress(goal)) + "/" + AmountText(goal.task.aim));
  rewardGo->object().SetActive(known && state != State::AllClaimed);
  if (known) rewardGo->Show(info->rewardType, info->rewardAmount);
  completeGo->SetActive(state == State::AllClaimed);
  claimBtn->object().SetActive(state == State::Reached);
  // The number of claimed tiers is also the index of the next one: after one claim, tier 1 is due.
  // It is captured by value, so the button claims the tier that was on display.
  if (state == State::Reached) claimBtn->Show(ClaimState::Ready, [=, this] { Claim(achievement, claimed); });
}

void AchievementCell::Claim(int achievement, int tier) {
  const AchievementInfo& info = *TasksManager::Instance().GetAchievementInfo(SlotOf(achievement, tier));
  // This position leaves out the 3 slots in front of the achievements: tier 1 of achievement 2 is
  // 7 here, but slot 10 in TasksManager.
  PlayerInfo::Instance().SetCurrentAchivementReward(tiers * achievement + tier);
  FreeRewardManager::SetRewardType(info.rewardType, "achievement", "achievement", info.rewardAmount);
  // Needs the claim to be recorded already, so that the row moves on to the next tier or to its
  // finished look.
  RefreshUI(achievement);
}

}  // namespace play

/*
 * Fills the three mission rows and animates what happens to them. TasksManager changes the real
 * progress at once, while currentTasks_ keeps what the rows display, so the routines can play the
 * way from the old state to the new one. A click on a skip button goes through Skip(), which lets
 * the manager complete and pay the mission and then starts ShowSkip(). Replay() does the same for
 * a whole run, from a snapshot taken earlier. The routines lock touches at their start and unlock
 * them at their end.
 */
#include "game/progression/missions/task_list.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/progression/levels/level_head.h"
#include "game/progression/missions/task_row.h"
#include "game/run/game.h"
#include "game/shop/ads/ad_requests.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/ui/flights/fly.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/widgets/order_ani_controller.h"

namespace play {

DEFINE(TaskList)

namespace {

using TaskInfo = TasksManager::TaskInfo;
using Category = StatisticsEventOne;

constexpr Preference tipTaskSet{"TipTaskSet"};  // the last set that the player has looked at
constexpr int skipVideo = 20;                   // the reward id of the video

PlayerInfo& Player() { return PlayerInfo::Instance(); }
TasksManager& Manager() { return TasksManager::Instance(); }

// Turns a clicked button into its row. An object that is not in the list gives the size of the
// list, which is no valid row, so callers must pass one of the row buttons.
std::size_t RowOf(const std::vector<Ref<Object>>& buttons, const Object* button) {
  return static_cast<std::size_t>(std::ranges::find(buttons, button, &Ref<Object>::get) - buttons.begin());
}

}  // namespace

// ---- filling it

void TaskList::Show(bool withHint) {
  if (skip_.Running()) return;  // a popup over the list has closed, such as that of the skip's video
  object().SetActive(true);
  SettleOldProfile();
  SetButtonEnable(true);
  OrderAniController::PlayFromStart(*TaskAni, "Refresh_task_rest");
  RefreshContents();
  // Reads currentTasks_, so it has to follow RefreshContents(). The hint appears only for a player
  // who has not finished a set and whose first mission is still open.
  tutorial->SetActive(withHint && Player().taskSetCompleted() == 0 && !currentTasks_.front().complete);
  head->Show(Experience::OfPlayer());
  tweenScale->ToStart();
  tweenScale->PlayForward();
}

void TaskList::Hide() {
  tutorial->SetActive(false);
  object().SetActive(false);
}

void TaskList::SetButtonEnable(bool enable) {
  // A lock that is enabled blocks touches, hence the negation.
  for (const Ref<TouchLock>& lock : locks) lock->SetEnabled(!enable);
}

/// Older versions paid a mission, and began the next set, only when the player looked at the list. This catches up.
void TaskList::SettleOldProfile() {
  const Missions missions = Manager().GetTaskInfo();
  int unpaid = 0;
  for (int slot = 0; slot < std::ssize(missions); ++slot)
    if (missions[static_cast<std::size_t>(slot)].complete && !Player().GetIndexTaskRewardPayedOut(slot)) ++unpaid;
  // Checked apart from the unpaid missions, because a set can be paid in full and still wait for
  // the next one to begin.
  const bool allDone = std::ranges::all_of(missions, &TaskInfo::complete);
  if (unpaid == 0 && !allDone) return;

  const auto [inCoins, amount] = TasksManager::RewardAt(Player().amountOfLevel());
  if (inCoins) Player().Add(Currency::Coins, unpaid * amount);
  else Player().AddExp(unpaid * amount);
  Player().ResetTaskReward();
  if (allDone) Manager().SetNewTaskSet();
  SaveTogether();
}

void TaskList::RefreshContents() {
  tipTaskSet.Set(Player().currentTaskSet());
  ShowMissions(Manager().GetTaskInfo(), Player().currentTaskSet());
}

void TaskList::ShowMissions(Missions missions, int set) {
  currentTasks_ = std::move(missions);
  if (hint) hint->SetActive(Player().amountOfLevel() < Experience::topLevel);
  const bool hasVideo = Player().CheckTaskSkip();
  // The video offer moves on by one row with each set. With three rows, set 4 offers it in row 1
  // and set 5 in row 2.
  const auto rowOfVideo = static_cast<std::size_t>(Player().currentTaskSet()) % taskGoes.size();
  for (std::size_t row = 0; row < taskGoes.size(); ++row) {
    taskGoes[row]->Show(currentTasks_[row]);
    // Asks by set and row rather than by the current level, so a mission that is already paid
    // keeps showing the amount it brought.
    const auto [inCoins, amount] = Manager().RewardOf(set, static_cast<int>(row));
    rewardIcons[row]->SetSprite(inCoins ? "coin" : "exp");
    taskReward_Exp[row]->SetText(AmountText(amount));
    OfferSkip(row, hasVideo && row == rowOfVideo);
  }
}

void TaskList::OfferSkip(std::size_t row, bool byVideo) {
  skipButtons[row]->Get<PriceTag>()->Show(Currency::Coins, Manager().GetSkipCoinAmount());
  skipButtons[row]->SetActive(!byVideo);
  viewButtons[row]->SetActive(byVideo);
  // The offer is counted as shown only if the player could really use it: the mission is open and
  // a video is ready.
  if (byVideo && !currentTasks_[row].complete && TavroSdk::Instance().HasRewardAd())
    OrvelApp::Statistics3(Category::data_video, "show,taskskip");
}

// ---- skipping

void TaskList::OnClickSkip(Object* button) {
  const int cost = Manager().GetSkipCoinAmount();
  const std::size_t row = RowOf(skipButtons, button);
  // The row is skipped only if the coins were really taken. Otherwise the player is led to buy the
  // coins for this price.
  if (Player().Spend(Currency::Coins, cost, "taskskip", static_cast<int>(row))) Skip(row);
  else PurchaseHandler::PurchaseCoinsIfNeeded(cost);
}

void TaskList::OnFreeViewClick(Object* button) {
  OrvelApp::Statistics3(Category::data_video, "click,taskskip");
  // The row is worked out now and kept by value, because the video ends long after this method has
  // returned.
  const auto watched = [this, row = RowOf(viewButtons, button)] {
    OrvelApp::Statistics3(Category::data_video, "success,taskskip");
    Skip(row);
    // The skip may have begun the next set. The video then counts for that one.
    Player().skipTaskVideoTaskSet.Set(Player().currentTaskSet());
    Player().skipTaskVideoCount.Set(Player().skipTaskVideoCount() + 1);
    // Puts the coin buttons back on all rows at once, without waiting for the refresh at the end
    // of ShowSkip().
    for (std::size_t each = 0; each < taskGoes.size(); ++each) OfferSkip(each, false);
  };
  AdRequests::Watch({.owner = this, .rewardId = skipVideo, .allowInterstitial = true, .onWatched = watched});
}

void TaskList::Skip(std::size_t row) {
  // Level and set are noted before the skip, since SkipTask() pays the mission and may begin the
  // next set. The animation needs the old values.
  const Experience before = Experience::OfPlayer();
  const int set = Player().currentTaskSet();
  // Raised only around this call. PayMission() reads it and leaves out the statistic for
  // experience earned by playing.
  Manager().isClickSkip = true;
  Manager().SkipTask(static_cast<int>(row));
  Manager().isClickSkip = false;
  SaveTogether();
  if (row == 0 && tutorial->active()) {
    tutorial->SetActive(false);
    Manager().tutorial = false;
  }

  // Uses the level from before the skip, because the payment may already have raised it.
  const auto [inCoins, amount] = TasksManager::RewardAt(before.level);
  if (!inCoins) {
    // Outside of a run, the list's head shows a new level, so no popup is needed.
    if (const Game* game = Game::Instance(); !game || !game->IsInGame()) Player().hadLevelup = false;
    head->CountUp(before, amount);
  }
  // Show() checks this handle, so a popup that closes during the animation does not reset the rows
  // halfway.
  skip_ = Start(ShowSkip(row, set, !inCoins));
}

Routine TaskList::ShowSkip(std::size_t row, int set, bool bringsExp) {
  SetButtonEnable(false);
  // The rows still hold the old set here, even if the manager has already begun the next one.
  taskGoes[row]->Complete(currentTasks_[row]);
  // A reward in coins has no flight, but the stamp stays visible for the same time before the rows
  // may change.
  if (bringsExp) co_await FlyExp(row);
  else co_await RealSeconds(fly->duration);
  if (Player().currentTaskSet() != set) co_await SwitchTo(Manager().GetTaskInfo());
  RefreshContents();
  SetButtonEnable(true);
}

// ---- after a run

Routine TaskList::Replay(Snapshot snapshot) {
  SetButtonEnable(false);
  // The first value of the snapshot is the set, and the other three are the progress of its
  // missions, with -1 for a completed one.
  const int set = Player().currentTaskSet(), setBefore = Truncate(snapshot[0]);
  ShowMissions(Manager().GetTaskInfoByID(snapshot), setBefore);
  co_await RealSeconds(0.4);  // until the popup has appeared
  if (setBefore != set) {
    // The old set must have been finished, so all its missions are given as complete. From a
    // snapshot {4, 10, -1, 3} with set 5 now current, rows 0 and 2 fill up and row 1 stays as it
    // is.
    co_await FillRows(Manager().GetTaskInfoByID({snapshot[0], -1, -1, -1}));
    // FillRows() does not wait for the flights it starts, so the last one gets its time here
    // before the rows leave.
    co_await RealSeconds(fly->duration);
    // The new set comes in with empty bars. The FillRows() below then moves them from 0 to the
    // current progress.
    co_await SwitchTo(Manager().GetTaskInfoByID({static_cast<float>(set), 0, 0, 0}));
  }
  co_await FillRows(Manager().GetTaskInfo());
  RefreshContents();
  SetButtonEnable(true);
}

Routine TaskList::FillRows(Missions to) {
  for (std::size_t row = 0; row < taskGoes.size(); ++row) {
    // Rows that are already shown as complete are neither filled nor stamped again.
    if (currentTasks_[row].complete) continue;
    co_await taskGoes[row]->Fill(TaskRow::ShownProgress(currentTasks_[row]), TaskRow::ShownProgress(to[row]),
                                 to[row].task.aim);
    if (!to[row].complete) continue;
    taskGoes[row]->Complete(to[row]);
    // Not awaited, so the next row begins to fill while the reward is still flying.
    Start(FlyExp(row));
  }
}

// ---- motion

Routine TaskList::FlyExp(std::size_t row) {
  // One flying object serves all rows, so it is first moved to the reward icon of this one.
  fly->object().SetPosition(rewardIcons[row]->object().position());
  co_await fly->Begain();
}

Routine TaskList::SwitchTo(Missions next) {
  co_await OrderAniController::PlayToEnd(TaskAni, "Refresh_task_leave");
  // The texts are exchanged between the two clips, after the old rows have left and before the new
  // ones come in.
  ShowMissions(std::move(next), Player().currentTaskSet());
  co_await OrderAniController::PlayToEnd(TaskAni, "Refresh_task_into");
}

}  // namespace play

/*
 * Draws one mission: its text, its bar, and the look of an open or a completed one. Show() sets
 * everything at once, Complete() adds the stamp, and Fill() moves only the bar and its label.
 * Numbers passed to Fill() must come from ShownProgress(), so that they have the unit of the aim.
 */
#include "game/progression/missions/task_row.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/strings.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(TaskRow)

int TaskRow::ShownProgress(const TaskInfo& goal) {
  if (goal.complete) return goal.task.aim;
  // This goal is counted in seconds but its aim is in minutes: 150 seconds are shown as 2.
  return goal.rule.taskTarget == TaskTarget::RunWithSuperSneakers ? goal.progress / 60 : goal.progress;
}

void TaskRow::Show(const TaskInfo& mission) {
  taskDescription->SetText(Format(Strings::Get(mission.rule.description), AmountText(mission.task.aim)));
  taskDescription->color = mission.complete ? colorComplate : colorNormal;
  taskProgressSilder->foreground->SetSprite(mission.complete ? "bar_go" : "bar_buy");
  ShowProgress(static_cast<float>(ShownProgress(mission)), mission.task.aim);
  NormalGameObj->SetActive(!mission.complete);
  CompleteGameObj->SetActive(mission.complete);
}

void TaskRow::Complete(TaskInfo mission) {
  // Works on a copy, because callers pass missions that were read before they were completed.
  mission.complete = true;
  Show(mission);
  stamp->ToStart();
  stamp->PlayForward();
}

Routine TaskRow::Fill(int from, int to, int aim) {
  constexpr float seconds = 0.9f;
  // With equal values the loop is skipped, and the row takes no time.
  for (float elapsed = 0; from != to && elapsed < seconds; elapsed += clock.realFrameTime) {
    ShowProgress(Lerp(static_cast<float>(from), static_cast<float>(to), elapsed / seconds), aim);
    co_await NextFrame();
  }
  // The loop ends before the last step of the way, so the exact final value is set here.
  ShowProgress(static_cast<float>(to), aim);
}

void TaskRow::ShowProgress(float progress, int aim) {
  // The bar moves smoothly while the label shows whole numbers. Halfway from 2 to 5 with an aim of
  // 10, the bar is at 0.35 and the label says 3/10.
  taskProgressSilder->SetValue(progress / static_cast<float>(aim));
  progressLabel->SetText(AmountText(Truncate(progress)) + "/" + AmountText(aim));
}

}  // namespace play

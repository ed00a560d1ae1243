/*
 * Shows one prize on a card and, if its template uses a slider, a bar of the tokens owned against
 * the next goal. Show must come first, because it sets template_, have_ and total_ for
 * InitProgress and the counting routine. Double runs both again without counting, then adds the
 * colour and the effects.
 */
#include "game/progression/chests/ui_chest_reward.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/prize_card.h"

namespace play {

DEFINE(UIChestReward)

void UIChestReward::Created() { originColor_ = card->reward->amount->color; }

void UIChestReward::Show(PrizeEntryType type, int amount) {
  // A count still running for the previous prize would go on changing the bar.
  StopRoutines();
  slider->object().SetActive(false);
  template_ = ChestsData::GetPrizeEntryTemplate(type);
  if (!template_) return LogError("There is not a PrizeEntryTemplate with the type of " + ToString(type), this);
  card->Show(RewardTypeOf(type), amount);
  card->reward->Show(template_->icon, amount);
  card->reward->amount->color = originColor_;
  // The prize is already paid, so the number before it is found by subtraction: 12 owned after a
  // prize of 5 gives 7. If a goal has used up tokens and only 3 are left, it becomes 0, and
  // InitProgress counts up just those 3.
  have_ = std::max(template_->Have() - amount, 0);
  total_ = template_->Total();
}

bool UIChestReward::InitProgress(bool counting, int amount) {
  if (!template_ || !template_->UseSlider()) return false;
  if (!counting) have_ = template_->Have();
  RefreshProgress(0);
  // Some of the tokens may have just paid for the runner or an outfit. Only the rest counts for the next goal.
  if (counting) Start(CountingUP(std::min(amount, template_->Have())));
  return true;
}

void UIChestReward::RefreshProgress(int gained) {
  slider->object().SetActive(total_ > 0);
  // Without a goal there is no bar, and the division below is never reached with 0.
  if (total_ <= 0) return;
  slider->SetValue(static_cast<float>(have_ + gained) / static_cast<float>(total_));
  progress->SetText(AmountText(have_ + gained) + "/" + AmountText(total_));
}

Routine UIChestReward::CountingUP(int amount) {
  // One token every twelfth of a second, so 24 tokens take about 2 seconds.
  for (int gained = 1; gained <= amount; ++gained) {
    RefreshProgress(gained);
    co_await RealSeconds(1 / 12.0);
  }
}

void UIChestReward::Double(PrizeEntryType type, int amount) {
  Show(type, amount);
  InitProgress(false, 0);
  card->reward->amount->color = targetColor;
  doubled->Play();
  swell->ToStart();
  swell->PlayForward();
}

}  // namespace play

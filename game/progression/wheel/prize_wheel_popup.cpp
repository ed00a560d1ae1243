/*
 * Runs one spin of the prize wheel, from the choice of a slot to the shown reward. OnStartRoll
 * chooses the slot and pays it at once; Present then turns the wheel to that slot, so the
 * animation only displays a result that is already fixed. RefreshUI rewrites the slots in place,
 * so it must not run between the choice of a slot and SetWheelReward. The mask marks this time,
 * and OnRewardShown ends it.
 */
#include "game/progression/wheel/prize_wheel_popup.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/weak_callback.h"
#include "engine/draw/particles.h"
#include "engine/widgets/sprite.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/progression/levels/experience.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/wheel/lottery_button_help.h"
#include "game/progression/wheel/prize_wheel.h"
#include "game/run/game_stats.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(PrizeWheelPopup)

namespace {

constexpr Preference hasSpunAtResult{"NewPlayerFirstClickGameoverLottery"};

/// Replaces tokens that the player no longer needs with keys, and experience at the top level with coins.
void ReplaceIfRedundant(WheelReward& slot) {
  // Experience turns into five times as many coins: a count of 3 becomes 15.
  constexpr int coinsForBox = 5;
  const UIPosScalesAndAtlas& sprites = UIPosScalesAndAtlas::Instance();
  const PrizeEntryTemplate* prize = PrizeTemplateOf(slot.rewardType());
  // The probability is carried over, so a replacement doesn't change the odds of the wheel.
  if (prize && prize->IsRedundant()) slot = {WheelRewardType::Key, sprites.key, slot.count, slot.probability};
  else if (ExperienceIn(slot.rewardType(), slot.count) > 0 &&
           PlayerInfo::Instance().amountOfLevel() >= Experience::topLevel)
    slot = {WheelRewardType::Coin, sprites.coin, slot.count * coinsForBox, slot.probability};
}

}  // namespace

void PrizeWheelPopup::Init() {
  UIBaseScreen::Init();
  coinBox_ = InitializeCoinbox(false, true, true, false);  // refreshed by hand, or it would give the prize away
}

void PrizeWheelPopup::Show() {
  UIBaseScreen::Show();
  titleLbl->SetActive(!atResult());
  luckySpr->SetSprite(Strings::Get(LanguageKey::ATLAS_UI_LOTTERY_LUCK_SPRITE));
  SetSpinning(false);
  RefreshUI();
}

void PrizeWheelPopup::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  // With the mask on, a spin is under way, and replacing its slot now could show another prize
  // than the one that was paid.
  if (isActive() && !mask->active()) RefreshUI();
}

void PrizeWheelPopup::RefreshUI() {
  // slots() returns the popup's own list by reference, so the replacements last, and ChooseSlot
  // and the payment work with them.
  for (WheelReward& slot : slots()) ReplaceIfRedundant(slot);
  prizeWheel->ShowSlots(slots());
  buttonHelp->Reload(atResult());
  coinBox_->Refresh();
}

void PrizeWheelPopup::SetSpinning(bool spinning) {
  mask->SetActive(spinning);
  closeBtn->SetActive(!spinning);
}

// ---- a spin

void PrizeWheelPopup::OnStartRoll() {
  coinBox_->Refresh();
  GameStats& stats = GameStats::Instance();
  stats.SetGameOverPlayLotteryCount(stats.gameOverPlayLotteryCount() + 1);
  SetSpinning(true);
  const std::size_t slot = ChooseSlot();
  // at() throws if the index is outside the list, which ChooseSlot doesn't check for the entry
  // from bestGameoverRewards.
  FreeRewardManager::PayReward(slots().at(slot).rewardType(), slots().at(slot).count);
  Start(Present(slot));
  TasksManager::Instance().PlayerDidThis(TaskTarget::LotteryDrawCount, 1);
}

std::size_t PrizeWheelPopup::ChooseSlot() {
  // Spins from the menu neither use up nor receive the fixed slot. At a result, the flag is set
  // before the slot is returned, so the next spin is random.
  if (!atResult() || hasSpunAtResult.IsSet()) return PickWeightedSlot(slots());
  hasSpunAtResult.Set(1);
  return static_cast<std::size_t>(bestGameoverRewards.at(0));
}

std::size_t PrizeWheelPopup::PickWeightedSlot(const std::vector<WheelReward>& slots) {
  float sum = 0;
  for (const WheelReward& slot : slots) sum += slot.probability;
  // The first slot whose running sum reaches the target wins. With the probabilities 10, 30 and 60
  // and a target of 35, the sums are 10 and 40, so slot 1 is picked.
  const auto target = static_cast<float>(random.From(0).UpTo(static_cast<int>(sum)));
  float runningSum = 0;
  for (std::size_t slot = 0; slot < slots.size(); ++slot)
    if ((runningSum += slots[slot].probability) >= target) return slot;
  // Reached for an empty list. Otherwise the last running sum equals `sum`, which is at least the
  // target.
  return 0;
}

Routine PrizeWheelPopup::Present(std::size_t slot) {
  AudioPlayer::Instance().PlaySound("lottery_sprit", true);
  co_await prizeWheel->SpinTo(slot);
  stopPs->Play();
  co_await RealSeconds(0.5);  // so that the player sees where the wheel has stopped
  FreeRewardManager::SetWheelReward(slots()[slot], "lottery", !atResult(),
                                    WeakCallback(this, &PrizeWheelPopup::OnRewardShown));
  // Behind the reward, so that nothing changes when it has gone. The mask still blocks all touches.
  co_await RealSeconds(0.3);
  RefreshUI();
  closeBtn->SetActive(true);
}

// After the last spin at a result, the popup closes with the mask still on; Show switches it off
// the next time.
void PrizeWheelPopup::OnRewardShown() {
  if (atResult() && GameStats::Instance().gameOverPlayLotteryCount() >= LotteryButtonHelp::spinsAtResult) Close();
  else SetSpinning(false);
}

}  // namespace play

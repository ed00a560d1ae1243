/*
 * Presents a Grant on cards and, after the tap, sends the rewards to the counters and closes. Show
 * fills the cards, the token text and the counters, which start from the values before the grant
 * because the profile already contains it. GetBtnOnClick starts the flights as coroutines, and the
 * counters rise to the real values. The first reward decides when the popup closes: FlyExp does it
 * for experience, otherwise the end of that reward's own flight does.
 */
#include "game/progression/rewards/get_free_reward_popup.h"

#include "engine/core/fields.h"
#include "engine/core/weak_callback.h"
#include "engine/draw/particles.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/prizes.h"
#include "game/ui/flights/fly.h"
#include "game/ui/flights/fly_helper.h"
#include "game/ui/kit/count_up.h"
#include "game/ui/kit/experience_bar.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(GetFreeRewardPopup)

namespace {

// Looks at the first reward only. A box of experience in a later slot is handled like any other
// reward.
int ExperienceOfMain(const Grant& grant) {
  return grant.empty() ? 0 : ExperienceIn(grant.front().rewardType, grant.front().num);
}

/// Says how many tokens the runner still costs. Empty if the player has the runner, since more tokens are for outfits.
std::string WhatTokensAreFor(const Grant& grant) {
  const CharacterType runner = grant.size() == 1 ? CharacterOf(grant.front().rewardType) : CharacterType::none;
  if (runner == CharacterType::none || PlayerInfo::Instance().IsUnlockCharacterType(runner)) return {};
  return MissingTokensText(runner);
}

}  // namespace

void GetFreeRewardPopup::Init() {
  UIBaseScreen::Init();
  coinBox_ = InitializeCoinbox(false, true, true, false);
}

void GetFreeRewardPopup::Show() {
  UIBaseScreen::Show();
  AudioPlayer::Instance().PlaySound("Get_reward_sfx", true);
  // GetBtnOnClick hides this and takes a hidden state to mean that the tap was handled, so each
  // showing has to start with it visible.
  hideGo->SetActive(true);
  bgPs->Play();
  ShowCards();
  tokensAreFor->SetText(WhatTokensAreFor(Arguments<Grant>()));
  ShowCounters();
}

void GetFreeRewardPopup::ShowCards() {
  const Grant& grant = Arguments<Grant>();
  const int count = static_cast<int>(std::min(grant.size(), items.size()));
  for (std::size_t slot = 0; slot < items.size(); ++slot) {
    PrizeCard& card = *items[slot];
    flyHelper[slot]->ResetIcon();
    card.object().SetActive(slot < grant.size());
    if (slot >= grant.size()) continue;
    // The first two slots swap places: with three rewards, slots 0, 1 and 2 get positions 1, 0 and
    // 2. A single reward stays at position 0.
    const int position = static_cast<int>(count > 1 && slot < 2 ? 1 - slot : slot);  // the main reward is in the middle
    card.object().SetLocalPosition({PrizeCard::PositionOf(position, count, pitch), 0});
    card.object().SetLocalScale(count == 1 ? 2 : 1.25f);
    card.Show(grant[slot].rewardType, grant[slot].num);
    card.Appear(0.08f * static_cast<float>(position));
  }
}

/// Until the rewards arrive, the counters show what the player had before the grant.
void GetFreeRewardPopup::ShowCounters() {
  const Grant& grant = Arguments<Grant>();
  const int points = ExperienceOfMain(grant);
  topLeft->object().SetActive(points > 0);
  // The coin box is hidden only when experience is the sole reward. Its level part gives way
  // whenever the experience bar is shown.
  coinBox_->object().SetActive(points == 0 || grant.size() > 1);
  coinBox_->_levelParent->SetActive(points == 0);
  coinBox_->Refresh();
  for (const FreeRewardPopupData& reward : grant) coinBox_->HoldBack(reward.rewardType, reward.num);
  if (points == 0) return;
  // With 1300 points in the profile and 200 in the grant, the bar starts at 1100, and CountUp
  // later brings it back to 1300.
  before_ = Experience::OfPlayer().Plus(-points);
  topLeft->Show(before_);
}

// ---- the player takes the rewards

void GetFreeRewardPopup::GetBtnOnClick() {
  // A second tap during the flights would start them all again.
  if (!hideGo->active()) return;
  const Grant& grant = Arguments<Grant>();
  // With no reward there is no flight that could close the popup later.
  if (grant.empty()) return Close();
  bgPs->Stop();
  hideGo->SetActive(false);
  const int points = ExperienceOfMain(grant);
  if (points > 0) {
    Start(FlyExp());
    Start(CountUp(points));
  }
  // Experience in slot 0 is flown by FlyExp, so the ordinary flights then begin at slot 1.
  for (std::size_t slot = points > 0 ? 1 : 0; slot < std::min(grant.size(), items.size()); ++slot)
    Start(FlyReward(slot));
}

Routine GetFreeRewardPopup::FlyReward(std::size_t slot) {
  // A copy that lives in the coroutine, since the amount is needed again after the wait.
  const FreeRewardPopupData reward = Arguments<Grant>()[slot];
  FlyHelper& flight = *flyHelper[slot];
  flight.start->SetPosition(items[slot]->object().position());
  flight.end = coinBox_->TargetOf(reward.rewardType);
  // If the counter for this reward isn't visible, the reward flies to the experience bar instead.
  if (!flight.end->ActiveInScene()) flight.end = topLeft->object().Child("target");
  flight.Selecte(reward.rewardType);
  // Only the first reward's flight closes the popup, so several flights don't each call Close.
  if (slot == 0) flight.Flying(fly_duration, WeakCallback(this, &UIBaseScreen::Close));
  else flight.Flying(fly_duration);
  co_await RealSeconds(fly_duration);
  coinBox_->CountUp(reward.rewardType, reward.num, 0.25f);
}

Routine GetFreeRewardPopup::FlyExp() {
  fly->object().SetPosition(items.front()->object().position());
  co_await fly->Begain();
  co_await RealSeconds(0.4);  // so that the player can read the bar
  Close();
}

Routine GetFreeRewardPopup::CountUp(int points) {
  co_await RealSeconds(0.15);
  co_await CountTo(points, 1.1f, [this](int reached) { topLeft->AdvanceTo(before_.Plus(reached)); });
}

}  // namespace play

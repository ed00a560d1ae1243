/*
 * Shows coins, keys and level from base amounts, which Refresh copies from the profile. In
 * automatic mode, the profile's events lead to Refresh; in manual mode they are ignored, and the
 * screen moves the amounts itself. For a reward, HoldBack lowers the base and CountUp raises it
 * again in steps, both through the AddOrigin methods. None of this changes the profile.
 */
#include "game/ui/widgets/coin_box_sizer.h"

#include "engine/core/fields.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/prizes.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/count_up.h"
#include "game/ui/kit/experience_bar.h"

namespace play {

DEFINE(CoinBoxSizer)

namespace {

// The label stops at 0, but the base may go below it, so that later steps still add up. With a
// base of 5, holding back 20 shows 0 and keeps -15; adding the 20 again ends at 5.
void ShowAmount(Label& label, int amount) { label.SetText(AmountText(std::max(amount, 0))); }

std::array<Event<>*, 4> ProfileEvents() {
  PlayerInfo& player = PlayerInfo::Instance();
  return {&player.onCoinsChanged, &player.onKeysChanged, &player.onLevelChanged, &player.onExpChanged};
}

}  // namespace

void CoinBoxSizer::Init(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically) {
  EnableElements(fundsEnabled, coinsEnabled, keysEnabled);
  updateAutomatically_ = updateAutomatically;
  Refresh();
}

void CoinBoxSizer::EnableElements(bool fundsEnabled, bool coinsEnabled, bool keysEnabled) {
  _coinsParent->SetActive(coinsEnabled);
  _keysParent->SetActive(keysEnabled);
  coinAdd->SetActive(fundsEnabled);
  keyAdd->SetActive(fundsEnabled);
  levelCollider->SetEnabled(fundsEnabled);
}

// ---- following the profile

void CoinBoxSizer::Enabled() {
  for (Event<>* event : ProfileEvents()) event->Add(this, &CoinBoxSizer::OnProfileChanged);
  // Events raised while the purse was disabled didn't reach it, so it catches up here. This
  // replaces the base in manual mode too.
  Refresh();
}

void CoinBoxSizer::Disabled() {
  for (Event<>* event : ProfileEvents()) event->Remove(this, &CoinBoxSizer::OnProfileChanged);
}

void CoinBoxSizer::SetUpdateAutomatically(bool automatically) {
  updateAutomatically_ = automatically;
  OnProfileChanged();
}

void CoinBoxSizer::OnProfileChanged() {
  if (updateAutomatically_) Refresh();
}

void CoinBoxSizer::Refresh() {
  // A count that went on would add its remaining steps to the fresh base, and the purse would show
  // too much.
  StopRoutines();
  baseCoins_ = PlayerInfo::Instance().amountOfCoins();
  baseKeys_ = PlayerInfo::Instance().amountOfKeys();
  baseExperience_ = Experience::OfPlayer();
  ShowAmount(*coinAmountLabel, baseCoins_);
  ShowAmount(*keyAmountLabel, baseKeys_);
  experience->Show(baseExperience_);
}

// ---- manual mode

void CoinBoxSizer::AddCoins(int add) {
  if (CanAddTo(*_coinsParent)) ShowAmount(*coinAmountLabel, baseCoins_ + add);
}
void CoinBoxSizer::AddKeys(int add) {
  if (CanAddTo(*_keysParent)) ShowAmount(*keyAmountLabel, baseKeys_ + add);
}
void CoinBoxSizer::AddLevel(int add) {
  if (CanAddTo(*_levelParent)) experience->AdvanceTo({baseExperience_.level + add, baseExperience_.points});
}
void CoinBoxSizer::AddExps(int add) {
  if (CanAddTo(*_levelParent)) experience->AdvanceTo(baseExperience_.Plus(add));
}

void CoinBoxSizer::AddOriginCoins(int add) {
  // Has to run before the base grows, because AddCoins adds `add` to the base itself. With a base
  // of 100, adding 20 shows 120; in the other order it would show 140. The three methods below
  // keep the same order.
  AddCoins(add);
  if (CanAddTo(*_coinsParent)) baseCoins_ += add;
}
void CoinBoxSizer::AddOriginKeys(int add) {
  AddKeys(add);
  if (CanAddTo(*_keysParent)) baseKeys_ += add;
}
void CoinBoxSizer::AddOriginLevel(int add) {
  AddLevel(add);
  if (CanAddTo(*_levelParent)) baseExperience_.level += add;
}
void CoinBoxSizer::AddOriginExps(int add) {
  AddExps(add);
  if (CanAddTo(*_levelParent)) baseExperience_ = baseExperience_.Plus(add);
}

void CoinBoxSizer::HoldBack(RewardType type, int amount) {
  if (type == RewardType::coins) AddOriginCoins(-amount);
  else if (type == RewardType::keys) AddOriginKeys(-amount);
  else if (baseExperience_.level < Experience::topLevel) AddOriginExps(-ExperienceIn(type, amount));
}

void CoinBoxSizer::CountUp(RewardType type, int amount, float seconds) {
  if (Running()) Start(Count(type, amount, seconds));
}

/// The base grows with each step, so that several counts of one kind can overlap.
Routine CoinBoxSizer::Count(RewardType type, int amount, float seconds) {
  const int points = ExperienceIn(type, amount);
  if (WidgetTween* swell = TargetOf(type).Get<WidgetTween>()) {
    swell->ToStart();
    swell->PlayForward();
  }
  int counted = 0;
  co_await CountTo(points > 0 ? points : amount, seconds, [&](int reached) {
    // `reached` is the total so far, and the exchange stores it while handing back the previous
    // one: totals of 3, 7 and 10 give steps of 3, 4 and 3.
    const int step = reached - std::exchange(counted, reached);
    if (type == RewardType::coins) AddOriginCoins(step);
    else if (type == RewardType::keys) AddOriginKeys(step);
    else if (points > 0) AddOriginExps(step);
  });
}

Object& CoinBoxSizer::TargetOf(RewardType type) const {
  if (type == RewardType::coins) return *_coinsParent->Child("icon");
  if (type == RewardType::keys) return *_keysParent->Child("icon");
  return *_levelParent->Child("target");
}

}  // namespace play

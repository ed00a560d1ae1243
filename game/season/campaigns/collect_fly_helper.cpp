/*
 * Runs the counter that tokens fly to during a run. The static calls reach the counter through a
 * shared pointer that Created sets, and do nothing while it is empty. Init resets the counter,
 * Show launches a flight, and OnArrived updates the tier and the text when the flight lands.
 * FlyStart of the campaign manager has to run before Show, because Launch takes the token's
 * picture from the collection noted there.
 */
#include "game/season/campaigns/collect_fly_helper.h"

#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

DEFINE(CollectFlyHelper)

namespace {

Global<Ref<CollectFlyHelper>> instance;

const BattlePassDatas& Tiers() { return BattlePassDatas::Instance(); }

}  // namespace

/// Samples the clips once, so that they allocate their memory now and not at the first token.
void CollectFlyHelper::Created() {
  *instance = this;
  for (const char* clip : {"CollectingFin", "CollectingAin"}) {
    Play(clip);
    anim->Sample();
  }
  Hide();
}

void CollectFlyHelper::Init() {
  if (!*instance) return;
  CollectFlyHelper& self = **instance;
  self.Cancel();
  self.fullFor_ = -1;
  self.tier_ = Tiers().GetRewardLevelByCollectNum().tier;
  self.counter->SetActive(BattlePassManager::Instance().RunsHaveTokens());
  self.ShowPoints();
}

void CollectFlyHelper::Show() {
  if (*instance && (*instance)->Running()) (*instance)->Launch();
}

void CollectFlyHelper::Hide() {
  if (*instance) (*instance)->FinishEarly();
}

void CollectFlyHelper::Launch() {
  counter->SetActive(BattlePassManager::Instance().RunsHaveTokens());  // the season may have begun during the run
  const CollectUpgradeManager::Collect* collection = CollectUpgradeManager::Instance().flying;
  fly->SetSprite(collection ? collection->icon : "season_token");
  FlyTo(*collectIcon);
}

void CollectFlyHelper::Step() {
  // A negative value means that no full tier is on show. The step that takes the time below 0
  // brings back the current points.
  if (fullFor_ >= 0) {
    fullFor_ -= clock.frameTime;
    if (fullFor_ < 0) ShowPoints();
  }
  CounterFlight::Step();
}

void CollectFlyHelper::OnArrived() {
  const int before = std::exchange(tier_, Tiers().GetRewardLevelByCollectNum().tier);
  // A tier is announced only if the level rose and the old level lies below the lock level. With a
  // lock level of 30, going from 4 to 5 announces tier 4.
  if (tier_ <= before || before >= Tiers().GetLockRewardLevel()) {
    Play("CollectingAin");
    return ShowPoints();
  }
  // The size is that of the finished tier, so the label reads as full, such as 20 of 20, although
  // the pass has already moved on.
  const int size = Tiers().GetDistanceNum(before);
  collectLabel->SetText(PassPosition{before, size, size}.text());
  fullFor_ = 1;
  Play("CollectingFin");
  UISliderInController::OnBattlePassCompleted(Strings::Get(LanguageKey::BP_NAME));
}

void CollectFlyHelper::ShowPoints() {
  collectLabel->SetText(Tiers().ShownPosition().text());
  lockTime->SetActive(Tiers().WaitsForItsDay());
}

void CollectFlyHelper::Play(const char* clip) {
  anim->Stop();
  anim->Play(clip);
}

}  // namespace play

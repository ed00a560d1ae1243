#include "game/season/campaigns/collect_fly_helper.h"

#include <algorithm>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_camera.h"
#include "game/data/strings.h"
#include "game/screens/hud/ingame/ui_slider_in_controller.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

DEFINE(CollectFlyHelper)

namespace {

Global<Ref<CollectFlyHelper>> instance;

const BattlePassDatas& Tiers() { return BattlePassDatas::Instance(); }

}  // namespace

/// The clips get their memory now, not at the first token.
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
  self.factor_ = self.fullFor_ = -1;
  self.tier_ = Tiers().GetRewardLevelByCollectNum().tier;
  self.counter->SetActive(BattlePassManager::Instance().TokensAreOnTrack());
  self.ShowPoints();
}

void CollectFlyHelper::Show() {
  if (*instance && (*instance)->Running()) (*instance)->Launch();
}

void CollectFlyHelper::Hide() {
  if (!*instance) return;
  CollectFlyHelper& self = **instance;
  if (self.factor_ >= 0) self.factor_ = 1;
  self.followPs->Stop();
  self.fly->SetAlpha(0);
}

void CollectFlyHelper::Launch() {
  counter->SetActive(BattlePassManager::Instance().TokensAreOnTrack());  // the season may have come during the run
  factor_ = 0;
  MoveFlight();
  fly->SetAlpha(1);
  followPs->Play();
}

void CollectFlyHelper::Step() {
  if (fullFor_ >= 0) {
    fullFor_ -= clock.frameTime;
    if (fullFor_ < 0) ShowPoints();
  }
  if (factor_ < 0) return;
  factor_ = std::min(factor_ + clock.frameTime / duration, 1.0f);
  MoveFlight();
  if (factor_ >= 1) Arrive();
}

void CollectFlyHelper::MoveFlight() {
  const WidgetCamera* camera = WidgetCamera::For(object().layer);
  if (!camera) return;
  const glm::vec3 start = camera->ToWorld(CollectUpgradeManager::Instance().flyStart), end = collectIcon->position();
  fly->object().SetPosition({LerpFree(start.x, end.x, animationCurve(factor_)), Lerp(start.y, end.y, factor_), end.z});
  fly->object().SetLocalScale(Lerp(2.0f, 1.0f, factor_));
}

void CollectFlyHelper::Arrive() {
  factor_ = -1;
  Hide();
  const int before = std::exchange(tier_, Tiers().GetRewardLevelByCollectNum().tier);
  if (tier_ <= before || before >= Tiers().GetLockRewardLevel()) {
    Play("CollectingAin");
    return ShowPoints();
  }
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

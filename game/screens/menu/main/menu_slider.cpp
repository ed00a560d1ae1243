#include "game/screens/menu/main/menu_slider.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/my_tween.h"
#include "engine/core/numbers.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/badge.h"

namespace play {

DEFINE(MenuSlider)

namespace {

constexpr glm::vec3 outOfSight{-4000, 0, 0};  // folded buttons stay active there, to notice when they have news

}  // namespace

void MenuSlider::Created() {
  _menuMask->object().SetActive(false);
  for (const Ref<Object>& each : tweens) openPositions_.push_back(each->localPosition());
  openLength_ = IsVertical() ? menuBg->height() : menuBg->width();
}

void MenuSlider::Snap() {
  if (PlayerInfo::Instance().menuSliderShow()) Unfold(1);
  else Fold(1);
}

void MenuSlider::Show() {
  ProfileValue<bool>& isOpen = PlayerInfo::Instance().menuSliderShow;
  const auto move = isOpen() ? &MenuSlider::Fold : &MenuSlider::Unfold;
  isOpen.Set(!isOpen());
  _menuMask->object().SetActive(true);
  AudioPlayer::Instance().PlaySound("chilun", true);
  Start(myTween::To(duration, [this, move](float t) { (this->*move)(t); }));
}

void MenuSlider::Fold(float t) {
  Pose(1 - t);
  if (t >= 1) _menuMask->object().SetActive(false);
}

void MenuSlider::Unfold(float t) {
  Pose(t);
  if (t >= 1) _menuMask->object().SetActive(false);
}

void MenuSlider::LateStep() {
  const bool isFolded = !PlayerInfo::Instance().menuSliderShow();
  if (menuTip) menuTip->Show(isFolded && std::ranges::any_of(tweens, [](auto& each) { return Badge::IsLitOn(*each); }));
}

/// `open` goes from 0 to 1. The buttons shrink on their way to the arrow, and disappear behind it.
void MenuSlider::Pose(float open) {
  for (std::size_t i = 0; i < openPositions_.size(); ++i) {
    tweens[i]->SetLocalPosition(open > 0 ? openPositions_[i] * open : outOfSight);
    tweens[i]->SetLocalScale(Lerp(0.3f, 1.0f, open));
    tweens[i]->SetActive(true);  // a button that has switched itself off checks again whether it has anything to offer
  }
  menuArrow->object().SetLocalAngles({0, 0, 180 * open});
  const int length = Truncate(Lerp(menuBgHideValue, static_cast<float>(openLength_), open));
  if (IsVertical()) menuBg->SetHeight(length);
  else if (direction != ScrollDirection::Stationary) menuBg->SetWidth(length);
}

}  // namespace play

/*
 * Runs one boost button: its stock label, its slide in and out, the fade of its background, and
 * the passing on of a tap to the helper. InitSlideinButton has to come first, since it supplies
 * the helper, index and power-up type that the other methods rely on. From then on, a change of
 * stock or language rewrites the label through UpdateAmount.
 */
#include "game/screens/hud/ingame/slidein_powerup_button.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/my_tween.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/screens/hud/ingame/slidein_powerup_helper.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"

namespace play {

DEFINE(SlideinPowerupButton)

void SlideinPowerupButton::InitSlideinButton(SlideinPowerupHelper& helper, std::size_t index, PropType type) {
  helper_ = helper;
  index_ = index;
  propType_ = type;
  PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &SlideinPowerupButton::UpdateAmount);
  Language::OnChanged->Add(this, &SlideinPowerupButton::UpdateAmount);
}

void SlideinPowerupButton::Show(std::function<void()> arrived) {
  needBuy_ = true;
  UpdateAmount();
  if (score) score->SetText(Format("+{0}", Truncate(PlayerInfo::Instance().GetPowerupDuration(propType_))));
  object().SetActive(true);
  slide->PlayForward(std::move(arrived));
}

void SlideinPowerupButton::Hide(bool instant) {
  // The object stays active until the slide back has ended, as it would otherwise vanish at once.
  if (!instant && object().active()) return slide->PlayBackward([this] { object().SetActive(false); });
  slide->Stop();
  slide->ToStart();
  object().SetActive(false);
}

// Both tests are needed: as a slide back begins, the factor can still be 1 while the tween is
// already running.
bool SlideinPowerupButton::IsOnScreen() const { return slide->factor() == 1 && !slide->enabled(); }

void SlideinPowerupButton::SetPowerupColor(bool animateIn) {
  constexpr glm::vec4 lit{0.99f, 0.88f, 0.06f, 0.9f}, shade{0, 0, 0, 0.5f};
  Stop(fading_);
  background->color = lit;
  // A speed factor of 2 makes the fade last 1 / 2 = 0.5 seconds.
  if (!animateIn) fading_ = Start(AnimateColor(background, lit, shade, 2));
}

Routine SlideinPowerupButton::AnimateColor(Ref<Sprite> sprite, glm::vec4 startValue, glm::vec4 endValue,
                                           float speedFactor) {
  co_await myTween::To(1 / speedFactor, [&](float progress) {
    // The sprite is tested at each step, because it may go away during the fade.
    if (sprite) sprite->color = glm::mix(startValue, endValue, progress);
  });
}

void SlideinPowerupButton::UpdateAmount() {
  const int stock = PlayerInfo::Instance().GetUpgradeAmount(propType_);
  // This can only turn needBuy_ off. After a purchase, using up the stock therefore shows the
  // amount, not the offer to get one, until the next Show.
  needBuy_ = needBuy_ && stock < 1;
  amount->SetText(needBuy_ ? Strings::Get(LanguageKey::UI_SCREEN_SHOP_FREE_GEMS_GET) : AmountText(stock));
}

void SlideinPowerupButton::Pressed(bool down) {
  if (Game* game = Game::Instance()) game->ResetTaps();
  UIButtonSender::Pressed(down);
}

void SlideinPowerupButton::Send() {
  if (!helper_) return LogError(object().name + " was used without being initialized", this);
  Game::Instance()->wasButtonClicked = true;
  helper_->SlideinPowerupClicked(index_);
}

}  // namespace play

/*
 * Places and opens the bubble that explains a tier, and closes it again. The global openTip holds
 * the tip that is open, so the static Close() needs no instance, and opening one tip closes
 * another. Taps on the closing areas, a resized window and the disabling of the open tip all end
 * in Close().
 */
#include "game/modes/tiers/tier_tip.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/strings.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/widgets/text_color.h"

namespace play {

DEFINE(TierTip)

namespace {

constexpr float halfCardWidth = 330, rewardPitch = 112;

Global<Ref<TierTip>> openTip;

}  // namespace

void TierTip::Created() {
  for (const Ref<TouchArea>& area : closedBy)
    area->pressed.Add(this, [](Object&, bool down) {
      if (down) Close();
    });
  window->resized.Add(this, [] { Close(); });  // the tier below the tip moves then
}

void TierTip::Open(const Object& touched, LanguageKey words, int number, const TierRewards& shown) {
  Object& tip = bubble->object();
  const glm::vec3 before = tip.localPosition();
  // Moved before the check below, because that compares local positions and the target is known in
  // world space. If the tip is already open there, it moves by less than 1 and the animation
  // doesn't restart.
  tip.SetPosition(touched.position());
  if (openTip->get() == this && glm::distance(before, tip.localPosition()) < 1) return;

  Close();
  *openTip = this;
  text->SetText(Format(Strings::Get(words), TextColor::InColor(AmountText(number), numberColor)));
  ShowRewards(shown, rewards);
  const std::size_t count = Summed(shown).size();
  // Centres the row on its parent: two rewards sit at -56 and 56, three at -112, 0 and 112.
  for (std::size_t i = 0; i < rewards.size(); ++i)
    rewards[i]->object().SetLocalPosition(
        {rewardPitch * (static_cast<float>(i) - (static_cast<float>(count) - 1) / 2), 0, 0});
  // Shifts the body against the bubble to stay within the card. With a body 400 wide, reach is 330
  // - 200 = 130, so a bubble at x = 200 gets its body at -70. The body may be at most 660 wide, as
  // clamp() needs a reach that isn't negative.
  const float reach = halfCardWidth - static_cast<float>(body->width()) / 2, x = tip.localPosition().x;
  body->object().SetLocalPosition({std::clamp(x, -reach, reach) - x, body->object().localPosition().y, 0});
  tip.SetActive(true);
  bubble->ToStart();
  bubble->PlayForward();
}

void TierTip::Close() {
  if (const Ref<TierTip> tip = std::exchange(*openTip, nullptr)) tip->bubble->object().SetActive(false);
}

void TierTip::Disabled() {
  // The test for `this` keeps a tip that is switched off from closing another one that is open.
  if (openTip->get() == this && bubble) Close();
}

}  // namespace play

/*
 * Turns the state of one zone into the look of its chest; it keeps no state, so the caller has to
 * pass both flags again after a change.
 */
#include "game/progression/online/online_reward_line.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"

namespace play {

DEFINE(OnlineRewardLine)

void OnlineRewardLine::Show(int deadline, bool selected) {
  // The text gets whole minutes, rounded down: deadlines of 300 and 330 seconds both give 5.
  timeLbl->SetText(Format(Strings::Get(LanguageKey::UI_POPUP_ONLINE_REWARD_INTERVAL_TIME), deadline / 60));
  maskSpr->SetActive(selected);
}

void OnlineRewardLine::RefreshSign(bool reached, bool claimed) {
  constexpr glm::vec4 locked{0.8f, 0.76f, 0.82f, 0.7f};
  // `claimed` outranks `reached`: a claimed zone shows the open chest and the sign, whatever
  // `reached` says. Otherwise the closed chest is shown, tinted and with a lock until the
  // deadline.
  box_closed_Spr->color = reached ? glm::vec4(1) : locked;
  box_closed_Spr->object().SetActive(!claimed);
  lock->SetActive(!reached && !claimed);
  box_opened_Spr->SetActive(claimed);
  signSpr->SetActive(claimed);
}

}  // namespace play

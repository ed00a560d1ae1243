/*
 * Builds the title from the Tip that the popup was opened with, and shows the matching 3D model
 * while it is open. Hide() clears the model that Show() activated.
 */
#include "game/progression/daily/daily_landing_tip_popup.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/ui/figures/ui_model_controller.h"

namespace play {

DEFINE(DailyLandingTipPopup)

void DailyLandingTipPopup::Show() {
  UIBaseScreen::Show();
  const Tip& tip = Arguments<Tip>();
  // This award is never given. It exists only so that characterName() can choose between the
  // outfit's name and the character's.
  const DailyLandingAward award{.characterType = tip.characterType, .characterThemeIndex = tip.characterThemeId};
  titleLbl->SetText(
      Format(Strings::Get(LanguageKey::UI_POPUP_GET_FREE_ROLE_TITLE1), tip.remainDays) + " [cc6600]" +
      Format(Strings::Get(LanguageKey::UI_POPUP_GET_FREE_ROLE_TITLE2), Strings::Get(award.characterName())) + "[-]");
  if (UIModelController* models = UIModelController::Instance())
    models->ActivateDailyRoleModel(tip.characterType, tip.characterThemeId);
}

void DailyLandingTipPopup::Hide() {
  // The controller may not exist, here as in Show(), so both check for null.
  if (UIModelController* models = UIModelController::Instance()) models->ClearTutorialPopup();
  UIBaseScreen::Hide();
}

}  // namespace play

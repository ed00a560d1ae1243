/*
 * Shows the sound setting as an on and an off object and changes it by click. Both click handlers
 * end in the same redraw, which reads the setting back.
 */
#include "game/presentation/soundbutton.h"

#include "engine/core/fields.h"
#include "engine/widgets/label.h"
#include "game/data/languagekey.h"
#include "game/startup/settings.h"

namespace play {

DEFINE(SoundButton)

void SoundButton::Enabled() {
  musicLbl->SetKey(Text(LanguageKey::UI_POPUP_SETTING_MUSIC));
  onLbl->SetKey(Text(LanguageKey::UI_POPUP_SETTING_MUSIC_OPEN));
  offLbl->SetKey(Text(LanguageKey::UI_POPUP_SETTING_MUSIC_CLOSE));
}

void SoundButton::SetActive() {
  on->SetActive(Settings::optionSound());
  off->SetActive(!Settings::optionSound());
}

void SoundButton::ClickON() {
  // A setting that is already on isn't written again, but the redraw still runs.
  if (!Settings::optionSound()) Settings::SetOptionSound(true);
  SetActive();
}
void SoundButton::ClickOFF() {
  if (Settings::optionSound()) Settings::SetOptionSound(false);
  SetActive();
}

}  // namespace play

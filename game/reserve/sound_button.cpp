/*
 * Labels the sound switch and shows the button that matches Settings::optionSound(). The component
 * keeps no copy of the setting: a click writes the setting, and SetActive() then reads it back.
 */
#include "game/reserve/sound_button.h"

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/startup/settings.h"

namespace play {

DEFINE(SoundButton)

void SoundButton::Enabled() {
  musicLbl->SetKey(ToString(LanguageKey::UI_POPUP_SETTING_MUSIC));
  onLbl->SetKey(ToString(LanguageKey::UI_POPUP_SETTING_MUSIC_OPEN));
  offLbl->SetKey(ToString(LanguageKey::UI_POPUP_SETTING_MUSIC_CLOSE));
}

void SoundButton::SetActive() {
  on->SetActive(Settings::optionSound());
  off->SetActive(!Settings::optionSound());
}

void SoundButton::ClickON() {
  // Writes only a real change, but refreshes the buttons in either case.
  if (!Settings::optionSound()) Settings::SetOptionSound(true);
  SetActive();
}
void SoundButton::ClickOFF() {
  if (Settings::optionSound()) Settings::SetOptionSound(false);
  SetActive();
}

}  // namespace play

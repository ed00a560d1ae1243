#include "game/track/laying/unlock_new_screen_popup.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(UnlockNewScreenPopup)

void UnlockNewScreenPopup::Enabled() { titleLbl->SetText(Strings::Get(LanguageKey::UNLOCK_NEWSCENE_POPUP_TITLE)); }

void UnlockNewScreenPopup::Show() {
  UIBaseScreen::Show();
  auto& forced = PlayerInfo::Instance().forceNextCityOrder;
  if (forced() <= 0) return static_cast<void>(Start(Leave()));
  const TrackController* track = TrackController::Instance();
  const City* city = track ? track->GetCacheCity(forced()) : nullptr;
  tipLbl->SetText("");
  contentLbl->SetText("");
  if (!city) return;
  if (city->cityImage) cityTexture->SetTexture(city->cityImage);
  forced.Set(-forced());  // negative: still in force, but already announced
  const std::string& name = Strings::Get(city->CityName());
  tipLbl->SetText(Format(Strings::Get(LanguageKey::UNLOCK_NEWSCENE_POPUP_SCENE_NAME), {name}));
  contentLbl->SetText(Format(Strings::Get(LanguageKey::UNLOCK_NEWSCENE_POPUP_SCENE_DESCRIP), {name}));
}

/// Closes the popup, since there is nothing to announce. Waits a frame, because the popup is still being shown.
Routine UnlockNewScreenPopup::Leave() {
  co_await NextFrame();
  Close();
}

}  // namespace play

#include "game/social/new_update_popup.h"

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/platform/tavro_sdk.h"

namespace play {

DEFINE(NewUpdatePopup)

void NewUpdatePopup::Show() {
  using enum LanguageKey;
  UIBaseScreen::Show();
  const bool offer = *ShowUpdate;
  titleLbl->SetText(Strings::Get(offer ? UI_POPUP_NEWUPDATE_TITLE : UI_POPUP_NEWUPDATE_REWARD_TITLE));
  contentLbl->SetText(Strings::Get(offer ? UI_POPUP_NEWUPDATE_EXPLAIN : UI_POPUP_NEWUPDATE_REWARD_EXPLAIN));
  updateGo->SetActive(offer);
  getRewardGo->SetActive(!offer);
}

void NewUpdatePopup::GetApp() {
  TavroSdk& sdk = TavroSdk::Instance();
  sdk.GetApp(sdk.GetConfig(TavroSdk::CONFIG_KEY_PACKAGE_NAME));
}

}  // namespace play

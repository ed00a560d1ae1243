#include "game/social/mail/recode_manager.h"

#include "game/data/strings.h"
#include "game/screens/hud/ingame/ui_slider_in_controller.h"

namespace play {

void RecodeManager::SendRecode(std::string_view) {
  UISliderInController::OnErrorMessage(Strings::Get(LanguageKey::UI_TOP_TIP_REDEEM_UNAVAILABLE));
}

}  // namespace play

#include "engine/core/fields.h"
#include "game/platform/tavro_sdk.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Tells the player in the menu, only once, that the device has no network.
class NoNetworkTipPopup : public UIBaseScreen {
 public:
  COMPONENT(NoNetworkTipPopup)

  void Show() override {
    UIBaseScreen::Show();
    TavroSdk::Instance().CloseGlimbetIconAd();  // the SDK would draw it over this popup
  }
};
DEFINE(NoNetworkTipPopup)

}  // namespace play

#include "engine/core/fields.h"
#include "game/platform/tavro_sdk.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// The menu's one-time tip that the device has no network.
class NoNetworkTipPopup : public UIBaseScreen {
 public:
  COMPONENT(NoNetworkTipPopup)

  void Show() override {
    UIBaseScreen::Show();
    TavroSdk::Instance().CloseGlimbetIconAd();  // the SDK draws it over everything
  }
};
DEFINE(NoNetworkTipPopup)

}  // namespace play

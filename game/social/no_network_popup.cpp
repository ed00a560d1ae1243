#include "engine/core/fields.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// The short notice that a tap needs the network, but there is none. It closes itself.
class NoNetworkPopup : public UIBaseScreen {
 public:
  COMPONENT(NoNetworkPopup, duartion)
  float duartion = 1.5f;  // seconds of real time

  void Show() override {
    UIBaseScreen::Show();
    Start(CloseSoon());
  }

 private:
  Routine CloseSoon() {
    co_await RealSeconds(duartion);
    Close();
  }
};
DEFINE(NoNetworkPopup)

}  // namespace play

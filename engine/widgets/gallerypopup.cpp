/*
 * Runs a 60-second countdown as a routine whenever the popup is enabled, updating the clock and
 * the label each frame. OK starts it afresh; Cancel, or running out of time, deactivates the
 * object.
 */
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"

// What content/Prefabs/gallery.json needs of code: a clock that runs down, and what its buttons do.

namespace play {

class GalleryPopup : public Component {
 public:
  COMPONENT(GalleryPopup, clock_, seconds)
  ACTIONS(GalleryPopup, OK, Cancel)
  Ref<Sprite> clock_;
  Ref<Label> seconds;

  void Enabled() override { Start(CountDown()); }
  void OK() {
    // Otherwise the old countdown would go on beside the new one.
    StopRoutines();
    Start(CountDown());
  }
  void Cancel() { object().SetActive(false); }

 private:
  Routine CountDown() {
    constexpr float all = 60;
    for (float left = all; left > 0; left -= clock.realFrameTime) {
      clock_->fillAmount = left / all;
      seconds->SetText(Format("0:{0:D2}", static_cast<int>(std::ceil(left)) % 60));
      co_await NextFrame();
    }
    Cancel();
  }
};
DEFINE(GalleryPopup)

}  // namespace play

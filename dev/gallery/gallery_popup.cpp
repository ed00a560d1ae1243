/*
 * Runs a one-minute countdown that starts afresh whenever the popup is enabled or OK is pressed.
 * Running out and pressing Cancel end alike: a trigger is set, and the object goes inactive once
 * the "exit" state has lasted 1.
 */
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/motion/state_machine.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"

// The code behind content/Prefabs/gallery.json: a countdown, and what the buttons do.

namespace play {

class GalleryPopup : public Component {
 public:
  COMPONENT(GalleryPopup, clock_, seconds)
  ACTIONS(GalleryPopup, OK, Cancel)
  Ref<Sprite> clock_;
  Ref<Label> seconds;

  void Created() override {
    Get<StateMachine>()->OnState("exit", [this](float time) {
      if (time >= 1) object().SetActive(false);
    });
  }
  void Enabled() override { OK(); }
  void OK() {
    // Without this, an earlier countdown would go on writing to the same label and sprite.
    StopRoutines();
    Start(CountDown());
  }
  void Cancel() { Get<StateMachine>()->SetTrigger("trigger"); }

 private:
  Routine CountDown() {
    constexpr float duration = 60;
    for (float remaining = duration; remaining > 0; remaining -= clock.realFrameTime) {
      clock_->fillAmount = remaining / duration;
      // Rounding up shows 59.2 as 1:00 and 0.3 as 0:01.
      const int wholeSeconds = static_cast<int>(std::ceil(remaining));
      seconds->SetText(Format("{0}:{1:D2}", wholeSeconds / 60, wholeSeconds % 60));
      co_await NextFrame();
    }
    Cancel();
  }
};
DEFINE(GalleryPopup)

}  // namespace play

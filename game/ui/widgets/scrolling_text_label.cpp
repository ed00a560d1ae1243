/*
 * StartScrolling sets the text and starts the routine Scroll, which derives position and alpha
 * from the elapsed time in each frame. At the end it disables the label and, if requested,
 * destroys the object. Created stores the label's own alpha, from which the fade starts.
 */
#include "game/ui/widgets/scrolling_text_label.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(ScrollingTextLabel)

void ScrollingTextLabel::Created() { baseAlpha_ = label->color.a; }

void ScrollingTextLabel::Enabled() {
  label->SetEnabled(false);
  if (destroyWhenDone_) Destroy(&object());  // it was switched off during a slide
}

void ScrollingTextLabel::StartScrolling(std::string_view text, glm::vec3 startLocalPos, glm::vec3 endLocalPos,
                                        float duration, float fadeOutDuration, bool destroyWhenDone) {
  if (duration <= 0) return LogError("Duration must be > 0", this);
  // Comes before the assignments, so an ignored call changes neither the text nor destroyWhenDone_
  // of the running slide.
  if (scrolling_.Running()) return;
  destroyWhenDone_ = destroyWhenDone;
  label->SetText(text);
  scrolling_ = Start(Scroll(startLocalPos, endLocalPos, duration, std::min(fadeOutDuration, duration)));
}

Routine ScrollingTextLabel::Scroll(glm::vec3 from, glm::vec3 to, float duration, float fadeOutDuration) {
  label->SetEnabled(true);
  for (float time = 0; time < duration;) {
    // The limit makes the last step end exactly at `to`, even after a long frame.
    time = std::min(time + clock.realFrameTime, duration);
    label->object().SetLocalPosition(from + (to - from) * (time / duration));
    // With a fade of 0.5 seconds, the alpha is halved 0.25 seconds before the end. A fade of 0
    // never takes the dividing branch.
    label->SetAlpha(duration - time < fadeOutDuration ? baseAlpha_ * (duration - time) / fadeOutDuration : baseAlpha_);
    co_await NextFrame();
  }
  label->SetEnabled(false);
  if (destroyWhenDone_) Destroy(&object());
}

}  // namespace play

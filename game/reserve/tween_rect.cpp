/*
 * Connects a value tween to the area of a picture, and passes play and stop on to an optional
 * scale tween.
 */
#include "game/reserve/tween_rect.h"

#include "engine/core/fields.h"
#include "engine/widgets/picture.h"

namespace play {

DEFINE(TweenRect)
DEFINE(TweenControl)

glm::vec4 TweenRect::value() const {
  // Without a picture on the target, reading gives zeros and SetValue does nothing.
  const Picture* picture = target().Get<Picture>();
  return picture ? picture->area : glm::vec4(0);
}

void TweenRect::SetValue(const glm::vec4& value) {
  if (Picture* picture = target().Get<Picture>()) picture->area = value;
}

void TweenControl::Play() {
  if (tweenDouble) tweenDouble->PlayForward();
}
void TweenControl::Stop() {
  if (tweenDouble) tweenDouble->Stop();
}

}  // namespace play

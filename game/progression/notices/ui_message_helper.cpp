/*
 * Shows one line of text for two seconds, squashes it flat, then switches its object off. The two
 * static calls reach the latest line through one shared reference. Neither of them ends the
 * routine, so the next message still waits its turn.
 */
#include "game/progression/notices/ui_message_helper.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(UIMessageHelper)

namespace {

Global<Ref<UIMessageHelper>> shown;

}  // namespace

Routine UIMessageHelper::ShowAndWait(Ref<UIMessageHelper> line, std::string message) {
  constexpr float toRead = 2, squashed = 0.2f, pause = 0.5f;
  Object& object = line->object();
  object.SetLocalScale(1);
  line->Get<Label>()->SetText(message);
  line->Get<Label>()->SetEnabled(true);
  object.SetActive(true);
  *shown = line;
  co_await Seconds(toRead);
  // `line` is tested after each wait, because the label may be destroyed meanwhile.
  for (float scale = 1; line && scale > 0; scale -= clock.frameTime / squashed) {
    line->object().SetLocalScale({1, scale, 1});
    co_await NextFrame();
  }
  if (line) line->object().SetActive(false);
  co_await Seconds(pause);
}

void UIMessageHelper::SetTemporaryHidden(bool hidden) {
  if (*shown) (*shown)->Get<Label>()->SetEnabled(!hidden);
}

void UIMessageHelper::DisableShowLabel() {
  if (*shown) (*shown)->object().SetActive(false);
}

}  // namespace play

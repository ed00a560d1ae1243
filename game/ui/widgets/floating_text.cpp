/*
 * Shows a short text that fades in, rises, fades out and then destroys its own object.
 * SpawnFloatingText builds that object under the anchor, and FloatingText runs the animation as a
 * routine when it starts.
 */
#include "game/ui/widgets/floating_text.h"

#include "engine/content/styles.h"
#include "engine/core/fields.h"
#include "engine/core/my_tween.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/text/label.h"

namespace play {

class FloatingText : public Component {
 public:
  COMPONENT(FloatingText)
  void Started() override { Start(Rise()); }

 private:
  Routine Rise() {
    Label& label = *Get<Label>();
    const auto fade = [&](float alpha) { label.SetAlpha(alpha); };
    co_await myTween::To(0.1f, fade);
    const glm::vec3 from = object().localPosition();
    // Not awaited, so the rise of 50 units runs beside the waits below: the fade-out begins after
    // 0.8 seconds, and the object goes after 1.05, when the rise of 1 second is over.
    Start(myTween::To(1, 0, 50, [this, from](float up) { object().SetLocalPosition(from + glm::vec3(0, up, 0)); }));
    co_await Seconds(0.8);
    Start(myTween::To(0.2f, 1, 0, fade));
    co_await Seconds(0.25);
    Destroy(&object());
  }
};
DEFINE(FloatingText)

void SpawnFloatingText(Object& anchor, const glm::vec3& startPosition, std::string_view text) {
  constexpr int aboveAll = 1011;
  Object& made = MakeObject("collected", &anchor);
  made.layer = anchor.layer;
  made.SetPosition({startPosition.x, startPosition.y, made.position().z});
  made.Add<Panel>([](Panel& panel) { panel.depth = aboveAll; });
  made.Add<Label>([&](Label& label) {
    ApplyStyle(label, "collected");
    label.SetText(text);
    label.markup = false;
    label.lines = 1;
    label.SetAlpha(0);
  });
  made.Add<FloatingText>();
}

}  // namespace play

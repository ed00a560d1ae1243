#pragma once

#include <glm/vec3.hpp>
#include <string_view>

#include "engine/core/component.h"

namespace play {

class Label;

/// A text that slides from one position to another, and fades out at the end. It moves in real time, because popups
/// show it while a run is paused. Its label is disabled except during a slide.
class ScrollingTextLabel : public Component {
 public:
  COMPONENT(ScrollingTextLabel, label)
  Ref<Label> label;

  /// The durations are in seconds. Does nothing while a text is still sliding.
  void StartScrolling(std::string_view text, glm::vec3 startLocalPos, glm::vec3 endLocalPos, float duration,
                      float fadeOutDuration, bool destroyWhenDone);

  void Created() override;
  void Enabled() override;

 private:
  Routine Scroll(glm::vec3 from, glm::vec3 to, float duration, float fadeOutDuration);
  RoutineHandle scrolling_;
  float baseAlpha_ = 1;
  bool destroyWhenDone_ = false;
};

}  // namespace play

#pragma once

#include "engine/core/object.h"

namespace play {

/// Something that only stands there for a runner who has just been saved: planks over the water into which he fell.
class FadeShowFadeHide : public Component {
 public:
  COMPONENT(FadeShowFadeHide)
  void Show() { object().SetActive(true); }
  void Hide() { object().SetActive(false); }
};

}  // namespace play

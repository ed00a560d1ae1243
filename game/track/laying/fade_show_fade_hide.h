#pragma once

#include "engine/core/object.h"

namespace play {

/// Something that appears only when the runner has just been saved after a crash, such as planks over the water into
/// which he fell.
class FadeShowFadeHide : public Component {
 public:
  COMPONENT(FadeShowFadeHide)
  void Show() { object().SetActive(true); }
  void Hide() { object().SetActive(false); }
};

}  // namespace play

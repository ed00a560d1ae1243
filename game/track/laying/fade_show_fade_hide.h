#pragma once

#include "engine/core/object.h"

namespace play {

/// Rafts on the water that appear only when the runner has just been saved, so that he doesn't fall in again.
class FadeShowFadeHide : public Component {
 public:
  COMPONENT(FadeShowFadeHide)
  void Show() { object().SetActive(true); }
  void Hide() { object().SetActive(false); }
};

}  // namespace play

#pragma once

#include "engine/core/object.h"

namespace play {

/// Rafts on the water. They appear only when the runner has just been saved, to prevent another fall into the water.
class FadeShowFadeHide : public Component {
 public:
  COMPONENT(FadeShowFadeHide)
  void Show();  // the rafts grow to their size
  void Hide() { object().SetActive(false); }
};

}  // namespace play

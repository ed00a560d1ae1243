#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// The label that shows one-line messages over the street.
class UIMessageHelper : public Component {
 public:
  COMPONENT(UIMessageHelper)
  /// Shows a message, and ends when it has disappeared. Start this routine on another object, because the label's own
  /// object is switched off at the end.
  static Routine ShowAndWait(Ref<UIMessageHelper> line, std::string message);
  static void DisableShowLabel();               // hides the current message at once
  static void SetTemporaryHidden(bool hidden);  // the message's time continues while it is hidden
};

}  // namespace play

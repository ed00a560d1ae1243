#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// The label that shows messages of one line, over the street.
class UIMessageHelper : public Component {
 public:
  COMPONENT(UIMessageHelper)
  /// Until it has gone; for whoever shows it, on an object of his own.
  static Routine Pass(Ref<UIMessageHelper> line, std::string message);
  static void DisableShowLabel();               // hides the message on show at once
  static void SetTemporaryHidden(bool hidden);  // its time runs on meanwhile
};

}  // namespace play

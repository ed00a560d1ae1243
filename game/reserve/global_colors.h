#pragma once

#include <glm/vec4.hpp>
#include <optional>

#include "engine/core/enumeration.h"

namespace play {

class Object;

ENUMERATION(ButtonType, Custom = 0, Primary, Tertiary, Footer_shop)

struct ButtonColorScheme {
  std::optional<glm::vec4> light;                            // of what lies over the fill
  std::optional<glm::vec4> selected, unavailable, original;  // of the fill
};

/// The colours of buttons that are filled by code.
struct GlobalColors {
  /// `button` is named in the message when there is no scheme for the type; it then gets that of Custom.
  static ButtonColorScheme GetButtonColorScheme(ButtonType type, const Object& button);
};

}  // namespace play

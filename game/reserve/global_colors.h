#pragma once

#include <glm/vec4.hpp>
#include <optional>

#include "engine/core/enumeration.h"

namespace play {

class Object;

ENUMERATION(ButtonType, Custom = 0, Primary, Tertiary, Footer_shop)

struct ButtonColorScheme {
  std::optional<glm::vec4> light;                            // of the overlay on the fill
  std::optional<glm::vec4> selected, unavailable, original;  // of the fill
};

/// The colours of buttons whose fill is coloured by code.
struct GlobalColors {
  /// If the type has no scheme, this logs an error that names `button`, and returns the scheme of Custom.
  static ButtonColorScheme GetButtonColorScheme(ButtonType type, const Object& button);
};

}  // namespace play

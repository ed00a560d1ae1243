#pragma once

#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

class Component;
struct ComponentType;

// content/kit/styles.json: the palette ("colors") and, for each class of component, named sets of field values that
// build on each other by "style". The template format applies them by itself; this is for code.

inline constexpr const char* stylesFile = "kit/styles.json";

/// "FF8800", "FF880080" or a name of the palette.
std::optional<glm::vec4> FindColor(std::string_view nameOrDigits);
std::string NearestColor(std::string_view name);  // `; the nearest is "ink"`, for messages

/// The field values of a style with those it builds on; styles of a class are also those of the classes that derive
/// from it. Throws std::runtime_error that says what is wrong.
const Json& StyleOf(const ComponentType& type, std::string_view style);

/// Sets the style's fields on a living component; an unknown one is an error line.
void ApplyStyle(Component& component, std::string_view style);

}  // namespace play

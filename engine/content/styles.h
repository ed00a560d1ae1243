#pragma once

#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

class Component;
struct ComponentType;

// content/kit/styles.json has the palette ("colors") and the styles. A style is a named set of field values for one
// component class, and can build on another style, which it names as its "style". Templates apply styles automatically.
// These functions are for code.

inline constexpr const char* stylesFile = "kit/styles.json";

/// Takes "FF8800", "FF880080" or the name of a palette colour.
std::optional<glm::vec4> FindColor(std::string_view nameOrDigits);
std::string SuggestColor(std::string_view name);  // `; the nearest is "ink"`, for messages

/// The field values of a style, including those of the styles that it builds on. A class can also use the styles of its
/// base classes. Throws std::runtime_error with the reason if there is no such style.
const Json& StyleOf(const ComponentType& type, std::string_view style);

/// Sets the style's fields in a component. If there is no such style, it only logs an error.
void ApplyStyle(Component& component, std::string_view style);

}  // namespace play

/*
 * Holds a fixed table of colour schemes by button type and looks a scheme up in it.
 */
#include "game/reserve/global_colors.h"

#include <map>

#include "engine/core/log.h"
#include "engine/core/object.h"

namespace play {

namespace {

// Scales channels from 0..255 to 0..1, so 118 becomes about 0.463.
constexpr glm::vec4 Color(int red, int green, int blue, int alpha = 255) {
  return glm::vec4(red, green, blue, alpha) / 255.0f;
}

constexpr glm::vec4 unavailable = Color(118, 118, 118);
// Keep the entry for Custom: its four fields are empty, and the lookup falls back on it with at(),
// which throws if the key is missing.
const std::map<ButtonType, ButtonColorScheme> schemes{
    {ButtonType::Custom, {}},
    {ButtonType::Primary, {Color(139, 194, 62), Color(54, 137, 190), unavailable, Color(70, 157, 43)}},
    {ButtonType::Tertiary, {Color(183, 227, 245, 112), Color(54, 137, 190), unavailable, Color(54, 137, 190)}},
    {ButtonType::Footer_shop, {Color(255, 255, 255), Color(255, 174, 0), unavailable, Color(239, 239, 239)}}};

}  // namespace

ButtonColorScheme GlobalColors::GetButtonColorScheme(ButtonType type, const Object& button) {
  const auto scheme = schemes.find(type);
  if (scheme != schemes.end()) return scheme->second;
  LogError("No color scheme for button type: " + ToString(type) + " of " + button.name, &button);
  return schemes.at(ButtonType::Custom);
}

}  // namespace play

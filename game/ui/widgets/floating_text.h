#pragma once

#include <glm/vec3.hpp>
#include <string_view>

namespace play {

class Object;

/// Shows a text that rises from a position in world space and fades out, for example when something is collected.
void SpawnFloatingText(Object& anchor, const glm::vec3& startPosition, std::string_view text);

}  // namespace play

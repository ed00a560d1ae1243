#pragma once

#include <glm/vec3.hpp>
#include <string_view>

namespace play {

class Object;

/// Lets a text rise from a place of the world and fade, as when something was collected.
void SpawnFloatingText(Object& anchor, const glm::vec3& startPosition, std::string_view text);

}  // namespace play

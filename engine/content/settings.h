#pragma once

#include <string>
#include <string_view>

namespace play {

// What content/settings.json says of the whole game.

const std::string& FirstScene();
/// A text of the game's own, such as an address or a key; an unknown name gives none and an error line.
const std::string& Setting(std::string_view name);
int LayerNumber(std::string_view name);           // -1 and an error line for an unknown name
int FindLayer(std::string_view name);             // the same without the line
std::string NearestLayer(std::string_view name);  // `; the nearest is "Figure"`, for messages
std::string LayerName(int layer);                 // empty when it has none
/// Whether things of the two layers meet in physics. They do, unless one has a list of those that it meets and
/// neither list names the other.
bool LayersMeet(int one, int other);

}  // namespace play

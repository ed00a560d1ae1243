#pragma once

#include <string>
#include <string_view>

namespace play {

// The project's configuration, from content/settings.json. The player's own choices are in `preferences`.

const std::string& FirstScene();
/// One of the "texts" in the settings, such as a URL or a key. For an unknown name, this logs an error and returns
/// an empty text.
const std::string& Setting(std::string_view name);
int LayerNumber(std::string_view name);           // for an unknown name, logs an error and returns -1
int FindLayer(std::string_view name);             // the same, but logs nothing
std::string SuggestLayer(std::string_view name);  // `; the nearest is "Figure"`, for messages
std::string LayerName(int layer);                 // empty if the layer has none
/// Whether objects of these two layers collide with each other. "meets" in the settings may have a list for each layer.
/// If neither of the two layers has a list, they collide. Otherwise, one of the lists has to name the other layer.
bool LayersCollide(int one, int other);

}  // namespace play

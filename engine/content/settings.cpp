/*
 * Reads the project settings into one Settings object and answers lookups from it: the first
 * scene, named texts, layer names and which layers collide. The constructor does all the reading,
 * and the functions at the end only look things up. A layer's number is its index in both arrays
 * and its bit in the collision masks, so it has to stay within 0 to 31.
 */
#include "engine/content/settings.h"

#include "engine/content/document.h"
#include "engine/content/folder.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/suggest_name.h"

namespace play {

namespace {

struct Settings {
  std::string firstScene;
  std::map<std::string, std::string, std::less<>> texts;
  std::array<std::string, 32> layers;
  std::array<std::uint32_t, 32> collisionMasks{};  // for each layer, the bits of all layers that it collides with

  Settings();
  int Find(std::string_view name) const {
    const auto found = std::find(layers.begin(), layers.end(), name);
    // Numbers without a layer hold an empty text, so an empty name would otherwise match the first
    // of these gaps.
    return name.empty() || found == layers.end() ? -1 : static_cast<int>(found - layers.begin());
  }
};
Global<Settings> settings;

constexpr const char* file = "settings.json";

/// A fault in the file ends the reading. The settings before the fault count, and the others keep their defaults.
Settings::Settings() {
  // The masks change only in the last loop. After a fault before it, even one within "meets", all
  // layers still collide.
  collisionMasks.fill(~0u);
  try {
    const std::shared_ptr<const Document> document = ReadDocument(file);
    const Json& json = document->json;
    firstScene = String(RequiredMember(json, "firstScene"));
    if (const Json* named = Member(json, "texts"))
      for (const auto& [name, text] : named->items()) texts[name] = String(text);
    for (const auto& [name, number] : RequiredMember(json, "layers").items()) {
      const int layer = Int(number);
      if (layer < 0 || layer > 31 || !layers[static_cast<std::size_t>(layer)].empty())
        throw JsonError("layer \"" + name + "\" takes a number of its own from 0 to 31");
      layers[static_cast<std::size_t>(layer)] = name;
    }
    const Json* lists = Member(json, "meets");
    if (!lists) return;
    std::array<std::uint32_t, 32> named{};
    std::uint32_t listed = 0;
    // This searches `layers`, so "layers" has to be read completely before "meets".
    const auto layerOf = [&](const std::string& name) {
      const int layer = Find(name);
      if (layer < 0) throw JsonError("\"meets\" names a layer that isn't there: \"" + name + "\"");
      return static_cast<std::size_t>(layer);
    };
    for (const auto& [name, others] : lists->items()) {
      const std::size_t one = layerOf(name);
      listed |= 1u << one;
      for (const Json& other : others) {
        named[one] |= 1u << layerOf(String(other));
        // Entered in both directions, so one list is enough for a pair, and LayersCollide gives
        // the same result for either order of its arguments.
        named[layerOf(String(other))] |= 1u << one;
      }
    }
    // A layer without a list also meets all others without one. If only layer 0 has a list, and it
    // names layer 1, then mask 0 is just bit 1, mask 1 has all bits, and mask 2 has all bits
    // except bit 0.
    for (std::size_t one = 0; one < 32; ++one)
      collisionMasks[one] = listed >> one & 1 ? named[one] : named[one] | ~listed;
  } catch (const std::exception& error) {
    LogError(std::string(file) + ": " + error.what());
  }
}

}  // namespace

const std::string& FirstScene() { return settings->firstScene; }

const std::string& Setting(std::string_view name) {
  // Static, because the caller gets a reference that must outlive this call.
  static const std::string none;
  const auto found = settings->texts.find(name);
  if (found != settings->texts.end()) return found->second;
  LogError(std::string(file) + ": there is no text \"" + std::string(name) + "\"");
  return none;
}

int FindLayer(std::string_view name) { return settings->Find(name); }

int LayerNumber(std::string_view name) {
  const int layer = FindLayer(name);
  if (layer < 0) LogError("Could not find layer '" + std::string(name) + "'.");
  return layer;
}

std::string SuggestLayer(std::string_view name) {
  std::vector<std::string_view> names;
  for (const std::string& known : settings->layers)
    if (!known.empty()) names.push_back(known);
  return SuggestName(name, names);
}

// A layer of -1, as FindLayer returns for an unknown name, becomes a huge index here, and at()
// throws std::out_of_range.
std::string LayerName(int layer) { return settings->layers.at(static_cast<std::size_t>(layer)); }

bool LayersCollide(int one, int other) {
  return settings->collisionMasks.at(static_cast<std::size_t>(one)) >> other & 1;
}

}  // namespace play

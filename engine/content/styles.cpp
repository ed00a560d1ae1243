/*
 * Looks up palette colours and component styles in the styles document, and caches each style
 * after merging it with the styles it builds on. The public functions that need the document lock
 * the mutex first and then go through StylesJson, which reads the file again once the content
 * version has changed. ApplyStyle takes no lock itself, but gets the merged fields from StyleOf
 * and reads them into the component.
 */
#include "engine/content/styles.h"

#include <mutex>

#include "engine/content/document.h"
#include "engine/content/folder.h"
#include "engine/content/json_fields.h"
#include "engine/core/log.h"
#include "engine/core/suggest_name.h"
#include "engine/core/text.h"

namespace play {

namespace {

struct Styles {
  std::mutex mutex;
  int version = -1;
  std::shared_ptr<const Document> document;
  // The key is the class that was asked for, not the base class where the style was found, and
  // then the style's name.
  std::map<std::pair<std::string, std::string>, std::unique_ptr<const Json>> flat;  // with all inherited values
  std::vector<std::unique_ptr<const Json>> old;  // kept, since other code may still refer to them
};
// Never destroyed, so references from StyleOf stay valid even while the program shuts down.
Styles& styles = *new Styles();

/// The caller has locked the mutex.
const Json& StylesJson() {
  if (styles.version != ContentVersion()) {
    styles.version = ContentVersion();
    // Only the pointers move. The Json values keep their addresses, so references that were handed
    // out earlier still work, with the values from before the reload.
    for (auto& [name, style] : styles.flat) styles.old.push_back(std::move(style));
    styles.flat.clear();
    const std::string file = FindContent("kit/styles", std::array<std::string, 1>{".json"});
    // Without a styles file, an empty object stands in, so lookups find nothing instead of
    // failing.
    styles.document = file.empty() ? std::make_shared<Document>(stylesFile, Json::object()) : ReadDocument(file);
  }
  return styles.document->json;
}

std::string SuggestMember(std::string_view name, const Json* object) {
  std::vector<std::string_view> names;
  if (object && object->is_object())
    for (const auto& [known, value] : object->get_ref<const Json::object_t&>()) names.push_back(known);
  return SuggestName(name, names);
}

std::optional<glm::vec4> FromDigits(std::string_view text) {
  if (text.size() != 6 && text.size() != 8) return {};
  glm::vec4 color{0, 0, 0, 1};
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    const int digit = letter >= '0' && letter <= '9'   ? letter - '0'
                      : letter >= 'a' && letter <= 'f' ? letter - 'a' + 10
                      : letter >= 'A' && letter <= 'F' ? letter - 'A' + 10
                                                       : -1;
    if (digit < 0) return {};
    float& channel = color[static_cast<int>(i / 2)];
    // The first digit of a pair is stored times 16, and the second completes it and scales it to
    // 0..1. "80" gives 128, then (128 + 0) / 255, about 0.502. With six digits, alpha keeps its 1.
    channel = i % 2 == 0 ? static_cast<float>(digit * 16) : (channel + static_cast<float>(digit)) / 255;
  }
  return color;
}

Json Flatten(const Json& all, const ComponentType& type, const std::string& name, std::vector<std::string>& chain) {
  const Json* style = nullptr;
  const Json* nearest = nullptr;  // all styles of the nearest class that has any, for the message
  // Goes from the class up through its bases and stops at the first one that has this style, so a
  // derived class can replace a style of its base.
  for (const ComponentType* each = &type; each && !style; each = each->base()) {
    const Json* ofClass = Member(all, each->name);
    style = ofClass ? Member(*ofClass, name) : nullptr;
    if (!nearest) nearest = ofClass;
  }
  if (!style || !style->is_object())
    throw std::runtime_error("there is no style \"" + name + "\" for a " + type.name + SuggestMember(name, nearest));
  const bool cycle = std::find(chain.begin(), chain.end(), name) != chain.end();
  // Added before the throw, so that the message shows the whole circle, such as "a > b > a".
  chain.push_back(name);
  if (cycle) throw std::runtime_error("a style builds on itself: " + Join(chain, " > "));
  Json flat = Json::object();
  // The search for the base style starts at `type` again, not at the class where this style was
  // found. A style that names itself therefore counts as a cycle, even if a base class has one of
  // the same name.
  if (const Json* base = Member(*style, "style")) flat = Flatten(all, type, String(*base), chain);
  // The style's own fields come second, so they replace inherited ones. "style" itself is left
  // out, since it isn't a field of the component.
  for (const auto& [field, value] : style->get_ref<const Json::object_t&>())
    if (field != "style") flat[field] = value;
  return flat;
}

}  // namespace

std::optional<glm::vec4> FindColor(std::string_view nameOrDigits) {
  // Digits win over names: a palette colour called "facade" could never be found, because all its
  // letters are hex digits.
  if (const std::optional<glm::vec4> color = FromDigits(nameOrDigits)) return color;
  const std::lock_guard lock(styles.mutex);
  const Json* palette = Member(StylesJson(), "colors");
  const Json* named = palette ? Member(*palette, nameOrDigits) : nullptr;
  // A palette entry has to be digits itself; it can't name another entry.
  return named && named->is_string() ? FromDigits(String(*named)) : std::nullopt;
}

std::string SuggestColor(std::string_view name) {
  const std::lock_guard lock(styles.mutex);
  return SuggestMember(name, Member(StylesJson(), "colors"));
}

const Json& StyleOf(const ComponentType& type, std::string_view style) {
  const std::lock_guard lock(styles.mutex);
  // Has to come before the lookup in `flat`, since it may empty that map.
  const Json& all = StylesJson();
  std::unique_ptr<const Json>& flat = styles.flat[{type.name, std::string(style)}];
  // If Flatten throws, the entry stays null, so the next request tries again and reports the same
  // reason.
  if (!flat) {
    std::vector<std::string> chain;
    flat = std::make_unique<const Json>(Flatten(all, type, std::string(style), chain));
  }
  return *flat;
}

void ApplyStyle(Component& component, std::string_view style) {
  const ComponentType& type = component.GetComponentType();
  try {
    JsonReader reader(StyleOf(type, style));
    ReadRecord(reader, static_cast<void*>(&component), type.fields());
  } catch (const std::exception& error) {
    LogError(error.what(), &component);
  }
}

}  // namespace play

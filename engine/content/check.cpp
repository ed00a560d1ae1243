/*
 * Checks content files by using them for real and collecting whatever goes wrong as text.
 * CheckFile parses the file and then takes one of three ways: styles are tried out on components,
 * scenes and templates are built in full by a Builder, and other files are done once they parse.
 * Exceptions become faults, too, so a bad file gives a list instead of ending the caller's loop.
 */
#include "engine/content/check.h"

#include "engine/content/builder.h"
#include "engine/content/folder.h"
#include "engine/content/styles.h"

namespace play {

namespace {

/// Everything in Prefabs/ is a template, and so is any other file that looks like an object with components. Text/ has
/// only tables, even if a row of one has the name of a component.
bool IsTemplate(const std::string& path, const Json& json) {
  if (path.starts_with("Prefabs/")) return true;
  // get_ref below throws unless the JSON is an object, so lists and plain values leave here.
  if (path.starts_with("Text/") || !json.is_object()) return false;
  for (const auto& [name, value] : json.get_ref<const Json::object_t&>()) {
    const ComponentType* type = ComponentType::Find(WithoutNumber(name));
    if (name == "template" || name == "children" || (type && type->make)) return true;
  }
  return false;
}

/// Checks each style by setting its values on a component of its class.
void CheckStyles(const Json& json, std::vector<std::string>& faults) {
  for (const auto& [name, styles] : json.get_ref<const Json::object_t&>()) {
    if (name == "colors") {
      for (const auto& [color, digits] : styles.items())
        if (!FindColor(color))
          faults.push_back("colors." + color + ": six or eight hexadecimal digits are needed, not " +
                           ToJsonText(digits));
      continue;
    }
    const ComponentType* type = ComponentType::Find(name);
    if (!type || !type->make) {
      faults.push_back("there is no component " + name);
      continue;
    }
    // All styles of a class share this component. Values left over from one style don't matter,
    // because only failures count.
    const std::unique_ptr<Component> component = type->make();
    for (const auto& style : styles.items()) {
      // The location grows as the work advances, so that a fault names the exact field, as in
      // "Label.title.size". The first fault ends its style, and the loop goes on with the next
      // one.
      std::string location = name + "." + style.key();
      try {
        for (const auto& [field, value] : StyleOf(*type, style.key()).items()) {
          location = name + "." + style.key() + "." + field;
          const Field* known = type->FindField(field);
          if (!known) throw FieldError("there is no such field");
          JsonReader reader(value);
          known->kind->read(reader, known->AddressIn(static_cast<void*>(component.get())));
        }
      } catch (const std::exception& error) {
        faults.push_back(location + ": " + error.what());
      }
    }
  }
}

}  // namespace

std::vector<std::string> CheckFile(const std::string& path) {
  std::vector<std::string> faults;
  try {
    // Parsing directly, not through ReadDocument, means that this file is read anew and not taken
    // from the cache.
    const std::shared_ptr<const Document> document = Document::Parse(path, ReadContentText(path));
    if (path == stylesFile) {
      CheckStyles(document->json, faults);
      for (std::string& fault : faults) fault = path + ": " + fault;
      return faults;
    }
    const bool scene = path.starts_with("scenes/");
    if (!scene && !IsTemplate(path, document->json)) return faults;
    Builder builder(scene ? Plan::OfScene(document) : Plan::OfTemplate(document));
    builder.Wait();
    builder.Build(-1);
    faults = builder.faults();
  } catch (const std::exception& error) {
    faults.push_back(error.what());
  }
  // unique only drops equal neighbours, so the sorting must come first.
  std::sort(faults.begin(), faults.end());
  faults.erase(std::unique(faults.begin(), faults.end()), faults.end());
  return faults;
}

std::vector<std::string> CheckableFiles() {
  std::vector<std::string> files = AllContent();
  std::erase_if(files, [](const std::string& file) { return !file.ends_with(".json"); });
  return files;
}

}  // namespace play

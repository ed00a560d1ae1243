/*
 * Turns a path from a story into an object, or tells whether such a path could lead to one. The
 * path is split at '/', the first name gathers candidates from the loaded scenes, and Follow goes
 * on from the one that Pick chooses. FindByPath starts from active objects, while CanBeFound also
 * starts from hidden ones and from a layout, and falls back on the text of the scene files.
 * Nothing is remembered between calls, so the answer fits the scenes as they are at that moment.
 */
#include "engine/stories/object_path.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/content/assets.h"
#include "engine/content/folder.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// One name of a path, with the index after it.
struct Name {
  std::string text;
  std::optional<std::size_t> index;

  // `icon[2]` becomes the text "icon" with index 2. Where the brackets hold something else, as in
  // `icon[x]`, they stay part of the name.
  explicit Name(std::string written) : text(std::move(written)) {
    const std::size_t open = text.rfind('[');
    if (!text.ends_with(']') || open == std::string::npos) return;
    std::size_t number = 0;
    // Points at the closing bracket, where from_chars has to stop: in `[2x]` it stops at the x, so
    // that is no index.
    const char* end = text.data() + text.size() - 1;
    if (std::from_chars(text.data() + open + 1, end, number).ptr != end) return;
    index = number;
    text.resize(open);
  }

  // Without an index the match has to be the only one. Of three matches `icon[2]` takes the last
  // and `icon[3]` throws, but with no match at all the result is null, so a condition can go on
  // waiting for the object.
  Object* Pick(const std::vector<Object*>& matches) const {
    if (index) {
      if (*index < matches.size()) return matches[*index];
      if (matches.empty()) return nullptr;
      throw PathError(Format("there are only {0} of \"{1}\"", matches.size(), text));
    }
    if (matches.size() < 2) return matches.empty() ? nullptr : matches.front();
    std::vector<std::string> paths;
    // A list of references can hold null, which keeps its place so that the indexes stay right.
    for (std::size_t i = 0; i < matches.size(); ++i)
      paths.push_back(Format("[{0}] {1}", i, matches[i] ? matches[i]->Path() : "nothing"));
    throw PathError(Format("several are named \"{0}\", say which: {1}", text, Join(paths, ", ")));
  }
};

// Goes depth first, a parent before its children; an index counts in this order. A hidden child
// cuts off its whole branch.
void CollectActive(const Object& object, const std::string& name, std::vector<Object*>& found) {
  for (Object* child : object.children())
    if (child->ActiveInScene()) {
      if (child->name == name) found.push_back(child);
      CollectActive(*child, name, found);
    }
}
// The same order, but with hidden objects, so the result of a path may be switched off.
void CollectBelow(const Object& object, const std::string& name, std::vector<Object*>& found) {
  for (Object* child : object.children()) {
    if (child->name == name) found.push_back(child);
    CollectBelow(*child, name, found);
  }
}

// A reference to a component leads on to the object that carries it. Null stays null.
Object* ObjectOf(RefTarget* target) {
  if (auto* component = dynamic_cast<Component*>(target)) return &component->object();
  return dynamic_cast<Object*>(target);
}

/// The objects that the field of this name refers to; nullopt if no component has such a field.
std::optional<std::vector<Object*>> ReadReferences(const Object& object, const std::string& name) {
  for (Component* component : object.components()) {
    const Field* field = component->GetComponentType().FindField(name);
    if (!field) continue;
    void* value = field->AddressIn(static_cast<void*>(component));
    // An empty reference gives a list with one null. The path then ends there, and Follow doesn't
    // search the names below.
    if (field->kind->reference) return std::vector{ObjectOf(field->kind->reference->get(value))};
    // A field that holds no references is passed over, and another component may still have a
    // fitting one.
    if (!field->kind->element || !field->kind->element->reference) continue;
    std::vector<Object*> targets;
    for (std::size_t i = 0; i < field->kind->count(value); ++i)
      targets.push_back(ObjectOf(field->kind->element->reference->get(field->kind->at(value, i))));
    return targets;
  }
  // Differs from an empty list: only nullopt makes Follow search by name.
  return {};
}

using Path = std::vector<Name>;

Path ReadPath(std::string_view path) {
  Path names;
  for (std::string& written : Split(path, '/')) names.emplace_back(std::move(written));
  return names;
}

/// Follows a path from the objects that fit its first name.
Object* Follow(const Path& names, std::vector<Object*> matches) {
  Object* reached = nullptr;
  for (std::size_t i = 0; i < names.size(); ++i) {
    if (i > 0) {
      std::optional<std::vector<Object*>> references = ReadReferences(*reached, names[i].text);
      matches.clear();
      if (references) matches = std::move(*references);
      else CollectBelow(*reached, names[i].text, matches);
    }
    reached = names[i].Pick(matches);
    if (!reached) return nullptr;
  }
  return reached;
}

// Tries a single candidate. An index beyond its list throws as well, and so counts as leading
// somewhere.
bool LeadsSomewhere(const Path& names, Object& first) {
  try {
    return Follow(names, {&first}) != nullptr;
  } catch (const PathError&) {
    return true;  // it leads to several objects
  }
}

/// The layout of this name; empty if there is no such file.
Asset<Template> FindLayout(const std::string& name) {
  for (const std::string& file : AllContent())
    if (file.starts_with("Prefabs/") && file.ends_with("/" + name + ".json"))
      return Load<Template>(file.substr(0, file.rfind('.')));
  return {};
}

bool OccursInScene(const std::string& name) {
  // The quotes keep "go" from being found within "goBtn".
  return std::ranges::any_of(AllContent(), [word = '"' + name + '"'](const std::string& file) {
    return file.starts_with("scenes/") && file.ends_with(".json") &&
           ReadContentText(file).find(word) != std::string::npos;
  });
}

}  // namespace

Object* FindByPath(std::string_view path) {
  const Path names = ReadPath(path);
  std::vector<Object*> matches;
  for (Scene* scene : Scene::Loaded())
    for (Object* root : scene->roots())
      if (root->ActiveInScene()) {
        if (root->name == names.front().text) matches.push_back(root);
        CollectActive(*root, names.front().text, matches);
      }
  return Follow(names, std::move(matches));
}

bool CanBeFound(std::string_view path) {
  Path names = ReadPath(path);
  for (Name& name : names) {  // a list copies its pattern "row" as "row0", "row1"…
    // "row12" becomes "row", while "arrow1" stays, since without its digits it is "arrow".
    const std::size_t digits = name.text.find_last_not_of("0123456789") + 1;
    if (name.text.substr(0, digits) == "row") name.text = "row";
  }
  const std::string& first = names.front().text;
  std::vector<Object*> matches;
  for (Scene* scene : Scene::Loaded())
    for (Object* root : scene->roots()) {
      if (root->name == first) matches.push_back(root);
      CollectBelow(*root, first, matches);
    }
  const Asset<Template> layout = FindLayout(first);
  if (layout) matches.push_back(layout->root.get());
  // The text of a scene shows that a name occurs, but not what lies below it, so this serves paths
  // of one name.
  return std::ranges::any_of(matches, [&](Object* each) { return LeadsSomewhere(names, *each); }) ||
         (names.size() == 1 && OccursInScene(first));
}

}  // namespace play

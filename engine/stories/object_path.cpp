#include "engine/stories/object_path.h"

#include <charconv>
#include <optional>

#include "engine/core/fields.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// One name of a path, with the index behind it.
struct Name {
  std::string text;
  std::optional<std::size_t> index;

  explicit Name(std::string written) : text(std::move(written)) {
    const std::size_t open = text.rfind('[');
    if (!text.ends_with(']') || open == std::string::npos) return;
    std::size_t number = 0;
    const char* end = text.data() + text.size() - 1;
    if (std::from_chars(text.data() + open + 1, end, number).ptr != end) return;
    index = number;
    text.resize(open);
  }

  Object* Pick(const std::vector<Object*>& fitting) const {
    if (index) {
      if (*index < fitting.size()) return fitting[*index];
      if (fitting.empty()) return nullptr;
      throw PathError(Format("there are only {0} of \"{1}\"", fitting.size(), text));
    }
    if (fitting.size() < 2) return fitting.empty() ? nullptr : fitting.front();
    std::vector<std::string> paths;
    for (std::size_t i = 0; i < fitting.size(); ++i)
      paths.push_back(Format("[{0}] {1}", i, fitting[i] ? fitting[i]->Path() : "nothing"));
    throw PathError(Format("several are named \"{0}\", say which: {1}", text, Join(paths, ", ")));
  }
};

void CollectActive(const Object& object, const std::string& name, std::vector<Object*>& found) {
  for (Object* child : object.children())
    if (child->ActiveInScene()) {
      if (child->name == name) found.push_back(child);
      CollectActive(*child, name, found);
    }
}
void CollectBelow(const Object& object, const std::string& name, std::vector<Object*>& found) {
  for (Object* child : object.children()) {
    if (child->name == name) found.push_back(child);
    CollectBelow(*child, name, found);
  }
}

Object* ObjectOf(Listener* target) {
  if (auto* component = dynamic_cast<Component*>(target)) return &component->object();
  return dynamic_cast<Object*>(target);
}

/// What the field of this name refers to; none when no component has such a field.
std::optional<std::vector<Object*>> ReadReferences(const Object& object, const std::string& name) {
  for (Component* component : object.components()) {
    const Field* field = component->GetComponentType().FindField(name);
    if (!field) continue;
    void* value = field->In(static_cast<void*>(component));
    if (field->kind->reference) return std::vector{ObjectOf(field->kind->reference->get(value))};
    if (!field->kind->element || !field->kind->element->reference) continue;
    std::vector<Object*> targets;
    for (std::size_t i = 0; i < field->kind->count(value); ++i)
      targets.push_back(ObjectOf(field->kind->element->reference->get(field->kind->at(value, i))));
    return targets;
  }
  return {};
}

}  // namespace

Object* FindByPath(std::string_view path) {
  Object* reached = nullptr;
  bool first = true;
  for (std::string& written : Split(path, '/')) {
    const Name name(std::move(written));
    std::vector<Object*> fitting;
    if (first) {
      for (Scene* scene : Scene::Loaded())
        for (Object* root : scene->roots())
          if (root->ActiveInScene()) {
            if (root->name == name.text) fitting.push_back(root);
            CollectActive(*root, name.text, fitting);
          }
    } else if (std::optional<std::vector<Object*>> references = ReadReferences(*reached, name.text)) {
      fitting = std::move(*references);
    } else {
      CollectBelow(*reached, name.text, fitting);
    }
    first = false;
    reached = name.Pick(fitting);
    if (!reached) return nullptr;
  }
  return reached;
}

}  // namespace play

// This part of Builder finds the targets of references and actions, once all objects exist.

#include "engine/content/builder.h"
#include "engine/core/suggest_name.h"
#include "engine/core/text.h"

namespace play {

// Turns the bindings that were queued while components were read into references and action calls.
// Build hands them to Resolve only after it has gone through all objects of the plan, so a path
// may name an object that comes later in the content. A binding without a kind is a list of
// actions, one without JSON is searched by the field's own name, and for the rest the written path
// is followed. The steps signal failure by throwing, and Resolve catches that, so one bad binding
// doesn't stop the next.
std::string Builder::PendingBinding::Where() const { return component->GetComponentType().name + "." + field->name; }

bool Builder::IsKitTemplate() const { return !plan_->files.empty() && plan_->files.front().starts_with("kit/"); }

void Builder::Resolve(const PendingBinding& pending) {
  try {
    if (!pending.kind) return ResolveActions(pending);
    if (!pending.json)
      return pending.field->kind->element ? ResolveListByFieldName(pending) : ResolveByFieldName(pending);
    const Json& written = *pending.json;
    // A written null asks for no target. It leaves an optional reference as it is and is a fault
    // for any other.
    if (written.is_null()) {
      if (!pending.kind->optional) throw FieldError("it needs a " + pending.kind->type);
      return;
    }
    const std::string& path = String(written);
    Object* target = Follow(pending, path);
    if (!pending.kind->set(pending.value, target, true))
      throw FieldError("\"" + path + "\" has no " + pending.kind->type);
  } catch (const std::exception& error) {
    if (!IsKitTemplate()) AddFault(pending.location, pending.Where(), error.what());
  }
}

// Walks the path key by key, from the component's own object or, after a leading slash, from the
// top. "../lock" goes up to the parent and down to its child lock. An empty path gives the
// component's own object. The result is never null, because a dead end throws.
Object* Builder::Follow(const PendingBinding& pending, std::string_view path) {
  Object* object = &pending.component->object();
  std::span<Object* const> roots;  // the root objects, if the path begins at the top of a scene
  std::vector<Object*> sceneRoots;
  if (path.starts_with('/')) {
    path.remove_prefix(1);
    // The outermost location holds the index of the object that counts as the top. If it is
    // negative, the first key is looked up among the roots.
    const int begin = pending.location->Outermost().object;
    object = begin < 0 ? nullptr : objects_[static_cast<std::size_t>(begin)];
    for (const std::unique_ptr<Object>& root : roots_) sceneRoots.push_back(root.get());
    roots = sceneRoots;
  }
  while (!path.empty()) {
    // The limits handle the last key, where find gives npos. For "a/b" the first round takes "a"
    // and removes two characters. The second takes "b" and removes one, which leaves the path
    // empty and ends the loop.
    const std::size_t end = std::min(path.find('/'), path.size());
    const std::string_view key = path.substr(0, end);
    path.remove_prefix(std::min(end + 1, path.size()));
    if (key == ".") continue;
    if (key == "..") {
      object = object ? object->parent() : nullptr;
      if (!object) throw FieldError("there is nothing above the outermost object");
      continue;
    }
    const std::span<Object* const> among = object ? object->children() : roots;
    Object* next = FindByKey(key, among);
    if (!next) {
      std::vector<std::string_view> names;
      for (const Object* each : among) names.push_back(each->name);
      throw FieldError("there is no \"" + std::string(key) + "\"" + (object ? " in \"" + object->name + "\"" : "") +
                       SuggestName(key, names));
    }
    object = next;
  }
  if (!object) throw FieldError("it names no object");
  return object;
}

// ---- by the field's own name

/// The nearest object of this name below the component's object, or null if there is none. Throws if there are two at
/// the same depth, since either could be meant.
Object* Builder::NearestBelow(const PendingBinding& pending, const std::string& name) {
  // Goes down one depth at a time and finishes each depth before it returns, or a second match
  // there would go unnoticed. The component's own object is only the start and is never compared.
  std::vector<Object*> level{&pending.component->object()}, next;
  for (; !level.empty(); level.swap(next)) {
    next.clear();
    Object* found = nullptr;
    for (const Object* object : level) {
      for (Object* child : object->children()) {
        next.push_back(child);
        if (child->name != name) continue;
        if (found)
          throw FieldError("both " + found->Path() + " and " + child->Path() + " could be meant: write the path");
        found = child;
      }
    }
    if (found) return found;
  }
  return nullptr;
}

// Tries a value that is already there, then an object below with the field's name, then the
// component's own object. If the named object doesn't fit the kind, the search goes on as if it
// weren't there.
void Builder::ResolveByFieldName(const PendingBinding& pending) {
  const ReferenceKind& kind = *pending.kind;
  if (kind.get(pending.value)) return;  // a model or the code has set it
  if (Object* named = NearestBelow(pending, pending.field->name))
    if (kind.set(pending.value, named, true)) return;
  // A field for a plain Object skips this step. A component must not end up referring to itself,
  // so such a match is set back to null.
  if (kind.type != TypeName<Object>()) {
    if (kind.set(pending.value, &pending.component->object(), false) && kind.get(pending.value) != pending.component)
      return;
    kind.set(pending.value, nullptr, false);
  }
  if (!kind.optional)
    throw FieldError("it needs a " + kind.type + ": name an object below \"" + pending.field->name +
                     "\" or write its path");
}

/// A list named `cells` gets the objects cells0, cells1 … which `times` has made.
void Builder::ResolveListByFieldName(const PendingBinding& pending) {
  const FieldKind& list = *pending.field->kind;
  if (list.count(pending.value) > 0) return;
  // Finding number 0 settles the parent, and the others must be its children too. Counting stops
  // at the first gap: with cells0, cells1 and cells3 the list gets two entries.
  const Object* first = NearestBelow(pending, pending.field->name + "0");
  if (!first) return;
  std::vector<Object*> found;
  while (Object* each = first->parent()->Child(pending.field->name + std::to_string(found.size())))
    found.push_back(each);
  list.resize(pending.value, found.size());
  for (std::size_t i = 0; i < found.size(); ++i)
    if (!pending.kind->set(list.at(pending.value, i), found[i], true))
      throw FieldError("\"" + found[i]->name + "\" has no " + pending.kind->type);
}

// ---- actions

void Builder::ResolveActions(const PendingBinding& pending) {
  ActionList& actions = *static_cast<ActionList*>(pending.value);
  actions = {};
  const Json& written = *pending.json;
  if (written.is_null()) return;
  if (!written.is_array()) return ResolveAction(pending, String(written), actions);
  for (const Json& each : written) ResolveAction(pending, String(each), actions);
}

/// Binds an action that is written as "[PATH ][COMPONENT.]ACTION[(ARGUMENT)]".
void Builder::ResolveAction(const PendingBinding& pending, std::string_view text, ActionList& actions) {
  // "../door Lock.Open(true)" splits into the path "../door", the component "Lock", the name
  // "Open" and the argument "true". The text is stored first, so it is kept even if binding fails.
  actions.texts.emplace_back(text);
  // The bracket is cut off before the other parts, so that blanks and dots within the argument
  // aren't taken for separators.
  const std::size_t bracket = std::min(text.find('('), text.size());
  std::string_view name = text.substr(0, bracket), argument = text.substr(bracket), path;
  if (!argument.empty()) {
    if (!argument.ends_with(')')) throw FieldError("\"" + std::string(text) + "\" lacks its closing bracket");
    argument = argument.substr(1, argument.size() - 2);
  }
  if (const std::size_t blank = name.rfind(' '); blank != std::string_view::npos) {
    path = name.substr(0, blank);
    name.remove_prefix(blank + 1);
  }
  std::string_view component;
  if (const std::size_t dot = name.rfind('.'); dot != std::string_view::npos) {
    component = name.substr(0, dot);
    name.remove_prefix(dot + 1);
  }
  Object* const target = path.empty() ? &pending.component->object() : Follow(pending, path);

  ActionList::Call call;
  if (component == "Object") {
    if (name != "Show" && name != "Hide")
      throw FieldError("an object offers Object.Show and Object.Hide, not \"" + std::string(text) + "\"");
    call.object = target;
    call.argument = name == "Show";
    actions.calls.push_back(std::move(call));
    return;
  }
  std::vector<std::string_view> offered;
  // Without a path, the search climbs from the component's object through its parents until
  // something offers the action. With a path, only the named object counts. On one object, the
  // first component that offers it wins.
  for (Object* object = target; object && !call.action; object = path.empty() ? object->parent() : nullptr) {
    for (Component* each : object->components()) {
      const ComponentType& type = each->GetComponentType();
      if (!component.empty() && !type.Is(component)) continue;
      for (const Action& action : type.actions) offered.push_back(action.name);
      call.action = type.FindAction(name);
      if (!call.action) continue;
      call.component = each;
      break;
    }
  }
  if (!call.action)
    throw FieldError("nothing " + std::string(path.empty() ? "on the object or above" : "there") + " offers \"" +
                     std::string(text) + "\"" + SuggestName(name, offered));
  // Empty brackets count as an argument too, so "Open()" is checked against the action's type
  // while "Open" isn't.
  if (bracket < text.size()) call.argument = ReadArgument(pending, *call.action, argument);
  actions.calls.push_back(std::move(call));
}

Argument Builder::ReadArgument(const PendingBinding& pending, const Action& action, std::string_view text) {
  const auto needed = [&](const char* what) {
    return FieldError("\"" + action.name + "\" takes " + what + ", not \"" + std::string(text) + "\"");
  };
  switch (action.argumentType) {
    case Action::ArgumentType::Bool:
      if (const std::optional<bool> value = ParseBool(text)) return *value;
      throw needed("true or false");
    case Action::ArgumentType::Int:
      if (const std::optional<int> value = ParseInt(text)) return static_cast<double>(*value);
      throw needed("a whole number");
    case Action::ArgumentType::Number:
      if (const std::optional<double> value = ParseDouble(text)) return *value;
      throw needed("a number");
    case Action::ArgumentType::Text:
      if (text.size() >= 2 && (text.front() == '"' || text.front() == '\'') && text.back() == text.front())
        text = text.substr(1, text.size() - 2);
      return std::string(text);
    // This path starts at the component that holds the action list, not at the action's target.
    case Action::ArgumentType::Object: return Ref<Object>(Follow(pending, text));
    case Action::ArgumentType::Nothing:
    case Action::ArgumentType::Clip: break;
  }
  throw needed("no argument that content could write");
}

}  // namespace play

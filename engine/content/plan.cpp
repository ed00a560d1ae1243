/*
 * Merges what a scene or template, and the templates it builds on, say about each object into one
 * flat list of object plans. Describe handles one object: it puts its templates in front of the
 * definitions, merges the members from general to specific, and passes the definitions to
 * DescribeChildren, which collects the children and calls Describe for them in turn. A parent
 * therefore comes before its children in the list. Most mistakes are added to the plan's faults,
 * so that planning goes on. Definitions point into the Json of the documents, which the plan's
 * locations keep alive, so those locations must not move while the plan is in use.
 */
#include "engine/content/plan.h"

#include "engine/content/folder.h"
#include "engine/content/template_loaders.h"
#include "engine/core/fields.h"
#include "engine/core/suggest_name.h"
#include "engine/core/text.h"

namespace play {

namespace {

// AddMembers only uses this list to recognize unknown names. "template", "children", "behind" and
// "times" are read by AddTemplates, DescribeChildren, AddChild and Repeat.
constexpr std::array<std::string_view, 10> properties{"template", "tag",   "layer",    "active", "position",
                                                      "rotation", "scale", "children", "behind", "times"};

const Json::object_t& MembersOf(const Json& object) { return object.get_ref<const Json::object_t&>(); }

// A capital letter from A to Z is all that tells a component from a property of the object.
bool IsComponentName(std::string_view name) { return !name.empty() && name[0] >= 'A' && name[0] <= 'Z'; }

/// A child object, while the descriptions from all files are being collected.
struct Child {
  std::string_view key;  // with its number, as in "Lamp#2"
  // From the most general file to the most specific. A definition whose path isn't empty describes
  // something further below this child.
  std::vector<Definition> definitions;
  const SourceLocation* location = nullptr;
  bool written = false;           // the child itself is described, not only objects below it
  bool removed = false;           // to be skipped
  bool removesFromModel = false;  // removes a child that a model has
  bool Exists() const { return !removed && !removesFromModel; }
};

/// The children, in order. Find looks a child up by its key.
class ChildList {
 public:
  std::vector<Child> all;

  Child* Find(std::string_view key) {
    if (all.size() < 16) {
      for (Child& child : all)
        if (child.key == key && child.Exists()) return &child;
      return nullptr;
    }
    // The index is built at the first search with 16 or more children. An empty index means "not
    // built", so code that shifts the children clears it.
    if (indices_.empty())
      for (std::size_t i = 0; i < all.size(); ++i)
        if (all[i].Exists()) indices_[all[i].key] = i;
    const auto found = indices_.find(key);
    // Others set `removed` without touching the index, so a hit has to be checked again.
    return found == indices_.end() || !all[found->second].Exists() ? nullptr : &all[found->second];
  }
  // Puts the child in front of `before`, which has to point into `all`, or at the end if that is
  // null. Either way the children can move, so older pointers to them are no longer good.
  Child& Add(std::string_view key, const Child* before) {
    Child child;
    child.key = key;
    if (before) {
      indices_.clear();
      return *all.insert(all.begin() + (before - all.data()), std::move(child));
    }
    // A key is added only to an index that is already built. In an empty one it would be the sole
    // entry, and Find would take the index for complete.
    if (!indices_.empty()) indices_[key] = all.size();
    return all.emplace_back(std::move(child));
  }
  void Insert(std::size_t at, const std::vector<Child>& children) {
    indices_.clear();
    all.insert(all.begin() + static_cast<std::ptrdiff_t>(at), children.begin(), children.end());
  }
  std::string Suggest(std::string_view key) const {
    std::vector<std::string_view> names;
    for (const Child& child : all)
      if (child.Exists()) names.push_back(child.key);
    return SuggestName(key, names);
  }

 private:
  std::unordered_map<std::string_view, std::size_t> indices_;
};

class Planner {
 public:
  explicit Planner(Plan& plan) : plan_(plan) {}

  /// Adds a file to the plan, and returns the location of its outermost value.
  const SourceLocation* AddFile(std::shared_ptr<const Document> document, const SourceLocation* usedBy, int object) {
    if (std::find(plan_.files.begin(), plan_.files.end(), document->file) == plan_.files.end())
      plan_.files.push_back(document->file);
    // The location shares ownership of the document, which keeps the Json that the definitions
    // point to alive after the caller has given its pointer away.
    return &plan_.locations.emplace_back(SourceLocation{std::move(document), usedBy, {}, object});
  }

  void AddFault(const SourceLocation& location, const std::string& text) {
    plan_.faults.push_back(location.ToString() + ": " + text);
  }

  /// Merges what all files say about one object. `definitions` begins with the most general file.
  void Describe(std::string name, int parent, std::vector<Definition> definitions, bool inModel, bool written) {
    const int index = static_cast<int>(plan_.objects.size());
    // The slot is taken before the templates and children are read, because AddTemplates stores
    // the index in locations and the children need it as their parent.
    plan_.objects.emplace_back();
    ObjectPlan object;
    object.name = std::move(name);
    object.parent = parent;
    object.mayExist = inModel;
    // Described only through a path, as Body is by "Body/Lamp", an object isn't created here, so
    // the model has to have it.
    object.mustExist = inModel && !written;
    // The last definition is the most specific one, and it stays last because AddTemplates only
    // inserts at the front.
    object.location = definitions.back().location;
    object.model = AddTemplates(definitions, index);
    // Definitions with a path are about objects further down; DescribeChildren hands them on.
    for (const Definition& definition : definitions)
      if (definition.path.empty()) AddMembers(object, definition, inModel || !object.model.empty());
    const bool hasModel = inModel || !object.model.empty();
    // The finished object is stored before the children are described, since they add to
    // plan_.objects and could move its elements.
    plan_.objects[static_cast<std::size_t>(index)] = std::move(object);
    DescribeChildren(index, definitions, "children", hasModel, {});
  }

  /// The children that `first` names are described before the others.
  void DescribeChildren(int parent, const std::vector<Definition>& definitions, std::string_view member, bool inModel,
                        const std::vector<std::string_view>& first) {
    ChildList children;
    for (const Definition& definition : definitions) {
      if (!definition.path.empty()) {
        // The rest of a path such as "Body/Lamp" names the child directly, so there is no
        // "children" member to look into.
        AddChild(children, definition.path, *definition.value, definition.location, inModel);
        continue;
      }
      const Json* described = Member(*definition.value, member);
      if (!described) continue;
      if (!described->is_object()) {
        AddFault(*definition.location, "\"" + std::string(member) + "\" takes named objects");
        continue;
      }
      // The new location has no document of its own. It refers to the definition's location, from
      // which ToString gets the file.
      for (const auto& [key, value] : MembersOf(*described))
        AddChild(children, key, value, &plan_.locations.emplace_back(SourceLocation{nullptr, definition.location, key}),
                 inModel);
    }
    // This has to wait until all definitions are collected, so that the most specific "times"
    // counts and copies can take in descriptions from any of the files.
    Repeat(children);
    for (const std::string_view key : first)
      if (Child* child = children.Find(key)) {
        DescribeChild(parent, *child, inModel);
        // Marks the child as done, so the loop below passes over it. A name that `first` has twice
        // isn't found the second time.
        child->removed = true;
      }
    for (Child& child : children.all)
      if (!child.removed) DescribeChild(parent, child, inModel);
  }

 private:
  /// Adds the object's template to the front of `definitions`, then the template that this one builds on, and so on. If
  /// the last one builds on a model, this returns the model's name.
  std::string AddTemplates(std::vector<Definition>& definitions, int object) {
    const Json* named = nullptr;
    const SourceLocation* location = nullptr;
    // Goes from the most specific definition to the most general and stops at the first
    // "template". A null there also ends the search, so a file can take away the template that a
    // more general one names.
    for (std::size_t i = definitions.size(); i-- > 0 && !named;) {
      if (definitions[i].path.empty()) named = Member(*definitions[i].value, "template");
      location = definitions[i].location;
    }
    while (named && !named->is_null()) {
      const std::string name = named->is_string() ? String(*named) : std::string();
      // Only the part before "#" is looked up as a file. For a model, the whole name is returned,
      // with the part after "#".
      const std::size_t part = name.find('#');
      const std::string file = FindContent(std::string_view(name).substr(0, part), TemplateExtensions());
      if (file.empty()) {
        AddFault(*location, "there is no template " + ToJsonText(*named) + SuggestContent(name, TemplateExtensions()));
        return {};
      }
      // A file that isn't JSON is a model, and ends the chain.
      if (!file.ends_with(".json")) {
        plan_.files.push_back(file);
        return name;
      }
      // Checked before the file is read; otherwise templates that name each other would be loaded
      // without end.
      if (std::string chain; BuildsOnItself(file, location, chain)) {
        AddFault(*location, "a template builds on itself: " + chain);
        return {};
      }
      try {
        std::shared_ptr<const Document> document = ReadDocument(file);
        const Json& json = document->json;
        if (!json.is_object()) throw std::runtime_error(file + ": a template is one object");
        // The new location lies below the one that asked for the template. BuildsOnItself follows
        // these links.
        location = AddFile(std::move(document), location, object);
        // At the front, because each further template is more general than those before it, and
        // later definitions win.
        definitions.insert(definitions.begin(), Definition{&json, location, {}});
        named = Member(json, "template");
      } catch (const std::exception& error) {
        // The templates merged so far stay in `definitions`, so the object is still planned with
        // them.
        plan_.faults.push_back(error.what());
        return {};
      }
    }
    return {};
  }

  // Walks up from the place of use through the files that led there. If a.json builds on b.json
  // and that on a.json, the chain is "a.json > b.json > a.json". Locations of child objects are
  // passed through, so a template that contains itself as a child is found as well.
  static bool BuildsOnItself(const std::string& file, const SourceLocation* location, std::string& chain) {
    chain = file;
    for (const SourceLocation* each = location; each; each = each->above) {
      if (!each->document) continue;
      chain = each->document->file + " > " + chain;
      if (each->document->file == file) return true;
    }
    return false;
  }

  // Called from the most general definition to the most specific: a later property replaces the
  // earlier one as a whole, while the definitions of a component are collected.
  void AddMembers(ObjectPlan& object, const Definition& definition, bool hasModel) {
    for (const auto& [key, value] : MembersOf(*definition.value)) {
      if (IsComponentName(key)) {
        AddComponent(object, key, value, definition.location, hasModel);
        continue;
      }
      const Definition member{&value, definition.location, {}};
      if (key == "tag") object.tag = member;
      else if (key == "layer") object.layer = member;
      else if (key == "active") object.active = member;
      else if (key == "position") object.position = member;
      else if (key == "rotation") object.rotation = member;
      else if (key == "scale") object.scale = member;
      else if (std::find(properties.begin(), properties.end(), key) == properties.end())
        AddFault(*definition.location, "an object has no \"" + key + "\"" + SuggestName(key, properties));
    }
  }

  void AddComponent(ObjectPlan& object, std::string_view key, const Json& value, const SourceLocation* location,
                    bool hasModel) {
    const std::string_view name = WithoutNumber(key);
    // The number counts from 1, the index from 0: "Light" and "Light#1" both give 0, "Light#2"
    // gives 1. "Light#0" and "Light#x" give -1, which is refused.
    const int index = key == name ? 0 : ParseInt(key.substr(name.size() + 1)).value_or(0) - 1;
    if (index < 0)
      return AddFault(*location,
                      "\"" + std::string(key) + "\": after \"#\" there has to be a number, such as 2 for the second");
    const ComponentType* type = ComponentType::Find(name);
    if (!type || !type->make) {
      std::vector<std::string_view> names;
      for (const ComponentType* each : ComponentType::All())
        if (each->make) names.push_back(each->name);
      return AddFault(*location, type ? "a " + type->name + " can't be made, only what derives from it"
                                      : "there is no component " + std::string(name) + SuggestName(name, names));
    }
    const auto known = std::find_if(object.components.begin(), object.components.end(), [&](const ComponentPlan& each) {
      return each.type == type && each.index == index;
    });
    if (value.is_null()) {
      // Noted before the erase, after which `known` can't be used any more.
      const bool wasThere = known != object.components.end();
      if (wasThere) object.components.erase(known);
      // The model may have such a component too, so the plan keeps an entry that says to remove
      // it.
      if (hasModel) object.components.push_back({type, index, {{&value, location, {}}}, true});
      else if (!wasThere) AddFault(*location, "there is no " + std::string(key) + " to take away");
      return;
    }
    ComponentPlan& component = known != object.components.end()
                                   ? *known
                                   : object.components.emplace_back(ComponentPlan{type, index, {}, false});
    // If a more general file took the component away, its null definition is dropped and the
    // description starts afresh.
    if (std::exchange(component.removed, false)) component.definitions.clear();
    component.definitions.push_back({&value, location, {}});
  }

  /// `path` leads from the object to the child that the value describes.
  void AddChild(ChildList& children, std::string_view path, const Json& value, const SourceLocation* location,
                bool inModel) {
    // "Body/Arm/Lamp" gives the key "Body" and the remaining path "Arm/Lamp". An empty rest means
    // that the value describes this child itself.
    const std::size_t end = path.find('/');
    const std::string_view key = path.substr(0, end),
                           remaining = end == std::string_view::npos ? std::string_view() : path.substr(end + 1);
    Child* child = children.Find(key);
    if (remaining.empty() && value.is_null()) {
      // Drops what more general files said about the child. If there is a model, it may have a
      // child of that name as well, so an entry for its removal is added too.
      if (child) child->removed = true;
      else if (!inModel) AddFault(*location, "there is no such object to take away" + children.Suggest(key));
      if (inModel) {
        Child& removed = children.Add(key, nullptr);
        removed.location = location;
        removed.removesFromModel = true;
      }
      return;
    }
    if (remaining.empty() && !value.is_object()) return AddFault(*location, "an object is written in braces: {}");
    if (!child) {
      // A path can't create the objects it passes through. Only a model may have one that no file
      // describes, so without a model this is a fault.
      if (!remaining.empty() && !inModel)
        return AddFault(*location, "there is no \"" + std::string(key) + "\" to put it into" + children.Suggest(key));
      // "behind" only counts where the child is first described; later definitions leave its place
      // as it is. The child goes directly in front of the sibling it names, or to the end if there
      // is no such sibling.
      const Json* behind = remaining.empty() ? Member(value, "behind") : nullptr;
      const Child* before = nullptr;
      if (behind) {
        before = behind->is_string() ? children.Find(String(*behind)) : nullptr;
        if (!before)
          AddFault(*location, "\"behind\" has to name a sibling: " + ToJsonText(*behind) +
                                  (behind->is_string() ? children.Suggest(String(*behind)) : ""));
      }
      child = &children.Add(key, before);
    }
    child->location = location;
    // Once a definition has described the child itself, later ones that only pass through it don't
    // change that.
    child->written = child->written || remaining.empty();
    child->definitions.push_back({&value, location, remaining});
  }

  /// `"times": 6` turns `cells` into cells0 to cells5. If a file also describes one of these by its name, such as
  /// cells2, that description is added to the copy.
  void Repeat(ChildList& children) {
    for (std::size_t i = 0; i < children.all.size(); ++i) {
      const Json* times = nullptr;
      // No break, so the last and most specific "times" wins.
      for (const Definition& definition : children.all[i].definitions)
        if (const Json* written = definition.path.empty() ? Member(*definition.value, "times") : nullptr)
          times = written;
      if (!times || !children.all[i].Exists()) continue;
      // The type is checked first, because Long throws for anything but a whole number. After a
      // fault, the child stays as a single object.
      if (!times->is_number_integer() || Long(*times) < 0 || Long(*times) > 10000) {
        AddFault(*children.all[i].location,
                 "\"times\" takes a whole number from 0 to 10000, not " + ToJsonText(*times));
        continue;
      }
      // A copy, not a reference, because Insert below moves the children.
      const Child original = children.all[i];
      std::vector<Child> copies;
      for (int copy = 0; copy < Int(*times); ++copy) {
        const std::string& name = names_.emplace_back(std::string(WithoutNumber(original.key)) + std::to_string(copy));
        copies.push_back(original);
        copies.back().key = name;
        // The description under the copy's own name goes last, so it overrides the common one. Its
        // separate entry is then removed, or the object would be made twice.
        if (Child* described = children.Find(name)) {
          copies.back().definitions.insert(copies.back().definitions.end(), described->definitions.begin(),
                                           described->definitions.end());
          described->removed = true;
        }
      }
      // With "times": 0 nothing takes the original's place, so the object disappears.
      children.all[i].removed = true;
      children.Insert(i + 1, copies);
      // Skips the copies, which still have "times" in their definitions: cells0 would otherwise be
      // repeated as cells00, cells01 and so on.
      i += copies.size();
    }
  }

  void DescribeChild(int parent, Child& child, bool inModel) {
    if (child.removesFromModel) {
      ObjectPlan& removed = plan_.objects.emplace_back();
      removed.name = std::string(child.key);
      removed.parent = parent;
      removed.location = child.location;
      // The entry may exist but doesn't have to: nothing here knows whether the model really has
      // such a child.
      removed.removed = removed.mayExist = true;
      return;
    }
    // This moves the definitions out of the child, so it can be described only once.
    Describe(std::string(child.key), parent, std::move(child.definitions), inModel, child.written);
  }

  Plan& plan_;
  // Holds the keys of the copies. A deque leaves its strings in place as it grows, while a vector
  // could move them and break the views in Child::key.
  std::deque<std::string> names_;
};

}  // namespace

std::string_view WithoutNumber(std::string_view name) { return name.substr(0, name.find('#')); }

// A location without a document has to have one above it; the chain ends at the nearest file.
const SourceLocation& SourceLocation::Outermost() const { return document ? *this : above->Outermost(); }

// Gives, for example, "scenes/yard.json: Body/Lamp". It stops at the nearest file and doesn't name
// the files that use it.
std::string SourceLocation::ToString() const {
  std::string path;
  const SourceLocation* location = this;
  for (; !location->document; location = location->above)
    path = std::string(location->name) + (path.empty() ? "" : "/") + path;
  return location->document->file + (path.empty() ? "" : ": ") + path;
}

std::unique_ptr<Plan> Plan::OfTemplate(std::shared_ptr<const Document> document) {
  if (!document->json.is_object()) throw std::runtime_error(document->file + ": a template is one object");
  auto plan = std::make_unique<Plan>();
  Planner planner(*plan);
  // The reference is taken before the document is moved into the plan, and stays good because the
  // same Document lives on there.
  const Json& json = document->json;
  // Without a slash, rfind gives npos, and adding 1 wraps it to 0. For "props/lamp.json", `slash`
  // is 6 and the name is the 4 characters "lamp".
  const std::size_t slash = document->file.rfind('/') + 1;
  std::string name = document->file.substr(slash, document->file.rfind('.') - slash);
  planner.Describe(std::move(name), -1, {{&json, planner.AddFile(std::move(document), nullptr, 0), {}}}, false, true);
  return plan;
}

std::unique_ptr<Plan> Plan::OfScene(std::shared_ptr<const Document> document) {
  auto plan = std::make_unique<Plan>();
  Planner planner(*plan);
  const Json& json = document->json;
  // Member also gives null for a value that isn't an object, so MembersOf and json["objects"]
  // below can rely on this check.
  if (!Member(json, "objects")) throw std::runtime_error(document->file + ": a scene has \"objects\"");
  const SourceLocation* location = planner.AddFile(std::move(document), nullptr, -1);
  std::vector<std::string_view> first;
  for (const auto& [key, value] : MembersOf(json)) {
    if (key == "objects") continue;
    if (key != "first" || !value.is_array()) {
      planner.AddFault(*location, "a scene takes \"objects\" and a list \"first\", not \"" + key + "\"");
      continue;
    }
    for (const Json& name : value) {
      if (!name.is_string() || !Member(json["objects"], String(name)))
        planner.AddFault(*location, "\"first\" names no object of the scene: " + ToJsonText(name));
      else first.push_back(String(name));
    }
  }
  // The scene itself is no object, so its children get the parent -1. The members of "objects" are
  // then treated like those of "children".
  planner.DescribeChildren(-1, {{&json, location, {}}}, "objects", false, first);
  return plan;
}

}  // namespace play

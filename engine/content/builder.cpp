/*
 * Makes the objects of a Plan in stages. The constructor requests the assets that the plan names,
 * Ready or Wait tells when they are there, and Build makes the objects, over several calls if need
 * be, and then resolves the references. For each component, the definitions are first gathered in
 * fieldValues_, with later ones over earlier ones and the style last, and then read into the
 * fields. References and actions met on the way are queued in pending_, because their targets may
 * not exist yet. Mistakes in the content are collected as faults, and building goes on.
 */
#include "engine/content/builder.h"

#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "engine/content/styles.h"
#include "engine/core/log.h"
#include "engine/core/suggest_name.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// Merges two values of the same record or map. Where both have a member, the one in `overrides` counts.
Json Merged(const Json& base, const Json& overrides) {
  // A null in the overrides removes the member, and nested objects are merged in turn. {"a": 1,
  // "b": {"x": 1, "y": 2}} with {"a": null, "b": {"y": 3}} gives {"b": {"x": 1, "y": 3}}.
  Json merged = base;
  for (const auto& [name, value] : overrides.get_ref<const Json::object_t&>()) {
    if (value.is_null()) merged.erase(name);
    else if (value.is_object() && merged.contains(name) && merged[name].is_object())
      merged[name] = Merged(merged[name], value);
    else merged[name] = value;
  }
  return merged;
}

bool HoldsAssets(const FieldKind& kind) {
  if (kind.asset) return true;
  if (kind.element) return HoldsAssets(*kind.element);
  if (kind.fields)
    for (const Field& field : kind.fields())
      if (HoldsAssets(*field.kind)) return true;
  return false;
}

bool HoldsAssets(const ComponentType& type) {
  // The answer is worked out once for each type. The map is never destroyed, so it stays usable
  // while the program shuts down.
  static auto& known = *new std::unordered_map<const ComponentType*, bool>();
  const auto [entry, isNew] = known.try_emplace(&type, false);
  if (isNew)
    for (const Field& field : type.fields()) entry->second = entry->second || HoldsAssets(*field.kind);
  return entry->second;
}

// The first field is the one that gets a value written without braces. Null means that the type
// has none.
const Field* FirstField(const ComponentType& type) {
  for (const Field& field : type.fields())
    if (field.isFirst) return &field;
  return nullptr;
}

}  // namespace

Object* Builder::FindByKey(std::string_view key, std::span<Object* const> among) {
  const std::string_view name = WithoutNumber(key);
  // The number counts objects of the same name, starting at 1, and a key without a number means
  // the first. With number 2, the first match lowers it to 1 and the second to 0, which ends the
  // search.
  int number = key == name ? 1 : ParseInt(key.substr(name.size() + 1)).value_or(1);
  for (Object* object : among)
    if (object->name == name && --number == 0) return object;
  return nullptr;
}

Builder::Builder(std::shared_ptr<const Plan> plan) : plan_(std::move(plan)), faults_(plan_->faults) {
  // Every entry starts as null and is filled by MakeObject. An entry that stays null marks an
  // object that was removed or left out, which its children check.
  objects_.resize(plan_->objects.size());
  for (const ObjectPlan& object : plan_->objects) {
    if (!object.model.empty()) requests_.emplace_back(object.model, typeid(Template));
    for (const ComponentPlan& component : object.components) {
      if (component.removed || !HoldsAssets(*component.type)) continue;
      for (const Definition& definition : component.definitions) {
        if (!definition.value->is_object()) {
          if (const Field* field = FirstField(*component.type)) RequestAssets(*field->kind, *definition.value);
          continue;
        }
        for (const auto& [name, value] : definition.value->get_ref<const Json::object_t&>())
          if (const Field* field = component.type->FindField(name)) RequestAssets(*field->kind, value);
      }
    }
  }
}
Builder::~Builder() = default;

/// Doesn't request templates, because two templates that name each other would wait forever.
void Builder::RequestAssets(const FieldKind& kind, const Json& value) {
  // Follows the value and its kind side by side, down through lists and records. Values of the
  // wrong shape are passed over here without a fault.
  if (kind.asset) {
    if (value.is_string() && *kind.asset != typeid(Template)) requests_.emplace_back(String(value), *kind.asset);
  } else if (kind.element && value.is_array()) {
    for (const Json& element : value) RequestAssets(*kind.element, element);
  } else if (kind.fields && value.is_object()) {
    for (const Field& field : kind.fields())
      if (const Json* member = Member(value, field.name)) RequestAssets(*field.kind, *member);
  }
}

bool Builder::Ready() {
  return std::all_of(requests_.begin(), requests_.end(), [](const AnyAssetRequest& request) { return request.done(); });
}
void Builder::Wait() {
  for (AnyAssetRequest& request : requests_) request.Wait();
}

float Builder::progress() const {
  return plan_->objects.empty() ? 1 : static_cast<float>(builtCount_) / static_cast<float>(plan_->objects.size());
}

bool Builder::Build(int maxObjects) {
  for (; builtCount_ < plan_->objects.size(); ++builtCount_) {
    // The limit is tested before each object. With 3 and five objects left, three are made and the
    // result is false; the next call makes the other two. A negative limit doesn't stop the loop.
    if (maxObjects-- == 0) return false;
    MakeObject(plan_->objects[builtCount_], builtCount_);
  }
  // This must wait until the loop above is through, since a path may lead to any object. The count
  // is a member, so a further call doesn't resolve anything twice.
  for (; resolvedCount_ < pending_.size(); ++resolvedCount_) Resolve(pending_[resolvedCount_]);
  return true;
}

void Builder::LogFaults() const {
  for (const std::string& fault : faults()) LogError(fault);
}

void Builder::AddFault(const SourceLocation* location, const std::string& where, const std::string& text) {
  faults_.push_back(location->ToString() + ": " + where + (where.empty() ? "" : ": ") + text);
}

// ---- objects

void Builder::MakeObject(const ObjectPlan& plan, std::size_t index) {
  // The parent has to come earlier in the plan than its children, or its entry would still be null
  // here and they would be skipped.
  Object* parent = plan.parent < 0 ? nullptr : objects_[static_cast<std::size_t>(plan.parent)];
  if (plan.parent >= 0 && !parent) return;  // the parent was left out
  Object* object = plan.mayExist && parent ? FindByKey(plan.name, parent->children()) : nullptr;
  // Both ways out leave the entry in objects_ null, so whatever the plan puts below this object is
  // skipped as well.
  if (plan.removed) {
    if (!object) return AddFault(plan.location, {}, "there is no such object to take away");
    return Destroy(object);
  }
  if (!object && plan.mustExist) {
    std::vector<std::string_view> names;
    for (const Object* child : parent->children()) names.push_back(child->name);
    return AddFault(plan.location, {},
                    "there is no \"" + plan.name + "\" to put it into" + SuggestName(plan.name, names));
  }
  if (!object) {
    std::unique_ptr<Object> made;
    if (!plan.model.empty()) {
      AnyAssetRequest request(plan.model, typeid(Template));
      request.Wait();
      if (request.succeeded()) made = Object::CopyDetached(*static_cast<Template*>(request.result().get())->root);
      else AddFault(plan.location, {}, request.error());
    }
    // If the model can't be loaded, an empty object takes its place, so that the components and
    // children in the plan still have somewhere to go.
    if (!made) made = Object::MakeDetached({});
    object = made.get();
    // The name is stored without its number. FindByKey tells objects of the same name apart by
    // their order, not by their names.
    object->name = std::string(WithoutNumber(plan.name));
    if (parent) {
      object->SetLayerBelow(parent->layer);
      parent->AdoptChild(std::move(made));
    } else {
      roots_.push_back(std::move(made));
    }
  }
  objects_[index] = object;

  if (plan.tag.value) {
    if (plan.tag.value->is_string()) object->tag = String(*plan.tag.value);
    else AddFault(plan.tag.location, "tag", "a text is needed");
  }
  if (const Json* written = plan.layer.value) {
    // A value that is neither a text nor a whole number becomes -1, so it fails the range test
    // below and is reported like an unknown layer.
    const int layer = written->is_string()           ? FindLayer(String(*written))
                      : written->is_number_integer() ? Int(*written)
                                                     : -1;
    if (layer >= 0 && layer < 32) object->SetLayerBelow(layer);
    else
      AddFault(
          plan.layer.location, "layer",
          "there is no layer " + ToJsonText(*written) + (written->is_string() ? SuggestLayer(String(*written)) : ""));
  }
  if (plan.active.value) {
    if (plan.active.value->is_boolean()) object->SetActive(Bool(*plan.active.value));
    else AddFault(plan.active.location, "active", "true or false is needed");
  }
  // SetFields takes this location for references that nobody has written. It must be set before
  // SetPose, which can already reach SetFields through AddAnchor.
  location_ = plan.location;
  SetPose(*object, plan);
  for (const ComponentPlan& component : plan.components)
    MakeComponent(*object, component, plan.mayExist || !plan.model.empty());
}

void Builder::SetPose(Object& object, const ObjectPlan& plan) {
  // Gives nothing if the value is missing or wrong, and that part of the pose then stays as it
  // was. A position [140, 74] becomes (140, 74, 0), and a scale of 2 becomes (2, 2, 2).
  const auto read = [&](const Definition& definition, const char* name, bool zMayBeMissing,
                        bool mayBeOneNumber) -> std::optional<glm::vec3> {
    const Json* written = definition.value;
    if (!written) return {};
    if (mayBeOneNumber && written->is_number()) return glm::vec3(static_cast<float>(Number(*written)));
    glm::vec3 value{0};
    const std::size_t count = written->is_array() ? written->size() : 0;
    bool good = count == 3 || (zMayBeMissing && count == 2);
    for (std::size_t i = 0; good && i < count; ++i) {
      good = (*written)[i].is_number();
      if (good) value[static_cast<int>(i)] = static_cast<float>(Number((*written)[i]));
    }
    if (good) return value;
    AddFault(definition.location, name, "three numbers are needed, not " + ToJsonText(*written));
    return {};
  };
  const Json* position = plan.position.value;
  if (position && position->is_array() && !position->empty() && (*position)[0].is_string())
    AddAnchor(object, plan.position);
  else if (const auto value = read(plan.position, "position", true, false)) object.SetLocalPosition(*value);
  if (const auto value = read(plan.rotation, "rotation", false, false)) object.SetLocalAngles(*value);
  if (const auto value = read(plan.scale, "scale", false, true)) object.SetLocalScale(*value);
}

/// Sets a position such as `["bottom", 140, 74]`, which counts from a side of the surrounding rectangle. That takes an
/// Anchor, which is a class of engine/widgets. This folder can't include it, so it finds the class by its name.
void Builder::AddAnchor(Object& object, const Definition& position) {
  const ComponentType* type = ComponentType::Find("Anchor");
  const Field* side = type ? type->FindField("side") : nullptr;
  const Field* offset = type ? type->FindField("offset") : nullptr;
  if (!side || !offset) return AddFault(position.location, "position", "there are no sides to count from here");
  const Json& written = *position.value;
  const bool offsetIs2D = *offset->kind->type == typeid(glm::vec2);
  Json numbers = Json::array();
  // Fills up with zeros to three numbers: ["bottom", 140, 74] gives 140, 74 and 0. If the offset
  // is a vec2, the third is dropped again further down.
  for (std::size_t i = 1; i < 4; ++i) numbers.push_back(i < written.size() ? written[i] : Json(0));
  if (written.size() < 3 || written.size() > 4 ||
      !std::all_of(numbers.begin(), numbers.end(), [](const Json& number) { return number.is_number(); }))
    return AddFault(position.location, "position",
                    "a side and two or three numbers are needed, not " + ToJsonText(written));
  object.SetLocalPosition({Number(numbers[0]), Number(numbers[1]), Number(numbers[2])});
  if (offsetIs2D) numbers.erase(2);

  Component* anchor = type->make().release();
  object.Adopt(anchor);
  fieldValues_.clear();
  AddFieldValue(*side, written[0], position.location);
  // A field value only points to its JSON, so the numbers are moved to merged_. A local variable
  // would be gone when the bindings are resolved.
  AddFieldValue(*offset, merged_.emplace_back(std::move(numbers)), position.location);
  SetFields(*anchor);
}

// ---- components

void Builder::MakeComponent(Object& object, const ComponentPlan& plan, bool mayExist) {
  Component* component = nullptr;
  if (mayExist) {
    // The index counts only components of exactly this type, so 1 means the second of them. After
    // the match the counter is below zero, and no later component can match.
    int remaining = plan.index;
    for (Component* each : object.components())
      if (&each->GetComponentType() == plan.type && remaining-- == 0) component = each;
  }
  if (plan.removed) {
    if (component) Destroy(component);
    else AddFault(plan.definitions.back().location, {}, "there is no " + plan.type->name + " to take away");
    return;
  }
  if (!component) {
    component = plan.type->make().release();
    object.Adopt(component);
  }
  CollectFieldValues(plan, *component);
  SetFields(*component);
}

void Builder::CollectFieldValues(const ComponentPlan& plan, Component& component) {
  const ComponentType& type = *plan.type;
  fieldValues_.clear();
  const Json* style = nullptr;
  const SourceLocation* styleLocation = nullptr;
  for (const Definition& definition : plan.definitions) {
    if (!definition.value->is_object()) {
      if (const Field* field = FirstField(type)) AddFieldValue(*field, *definition.value, definition.location);
      else AddFault(definition.location, type.name, "it has no fields; write {}");
      continue;
    }
    for (const auto& [name, value] : definition.value->get_ref<const Json::object_t&>()) {
      const Field* field = type.FindField(name);
      // Any component can be switched with "enabled", without declaring it. A type that has its
      // own field of that name gets the value there instead.
      if (name == "enabled" && !field) {
        if (value.is_boolean()) component.SetEnabled(Bool(value));
        else AddFault(definition.location, type.name + ".enabled", "true or false is needed");
        continue;
      }
      // If several definitions name a style, the last one counts. A type with a text field named
      // "style" also gets the name as that field's value.
      if (name == "style" && value.is_string() && (!field || *field->kind->type == typeid(std::string))) {
        style = &value;
        styleLocation = definition.location;
        if (!field) continue;
      }
      if (field) {
        AddFieldValue(*field, value, definition.location);
        continue;
      }
      std::vector<std::string_view> names{"enabled"};
      for (const Field& each : type.fields()) names.push_back(each.name);
      AddFault(definition.location, type.name, "it has no field \"" + name + "\"" + SuggestName(name, names));
    }
  }
  // The style comes after all definitions because it only fills the fields that they leave open. A
  // field that a later definition has set to null counts as open again, unless it is a reference.
  if (!style || String(*style).empty()) return;
  try {
    for (const auto& [name, value] : StyleOf(type, String(*style)).get_ref<const Json::object_t&>()) {
      const Field* field = type.FindField(name);
      if (!field)
        AddFault(styleLocation, type.name,
                 "its style \"" + String(*style) + "\" sets \"" + name + "\", which it doesn't have");
      else if (!HasFieldValue(*field)) AddFieldValue(*field, value, styleLocation);
    }
  } catch (const std::exception& error) {
    AddFault(styleLocation, type.name, error.what());
  }
}

void Builder::AddFieldValue(const Field& field, const Json& value, const SourceLocation* location) {
  const auto known = std::find_if(fieldValues_.begin(), fieldValues_.end(),
                                  [&](const FieldValue& each) { return each.field == &field; });
  // Null takes back what earlier definitions wrote, so the field isn't touched when the component
  // is read. For a reference, null is a value of its own and is kept; otherwise the target would
  // be searched by the field's name.
  if (value.is_null() && !field.kind->reference) {
    if (known != fieldValues_.end()) fieldValues_.erase(known);
    return;
  }
  if (known == fieldValues_.end()) {
    fieldValues_.push_back({&field, &value, location});
    return;
  }
  // Two objects are merged: {"x": 1, "y": 2} followed by {"y": 5} gives {"x": 1, "y": 5}. Anything
  // else is replaced as a whole. Either way, faults are then reported at the later location.
  const bool both = value.is_object() && known->value->is_object();
  *known = {&field, both ? &merged_.emplace_back(Merged(*known->value, value)) : &value, location};
}

bool Builder::HasFieldValue(const Field& field) const {
  return std::any_of(fieldValues_.begin(), fieldValues_.end(),
                     [&](const FieldValue& each) { return each.field == &field; });
}

void Builder::SetFields(Component& component) {
  // Report and MakePending read component_ and currentValue_, so both must be set before a field
  // is read.
  component_ = &component;
  for (const FieldValue& each : fieldValues_) {
    currentValue_ = &each;
    JsonReader reader(*each.value, this);
    const std::size_t pendingBefore = pending_.size();
    try {
      each.field->kind->read(reader, each.field->AddressIn(static_cast<void*>(&component)));
    } catch (const std::exception& error) {
      pending_.resize(pendingBefore);  // they may point into a list that was never finished
      Report(reader, error.what());
    }
  }
  const ComponentType& type = component.GetComponentType();
  // References that content doesn't mention are queued without JSON, which makes Resolve search by
  // the field's name. For a list, the kind is that of its elements.
  for (const Field& field : type.fields()) {
    const bool list = field.kind->element && field.kind->element->reference;
    if (!list && !field.kind->reference) continue;
    if (HasFieldValue(field)) continue;
    PendingBinding pending;
    pending.kind = list ? field.kind->element->reference : field.kind->reference;
    pending.value = field.AddressIn(static_cast<void*>(&component));
    pending.component = &component;
    pending.field = &field;
    pending.location = location_;
    pending_.push_back(std::move(pending));
  }
}

void Builder::Report(const JsonReader& at, const std::string& fault) {
  // A path that begins with an index follows the field's name directly, as in "Door.cells[2]". A
  // member gets a dot, as in "Door.offer.price".
  const std::string path = at.Path();
  AddFault(currentValue_->location,
           component_->GetComponentType().name + "." + currentValue_->field->name +
               (path.empty() || path[0] == '[' ? "" : ".") + path,
           fault);
}

// ---- references and actions

Builder::PendingBinding Builder::MakePending(const JsonReader& at, void* value) const {
  PendingBinding pending;
  pending.value = value;
  pending.component = component_;
  // Only the address is kept, so the JSON must live until Resolve has run, long after the reader
  // is gone.
  pending.json = &at.value();
  pending.field = currentValue_->field;
  pending.location = currentValue_->location;
  return pending;
}

void Builder::BindReference(const JsonReader& at, const ReferenceKind& kind, void* reference) {
  pending_.push_back(MakePending(at, reference));
  pending_.back().kind = &kind;
}

// The kind stays unset, and that is how Resolve tells actions from references.
void Builder::BindActions(const JsonReader& at, ActionList& actions) { pending_.push_back(MakePending(at, &actions)); }

}  // namespace play

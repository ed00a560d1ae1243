/*
 * Keeps the registry of component classes and converts field values between content and memory.
 * Each ComponentType enters itself in one shared map while it is constructed, and the lookups by
 * name read that map. To read a record, ReadRecord matches the names in the content to a list of
 * fields, finds each member by its offset and calls the ReadField overload held in its FieldKind;
 * WriteRecord does the reverse. Wrong content is reported as a FieldError, and the reader's two
 * handlers decide whether that ends the reading.
 */
#include "engine/core/fields.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>

#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/core/suggest_name.h"

namespace play {

// ---- classes of components

namespace {

// Made on first use, because static objects in different .cpp files are constructed in no fixed
// order. The map is never deleted, so lookups still work while static objects are being destroyed.
std::map<std::string, const ComponentType*, std::less<>>& TypesByName() {
  static auto& types = *new std::map<std::string, const ComponentType*, std::less<>>();
  return types;
}

}  // namespace

ComponentType::ComponentType(std::string name, const std::type_info& type, std::unique_ptr<Component> (*make)(),
                             const std::vector<Field>& (*fields)(), std::vector<Action> actions,
                             unsigned overriddenCallbacks, const ComponentType* (*base)())
    : name(std::move(name)),
      type(&type),
      make(make),
      fields(fields),
      actions(std::move(actions)),
      overriddenCallbacks(overriddenCallbacks),
      base(base) {
  // `this->name` is needed here, since the parameter of the same name has been moved from. The map
  // keeps the pointer and nothing takes it out again, so a ComponentType must last until the
  // process ends.
  if (TypesByName().try_emplace(this->name, this).second) return;
  // Content couldn't say which of the two it means. This runs before main, where nobody could catch an exception.
  std::fprintf(stderr, "Two classes of components are called %s: rename one of them.\n", this->name.c_str());
  std::abort();
}

const ComponentType* ComponentType::Find(std::string_view name) {
  const auto found = TypesByName().find(name);
  return found == TypesByName().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> ComponentType::All() {
  std::vector<const ComponentType*> all;
  for (const auto& [name, type] : TypesByName()) all.push_back(type);
  return all;
}

// Fields of base classes come first in the list, so if a derived class repeats a name, the field
// of the base class is found.
const Field* ComponentType::FindField(std::string_view fieldName) const {
  for (const Field& field : fields())
    if (field.name == fieldName) return &field;
  return nullptr;
}

// A class's own actions come first, so they hide those of the same name in its base classes.
const Action* ComponentType::FindAction(std::string_view actionName) const {
  for (const Action& action : actions)
    if (action.name == actionName) return &action;
  return nullptr;
}

// Component itself isn't part of this chain: base() returns null for a class that derives from it
// directly.
bool ComponentType::Is(std::string_view other) const {
  for (const ComponentType* each = this; each; each = each->base())
    if (each->name == other) return true;
  return false;
}

std::string FieldName(std::string_view member) {
  // Removes one underscore at most: "speed_" gives "speed", but "speed__" gives "speed_".
  if (member.ends_with('_')) member.remove_suffix(1);
  return std::string(member);
}

void FieldReader::OnUnknownMember(std::string_view name, const std::vector<Field>& known) {
  std::vector<std::string_view> names;
  for (const Field& field : known) names.push_back(field.name);
  throw FieldError("there is no field \"" + std::string(name) + "\"" + SuggestName(name, names));
}
void FieldReader::OnWrongValue(const FieldError& error) { throw error; }

void ThrowNoMember(std::string_view name, const Enumeration& enumeration, const std::string& type) {
  std::vector<std::string_view> names;
  for (const Enumeration::Member& member : enumeration.members()) names.push_back(member.name);
  throw FieldError("\"" + std::string(name) + "\" is no " + type + SuggestName(name, names));
}

// ---- plain values

namespace {

template <int count, class Vector> void ReadVector(FieldReader& reader, Vector& value) {
  // The type is checked too, because a map also has a count. The exact count keeps `axis` within
  // the vector below.
  if (reader.valueType() != FieldReader::ValueType::List || reader.Count() != count)
    throw FieldError("a list of " + std::to_string(count) + " numbers is needed here");
  int axis = 0;
  reader.ForEach([&](std::string_view, FieldReader& element) { value[axis++] = static_cast<float>(element.Number()); });
}

template <int count, class Vector> void WriteVector(FieldWriter& writer, const Vector& value) {
  writer.BeginList();
  for (int axis = 0; axis < count; ++axis) writer.Number(value[axis]);
  writer.EndList();
}

}  // namespace

void ReadField(FieldReader& reader, bool& value) { value = reader.Bool(); }
void ReadField(FieldReader& reader, int& value) { value = WrapToInt(reader.Integer()); }
// 4294967295 wraps to -1, and the cast makes it 4294967295 again. A -1 in the content gives the
// same value.
void ReadField(FieldReader& reader, unsigned& value) { value = static_cast<unsigned>(WrapToInt(reader.Integer())); }
void ReadField(FieldReader& reader, std::int64_t& value) { value = reader.Integer(); }
void ReadField(FieldReader& reader, float& value) { value = static_cast<float>(reader.Number()); }
void ReadField(FieldReader& reader, double& value) { value = reader.Number(); }
void ReadField(FieldReader& reader, std::string& value) { value = reader.Text(); }
void ReadField(FieldReader& reader, glm::vec2& value) { ReadVector<2>(reader, value); }
void ReadField(FieldReader& reader, glm::vec3& value) { ReadVector<3>(reader, value); }
void ReadField(FieldReader& reader, glm::vec4& value) {
  if (reader.valueType() == FieldReader::ValueType::Text) value = reader.Color();
  else ReadVector<4>(reader, value);
}
void ReadField(FieldReader& reader, glm::quat& value) {
  // The angles go into a local first, so a wrong value leaves the old rotation untouched.
  glm::vec3 degrees{0};
  ReadVector<3>(reader, degrees);
  value = Euler(degrees);
}
void ReadField(FieldReader& reader, ActionList& value) { reader.BindActions(value); }

void WriteField(FieldWriter& writer, bool value) { writer.Bool(value); }
void WriteField(FieldWriter& writer, int value) { writer.Integer(value); }
void WriteField(FieldWriter& writer, unsigned value) { writer.Integer(value); }
void WriteField(FieldWriter& writer, std::int64_t value) { writer.Integer(value); }
void WriteField(FieldWriter& writer, float value) { writer.Number(value); }
void WriteField(FieldWriter& writer, double value) { writer.Number(value); }
void WriteField(FieldWriter& writer, const std::string& value) { writer.Text(value); }
void WriteField(FieldWriter& writer, const glm::vec2& value) { WriteVector<2>(writer, value); }
void WriteField(FieldWriter& writer, const glm::vec3& value) { WriteVector<3>(writer, value); }
// A colour that was read from text is written as four numbers; its name isn't kept.
void WriteField(FieldWriter& writer, const glm::vec4& value) { WriteVector<4>(writer, value); }
void WriteField(FieldWriter& writer, const glm::quat& value) { WriteVector<3>(writer, EulerDegrees(value)); }
void WriteField(FieldWriter& writer, const ActionList& value) { WriteField(writer, value.texts); }

// `record` must be the address from which the offsets were measured: for a component, its
// Component part, which needn't be where the derived object begins. Fields that the content
// doesn't mention keep their values.
void ReadRecord(FieldReader& reader, void* record, const std::vector<Field>& fields) {
  if (reader.valueType() != FieldReader::ValueType::Map) throw FieldError("named values are needed here");
  reader.ForEach([&](std::string_view name, FieldReader& value) {
    const auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& each) { return each.name == name; });
    if (field == fields.end()) return value.OnUnknownMember(name, fields);
    try {
      field->kind->read(value, field->AddressIn(record));
    } catch (const FieldError& error) {
      // The innermost record handles the error first. If the handler throws, the error goes on to
      // the enclosing record; if it returns, the next member is read.
      value.OnWrongValue(error);
    }
  });
}

// Writes all listed fields, even those that still have their default values.
void WriteRecord(FieldWriter& writer, const void* record, const std::vector<Field>& fields) {
  writer.BeginMap();
  for (const Field& field : fields) {
    writer.Name(field.name);
    field.kind->write(writer, field.AddressIn(record));
  }
  writer.EndMap();
}

}  // namespace play

#pragma once

// Each component's .cpp includes this file and has this line, which registers the component's authored fields and its
// actions:
//   DEFINE(Lift)
// Loading, copying and checking all use the same list of fields. For a new type of field, declare two functions next to
// that type:
//   void ReadField(FieldReader&, KeyCurve&);  void WriteField(FieldWriter&, const KeyCurve&);

#include <array>
#include <concepts>
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <variant>
#include <vector>

#include "engine/core/action_list.h"
#include "engine/core/enumeration.h"
#include "engine/core/object.h"
#include "engine/core/ordered_map.h"

namespace play {

struct Field;
struct FieldKind;

/// How to set a reference field to the object that content names.
struct ReferenceKind {
  std::string type;  // the class that it refers to, for messages
  bool optional = false;
  bool (*set)(void* reference, Object* target, bool belowToo) = nullptr;  // returns false if the target has no `type`
  RefTarget* (*get)(const void* reference) = nullptr;
};

/// Thrown by a reader if the content has a value that the field can't take.
class FieldError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Reads one value of the content.
class FieldReader {
 public:
  enum class ValueType { Null, Bool, Integer, Number, Text, List, Map };
  using ElementVisitor = std::function<void(std::string_view name, FieldReader& value)>;

  virtual ~FieldReader() = default;
  virtual ValueType valueType() const = 0;
  virtual bool Bool() = 0;             // these four throw FieldError if the content has another type of value
  virtual std::int64_t Integer() = 0;  // a whole number, as written
  virtual double Number() = 0;
  virtual std::string Text() = 0;
  virtual std::size_t Count() = 0;                        // of a list or map
  virtual void ForEach(const ElementVisitor& visit) = 0;  // of a list (names are empty) or map, in order
  // These two take effect once all objects exist.
  virtual void BindReference(const ReferenceKind& kind, void* reference) = 0;
  virtual void BindActions(ActionList& actions) = 0;
  virtual glm::vec4 Color() = 0;  // "FF8800", "FF880080" or the name of a palette colour

  // Called for a member of a record that doesn't exist or has a wrong value. By default they throw. An override that
  // returns lets the reader go on with the next member.
  virtual void OnUnknownMember(std::string_view name, const std::vector<Field>& known);
  virtual void OnWrongValue(const FieldError& error);
};

class FieldWriter {
 public:
  virtual ~FieldWriter() = default;
  virtual void Null() = 0;
  virtual void Bool(bool value) = 0;
  virtual void Integer(std::int64_t value) = 0;
  virtual void Number(double value) = 0;
  virtual void Number(float value) = 0;
  virtual void Text(std::string_view value) = 0;
  virtual void Member(std::string_view name, int /*value*/) { Text(name); }  // a member of an enumeration
  virtual void BeginList() = 0;
  virtual void EndList() = 0;
  virtual void BeginMap() = 0;
  virtual void Name(std::string_view name) = 0;  // of the next value in the map
  virtual void EndMap() = 0;
};

/// One authored field of a component class or record.
struct Field {
  std::string name;  // without a trailing underscore
  const FieldKind* kind = nullptr;
  std::ptrdiff_t offset = 0;  // in bytes, from the beginning of the component or record
  /// It is the first field that the class itself lists. Content can set it with a plain value:  "Label": "OK"
  bool isFirst = false;

  void* AddressIn(void* owner) const { return static_cast<char*>(owner) + offset; }
  const void* AddressIn(const void* owner) const { return static_cast<const char*>(owner) + offset; }
};

/// Describes a type of field: how to copy, read and write its values.
struct FieldKind {
  const std::type_info* type = nullptr;
  void (*copy)(void* to, const void* from) = nullptr;  // references to copied objects then refer to the copies
  void (*read)(FieldReader& reader, void* value) = nullptr;
  void (*write)(FieldWriter& writer, const void* value) = nullptr;
  const ReferenceKind* reference = nullptr;         // only for a Ref or OptionalRef
  const std::type_info* asset = nullptr;            // only for an Asset: the type that it holds
  const std::vector<Field>& (*fields)() = nullptr;  // only for a record
  const FieldKind* element = nullptr;               // only for a list, as are the three functions below
  std::size_t (*count)(const void* list) = nullptr;
  void* (*at)(void* list, std::size_t index) = nullptr;
  void (*resize)(void* list, std::size_t count) = nullptr;

  template <class T> T* As(void* value) const { return *type == typeid(T) ? static_cast<T*>(value) : nullptr; }
};
template <class T> const FieldKind& KindOf();

/// Describes a component class: how to make a component, its authored fields, and the actions that content can call.
struct ComponentType {
  std::string name;
  const std::type_info* type = nullptr;
  std::unique_ptr<Component> (*make)() = nullptr;   // null for an abstract class
  const std::vector<Field>& (*fields)() = nullptr;  // those of its base classes come first
  std::vector<Action> actions;                      // its own come before those of its base classes
  unsigned overriddenCallbacks = 0;                 // as CallbackBits
  const ComponentType* (*base)() = nullptr;         // returns its base class, or null if that is Component

  const Field* FindField(std::string_view fieldName) const;
  const Action* FindAction(std::string_view actionName) const;
  bool Is(std::string_view name) const;  // true for that class and for all that derive from it

  static const ComponentType* Find(std::string_view name);
  static std::vector<const ComponentType*> All();  // sorted by name
  ComponentType(std::string name, const std::type_info& type, std::unique_ptr<Component> (*make)(),
                const std::vector<Field>& (*fields)(), std::vector<Action> actions, unsigned overriddenCallbacks,
                const ComponentType* (*base)());
  ComponentType(const ComponentType&) = delete;
};

/// While a tree of objects is being copied, this finds the copy of each object and component. So references between the
/// copied objects can be made to refer to the copies.
struct CopyMap {
  static RefTarget* Of(const RefTarget* original) { return original ? original->copy_ : nullptr; }
  static void Set(const RefTarget& original, RefTarget* copy) { original.copy_ = copy; }
};

// ---- copying

template <class T>
concept IsRecord = requires { typename T::RecordOf; };
template <class T>
concept HasRebind = requires(T& value) { value.Rebind(); };

template <class T> void Rebind(T&) {}
template <class T> void Rebind(Ref<T>& reference) {
  if (RefTarget* copy = CopyMap::Of(dynamic_cast<const RefTarget*>(reference.get())))
    reference = Ref<T>(dynamic_cast<T*>(copy));
}
template <class T> void Rebind(OptionalRef<T>& reference) { Rebind(static_cast<Ref<T>&>(reference)); }
template <HasRebind T> void Rebind(T& value) { value.Rebind(); }
template <class T> void Rebind(std::vector<T>& list);
template <class K, class V> void Rebind(OrderedMap<K, V>& map);
template <IsRecord T> void Rebind(T& record) {
  record.VisitFields([](const char*, auto& field) { Rebind(field); });
}
template <class T> void Rebind(std::vector<T>& list) {
  if constexpr (!std::is_same_v<T, bool>)
    for (T& each : list) Rebind(each);
}
template <class K, class V> void Rebind(OrderedMap<K, V>& map) {
  for (auto& entry : map) Rebind(entry.second);
}

// ---- reading and writing

void ReadField(FieldReader& reader, bool& value);
void ReadField(FieldReader& reader, int& value);  // a whole number, of which the low 32 bits are kept
void ReadField(FieldReader& reader, unsigned& value);
void ReadField(FieldReader& reader, std::int64_t& value);
void ReadField(FieldReader& reader, float& value);
void ReadField(FieldReader& reader, double& value);
void ReadField(FieldReader& reader, std::string& value);
void ReadField(FieldReader& reader, glm::vec2& value);
void ReadField(FieldReader& reader, glm::vec3& value);
void ReadField(FieldReader& reader, glm::vec4& value);  // four numbers or a colour
void ReadField(FieldReader& reader, glm::quat& value);  // three angles, in degrees
void ReadField(FieldReader& reader, ActionList& value);
void WriteField(FieldWriter& writer, bool value);
void WriteField(FieldWriter& writer, int value);
void WriteField(FieldWriter& writer, unsigned value);
void WriteField(FieldWriter& writer, std::int64_t value);
void WriteField(FieldWriter& writer, float value);
void WriteField(FieldWriter& writer, double value);
void WriteField(FieldWriter& writer, const std::string& value);
void WriteField(FieldWriter& writer, const glm::vec2& value);
void WriteField(FieldWriter& writer, const glm::vec3& value);
void WriteField(FieldWriter& writer, const glm::vec4& value);
void WriteField(FieldWriter& writer, const glm::quat& value);
void WriteField(FieldWriter& writer, const ActionList& value);
void ReadRecord(FieldReader& reader, void* record, const std::vector<Field>& fields);
void WriteRecord(FieldWriter& writer, const void* record, const std::vector<Field>& fields);

[[noreturn]] void ThrowNoMember(std::string_view name, const Enumeration& enumeration, const std::string& type);
template <Enumerated E> void ReadField(FieldReader& reader, E& value) {
  if (reader.valueType() != FieldReader::ValueType::Text) {
    value = static_cast<E>(reader.Integer());
    return;
  }
  const std::string name = reader.Text();
  std::optional<E> found = FromNameOrNumber<E>(name);
  if (!found) found = FromNameIgnoringCase<E>(name);  // layouts write "topRight" for TopRight
  if (!found) ThrowNoMember(name, EnumerationOf<E>(), TypeName<E>());
  value = *found;
}
template <Enumerated E> void WriteField(FieldWriter& writer, E value) {
  writer.Member(ToString(value), static_cast<int>(value));
}

template <class T, bool optional> const ReferenceKind& ReferenceKindOf() {
  static const ReferenceKind kind{TypeName<T>(), optional,
                                  [](void* reference, Object* target, bool belowToo) {
                                    T* found = nullptr;
                                    if constexpr (std::is_same_v<T, Object>) found = target;
                                    else if (target) found = belowToo ? target->GetBelow<T>(true) : target->Get<T>();
                                    *static_cast<Ref<T>*>(reference) = Ref<T>(found);
                                    return found != nullptr;
                                  },
                                  [](const void* reference) {
                                    T* target = static_cast<const Ref<T>*>(reference)->get();
                                    return dynamic_cast<RefTarget*>(target);
                                  }};
  return kind;
}
template <class T> void ReadField(FieldReader& reader, Ref<T>& value) {
  reader.BindReference(ReferenceKindOf<T, false>(), &value);
}
template <class T> void ReadField(FieldReader& reader, OptionalRef<T>& value) {
  reader.BindReference(ReferenceKindOf<T, true>(), static_cast<Ref<T>*>(&value));
}
template <class T> void WriteField(FieldWriter& writer, const Ref<T>& value) {
  const auto* target = dynamic_cast<const RefTarget*>(value.get());
  if (target) writer.Text(target->Path());
  else writer.Null();
}
template <class T> void WriteField(FieldWriter& writer, const OptionalRef<T>& value) {
  WriteField(writer, static_cast<const Ref<T>&>(value));
}

template <class T> void ReadField(FieldReader& reader, std::vector<T>& list) {
  if (reader.valueType() != FieldReader::ValueType::List) throw FieldError("a list is needed here");
  std::vector<T> values(reader.Count());  // at its final size from the start, since references are set later
  std::size_t index = 0;
  reader.ForEach([&](std::string_view, FieldReader& element) {
    if constexpr (std::is_same_v<T, bool>) values[index++] = element.Bool();
    else ReadField(element, values[index++]);
  });
  list = std::move(values);
}
template <class T> void WriteField(FieldWriter& writer, const std::vector<T>& list) {
  writer.BeginList();
  for (const auto& each : list) WriteField(writer, each);
  writer.EndList();
}
template <class T, std::size_t N> void ReadField(FieldReader& reader, std::array<T, N>& list) {
  if (reader.Count() != N) throw FieldError(std::to_string(N) + " values are needed here");
  std::size_t index = 0;
  reader.ForEach([&](std::string_view, FieldReader& element) { ReadField(element, list[index++]); });
}
template <class T, std::size_t N> void WriteField(FieldWriter& writer, const std::array<T, N>& list) {
  writer.BeginList();
  for (const T& each : list) WriteField(writer, each);
  writer.EndList();
}

/// Turns the name of a JSON member into the key of a map: a text, a whole number or a member of an enumeration.
template <class K> K ReadKey(std::string_view name) {
  if constexpr (std::is_enum_v<K>) {
    const std::optional<K> key = FromNameOrNumber<K>(name);
    if (!key) throw FieldError("\"" + std::string(name) + "\" is no " + TypeName<K>());
    return *key;
  } else if constexpr (std::is_integral_v<K>) {
    return static_cast<K>(std::stoll(std::string(name)));
  } else {
    return K(name);
  }
}
template <class K> std::string WriteKey(const K& key) {
  if constexpr (std::is_enum_v<K>) return ToString(key);
  else if constexpr (std::is_integral_v<K>) return std::to_string(key);
  else return std::string(key);
}
template <class K, class V> void ReadField(FieldReader& reader, OrderedMap<K, V>& map) {
  if (reader.valueType() != FieldReader::ValueType::Map) throw FieldError("named values are needed here");
  OrderedMap<K, V> values;
  // All keys first: if one is wrong, no reference in an entry has been bound yet.
  reader.ForEach([&](std::string_view name, FieldReader&) { values[ReadKey<K>(name)]; });
  reader.ForEach([&](std::string_view name, FieldReader& element) { ReadField(element, values[ReadKey<K>(name)]); });
  map = std::move(values);
}
template <class K, class V> void WriteField(FieldWriter& writer, const OrderedMap<K, V>& map) {
  writer.BeginMap();
  for (const auto& [key, value] : map) {
    writer.Name(WriteKey(key));
    WriteField(writer, value);
  }
  writer.EndMap();
}

/// The fields of a record or component class. Their offsets are measured on a sample that is made just for this.
template <class T> const std::vector<Field>& FieldsOf();
template <IsRecord T> void ReadField(FieldReader& reader, T& record) { ReadRecord(reader, &record, FieldsOf<T>()); }
template <IsRecord T> void WriteField(FieldWriter& writer, const T& record) {
  WriteRecord(writer, &record, FieldsOf<T>());
}

// ---- lists of fields and actions

std::string FieldName(std::string_view member);  // without its trailing underscore

template <class T> struct ListElement {
  using type = void;
};
template <class T> struct ListElement<std::vector<T>> {
  using type = T;
};
template <> struct ListElement<std::vector<bool>> {
  using type = void;
};
template <class T> struct ReferenceTarget {
  using type = void;
  static constexpr bool optional = false;
};
template <class T> struct ReferenceTarget<Ref<T>> {
  using type = T;
  static constexpr bool optional = false;
};
template <class T> struct ReferenceTarget<OptionalRef<T>> {
  using type = T;
  static constexpr bool optional = true;
};

template <class T> const FieldKind& KindOf() {
  static const FieldKind kind = [] {
    FieldKind made;
    made.type = &typeid(T);
    made.copy = [](void* to, const void* from) {
      *static_cast<T*>(to) = *static_cast<const T*>(from);
      Rebind(*static_cast<T*>(to));
    };
    made.read = [](FieldReader& reader, void* value) { ReadField(reader, *static_cast<T*>(value)); };
    made.write = [](FieldWriter& writer, const void* value) { WriteField(writer, *static_cast<const T*>(value)); };
    if constexpr (IsRecord<T>) made.fields = &FieldsOf<T>;
    if constexpr (requires { typename T::AssetOf; }) made.asset = &typeid(typename T::AssetOf);
    using Element = typename ListElement<T>::type;
    if constexpr (!std::is_void_v<Element>) {
      made.element = &KindOf<Element>();
      made.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
      made.at = [](void* list, std::size_t index) -> void* { return &static_cast<T*>(list)->at(index); };
      made.resize = [](void* list, std::size_t count) { static_cast<T*>(list)->resize(count); };
    }
    using Target = typename ReferenceTarget<T>::type;
    if constexpr (!std::is_void_v<Target>) made.reference = &ReferenceKindOf<Target, ReferenceTarget<T>::optional>();
    return made;
  }();
  return kind;
}

/// Collects the fields that VisitFields lists, with their offsets from `begin`.
struct FieldCollector {
  std::vector<Field>& fields;
  const void* begin;
  template <class T> void operator()(const char* name, T& field) const {
    fields.push_back(
        {FieldName(name), &KindOf<T>(), reinterpret_cast<const char*>(&field) - static_cast<const char*>(begin)});
  }
};

inline std::type_identity<Component> NearestComponentBase(const Component*, const Component*) { return {}; }
template <class T>
using BaseOf =
    typename decltype(NearestComponentBase(static_cast<const T*>(nullptr), static_cast<const T*>(nullptr)))::type;

template <class T, class Top> void CollectFields(Top& sample, const FieldCollector& collector) {
  if constexpr (!std::is_same_v<T, Component>) {
    CollectFields<BaseOf<T>>(sample, collector);
    const std::size_t begin = collector.fields.size();
    static_cast<T&>(sample).T::VisitFields(collector);
    for (std::size_t i = 0; collector.fields.size() > begin && i <= begin; ++i)
      collector.fields[i].isFirst = i == begin;
  }
}
template <class T> const std::vector<Field>& FieldsOf() {
  static const std::vector<Field> fields = [] {
    std::vector<Field> collected;
    if constexpr (std::is_base_of_v<Component, T>) {
      if constexpr (!std::is_abstract_v<T>) {
        T sample;
        CollectFields<T>(sample, {collected, static_cast<const Component*>(&sample)});
      }
    } else {
      T sample{};
      sample.VisitFields(FieldCollector{collected, &sample});
    }
    return collected;
  }();
  return fields;
}

template <class T> void CollectActions(std::vector<Action>& actions) {
  if constexpr (!std::is_same_v<T, Component>) {
    if constexpr (std::is_same_v<typename T::ActionsOf, T>)
      T::VisitActions([&]<auto method>(const char* name) { actions.push_back(MakeAction<T, method>(name)); });
    CollectActions<BaseOf<T>>(actions);
  }
}
template <class T> std::vector<Action> AllActionsOf() {
  std::vector<Action> actions;
  CollectActions<T>(actions);
  return actions;
}
template <class T> const ComponentType* BaseTypeOf() {
  if constexpr (std::is_same_v<BaseOf<T>, Component>) return nullptr;
  else return &BaseOf<T>::componentType;
}
template <class T> std::unique_ptr<Component> MakeComponent() {
  if constexpr (std::is_abstract_v<T>) return nullptr;
  else return std::make_unique<T>();
}

}  // namespace play

/// Write this once in the .cpp of each class that has COMPONENT.
#define DEFINE(Type)                                                                                             \
  const ::play::ComponentType Type::componentType(                                                               \
      ::play::TypeName<Type>(), typeid(Type), std::is_abstract_v<Type> ? nullptr : &::play::MakeComponent<Type>, \
      &::play::FieldsOf<Type>, ::play::AllActionsOf<Type>(), Type::OverriddenCallbacks(), &::play::BaseTypeOf<Type>);

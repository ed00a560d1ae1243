/*
 * Connects the field system's reader and writer interfaces to Json. ForEach makes a JsonReader for
 * each nested value, which points to the reader it came from; that chain gives the path for error
 * messages, so a reader has to outlive those made from it. With a Context, wrong values are
 * reported to it; without one, they are thrown with their path. Writing fills the tree in place
 * and keeps a stack of the lists and maps that are still open.
 */
#include "engine/content/json_fields.h"

#include <nlohmann/json.hpp>

#include "engine/content/styles.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// Calls `take`, and turns a JsonError into a FieldError.
template <class Take> auto WithFieldErrors(Take take) {
  try {
    return take();
  } catch (const JsonError& error) {
    throw FieldError(error.what());
  }
}

/// A FieldError whose text already says where the fault is.
class LocatedError : public FieldError {
 public:
  using FieldError::FieldError;
};

}  // namespace

// Builds "prizes[2].type" from the outside in: the outermost reader gives an empty path, `prizes`
// follows without a dot, the list element has no name and adds "[2]", and `type` adds ".type".
std::string JsonReader::Path() const {
  if (!above_) return {};
  std::string path = above_->Path();
  if (name_.empty()) return path + "[" + std::to_string(index_) + "]";
  return path + (path.empty() ? "" : ".") + std::string(name_);
}

FieldReader::ValueType JsonReader::valueType() const {
  switch (value_.type()) {
    case Json::value_t::boolean: return ValueType::Bool;
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned: return ValueType::Integer;
    case Json::value_t::number_float: return ValueType::Number;
    case Json::value_t::string: return ValueType::Text;
    case Json::value_t::array: return ValueType::List;
    case Json::value_t::object: return ValueType::Map;
    default: return ValueType::Null;
  }
}

bool JsonReader::Bool() {
  // The qualifier is needed: inside the class, plain Bool would mean this method itself. The same
  // goes for Number.
  return WithFieldErrors([&] { return play::Bool(value_); });
}
std::int64_t JsonReader::Integer() {
  return WithFieldErrors([&] { return Long(value_); });
}
double JsonReader::Number() {
  return WithFieldErrors([&] { return play::Number(value_); });
}
std::string JsonReader::Text() {
  return WithFieldErrors([&] { return String(value_); });
}

std::size_t JsonReader::Count() {
  // Objects pass too and count their members. The check comes first because size() of a Json text
  // or number is 1, not an error.
  if (!value_.is_structured()) throw FieldError("a list is needed, not " + ToJsonText(value_));
  return value_.size();
}

void JsonReader::ForEach(const ElementVisitor& visit) {
  if (value_.is_object()) {
    for (const auto& [name, value] : value_.get_ref<const Json::object_t&>()) {
      // The readers made here live only during the call, so `visit` must not keep a pointer to
      // them. They take over the Context of this reader.
      JsonReader member(value, *this, name);
      visit(name, member);
    }
  } else if (value_.is_array()) {
    std::size_t index = 0;
    for (const Json& value : value_) {
      JsonReader element(value, *this, {}, index++);
      visit({}, element);
    }
  } else {
    throw FieldError("a list is needed, not " + ToJsonText(value_));
  }
}

void JsonReader::BindReference(const ReferenceKind& kind, void* reference) {
  if (!context_) throw FieldError("a reference to an object can't be read here");
  context_->BindReference(*this, kind, reference);
}
void JsonReader::BindActions(ActionList& actions) {
  if (!context_) throw FieldError("actions can't be bound here");
  context_->BindActions(*this, actions);
}

glm::vec4 JsonReader::Color() {
  const std::string name = Text();
  if (const std::optional<glm::vec4> color = FindColor(name)) return *color;
  throw FieldError("\"" + name +
                   "\" isn't a colour: write six or eight hexadecimal digits, or the name of a colour in the palette" +
                   SuggestColor(name));
}

void JsonReader::OnUnknownMember(std::string_view name, const std::vector<Field>& known) {
  if (!context_) return;  // data of another version may have more members
  try {
    FieldReader::OnUnknownMember(name, known);
  } catch (const FieldError& error) {
    // The fault is reported at the enclosing reader, so with a Context this has to be called on a
    // reader that has one above it.
    context_->Report(*above_, error.what());
  }
}

void JsonReader::OnWrongValue(const FieldError& error) {
  if (context_) return context_->Report(*this, error.what());
  // An error that already has its path passes on unchanged. Adding the path of an outer value as
  // well would give "prizes: prizes[2].type: …".
  if (const auto* located = dynamic_cast<const LocatedError*>(&error)) throw LocatedError(*located);
  throw LocatedError(Path() + ": " + error.what());
}

// ---- writing

Json& JsonWriter::NextValue() {
  // The constructor and Name set next_ for one value only; after that, values are appended to the
  // innermost open list. In a map, Name therefore has to come before each value.
  if (next_) return *std::exchange(next_, nullptr);
  open_.back()->push_back(nullptr);
  return open_.back()->back();
}

void JsonWriter::Null() { NextValue() = nullptr; }
void JsonWriter::Bool(bool value) { NextValue() = value; }
void JsonWriter::Integer(std::int64_t value) { NextValue() = value; }
void JsonWriter::Number(double value) { NextValue() = value; }
void JsonWriter::Number(float value) {
  // Widening the float directly would turn its rounding error into extra digits. The way through
  // text avoids that; direct widening remains for text that ParseDouble can't read.
  NextValue() = ParseDouble(play::ToString(value)).value_or(value);
}  // 0.1, not 0.10000000149
void JsonWriter::Text(std::string_view value) { NextValue() = value; }
void JsonWriter::Member(std::string_view name, int value) {
  if (membersAsNumbers_) NextValue() = value;
  else NextValue() = name;
}
void JsonWriter::BeginList() {
  Json& list = NextValue() = Json::array();
  // The pointer stays good while the list is open, because nothing is added to the containers
  // around it before EndList.
  open_.push_back(&list);
}
void JsonWriter::BeginMap() {
  Json& map = NextValue() = Json::object();
  open_.push_back(&map);
}
// Creates the member at once, as null, or takes the existing one of that name, whose value is then
// overwritten.
void JsonWriter::Name(std::string_view name) { next_ = &(*open_.back())[std::string(name)]; }

}  // namespace play

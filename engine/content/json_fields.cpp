#include "engine/content/json_fields.h"

#include <nlohmann/json.hpp>

#include "engine/content/styles.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// Calls `take`, and turns a JsonError into a FieldError.
template <class Take> auto Taken(Take take) {
  try {
    return take();
  } catch (const JsonError& error) {
    throw FieldError(error.what());
  }
}

/// A FieldError whose text already names the place of the fault.
class PlacedError : public FieldError {
 public:
  using FieldError::FieldError;
};

}  // namespace

std::string JsonReader::Path() const {
  if (!above_) return {};
  std::string path = above_->Path();
  if (name_.empty()) return path + "[" + std::to_string(index_) + "]";
  return path + (path.empty() ? "" : ".") + std::string(name_);
}

FieldReader::Form JsonReader::form() const {
  switch (value_.type()) {
    case Json::value_t::boolean: return Form::Bool;
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned: return Form::Whole;
    case Json::value_t::number_float: return Form::Number;
    case Json::value_t::string: return Form::Text;
    case Json::value_t::array: return Form::List;
    case Json::value_t::object: return Form::Map;
    default: return Form::Null;
  }
}

bool JsonReader::Bool() {
  return Taken([&] { return play::Bool(value_); });
}
std::int64_t JsonReader::Whole() {
  return Taken([&] { return Long(value_); });
}
double JsonReader::Number() {
  return Taken([&] { return play::Number(value_); });
}
std::string JsonReader::Text() {
  return Taken([&] { return String(value_); });
}

std::size_t JsonReader::Count() {
  if (!value_.is_structured()) throw FieldError("a list is needed, not " + Written(value_));
  return value_.size();
}

void JsonReader::Each(const EachElement& visit) {
  if (value_.is_object()) {
    for (const auto& [name, value] : value_.get_ref<const Json::object_t&>()) {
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
    throw FieldError("a list is needed, not " + Written(value_));
  }
}

void JsonReader::Refer(const ReferenceKind& kind, void* reference) {
  if (!context_) throw FieldError("a reference to an object can't be read here");
  context_->Refer(*this, kind, reference);
}
void JsonReader::Bind(Calls& calls) {
  if (!context_) throw FieldError("operations can't be bound here");
  context_->Bind(*this, calls);
}

glm::vec4 JsonReader::Color() {
  const std::string name = Text();
  if (const std::optional<glm::vec4> color = FindColor(name)) return *color;
  throw FieldError("\"" + name +
                   "\" isn't a colour: write six or eight hexadecimal digits, or the name of a colour in the palette" +
                   NearestColor(name));
}

void JsonReader::Unknown(std::string_view name, const std::vector<Field>& known) {
  if (!context_) return;  // data of another version may have more members
  try {
    FieldReader::Unknown(name, known);
  } catch (const FieldError& error) {
    context_->Report(*above_, error.what());
  }
}

void JsonReader::Refuse(const FieldError& error) {
  if (context_) return context_->Report(*this, error.what());
  if (const auto* placed = dynamic_cast<const PlacedError*>(&error)) throw PlacedError(*placed);
  throw PlacedError(Path() + ": " + error.what());
}

// ---- writing

Json& JsonWriter::Place() {
  if (next_) return *std::exchange(next_, nullptr);
  open_.back()->push_back(nullptr);
  return open_.back()->back();
}

void JsonWriter::Null() { Place() = nullptr; }
void JsonWriter::Bool(bool value) { Place() = value; }
void JsonWriter::Whole(std::int64_t value) { Place() = value; }
void JsonWriter::Number(double value) { Place() = value; }
void JsonWriter::Number(float value) {
  Place() = ParseDouble(play::Text(value)).value_or(value);
}  // 0.1, not 0.10000000149
void JsonWriter::Text(std::string_view value) { Place() = value; }
void JsonWriter::Member(std::string_view name, int value) {
  if (membersAsNumbers_) Place() = value;
  else Place() = name;
}
void JsonWriter::BeginList() {
  Json& list = Place() = Json::array();
  open_.push_back(&list);
}
void JsonWriter::BeginMap() {
  Json& map = Place() = Json::object();
  open_.push_back(&map);
}
void JsonWriter::Name(std::string_view name) { next_ = &(*open_.back())[std::string(name)]; }

}  // namespace play

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/json.h"
#include "engine/core/fields.h"

namespace play {

/// Reads the values of fields from JSON. This class is for engine/content. Other code reads whole records instead
/// (engine/content/records.h).
class JsonReader final : public FieldReader {
 public:
  /// Handles what only the builder of a tree of objects can. Without a Context, references and actions are refused,
  /// and members that a record doesn't have are skipped.
  class Context {
   public:
    virtual void BindReference(const JsonReader& at, const ReferenceKind& kind, void* reference) = 0;
    virtual void BindActions(const JsonReader& at, ActionList& actions) = 0;
    virtual void Report(const JsonReader& at, const std::string& fault) = 0;

   protected:
    ~Context() = default;
  };

  explicit JsonReader(const Json& value, Context* context = nullptr) : value_(value), context_(context) {}
  JsonReader(const Json& value, const JsonReader& above, std::string_view name, std::size_t index = 0)
      : value_(value), context_(above.context_), above_(&above), name_(name), index_(index) {}

  const Json& value() const { return value_; }
  std::string Path() const;  // from the outermost value to this one: "prizes[2].type"

  ValueType valueType() const override;
  bool Bool() override;
  std::int64_t Integer() override;
  double Number() override;
  std::string Text() override;
  std::size_t Count() override;
  void ForEach(const ElementVisitor& visit) override;
  void BindReference(const ReferenceKind& kind, void* reference) override;
  void BindActions(ActionList& actions) override;
  glm::vec4 Color() override;
  void OnUnknownMember(std::string_view name, const std::vector<Field>& known) override;
  void OnWrongValue(const FieldError& error) override;

 private:
  const Json& value_;
  Context* context_ = nullptr;
  const JsonReader* above_ = nullptr;
  std::string_view name_;
  std::size_t index_ = 0;
};

class JsonWriter final : public FieldWriter {
 public:
  JsonWriter(Json& result, bool membersAsNumbers) : next_(&result), membersAsNumbers_(membersAsNumbers) {}

  void Null() override;
  void Bool(bool value) override;
  void Integer(std::int64_t value) override;
  void Number(double value) override;
  void Number(float value) override;
  void Text(std::string_view value) override;
  void Member(std::string_view name, int value) override;
  void BeginList() override;
  void EndList() override { open_.pop_back(); }
  void BeginMap() override;
  void Name(std::string_view name) override;
  void EndMap() override { open_.pop_back(); }

 private:
  Json& NextValue();
  Json* next_;  // where to write the next value; null: at the end of the open list
  std::vector<Json*> open_;
  bool membersAsNumbers_;
};

}  // namespace play

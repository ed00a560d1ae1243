#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/content/json_fields.h"
#include "engine/content/plan.h"
#include "engine/core/fields.h"

namespace play {

/// Makes the objects of a plan on the main thread, a few at a time. Once all objects exist, it sets the references
/// between them.
class Builder final : JsonReader::Context {
 public:
  explicit Builder(std::shared_ptr<const Plan> plan);
  ~Builder();

  bool Ready();                // all assets that the objects need are loaded
  void Wait();                 // blocks until they are loaded
  bool Build(int maxObjects);  // -1: all objects; returns true when everything is done
  float progress() const;

  std::vector<std::unique_ptr<Object>> TakeRoots() { return std::move(roots_); }
  const std::vector<std::string>& files() const { return plan_->files; }
  const std::vector<std::string>& faults() const { return faults_; }
  void LogFaults() const;

 private:
  /// The value that content has for one field. If several files set it, the last one counts, and records are merged.
  struct FieldValue {
    const Field* field;
    const Json* value;
    const SourceLocation* location;
  };
  struct PendingBinding {                 // a reference or actions, to be set once all objects exist
    const ReferenceKind* kind = nullptr;  // null: actions
    void* value = nullptr;
    Component* component = nullptr;  // the owner of the field
    const Json* json = nullptr;      // null: the target is found by the field's name
    const Field* field = nullptr;
    const SourceLocation* location = nullptr;
    std::string Where() const;  // "Label.size"
  };

  static Object* FindByKey(std::string_view key, std::span<Object* const> among);  // "Lamp#2" is the second Lamp

  void RequestAssets(const FieldKind& kind, const Json& value);
  void MakeObject(const ObjectPlan& plan, std::size_t index);
  void SetPose(Object& object, const ObjectPlan& plan);
  void MakeComponent(Object& object, const ComponentPlan& plan, bool mayExist);
  void CollectFieldValues(const ComponentPlan& plan, Component& component);
  void AddFieldValue(const Field& field, const Json& value, const SourceLocation* location);
  bool HasFieldValue(const Field& field) const;
  void AddAnchor(Object& object, const Definition& position);
  void SetFields(Component& component);

  PendingBinding MakePending(const JsonReader& at, void* value) const;
  void Resolve(const PendingBinding& pending);
  void ResolveByFieldName(const PendingBinding& pending);
  void ResolveListByFieldName(const PendingBinding& pending);
  Object* NearestBelow(const PendingBinding& pending, const std::string& name);
  void ResolveActions(const PendingBinding& pending);
  void ResolveAction(const PendingBinding& pending, std::string_view text, ActionList& actions);
  Argument ReadArgument(const PendingBinding& pending, const Action& action, std::string_view text);
  Object* Follow(const PendingBinding& pending, std::string_view path);  // throws FieldError
  bool IsKitTemplate() const;  // a template of the kit: some names in it exist only in the layouts that use it

  void BindReference(const JsonReader& at, const ReferenceKind& kind, void* reference) override;
  void BindActions(const JsonReader& at, ActionList& actions) override;
  void Report(const JsonReader& at, const std::string& fault) override;
  void AddFault(const SourceLocation* location, const std::string& where, const std::string& text);

  std::shared_ptr<const Plan> plan_;
  std::vector<std::string> faults_;
  std::vector<AnyAssetRequest> requests_;
  std::vector<Object*> objects_;  // in the order of the plan; null if an object was left out
  std::vector<std::unique_ptr<Object>> roots_;
  std::vector<PendingBinding> pending_;
  std::size_t builtCount_ = 0, resolvedCount_ = 0;
  std::deque<Json> merged_;  // owns the values in `fieldValues_` that aren't in a file, such as merged ones

  // The component whose fields are being set
  std::vector<FieldValue> fieldValues_;
  Component* component_ = nullptr;
  const SourceLocation* location_ = nullptr;  // where its object is described
  const FieldValue* currentValue_ = nullptr;
};

}  // namespace play

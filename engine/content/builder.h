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

/// A request for a kind of asset that is known only at run time.
class AnyRequest : public RequestBase {
 public:
  AnyRequest(const std::string& name, const std::type_info& type) { state_ = Begin({&name, 1}, type); }
  void Wait() { Finish(); }
  std::shared_ptr<void> result() const { return Count() > 0 ? Result(0) : nullptr; }
};

/// Makes the objects of a plan on the main thread, a few at a time. Once all objects exist, it sets the references
/// between them.
class Builder final : JsonReader::Context {
 public:
  explicit Builder(std::shared_ptr<const Plan> plan);
  ~Builder();

  bool Ready();             // all assets that the objects need are loaded
  void Wait();              // blocks until they are loaded
  bool Build(int objects);  // makes at most this many objects (-1: all); returns true when everything is done
  float progress() const;

  std::vector<std::unique_ptr<Object>> TakeRoots() { return std::move(roots_); }
  const std::vector<std::string>& files() const { return plan_->files; }
  const std::vector<std::string>& faults() const { return faults_; }
  void LogFaults() const;

 private:
  /// The value for one field. If several files set the field, it is merged from theirs.
  struct Write {
    const Field* field;
    const Json* value;
    const Place* place;
  };
  struct Pending {                        // a reference or operations, to be set once all objects exist
    const ReferenceKind* kind = nullptr;  // null: operations
    void* value = nullptr;
    Component* component = nullptr;  // the owner of the field
    const Json* written = nullptr;   // null: the target is found by the field's name
    const Field* field = nullptr;
    const Place* place = nullptr;
    std::string Where() const;  // "Label.size"
  };

  static Object* Named(std::string_view key, std::span<Object* const> among);  // "Lamp#2" is the second Lamp

  void RequestAssets(const FieldKind& kind, const Json& value);
  void MakeObject(const ObjectPlan& plan, std::size_t number);
  void SetPose(Object& object, const ObjectPlan& plan);
  void MakeComponent(Object& object, const ComponentPlan& plan, bool mayExist);
  void CollectWrites(const ComponentPlan& plan, Component& component);
  void AddWrite(const Field& field, const Json& value, const Place* place);
  bool IsWritten(const Field& field) const;
  void AddAnchor(Object& object, const Layer& position);
  void SetFields(Component& component);

  Pending Later(const JsonReader& at, void* value) const;
  void Resolve(const Pending& pending);
  void FindByName(const Pending& pending);
  void FindListByName(const Pending& pending);
  Object* NearestBelow(const Pending& pending, const std::string& name);
  void BindCalls(const Pending& pending);
  void BindCall(const Pending& pending, std::string_view text, Calls& calls);
  Argument ReadArgument(const Pending& pending, const Action& action, std::string_view text);
  Object* Follow(const Pending& pending, std::string_view path);  // throws FieldError
  bool IsPiece() const;  // a template of the kit: some names in it exist only in the layouts that use it

  void Refer(const JsonReader& at, const ReferenceKind& kind, void* reference) override;
  void Bind(const JsonReader& at, Calls& calls) override;
  void Report(const JsonReader& at, const std::string& fault) override;
  void Fault(const Place* place, const std::string& where, const std::string& text);

  std::shared_ptr<const Plan> plan_;
  std::vector<std::string> faults_;
  std::vector<AnyRequest> requests_;
  std::vector<Object*> objects_;  // in the order of the plan; null if an object was left out
  std::vector<std::unique_ptr<Object>> roots_;
  std::vector<Pending> pending_;
  std::size_t made_ = 0, resolved_ = 0;
  std::deque<Json> merged_;  // values for `writes_` that are in no file, such as merged ones

  // The component whose fields are being set
  std::vector<Write> writes_;
  Component* component_ = nullptr;
  const Place* place_ = nullptr;  // the place of its object
  const Write* write_ = nullptr;
};

}  // namespace play

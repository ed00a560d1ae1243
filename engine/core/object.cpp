#include "engine/core/object.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/fields.h"
#include "engine/core/lifecycle.h"
#include "engine/core/log.h"
#include "engine/core/maths.h"
#include "engine/core/moved_objects.h"
#include "engine/core/routine_runner.h"

namespace play {

// ---- components

std::string Component::Path() const { return object_ ? object_->Path() : std::string(); }

void Component::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (object_ && object_->ActiveInScene()) lifecycle->SetRunning(*this, enabled);
}

RoutineHandle Component::Start(Routine routine) { return routineRunner->Start(*this, std::move(routine)); }
void Component::Stop(const RoutineHandle& routine) { routineRunner->Stop(routine); }
void Component::StopRoutines() { routineRunner->StopAll(*this); }

// ---- making and destroying

Object::Object(std::string name) : name(std::move(name)) {}

Object::~Object() {
  for (Component* component : components_) delete component;
  for (Object* child : children_) delete child;
}

std::unique_ptr<Object> Object::MakeDetached(std::string name) {
  return std::unique_ptr<Object>(new Object(std::move(name)));
}

void Object::Adopt(Component* component) {
  component->object_ = this;
  component->creationOrder_ = lifecycle->NextCreationOrder();
  components_.push_back(component);
}

void Object::AdoptChild(std::unique_ptr<Object> child) {
  child->parent_ = this;
  child->Changed();
  children_.push_back(child.release());
  if (activeInScene_ && children_.back()->active_) children_.back()->Activate();
}

Component& Object::Add(const ComponentType& type) {
  Component* component = type.make().release();
  Adopt(component);
  Activate();
  return *component;
}

std::uint32_t TreeStamp() { return lifecycle->treeStamp; }

Object& MakeObject(std::string name, Object* parent) {
  std::unique_ptr<Object> made = Object::MakeDetached(std::move(name));
  Object& object = *made;
  if (parent) parent->AdoptChild(std::move(made));
  else Scene::Start().AddRoot(std::move(made));
  return object;
}

namespace {

std::unique_ptr<Object> CopyStructure(const Object& original, bool active) {
  std::unique_ptr<Object> twin = Object::MakeDetached(original.name);
  twin->tag = original.tag;
  twin->layer = original.layer;
  twin->SetActive(active);
  twin->SetLocalPosition(original.localPosition());
  twin->SetLocalRotation(original.localRotation());
  twin->SetLocalScale(original.localScale());
  CopyMap::Set(original, twin.get());
  for (const Component* component : original.components()) {
    Component* copy = component->GetComponentType().make().release();
    twin->Adopt(copy);
    copy->SetEnabled(component->enabled());
    CopyMap::Set(*component, copy);
  }
  for (const Object* child : original.children()) twin->AdoptChild(CopyStructure(*child, child->active()));
  return twin;
}

void CopyFields(const Object& original, Object& twin) {
  for (std::size_t i = 0; i < original.components().size(); ++i) {
    const Component* from = original.components()[i];
    Component* to = twin.components()[i];
    for (const Field& field : from->GetComponentType().fields())
      field.kind->copy(field.AddressIn(static_cast<void*>(to)), field.AddressIn(static_cast<const void*>(from)));
  }
  for (std::size_t i = 0; i < original.children().size(); ++i) CopyFields(*original.children()[i], *twin.children()[i]);
}

void ClearCopyMap(const Object& original) {
  CopyMap::Set(original, nullptr);
  for (const Component* component : original.components()) CopyMap::Set(*component, nullptr);
  for (const Object* child : original.children()) ClearCopyMap(*child);
}

std::unique_ptr<Object> MakeCopy(const Object& original) {
  std::unique_ptr<Object> twin = CopyStructure(original, original.active());
  CopyFields(original, *twin);
  ClearCopyMap(original);
  return twin;
}

Object& Settle(std::unique_ptr<Object> copy, Object* parent) {
  Object& object = *copy;
  if (parent) parent->AdoptChild(std::move(copy));
  else Scene::Start().AddRoot(std::move(copy));
  return object;
}

}  // namespace

std::unique_ptr<Object> Object::CopyDetached(const Object& original) { return MakeCopy(original); }
Object& Copy(const Object& original, Object* parent) { return Settle(MakeCopy(original), parent); }

Object& CopyAt(const Object& original, const glm::vec3& position, const glm::quat& rotation, Object* parent) {
  std::unique_ptr<Object> copy = MakeCopy(original);
  copy->SetLocalPosition(parent ? parent->ToLocal(position) : position);
  copy->SetLocalRotation(parent ? glm::inverse(parent->rotation()) * rotation : rotation);
  return Settle(std::move(copy), parent);
}

void Destroy(Object* object) {
  if (object) lifecycle->Destroy(*object);
}
void Destroy(Object* object, float after) {
  if (object) lifecycle->DestroyLater(*object, after);
}
void Destroy(Component* component) {
  if (component) lifecycle->Destroy(*component);
}

// ---- on and off

void Object::SetActive(bool active) {
  active_ = active;
  const bool on = active && (parent_ ? parent_->activeInScene_ : scene_ && scene_->active());
  if (on && !activeInScene_) Activate();
  else if (!on && activeInScene_) lifecycle->Deactivate(*this);
}

void Object::Activate() {
  if (destroyed_) return;  // it is being destroyed
  if (!active_ || !(parent_ ? parent_->activeInScene_ : scene_ && scene_->active())) return;
  if (activeInScene_) {  // only the last component is new, though others may still wait for their Created
    const auto added =
        std::find_if(components_.rbegin(), components_.rend(), [](const Component* each) { return !each->created_; });
    if (added != components_.rend()) lifecycle->Activate(**added);
    return;
  }
  Object* self = this;
  lifecycle->Activate({&self, 1});
}

void Object::SetLayerBelow(int value) {
  layer = value;
  for (Object* child : children_) child->SetLayerBelow(value);
}

// ---- the tree

std::string Object::Path() const { return (parent_ ? parent_->Path() : std::string()) + "/" + name; }

Scene* Object::scene() const { return parent_ ? parent_->scene() : scene_; }

std::vector<Object*>& Object::Siblings() const {
  static std::vector<Object*> none;
  return parent_ ? parent_->children_ : scene_ ? scene_->roots_ : none;
}

void Object::SetParent(Object* parent, bool keepWorldPose) {
  if (parent == parent_) return;
  if (parent && parent->IsBelow(*this)) {
    LogError("an object can't be put below itself", this);
    return;
  }
  const glm::vec3 oldPosition = position(), oldScale = scale();
  const glm::quat oldRotation = rotation();
  std::erase(Siblings(), this);
  Scene* const scene = this->scene();
  parent_ = parent;
  scene_ = parent ? nullptr : scene;
  Siblings().push_back(this);
  MovedObjects::WatchAbove(*this);
  ++lifecycle->treeStamp;
  Changed();
  if (keepWorldPose) {
    SetPosition(oldPosition);
    SetRotation(oldRotation);
    SetLocalScale(oldScale / (parent ? parent->scale() : glm::vec3(1)));
  }
  SetActive(active_);
}

void Object::KeepAcrossScenes() {
  SetParent(nullptr, true);
  Scene& start = Scene::Start();
  if (scene_ == &start) return;
  std::erase(Siblings(), this);
  scene_ = &start;
  Siblings().push_back(this);
  SetActive(active_);
}

int Object::siblingIndex() const {
  const std::vector<Object*>& siblings = Siblings();
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  std::vector<Object*>& siblings = Siblings();
  std::erase(siblings, this);
  ++lifecycle->treeStamp;
  siblings.insert(siblings.begin() + std::clamp<std::ptrdiff_t>(index, 0, static_cast<std::ptrdiff_t>(siblings.size())),
                  this);
}

bool Object::IsBelow(const Object& other) const {
  for (const Object* object = this; object; object = object->parent_)
    if (object == &other) return true;
  return false;
}

Object* Object::Child(std::string_view path) const {
  const std::size_t end = path.find('/');
  const std::string_view first = path.substr(0, end);
  for (Object* child : children_)
    if (child->name == first) return end == std::string_view::npos ? child : child->Child(path.substr(end + 1));
  return nullptr;
}

Object* Object::FindBelow(std::string_view name) const {
  for (Object* child : children_) {
    if (child->name == name) return child;
    if (Object* found = child->FindBelow(name)) return found;
  }
  return nullptr;
}

// ---- pose

namespace {

bool IsFinite(const glm::vec3& value) {
  return std::isfinite(value.x) && std::isfinite(value.y) && std::isfinite(value.z);
}

}  // namespace

void Object::SetLocalPosition(const glm::vec3& position) {
  if (!IsFinite(position)) return LogError("a position that isn't a finite number was ignored", this);
  position_ = position;
  Changed();
}
void Object::SetLocalRotation(const glm::quat& rotation) {
  if (!std::isfinite(glm::dot(rotation, rotation)))
    return LogError("a rotation that isn't a finite number was ignored", this);
  rotation_ = rotation;
  Changed();
}
void Object::SetLocalScale(const glm::vec3& scale) {
  if (!IsFinite(scale)) return LogError("a scale that isn't a finite number was ignored", this);
  scale_ = scale;
  Changed();
}

void Object::Changed() {
  stale_ = true;
  if (watches_[0].watched != Watched::No || watches_[1].watched != Watched::No) MovedObjects::Note(*this);
}

void MovedObjects::Note(Object& object) {
  const auto note = [&](MovedObjects& user) {
    Object::Watch& watch = object.watches_[user.user_];
    if (watch.watched == Object::Watched::No || watch.noted) return;
    watch.noted = true;
    user.moved_.push_back(&object);
  };
  note(*movedColliders);
  note(*movedRenderers);
}
void MovedObjects::Watch(Object& object) {
  object.watches_[user_].watched = Object::Watched::Self;
  WatchAbove(object);
}
void MovedObjects::WatchAbove(Object& object) {
  for (int user = 0; user < 2; ++user) {
    if (object.watches_[user].watched == Object::Watched::No) continue;
    for (Object* above = object.parent_; above && above->watches_[user].watched == Object::Watched::No;
         above = above->parent_)
      above->watches_[user].watched = Object::Watched::Below;
  }
}

glm::vec3 Object::localAngles() const { return EulerDegrees(rotation_); }
void Object::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(Euler(degrees)); }

void Object::Refresh() const {
  if (parent_) {
    parent_->Refresh();
    if (!stale_ && parentStamp_ == parent_->stamp_) return;
  } else if (!stale_) {
    return;
  }
  glm::mat4 local = glm::mat4_cast(rotation_);
  for (int axis = 0; axis < 3; ++axis) local[axis] *= scale_[axis];
  local[3] = glm::vec4(position_, 1);
  matrix_ = parent_ ? parent_->matrix_ * local : local;
  worldRotation_ = parent_ ? parent_->worldRotation_ * rotation_ : rotation_;
  parentStamp_ = parent_ ? parent_->stamp_ : 0;
  stale_ = false;
  ++stamp_;
}

const glm::mat4& Object::Matrix() const {
  Refresh();
  return matrix_;
}
const glm::quat& Object::rotation() const {
  Refresh();
  return worldRotation_;
}
std::uint32_t Object::PoseStamp() const {
  Refresh();
  return stamp_;
}
glm::vec3 Object::angles() const { return EulerDegrees(rotation()); }
glm::vec3 Object::scale() const { return parent_ ? parent_->scale() * scale_ : scale_; }
glm::vec3 Object::ToLocal(const glm::vec3& point) const {
  return glm::vec3(glm::affineInverse(Matrix()) * glm::vec4(point, 1));
}

void Object::SetPosition(const glm::vec3& position) {
  SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}
void Object::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(parent_ ? glm::inverse(parent_->rotation()) * rotation : rotation);
}
void Object::SetAngles(const glm::vec3& degrees) { SetRotation(Euler(degrees)); }

// ---- scenes

namespace {

struct Scenes {
  Scene start{"Start"};
  std::vector<Scene*> loaded;
};
Global<Scenes> scenes;

}  // namespace

Scene& Scene::Start() {
  if (!scenes->start.active()) scenes->start.Activate();
  return scenes->start;
}

const std::vector<Scene*>& Scene::Loaded() { return scenes->loaded; }

Scene::~Scene() {
  for (Object* root : roots_) delete root;
}

void Scene::AddRoot(std::unique_ptr<Object> root) {
  root->scene_ = this;
  roots_.push_back(root.release());
  if (active_ && roots_.back()->active_) roots_.back()->Activate();
}

void Scene::Activate() {
  active_ = true;
  scenes->loaded.push_back(this);
  std::vector<Object*> on;
  for (Object* root : roots_)
    if (root->active_) on.push_back(root);
  lifecycle->Activate(on);
}

void Scene::Unload() {
  while (!roots_.empty()) Destroy(roots_.front());
  active_ = false;
  std::erase(scenes->loaded, this);
}

Object* FindObject(std::string_view name) {
  const auto search = [&](const auto& self, Object* object) -> Object* {
    if (!object->ActiveInScene()) return nullptr;
    if (object->name == name) return object;
    for (Object* child : object->children())
      if (Object* found = self(self, child)) return found;
    return nullptr;
  };
  for (Scene* scene : Scene::Loaded())
    for (Object* root : scene->roots())
      if (Object* found = search(search, root)) return found;
  return nullptr;
}

void WarnOfNone(const std::string& type, const Component* caller) {
  if (caller)
    LogWarning("Game object '" + caller->object().name + "' could not find object of type " + type + ".", caller);
  else LogWarning("Could not find object of type " + type + ".");
}
void WarnOfSeveral(const std::string& type) { LogWarning("More than one instance found of type " + type + "."); }

}  // namespace play

/*
 * Keeps the tree of objects with their components, poses and scenes. A parent owns its children
 * and a scene its roots, through plain pointers in their lists. Whatever puts an object in place
 * or switches it ends in Activate or SetActive, which leave the running of component steps to
 * lifecycle. Pose setters only mark the object stale and note it for the lists that watch it; the
 * world matrix is worked out when somebody reads it. Copies are built detached and complete before
 * they are attached.
 */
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

// On an object that isn't active in its scene, only the flag is stored and no step runs.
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

// Deleting a child deletes its whole subtree in turn. The object doesn't take itself out of its
// parent's or scene's list, so that must be done before a single object is deleted.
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
  child->OnPoseChanged();
  children_.push_back(child.release());
  // While a tree is being built detached, activeInScene_ is false, so no steps run until the whole
  // tree is attached.
  if (activeInScene_ && children_.back()->active_) children_.back()->Activate();
}

Component& Object::Add(const ComponentType& type) {
  Component* component = type.make().release();
  Adopt(component);
  Activate();
  return *component;
}

std::uint32_t TreeStamp() { return lifecycle->treeStamp; }

namespace {

/// Puts a detached object under the parent, or into the persistent scene.
Object& Attach(std::unique_ptr<Object> detached, Object* parent) {
  // Taken before the move, which leaves the pointer empty.
  Object& object = *detached;
  if (parent) parent->AdoptChild(std::move(detached));
  else Scene::Persistent().AddRoot(std::move(detached));
  return object;
}

// The first pass of a copy: makes the tree with fresh components and records each original with
// its counterpart in CopyMap. Components and children keep their order, because CopyFields pairs
// them by index.
std::unique_ptr<Object> CopyStructure(const Object& original, bool active) {
  std::unique_ptr<Object> copy = Object::MakeDetached(original.name);
  copy->tag = original.tag;
  copy->layer = original.layer;
  copy->SetActive(active);
  copy->SetLocalPosition(original.localPosition());
  copy->SetLocalRotation(original.localRotation());
  copy->SetLocalScale(original.localScale());
  CopyMap::Set(original, copy.get());
  for (const Component* component : original.components()) {
    Component* componentCopy = component->GetComponentType().make().release();
    copy->Adopt(componentCopy);
    componentCopy->SetEnabled(component->enabled());
    CopyMap::Set(*component, componentCopy);
  }
  for (const Object* child : original.children()) copy->AdoptChild(CopyStructure(*child, child->active()));
  return copy;
}

// The second pass. It starts when the whole structure exists, so a reference to something later in
// the tree already has its counterpart in CopyMap.
void CopyFields(const Object& original, Object& copy) {
  for (std::size_t i = 0; i < original.components().size(); ++i) {
    const Component* from = original.components()[i];
    Component* to = copy.components()[i];
    for (const Field& field : from->GetComponentType().fields())
      field.kind->copy(field.AddressIn(static_cast<void*>(to)), field.AddressIn(static_cast<const void*>(from)));
  }
  for (std::size_t i = 0; i < original.children().size(); ++i) CopyFields(*original.children()[i], *copy.children()[i]);
}

// Without this, a later copy of another tree that refers to this original could find the
// counterpart made here.
void ClearCopyMap(const Object& original) {
  CopyMap::Set(original, nullptr);
  for (const Component* component : original.components()) CopyMap::Set(*component, nullptr);
  for (const Object* child : original.children()) ClearCopyMap(*child);
}

std::unique_ptr<Object> MakeCopy(const Object& original) {
  std::unique_ptr<Object> copy = CopyStructure(original, original.active());
  CopyFields(original, *copy);
  ClearCopyMap(original);
  return copy;
}

}  // namespace

Object& MakeObject(std::string name, Object* parent) { return Attach(Object::MakeDetached(std::move(name)), parent); }

std::unique_ptr<Object> Object::CopyDetached(const Object& original) { return MakeCopy(original); }
Object& Copy(const Object& original, Object* parent) { return Attach(MakeCopy(original), parent); }

Object& CopyAt(const Object& original, const glm::vec3& position, const glm::quat& rotation, Object* parent) {
  std::unique_ptr<Object> copy = MakeCopy(original);
  // The position and rotation are meant in the world. They are converted before Attach, so the
  // first steps of the components already see the final pose. Under an unturned, unscaled parent
  // at x = 10, a position of x = 12 becomes a local 2.
  copy->SetLocalPosition(parent ? parent->ToLocal(position) : position);
  copy->SetLocalRotation(parent ? glm::inverse(parent->rotation()) * rotation : rotation);
  return Attach(std::move(copy), parent);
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
  // An object is on only if its own flag is set and its parent, or for a root its scene, is on. A
  // detached object has neither and so stays off.
  const bool on = active && (parent_ ? parent_->activeInScene_ : scene_ && scene_->active());
  if (on && !activeInScene_) Activate();
  else if (!on && activeInScene_) lifecycle->Deactivate(*this);
}

void Object::Activate() {
  if (destroyed_) return;
  if (!active_ || !(parent_ ? parent_->activeInScene_ : scene_ && scene_->active())) return;
  if (activeInScene_) {  // only the last component is new, though others may still wait for their Created
    // Searches from the back, since the component just adopted is the last one.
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

// Only a root stores its scene, so others ask upward.
Scene* Object::scene() const { return parent_ ? parent_->scene() : scene_; }

// Gives the real list, not a copy, so callers reorder the tree through it. Which list it is
// depends on parent_ and scene_ at the moment of the call.
std::vector<Object*>& Object::Siblings() const {
  static std::vector<Object*> none;
  return parent_ ? parent_->children_ : scene_ ? scene_->roots_ : none;
}

void Object::SetParent(Object* parent, bool keepWorldPose) {
  if (parent == parent_) return;
  // IsBelow counts an object as below itself, so this also refuses the object as its own parent. A
  // cycle would make the walks up the tree endless.
  if (parent && parent->IsBelow(*this)) {
    LogError("an object can't be put below itself", this);
    return;
  }
  // The world pose must be read while the old parent is still in place.
  const glm::vec3 oldPosition = position(), oldScale = scale();
  const glm::quat oldRotation = rotation();
  // Must come before parent_ changes, or Siblings would give the new list and the old one would
  // keep the pointer.
  std::erase(Siblings(), this);
  // An object that loses its parent becomes a root of the scene it was in.
  Scene* const scene = this->scene();
  parent_ = parent;
  scene_ = parent ? nullptr : scene;
  Siblings().push_back(this);
  MovedObjects::WatchAbove(*this);
  ++lifecycle->treeStamp;
  // The new parent may happen to have the same stamp as the old one, so comparing stamps wouldn't
  // reveal the change. Marking the object stale forces the update.
  OnPoseChanged();
  if (keepWorldPose) {
    SetPosition(oldPosition);
    SetRotation(oldRotation);
    // Divided per axis: a world scale of 2 under a parent of 4 gives 0.5. If the parent's scale is
    // 0 the result isn't finite, and SetLocalScale keeps the old local scale.
    SetLocalScale(oldScale / (parent ? parent->scale() : glm::vec3(1)));
  }
  // The flag stays the same, but the new parent may be on where the old one was off, or the
  // reverse.
  SetActive(active_);
}

void Object::KeepAcrossScenes() {
  // The object first becomes a root of its present scene with its world pose kept. After that only
  // the root lists and scene_ need to change.
  SetParent(nullptr, true);
  Scene& persistent = Scene::Persistent();
  if (scene_ == &persistent) return;
  std::erase(Siblings(), this);
  scene_ = &persistent;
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
  // The index counts places after the removal: in a, b, c, moving a to 1 gives b, a, c. Too large
  // an index puts it last, a negative one first.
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
  // Only the first child with a matching name is followed. If "b" isn't below the first "a", a
  // second "a" isn't tried.
  for (Object* child : children_)
    if (child->name == first) return end == std::string_view::npos ? child : child->Child(path.substr(end + 1));
  return nullptr;
}

// Depth first: everything below one child is searched before the next child. The object itself
// isn't compared.
Object* Object::FindBelow(std::string_view wanted) const {
  for (Object* child : children_) {
    if (child->name == wanted) return child;
    if (Object* found = child->FindBelow(wanted)) return found;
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
  // A NaN let in here would spread through the matrices to everything below.
  if (!IsFinite(position)) return LogError("a position that isn't a finite number was ignored", this);
  position_ = position;
  OnPoseChanged();
}
void Object::SetLocalRotation(const glm::quat& rotation) {
  // The sum of the squares isn't finite as soon as one of the four parts isn't, so one test covers
  // them.
  if (!std::isfinite(glm::dot(rotation, rotation)))
    return LogError("a rotation that isn't a finite number was ignored", this);
  rotation_ = rotation;
  OnPoseChanged();
}
void Object::SetLocalScale(const glm::vec3& scale) {
  if (!IsFinite(scale)) return LogError("a scale that isn't a finite number was ignored", this);
  scale_ = scale;
  OnPoseChanged();
}

void Object::OnPoseChanged() {
  // The children aren't touched. They find out in UpdateWorldPose, when the parent's stamp differs
  // from the one they remember.
  stale_ = true;
  // Watched::Below counts as well, because moving this object also moves the watched ones under
  // it.
  if (watches_[0].watched != Watched::No || watches_[1].watched != Watched::No) MovedObjects::Note(*this);
}

void MovedObjects::Note(Object& object) {
  const auto note = [&](MovedObjects& list) {
    Object::Watch& watch = object.watches_[list.index_];
    // The noted flag keeps an object in the list once, however often it moves, until VisitMoved
    // clears the flag.
    if (watch.watched == Object::Watched::No || watch.noted) return;
    watch.noted = true;
    list.moved_.push_back(&object);
  };
  note(*movedColliders);
  note(*movedRenderers);
}
void MovedObjects::Watch(Object& object) {
  // This alone doesn't add the object to the list of moved ones; a pose change does.
  object.watches_[index_].watched = Object::Watched::Self;
  WatchAbove(object);
}
void MovedObjects::WatchAbove(Object& object) {
  for (int index = 0; index < 2; ++index) {
    if (object.watches_[index].watched == Object::Watched::No) continue;
    // Marks the way down that VisitMoved takes to the watched object. The climb stops at the first
    // marked ancestor, which relies on those above it being marked already.
    for (Object* above = object.parent_; above && above->watches_[index].watched == Object::Watched::No;
         above = above->parent_)
      above->watches_[index].watched = Object::Watched::Below;
  }
}

glm::vec3 Object::localAngles() const { return EulerDegrees(rotation_); }
void Object::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(Euler(degrees)); }

glm::mat4 Object::LocalMatrix() const {
  glm::mat4 matrix = glm::mat4_cast(rotation_);
  // Scaling the columns of the rotation means that a point is scaled first, then turned, then
  // moved.
  for (int axis = 0; axis < 3; ++axis) matrix[axis] *= scale_[axis];
  matrix[3] = glm::vec4(position_, 1);
  return matrix;
}

void Object::UpdateWorldPose() const {
  if (parent_) {
    // The parent comes first, all the way up to the root, so that its stamp is current when it is
    // compared.
    parent_->UpdateWorldPose();
    // If the parent is worked out anew, its stamp goes from, say, 4 to 5. The child still
    // remembers 4 and updates too, though its own pose hasn't changed.
    if (!stale_ && parentStamp_ == parent_->stamp_) return;
  } else if (!stale_) {
    return;
  }
  matrix_ = parent_ ? parent_->matrix_ * LocalMatrix() : LocalMatrix();
  worldRotation_ = parent_ ? parent_->worldRotation_ * rotation_ : rotation_;
  parentStamp_ = parent_ ? parent_->stamp_ : 0;
  stale_ = false;
  ++stamp_;
}

const glm::mat4& Object::Matrix() const {
  UpdateWorldPose();
  return matrix_;
}
const glm::quat& Object::rotation() const {
  UpdateWorldPose();
  return worldRotation_;
}
std::uint32_t Object::PoseStamp() const {
  UpdateWorldPose();
  return stamp_;
}
glm::vec3 Object::angles() const { return EulerDegrees(rotation()); }
glm::vec3 Object::scale() const { return parent_ ? parent_->scale() * scale_ : scale_; }
glm::vec3 Object::ToLocal(const glm::vec3& point) const {
  // The affine inverse is enough, as the last row of these matrices is 0, 0, 0, 1.
  return glm::vec3(glm::affineInverse(Matrix()) * glm::vec4(point, 1));
}

void Object::SetPosition(const glm::vec3& position) {
  SetLocalPosition(parent_ ? parent_->ToLocal(position) : position);
}
void Object::SetRotation(const glm::quat& rotation) {
  // The world rotation is the parent's times the local one, so the parent's is taken off from the
  // left. With a parent turned 90 degrees about y, a wanted 120 about y gives a local 30.
  SetLocalRotation(parent_ ? glm::inverse(parent_->rotation()) * rotation : rotation);
}
void Object::SetAngles(const glm::vec3& degrees) { SetRotation(Euler(degrees)); }

// ---- scenes

namespace {

struct Scenes {
  Scene persistent{"Start"};
  std::vector<Scene*> loaded;
};
Global<Scenes> scenes;

}  // namespace

Scene& Scene::Persistent() {
  // The persistent scene becomes active when it is first asked for, and is in the list of loaded
  // scenes from then on.
  if (!scenes->persistent.active()) scenes->persistent.Activate();
  return scenes->persistent;
}

const std::vector<Scene*>& Scene::Loaded() { return scenes->loaded; }

Scene::~Scene() {
  for (Object* root : roots_) delete root;
}

void Scene::AddRoot(std::unique_ptr<Object> root) {
  root->scene_ = this;
  roots_.push_back(root.release());
  // In a scene that isn't active yet, the root waits for Scene::Activate.
  if (active_ && roots_.back()->active_) roots_.back()->Activate();
}

void Scene::Activate() {
  // Set before any step runs, because roots look at this flag to decide whether they are on.
  active_ = true;
  scenes->loaded.push_back(this);
  // The roots are collected first, so that steps which add or remove roots don't disturb a loop
  // over roots_.
  std::vector<Object*> on;
  for (Object* root : roots_)
    if (root->active_) on.push_back(root);
  lifecycle->Activate(on);
}

// Always takes the front root, so the loop ends only because Destroy removes the root from roots_
// before it returns. The scene still counts as active while that happens.
void Scene::Unload() {
  while (!roots_.empty()) Destroy(roots_.front());
  active_ = false;
  std::erase(scenes->loaded, this);
}

Object* FindObject(std::string_view name) {
  // The lambda gets itself as an argument so that it can recurse.
  const auto search = [&](const auto& self, Object* object) -> Object* {
    // Nothing below an inactive object can be active in the scene, so the whole subtree is
    // skipped.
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

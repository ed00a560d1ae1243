#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Scene;

/// A thing in a scene: a name, a place, what it can do (components) and what belongs to it (children).
/// x points right, y up, z forward.
class Object final : public Listener {
 public:
  std::string name;
  std::string tag = "Untagged";
  int layer = 0;                  // 0 to 31
  void SetLayerBelow(int layer);  // of it and all below

  std::string Path() const override;  // "/a/b/c"

  // On and off
  bool active() const { return active_; }                   // its own flag
  bool ActiveInScene() const { return on_; }                // and those of all its parents
  void SetActive(bool active);                              // runs the steps of the whole subtree before it returns
  std::uint32_t activation() const { return activation_; }  // another number after each time it was activated

  // Pose; a change is seen by every reader at once
  const glm::vec3& localPosition() const { return position_; }
  const glm::quat& localRotation() const { return rotation_; }
  const glm::vec3& localScale() const { return scale_; }
  glm::vec3 localAngles() const;  // degrees, applied z, then x, then y
  void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalAngles(const glm::vec3& degrees);
  void SetLocalScale(const glm::vec3& scale);
  void SetLocalScale(float scale) { SetLocalScale(glm::vec3(scale)); }

  glm::vec3 position() const { return glm::vec3(Matrix()[3]); }
  const glm::quat& rotation() const;
  glm::vec3 angles() const;
  glm::vec3 scale() const;  // exact where nothing above is both turned and stretched
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);
  void SetAngles(const glm::vec3& degrees);

  glm::vec3 right() const { return rotation() * glm::vec3(1, 0, 0); }
  glm::vec3 up() const { return rotation() * glm::vec3(0, 1, 0); }
  glm::vec3 forward() const { return rotation() * glm::vec3(0, 0, 1); }
  const glm::mat4& Matrix() const;  // from its own space to the world
  glm::vec3 ToWorld(const glm::vec3& point) const { return glm::vec3(Matrix() * glm::vec4(point, 1)); }
  glm::vec3 ToLocal(const glm::vec3& point) const;
  std::uint32_t PoseStamp() const;  // another one whenever its place in the world has changed

  // The tree
  Object* parent() const { return parent_; }
  Scene* scene() const;
  void SetParent(Object* parent, bool keepWorldPose = false);
  std::span<Object* const> children() const { return children_; }
  int place() const;  // among its siblings
  void SetPlace(int place);
  bool IsBelow(const Object& other) const;     // or is it
  Object* Child(std::string_view path) const;  // "a/b", directly, inactive ones included
  Object* Below(std::string_view name) const;  // at any depth, inactive ones included

  // Components: T is a component class, a base class or an interface
  std::span<Component* const> components() const { return components_; }
  template <class T> T* Get() const {
    for (Component* component : components_)
      if (T* found = As<T>(component)) return found;
    return nullptr;
  }
  /// The first on this object or below it: depth first, parents before children, active ones unless asked.
  template <class T> T* GetBelow(bool inactiveToo = false) const {
    if (!inactiveToo && !on_) return nullptr;
    if (T* found = Get<T>()) return found;
    for (std::size_t i = 0; i < children_.size(); ++i)
      if (T* found = children_[i]->GetBelow<T>(inactiveToo)) return found;
    return nullptr;
  }
  template <class T> std::vector<T*> GetAllBelow(bool inactiveToo = false) const {
    std::vector<T*> found;
    CollectBelow(found, inactiveToo);
    return found;
  }
  template <class T> T* GetAbove(bool inactiveToo = false) const {
    for (const Object* object = this; object; object = object->parent_)
      if (inactiveToo || object->on_)
        if (T* found = object->Get<T>()) return found;
    return nullptr;
  }

  /// Adds a component to the living object; Created and Enabled run inside the call.
  template <class T> T& Add() {
    auto* component = new T();
    Adopt(component);
    Activate();
    return *component;
  }
  /// The same, with `set(component)` called before its first step.
  template <class T, class Set> T& Add(Set set) {
    auto* component = new T();
    Adopt(component);
    set(*component);
    Activate();
    return *component;
  }
  Component& Add(const ComponentType& type);

  void KeepAcrossScenes();  // moves it to the start scene, which is never unloaded

  /// A bare object that is in no scene yet, for whoever builds trees from content: built while it is off,
  /// then put under a parent or into a scene, which runs the steps.
  static std::unique_ptr<Object> Bare(std::string name);
  static std::unique_ptr<Object> BareCopy(const Object& original);
  void Adopt(Component* component);  // takes it over without running its steps
  void AdoptChild(std::unique_ptr<Object> child);

 private:
  friend class Scene;
  friend class Steps;
  friend class Moves;
  friend struct Twins;
  friend std::default_delete<Object>;
  friend Object& Copy(const Object&, Object*);

  explicit Object(std::string name);
  ~Object() override;

  template <class T> static T* As(Component* component) {
    if constexpr (std::is_same_v<T, Component>) return component;
    else return dynamic_cast<T*>(component);
  }
  template <class T> void CollectBelow(std::vector<T*>& found, bool inactiveToo) const {
    if (!inactiveToo && !on_) return;
    for (Component* component : components_)
      if (T* each = As<T>(component)) found.push_back(each);
    for (const Object* child : children_) child->CollectBelow(found, inactiveToo);
  }
  void Activate();       // brings what is below it to the state that its flags ask for
  void Changed();        // its place; told to whoever watches it
  void Refresh() const;  // its cached place in the world
  std::vector<Object*>& Siblings() const;

  Object* parent_ = nullptr;
  Scene* scene_ = nullptr;  // of a root
  std::vector<Object*> children_;
  std::vector<Component*> components_;
  bool active_ = true;
  bool on_ = false;
  bool ended_ = false;
  std::uint32_t activation_ = 0;
  enum class Watched : std::uint8_t { No, Below, Self };
  struct Watch {
    Watched watched = Watched::No;
    bool noted = false;  // as moved
  };
  Watch watches_[2];  // one for each Moves

  glm::vec3 position_{0};
  glm::vec3 scale_{1};
  glm::quat rotation_{1, 0, 0, 0};
  mutable glm::mat4 matrix_{1};
  mutable glm::quat worldRotation_{1, 0, 0, 0};
  mutable bool stale_ = true;
  mutable std::uint32_t stamp_ = 1;
  mutable std::uint32_t parentStamp_ = 0;
};

/// Another number whenever something anywhere has been switched on or off, or has another place in its tree.
std::uint32_t TreeStamp();

/// An empty object under a parent, or a root of the start scene.
Object& MakeObject(std::string name, Object* parent = nullptr);

/// A copy of a template or of any living object with the present values of the authored fields, at the original's
/// own local pose. References inside the copied tree point into the copy.
Object& Copy(const Object& original, Object* parent = nullptr);
Object& CopyAt(const Object& original, const glm::vec3& position, const glm::quat& rotation = {1, 0, 0, 0},
               Object* parent = nullptr);
template <class T>
  requires std::is_base_of_v<Component, T>
T& Copy(const T& original, Object* parent = nullptr) {
  return *Copy(original.object(), parent).template Get<T>();
}

/// From this call on the object and all below it read as none and are switched off; the memory is released at the
/// end of the frame. `after` is in seconds of game time.
void Destroy(Object* object);
void Destroy(Object* object, float after);
void Destroy(Component* component);
template <class T> void Destroy(const Ref<T>& ref) { Destroy(ref.get()); }

/// Searches all loaded scenes: active ones first, else inactive ones. Warns when there is none or several.
template <class T> T* FindOne();
template <class T> T* FindOne(const Component& caller);  // names the caller in its warning
template <class T> std::vector<T*> FindAll(bool inactiveToo = false);
Object* FindObject(std::string_view name);  // an active one

/// A set of root objects that is loaded and unloaded as one.
class Scene {
 public:
  explicit Scene(std::string name) : name(std::move(name)) {}
  ~Scene();
  std::string name;
  std::span<Object* const> roots() const { return roots_; }
  bool active() const { return active_; }

  void Take(std::unique_ptr<Object> root);  // while the scene is not active yet
  void Activate();
  void Unload();  // Disabled and Destroyed of everything in it

  static Scene& Start();                       // never unloaded; what code makes without a parent belongs to it
  static const std::vector<Scene*>& Loaded();  // active ones, in the order of their loading

 private:
  friend class Object;
  friend class Steps;
  std::vector<Object*> roots_;
  bool active_ = false;
};

// ---- templates

template <class T> T* Component::Get() const { return object().Get<T>(); }
template <class T> T* Component::GetBelow(bool inactiveToo) const { return object().GetBelow<T>(inactiveToo); }
template <class T> std::vector<T*> Component::GetAllBelow(bool inactiveToo) const {
  return object().GetAllBelow<T>(inactiveToo);
}
template <class T> T* Component::GetAbove(bool inactiveToo) const { return object().GetAbove<T>(inactiveToo); }

template <class T> std::vector<T*> FindAll(bool inactiveToo) {
  std::vector<T*> found;
  for (Scene* scene : Scene::Loaded())
    for (Object* root : scene->roots())
      for (T* each : root->GetAllBelow<T>(inactiveToo)) found.push_back(each);
  return found;
}

void WarnOfNone(const std::string& type, const Component* caller);
void WarnOfSeveral(const std::string& type);

template <class T> T* FindOneFor(const Component* caller) {
  std::vector<T*> found = FindAll<T>();
  if (found.empty()) found = FindAll<T>(true);
  if (found.empty()) WarnOfNone(TypeName<T>(), caller);
  else if (found.size() > 1 && !caller) WarnOfSeveral(TypeName<T>());
  return found.empty() ? nullptr : found.front();
}
template <class T> T* FindOne() { return FindOneFor<T>(nullptr); }
template <class T> T* FindOne(const Component& caller) { return FindOneFor<T>(&caller); }

}  // namespace play

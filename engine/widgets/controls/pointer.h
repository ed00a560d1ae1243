#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

class TouchArea;
class TouchCamera;
struct Touch;

/// A finger on the screen, as the object that it touches sees it.
struct Pointer {
  int id = 0;
  glm::vec2 position{0};  // drawing pixels from the bottom left
  glm::vec3 hit{0};       // where it touches, in the world
  Ref<Object> object;     // that has the touch; none when it began on nothing

  /// The one whose steps are running; outside of them the last one.
  static const Pointer& Current();
};

/// Turns the touches of the screen into pointer steps, each finger by itself.
class Pointers : public Listener {
 public:
  Pointers();
  ~Pointers() override;

  /// What a finger would touch there, with the place in the world.
  struct Target {
    Ref<Object> object;
    Ref<TouchArea> area;  // none: a collider
    Ref<TouchCamera> camera;
    glm::vec3 hit{0};
  };
  Target TargetAt(const glm::vec2& pixels) const;
  Object* selected() const { return selected_.get(); }  // what was pressed last

  void Add(TouchCamera& camera);
  void Remove(TouchCamera& camera);
  std::span<TouchCamera* const> Cameras() const;  // from the last drawn to the first

 private:
  struct Finger;
  friend struct Pointer;
  void Read();
  void Begin(const Touch& touch);
  void Move(Finger& finger, const Touch& touch);
  void LetGo(Finger& finger);
  void End(Finger& finger, bool cancelled);
  bool IsOver(const Finger& finger) const;
  void Select(Finger& finger);
  void Tell(Finger& finger, Object* object, const char* step, const std::function<void(Component&)>& call);

  std::vector<std::unique_ptr<Finger>> fingers_;
  Pointer current_;
  Ref<Object> selected_;
  mutable std::vector<TouchCamera*> cameras_;
};

inline Global<Pointers> pointers;

}  // namespace play

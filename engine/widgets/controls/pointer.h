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

/// A finger on the screen, and the object that it touches.
struct Pointer {
  int id = 0;
  glm::vec2 position{0};  // pixels from the bottom left
  glm::vec3 hit{0};       // where it touches the object, in the world
  Ref<Object> object;     // the object that it touched first; null if there was none

  /// The finger whose pointer callbacks (Pressed, Dragged …) are running or, if none are, the last one.
  static const Pointer& Current();
};

/// Turns touches of the screen into the pointer callbacks of components (Pressed, Dragged …), separately for each
/// finger.
class PointerInput : public RefTarget {
 public:
  PointerInput();
  ~PointerInput() override;

  /// What a finger would touch at a point of the screen.
  struct Target {
    Ref<Object> object;
    Ref<TouchArea> area;  // null if it touches a collider
    Ref<TouchCamera> camera;
    glm::vec3 hit{0};
  };
  Target TargetAt(const glm::vec2& pixels) const;
  Object* selected() const { return selected_.get(); }  // the object that was pressed last

  void Add(TouchCamera& camera);
  void Remove(TouchCamera& camera);
  std::span<TouchCamera* const> Cameras() const;  // by descending `order`: the camera that is drawn last comes first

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
  void Dispatch(Finger& finger, Object* object, const char* callbackName, const std::function<void(Component&)>& call);

  std::vector<std::unique_ptr<Finger>> fingers_;
  Pointer current_;
  Ref<Object> selected_;
  mutable std::vector<TouchCamera*> cameras_;
};

inline Global<PointerInput> pointerInput;

}  // namespace play

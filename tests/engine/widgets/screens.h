#pragma once

#include <string>

#include "engine/core/object.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/root.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/widget_camera.h"
#include "tests/support/stage.h"

namespace play {

/// A stage with an empty screen. At its usual size, one unit is one pixel.
struct Screens {
  Stage stage;
  Object& root;

  explicit Screens(glm::ivec2 size = {720, 1280}, bool drawn = false) : root(Open(size, drawn)) {}

  /// Makes an object with a widget of this size, which can be touched.
  template <class T = Widget>
  T& Put(const std::string& name, glm::vec2 position, glm::ivec2 size, Object* parent = nullptr) {
    Object& object = MakeObject(name, parent ? parent : &root);
    object.SetLocalPosition({position, 0});
    T& widget = object.Add<T>([&](T& made) { made.size = size; });
    object.Add<TouchArea>();
    return widget;
  }

  // Positions are in units from the middle of the screen.
  glm::vec2 Pixel(glm::vec2 position) const {
    return glm::vec2(window->size()) / 2.0f + position / root.Get<Root>()->pixelSize();
  }
  void Down(glm::vec2 position, int id = 1) {
    Then([&] { touches->Down(id, Pixel(position)); });
  }
  void Move(glm::vec2 position, int id = 1) {
    Then([&] { touches->Move(id, Pixel(position)); });
  }
  void Up(glm::vec2 position, int id = 1) {
    Then([&] { touches->Up(id, Pixel(position)); });
  }
  void Tap(glm::vec2 position) {
    Down(position);
    Up(position);
  }

 private:
  static Object& Open(glm::ivec2 size, bool drawn) {
    if (drawn) window->OpenOffscreen(size);
    else window->Resize(size);
    return MakeScreenRoot();
  }
  template <class Act> void Then(Act act) {
    act();
    stage.Frames(1);
  }
};

}  // namespace play

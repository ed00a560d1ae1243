#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/device/snapshot.h"

namespace play {

class FrameTarget;
class OffscreenContext;

/// What the game draws into: a window of the desktop, or a picture in memory where there is no display.
/// All that is drawn and touched is counted in drawing pixels, which may be fewer than the display has.
/// Before it is opened, as in most tests, it has a size and nothing is drawn.
class Window {
 public:
  Window();
  ~Window();

  // Both throw std::runtime_error with a sentence for people: what is missing and what to do.
  void Open(const std::string& title, glm::ivec2 size = {0, 0});  // 0: a 9:16 window that fits the desktop
  /// Drawn by the processor, the same everywhere. `live`: as quickly as it would draw into a window instead, with
  /// rough edges; the first opening of a process decides which of its instructions the processor may use.
  void OpenOffscreen(glm::ivec2 size, bool live = false);
  bool shown() const;  // someone can look at it

  glm::ivec2 size() const { return size_; }
  float density() const;  // drawing pixels per inch, 0 when unknown
  /// Draws with fewer pixels than the display has, for weak devices. The picture still fills the display.
  void SetDrawingSize(glm::ivec2 size);
  /// As if someone had pulled at its corner, or turned the phone.
  void Resize(glm::ivec2 size);
  Event<> resized;

  /// The picture as the last frame left it, with the overlay. It is drawn for the purpose: between two frames.
  Snapshot Shoot();

  // For whoever draws, in the handlers of `frame->draw`. The graphics context is current then.
  bool drawing() const { return drawing_; }  // false: nothing of this frame reaches the GPU
  /// Where the processor draws, its other cores colour what has been drawn so far while this one goes on with the next
  /// triangles. A graphics card isn't told: that of a phone would have to store its picture in between.
  void Flush();

  // For Application::Advance.
  void Poll();  // hands on what the desktop tells
  void BeginFrame();
  void Show();  // with the overlay over it

 private:
  class Desktop;

  std::unique_ptr<Desktop> desktop_;             // where there is a display
  std::unique_ptr<OffscreenContext> offscreen_;  // where there is none
  std::unique_ptr<FrameTarget> target_;
  glm::ivec2 displaySize_{720, 1280};
  glm::ivec2 size_{720, 1280};
  glm::vec2 drawingRate_{1, 1};  // drawing pixels per display pixel
  bool drawing_ = false;
};

inline Global<Window> window;

}  // namespace play

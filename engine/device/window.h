#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/device/image.h"

namespace play {

class FrameTarget;
class OffscreenContext;

/// Where the game is drawn: a real window, or a picture in memory if there is no display. All sizes and touches are
/// counted in drawing pixels; there may be fewer of them than the display has. Until the window is opened, as in most
/// tests, it only has a size, and nothing is drawn.
class Window {
 public:
  Window();
  ~Window();

  // Both throw std::runtime_error with a message that says what is missing and what to do.
  void Open(const std::string& title, glm::ivec2 size = {0, 0});  // 0: a 9:16 window that fits the desktop
  /// Draws with the processor, so that pictures are the same on every machine. `live`: as fast as drawing into a real
  /// window, but without antialiasing. The first call in a process decides which processor instructions are used.
  void OpenOffscreen(glm::ivec2 size, bool live = false);
  bool shown() const;  // a real window is open

  glm::ivec2 size() const { return size_; }
  float density() const;  // drawing pixels per inch, 0 when unknown
  /// Draws with fewer pixels than the display has, for weak devices. The picture still fills the display.
  void SetDrawingSize(glm::ivec2 size);
  /// As if someone had resized the window, or turned the phone.
  void Resize(glm::ivec2 size);
  Event<> resized;

  /// The picture as the last frame left it, with the overlay. Capture draws it again, so call it between two frames.
  Image Capture();

  // For handlers of `frame->draw`. The graphics context is current in them.
  bool drawing() const { return drawing_; }  // false: nothing is drawn in this frame
  /// If the processor draws, its other cores now fill in what has been drawn so far, while this core continues with the
  /// next triangles. Does nothing if there is a graphics card: on a phone, it would have to store the picture in
  /// between.
  void Flush();

  // For Application::Advance.
  void Poll();  // passes on the desktop's events
  void BeginFrame();
  void Present();  // adds the overlay, and shows the picture

 private:
  class Desktop;

  std::unique_ptr<Desktop> desktop_;             // set by Open()
  std::unique_ptr<OffscreenContext> offscreen_;  // set by OpenOffscreen()
  std::unique_ptr<FrameTarget> target_;
  glm::ivec2 displaySize_{720, 1280};
  glm::ivec2 size_{720, 1280};
  glm::vec2 renderScale_{1, 1};  // drawing pixels per display pixel
  bool drawing_ = false;
};

inline Global<Window> window;

}  // namespace play

/*
 * Opens a real window or an offscreen context, passes the desktop's events on, and takes each
 * frame from drawing to the display. `Desktop` owns the SDL window and its OpenGL ES context,
 * while `Window` keeps the sizes and the frame target; both ways of opening end in `Resize`. For a
 * real window, `BeginFrame` starts the target, and `Present` adds the overlay, resolves the
 * picture, copies it to the display and swaps. `Capture` does the drawing by itself and reads the
 * picture back instead of showing it.
 */
#include "engine/device/window.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cmath>
#include <csignal>
#include <stdexcept>

#include "engine/content/folder.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/device/application.h"
#include "engine/device/frame_pacer.h"
#include "engine/device/frame_target.h"
#include "engine/device/key_events.h"
#include "engine/device/keyboard.h"
#include "engine/device/offscreen_context.h"
#include "engine/device/options.h"
#include "engine/device/overlay.h"
#include "engine/device/system_info.h"
#include "engine/device/touches.h"

namespace play {

namespace {

/// Makes the game end properly when its terminal is closed, as it does after SIGTERM, for which SDL has a handler.
/// Under nohup, hangups stay ignored.
void EndWithTerminal() {
  // std::signal returns the previous handler. If that was SIG_IGN, the second call restores it.
  if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

}  // namespace

/// The real window, and the input that it receives.
class Window::Desktop {
 public:
  Desktop(const std::string& title, glm::ivec2 size) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");         // or a finger would count as a mouse, too
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // delivers composed text whole, however long it is
    const bool opened = SDL_Init(SDL_INIT_VIDEO) == 0;
    // The driver is only asked for after a successful start: SDL returns null otherwise, from
    // which no string_view can be made.
    const std::string_view driver = opened ? SDL_GetCurrentVideoDriver() : "none";
    // Without a display, SDL chooses one of these two drivers, which show nothing.
    if (!opened || driver == "offscreen" || driver == "dummy") {
      SDL_Quit();
      throw std::runtime_error(std::string("There is no display to open a window on. Start the game on a desktop") +
                               offscreenHint);
    }
    EndWithTerminal();
    if (size.x <= 0) size = SizeForDesktop();
    // SDL applies these attributes when it creates the window and the context, so they have to be
    // set before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window_) context_ = SDL_GL_CreateContext(window_);
    // This also catches a window that couldn't be created, as `context_` is then still null. The
    // reason is copied before Close(), whose SDL calls could replace it. Close() is called here
    // because no destructor runs when a constructor throws.
    if (!context_) {
      const std::string reason = SDL_GetError();
      Close();
      throw std::runtime_error("This display has no OpenGL ES 3 (" + reason + "). Install its graphics driver" +
                               offscreenHint);
    }
    SetIcon();
    SDL_StopTextInput();  // SDL starts with text input on
  }
  ~Desktop() { Close(); }

  glm::ivec2 PixelSize() const {
    glm::ivec2 size;
    SDL_GL_GetDrawableSize(window_, &size.x, &size.y);
    // At least one pixel each way, since SetPixelSize() divides by this.
    return glm::max(size, glm::ivec2(1));
  }
  void SetPixelSize(const glm::ivec2& size) {  // takes effect when the desktop reports the new size
    glm::ivec2 points;
    SDL_GetWindowSize(window_, &points.x, &points.y);
    // Converts pixels to the points in which SDL sizes windows. If 360 points are 720 pixels wide,
    // a request for 1080 pixels gives 360 * 1080 / 720 = 540 points.
    points = points * size / PixelSize();
    SDL_SetWindowSize(window_, points.x, points.y);
  }

  void Present() {
    const int wait = framePacer->speed == 1 ? 1 : 0;  // 1: waits for the display, which prevents tearing
    // `swapInterval_` starts at -1, so the first frame sets the interval, and later ones do so
    // only when the speed changes to or from 1.
    if (wait != swapInterval_) SDL_GL_SetSwapInterval(swapInterval_ = wait);
    SDL_GL_SwapWindow(window_);
  }

  void Handle(const SDL_Event& event) {
    keys_.Handle(event);
    switch (event.type) {
      case SDL_QUIT: return application->Quit();
      case SDL_WINDOWEVENT: return Handle(event.window);
      case SDL_APP_WILLENTERBACKGROUND: return SetSuspended(true);
      case SDL_APP_DIDENTERFOREGROUND: return SetSuspended(false);
      case SDL_FINGERDOWN: return touches->Down(FingerId(event.tfinger), PositionOf(event.tfinger));
      case SDL_FINGERMOTION: return touches->Move(FingerId(event.tfinger), PositionOf(event.tfinger));
      case SDL_FINGERUP: return touches->Up(FingerId(event.tfinger), PositionOf(event.tfinger));
      case SDL_MOUSEBUTTONDOWN:
        keyboard->shiftHeld = (SDL_GetModState() & KMOD_SHIFT) != 0;
        if (event.button.button == SDL_BUTTON_LEFT)
          touches->Down(Touches::mouse, PositionOf(event.button.x, event.button.y));
        return;
      case SDL_MOUSEMOTION: return touches->Move(Touches::mouse, PositionOf(event.motion.x, event.motion.y));
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
          touches->Up(Touches::mouse, PositionOf(event.button.x, event.button.y));
        return;
      case SDL_MOUSEWHEEL: return Scroll(event.wheel);
    }
  }

 private:
  static glm::ivec2 SizeForDesktop() {
    SDL_Rect free{0, 0, 720, 1280};
    SDL_GetDisplayUsableBounds(0, &free);
    // With 1920 x 1040 free, the limits are 1280, 936 and 3413: the window becomes 936 high and
    // 526 wide. If SDL can't tell the bounds, the 720 x 1280 from above stay and give 648 x 1152.
    const int height = std::min({1280, free.h * 9 / 10, free.w * 16 / 9});  // leaves room for the window's frame
    return {height * 9 / 16, height};
  }

  void SetIcon() {
    SDL_Surface* icon = IMG_Load((ContentFolder() + "/icon.png").c_str());
    // A missing icon is only logged, and the window opens without it.
    if (!icon) return LogError(std::string("The window's icon can't be read: ") + SDL_GetError());
    SDL_SetWindowIcon(window_, icon);
    SDL_FreeSurface(icon);
  }

  void Handle(const SDL_WindowEvent& event) {
    switch (event.event) {
      case SDL_WINDOWEVENT_SIZE_CHANGED: return window->Resize(PixelSize());
      case SDL_WINDOWEVENT_FOCUS_GAINED: return application->SetFocus(true);
      case SDL_WINDOWEVENT_FOCUS_LOST: return application->SetFocus(false);
      case SDL_WINDOWEVENT_MINIMIZED:
      case SDL_WINDOWEVENT_HIDDEN: return SetSuspended(true);
      case SDL_WINDOWEVENT_RESTORED:
      case SDL_WINDOWEVENT_MAXIMIZED:
      case SDL_WINDOWEVENT_SHOWN: return SetSuspended(false);
    }
  }
  void SetSuspended(bool suspended) {
    // Several events can report the same change, such as hidden and minimized. Only a real change
    // is passed on, so that Suspend() and Resume() alternate.
    if (suspended == suspended_) return;
    suspended_ = suspended;
    if (suspended) application->Suspend();
    else application->Resume();
  }

  void Scroll(const SDL_MouseWheelEvent& event) {
    // A notch drags over a sixteenth of the height, 80 pixels of 1280. The minus sign turns the
    // wheel's direction into the finger's: to scroll up, a finger drags down.
    const float notch = static_cast<float>(window->size().y) / 16;
    touches->Scroll(PositionOf(event.mouseX, event.mouseY), -notch * glm::vec2(event.x, event.y));
  }

  // SDL counts from the top left. Fingers are in fractions of the window; the mouse is in points, which may be larger
  // than pixels.
  static int FingerId(const SDL_TouchFingerEvent& event) { return static_cast<int>(event.fingerId & 0x7fffffff); }
  static glm::vec2 PositionOf(const SDL_TouchFingerEvent& event) {
    return glm::vec2(event.x, 1 - event.y) * glm::vec2(window->size());
  }
  glm::vec2 PositionOf(int x, int y) const {
    glm::ivec2 points;
    SDL_GetWindowSize(window_, &points.x, &points.y);
    // Aims at the middle of the point and flips y. In a window 1280 points high, y = 0 becomes
    // 1279.5 and y = 1279 becomes 0.5, before both are scaled to drawing pixels.
    return (glm::vec2(x, points.y - y) + glm::vec2(0.5f, -0.5f)) / glm::vec2(glm::max(points, 1)) *
           glm::vec2(window->size());
  }

  void Close() {
    // The context goes before its window, and SDL last. Either may be null if opening failed
    // halfway.
    if (context_) SDL_GL_DeleteContext(context_);
    if (window_) SDL_DestroyWindow(window_);
    SDL_Quit();
  }

  SDL_Window* window_ = nullptr;
  SDL_GLContext context_ = nullptr;
  int swapInterval_ = -1;
  bool suspended_ = false;
  KeyEvents keys_;
};

Window::Window() = default;
Window::~Window() { target_.reset(); }  // while the graphics context still exists

void Window::Open(const std::string& title, glm::ivec2 size) {
  // The window comes first, because the frame target needs its graphics context.
  desktop_ = std::make_unique<Desktop>(title, size);
  target_ = std::make_unique<FrameTarget>(true);
  Resize(desktop_->PixelSize());
}

void Window::OpenOffscreen(glm::ivec2 size, bool live) {
  // The target goes before the context that it was made in, and the old context before the new one
  // is created.
  target_.reset();  // in case another one is open
  offscreen_.reset();
  offscreen_ = std::make_unique<OffscreenContext>(live);
  target_ = std::make_unique<FrameTarget>(live);
  Resize(size);
}

bool Window::shown() const { return desktop_ != nullptr; }
float Window::density() const { return systemInfo->density * renderScale_.x; }

void Window::SetDrawingSize(glm::ivec2 size) {
  // The scale outlives this call: 540 x 960 on a display of 1080 x 1920 gives 0.5, which later
  // changes of the window's size keep using.
  renderScale_ = glm::vec2(size) / glm::vec2(displaySize_);
  Resize(displaySize_);
}

void Window::Resize(glm::ivec2 size) {
  // A real window is only asked to change here. Once the desktop reports its new size, `Desktop`
  // calls this again with the actual pixels, and the rest runs.
  if (desktop_ && size != desktop_->PixelSize()) return desktop_->SetPixelSize(size);
  displaySize_ = size;
  const glm::ivec2 drawn = glm::max(glm::ivec2(glm::round(glm::vec2(size) * renderScale_)), glm::ivec2(1));
  // `resized` is raised only if the drawing size changes. `displaySize_` is already updated by
  // then, as CopyToDisplay() needs it in any case.
  if (drawn == size_) return;
  size_ = drawn;
  resized();
}

void Window::Poll() {
  if (!desktop_) return;
  SDL_Event event;
  while (SDL_PollEvent(&event)) desktop_->Handle(event);
}

void Window::BeginFrame() {
  // Remembered for the whole frame, so that `Present` finishes only what was begun here.
  // Offscreen, this is false, and drawing is left to `Capture`.
  drawing_ = shown();
  if (drawing_) target_->Begin(size_);
}

void Window::Flush() { target_->Flush(); }

void Window::Present() {
  if (!drawing_) return;
  // The overlay has to be drawn before the picture is resolved, or it would be missing from the
  // copy on the display.
  target_->Draw(*overlay);
  target_->Resolve();
  target_->CopyToDisplay(displaySize_);
  desktop_->Present();
  drawing_ = false;
}

Image Window::Capture() {
  if (!target_) throw std::logic_error("a picture was asked for, but the window isn't open");
  target_->Begin(size_);
  // Set by hand, because offscreen `BeginFrame` leaves it false, and handlers of `frame->draw` can
  // ask drawing().
  drawing_ = true;
  frame->draw();
  drawing_ = false;
  target_->Draw(*overlay);
  target_->Resolve();
  return target_->Read();
}

}  // namespace play

#include "engine/device/keyboard.h"

#include <SDL.h>

#include <glm/common.hpp>

#include "engine/core/frame.h"
#include "engine/device/application.h"
#include "engine/device/window.h"

namespace play {

Keyboard::Keyboard() { frame->input.Add(this, &Keyboard::Deliver); }

void Keyboard::Open(glm::vec2 corner, glm::vec2 size) {
  open_ = true;
  if (!window->shown()) return;
  glm::ivec2 points(0);
  SDL_GetWindowSize(SDL_GetKeyboardFocus(), &points.x, &points.y);
  const glm::vec2 perPixel = glm::vec2(points) / glm::vec2(glm::max(window->size(), glm::ivec2(1)));
  const glm::ivec2 from(corner * perPixel), extent(size * perPixel);
  const SDL_Rect place{from.x, from.y, extent.x, extent.y};
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
}

void Keyboard::Close() {
  open_ = false;
  if (window->shown()) SDL_StopTextInput();
}

std::string Keyboard::clipboard() const {
  if (!window->shown()) return clipboard_;
  char* text = SDL_GetClipboardText();
  const std::string copied = text ? text : "";
  SDL_free(text);
  return copied;
}

void Keyboard::SetClipboard(std::string_view text) {
  clipboard_ = text;
  if (window->shown()) SDL_SetClipboardText(clipboard_.c_str());
}

void Keyboard::Type(std::string_view text) { Report({std::string(text), {}}); }
void Keyboard::Press(KeyPress press) { Report({{}, press}); }

void Keyboard::Report(Stroke stroke) {
  if (!application->paused()) strokes_.push_back(std::move(stroke));  // else it is meant for a page over the game
}

void Keyboard::Deliver() {
  if (strokes_.empty()) return;
  const std::vector<Stroke> strokes = std::move(strokes_);  // a handler may type more
  strokes_.clear();
  for (const Stroke& stroke : strokes) {
    if (stroke.text.empty()) pressed(stroke.press);
    else typed(stroke.text);
  }
}

}  // namespace play

#include "engine/device/keyboard.h"

#include <SDL.h>

#include <glm/common.hpp>
#include <utility>

#include "engine/core/frame.h"
#include "engine/device/application.h"
#include "engine/device/window.h"

namespace play {

Keyboard::Keyboard() { frame->input.Add(this, &Keyboard::Deliver); }

void Keyboard::Open(glm::vec2 corner, glm::vec2 size) {
  if (!composing_.empty()) Close();
  open_ = true;
  if (!window->shown()) return;
  glm::ivec2 points(0);
  SDL_GetWindowSize(SDL_GetKeyboardFocus(), &points.x, &points.y);
  const glm::vec2 perPixel = glm::vec2(points) / glm::vec2(glm::max(window->size(), glm::ivec2(1)));
  const glm::ivec2 from(corner * perPixel), extent(size * perPixel);
  const SDL_Rect rectangle{from.x, from.y, extent.x, extent.y};
  SDL_SetTextInputRect(&rectangle);
  SDL_StartTextInput();
}

void Keyboard::Close() {
  open_ = false;
  interruptedText_ = std::exchange(composing_, {});
  insertIndex_.reset();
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

void Keyboard::Type(std::string_view text) { Report({Kind::Typed, std::string(text), {}}); }
void Keyboard::Press(KeyPress press) { Report({Kind::Pressed, {}, press}); }

void Keyboard::Report(Stroke stroke) {
  if (!application->paused()) strokes_.push_back(std::move(stroke));  // else it is meant for the page over the game
}

/// A key that ends the composing, such as Space, is reported before the composed text but belongs after it. So the text
/// is inserted at `insertIndex_`.
void Keyboard::Compose(std::string_view text, bool finished) {
  // During a pause, only the end of the composing counts, and only if it began before the pause: then `insertIndex_` is
  // set. The text is typed or thrown away. `composing_` may be empty already, because some input methods report an
  // empty text just before the final one.
  if (application->paused() && !(insertIndex_ && (finished || text.empty()))) return;
  // Some input methods still deliver the text after Close() has interrupted them.
  if (!text.empty() && std::exchange(interruptedText_, {}) == text && finished) return;
  const auto report = [this](Kind kind, std::string_view reported) {
    const std::size_t index = insertIndex_.value_or(strokes_.size());
    strokes_.insert(strokes_.begin() + static_cast<std::ptrdiff_t>(index), {kind, std::string(reported), {}});
    insertIndex_ = index + 1;
  };
  composing_ = finished ? "" : text;
  report(Kind::Composed, composing_);
  if (!finished) return;
  report(Kind::Typed, text);
  insertIndex_.reset();
}

void Keyboard::Deliver() {
  if (strokes_.empty()) return;
  const std::vector<Stroke> strokes = std::move(strokes_);  // a handler may type more
  strokes_.clear();
  insertIndex_ = composing_.empty() ? std::nullopt : std::optional<std::size_t>(0);
  for (const Stroke& stroke : strokes) {
    switch (stroke.kind) {
      case Kind::Typed: typed(stroke.text); break;
      case Kind::Composed: composed(stroke.text); break;
      case Kind::Pressed: pressed(stroke.press); break;
    }
  }
}

}  // namespace play

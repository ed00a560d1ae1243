#pragma once

#include <cstddef>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The keys that edit a text; those that write one arrive as text.
enum class Key { Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, A, C, V, X };

struct KeyPress {
  Key key;
  bool control = false;  // the letters come only with it
  bool shift = false;
};

/// Typed text, editing keys, the on-screen keyboard and the clipboard.
class Keyboard : public Listener {
 public:
  Keyboard();

  // Raised in the input phase, in the order in which they were typed.
  Event<std::string_view> typed;  // UTF-8
  /// What an input method is composing, each time in place of the last; empty when it is given up, or typed next.
  Event<std::string_view> composed;
  Event<KeyPress> pressed;
  bool shiftHeld = false;  // when the mouse button last went down

  /// While a text is being edited: shows a phone's keyboard, and keys edit instead of steering the game. The text's
  /// place, in drawing pixels from the top left, stays visible beside the keyboard and the windows of input methods.
  /// What is being composed stays as it is, and the input method begins anew.
  void Open(glm::vec2 corner = {0, 0}, glm::vec2 size = {0, 0});
  void Close();
  bool open() const { return open_; }

  std::string clipboard() const;
  void SetClipboard(std::string_view text);

  // What the keyboard reports, or a test in its place. It arrives in the next frame.
  void Type(std::string_view text);
  void Press(KeyPress press);
  /// What an input method is composing, all of it each time, and at last the text that has come of it.
  void Compose(std::string_view text, bool finished = false);
  const std::string& composing() const { return composing_; }  // by the input method, as last reported

 private:
  enum class Kind { Typed, Composed, Pressed };
  struct Stroke {
    Kind kind;
    std::string text;
    KeyPress press;
  };
  void Report(Stroke stroke);
  void Deliver();

  std::vector<Stroke> strokes_;
  std::string composing_;
  std::optional<std::size_t> next_;  // meanwhile: where in `strokes_` its next report belongs
  std::string left_;                 // what it was composing when it had to begin anew
  std::string clipboard_;            // where there is no desktop
  bool open_ = false;
};

inline Global<Keyboard> keyboard;

}  // namespace play

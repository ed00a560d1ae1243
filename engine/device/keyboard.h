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

/// The keys that edit a text. Keys that write a character arrive as text instead.
enum class Key { Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, A, C, V, X };

struct KeyPress {
  Key key;
  bool control = false;  // Ctrl is held; the letters arrive only with it
  bool shift = false;
};

/// Typed text, editing keys, the on-screen keyboard and the clipboard.
class Keyboard : public RefTarget {
 public:
  Keyboard();

  // Raised in the input phase, in the order in which the player typed.
  Event<std::string_view> typed;  // UTF-8
  /// The text that an input method is composing; it replaces the previous one. Empty when the composing ends: if the
  /// player has accepted the text, `typed` follows.
  Event<std::string_view> composed;
  Event<KeyPress> pressed;
  bool shiftHeld = false;  // when a mouse button was last pressed

  /// Call this when the player starts to edit a text. A phone shows its keyboard, and keys edit instead of steering the
  /// game. `corner` and `size` say where the text is, in drawing pixels from the top left, so that neither the keyboard
  /// nor the window of an input method covers it. A text that is being composed stays as it is, and the input method
  /// starts afresh.
  void Open(glm::vec2 corner = {0, 0}, glm::vec2 size = {0, 0});
  void Close();
  bool open() const { return open_; }

  std::string clipboard() const;
  void SetClipboard(std::string_view text);

  // Called when the keyboard reports something, or by tests that simulate it. The events follow in the next frame.
  void Type(std::string_view text);
  void Press(KeyPress press);
  /// Reports the whole text that an input method is composing, and with `finished` the final text.
  void Compose(std::string_view text, bool finished = false);
  const std::string& composing() const { return composing_; }  // the text that is being composed, as last reported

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
  std::optional<std::size_t> insertIndex_;  // while composing: where in `strokes_` the next report belongs
  std::string interruptedText_;  // the text that was being composed when Close() interrupted the input method
  std::string clipboard_;        // replaces the desktop's clipboard if there is no real window
  bool open_ = false;
};

inline Global<Keyboard> keyboard;

}  // namespace play

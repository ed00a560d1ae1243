#pragma once

union SDL_Event;
struct SDL_KeyboardEvent;

namespace play {

/// Makes text, editing keys, swipes and the back key of what a desktop tells of its keyboard.
class KeyEvents {
 public:
  /// Wants events of every kind: the text that a key writes is the next one.
  void Handle(const SDL_Event& event);

 private:
  void Press(const SDL_KeyboardEvent& event);

  // What the last event was:
  bool keyWrites_ = false;         // a key whose text comes next
  bool shortcutMayWrite_ = false;  // Ctrl with a letter, which some displays send as text all the same
};

}  // namespace play

#pragma once

union SDL_Event;
struct SDL_KeyboardEvent;

namespace play {

/// Turns a desktop's keyboard events into text, editing keys, swipes and the back key.
class KeyEvents {
 public:
  /// Needs every event, not only those of the keyboard: the text that a key writes is the event right after the key's.
  void Handle(const SDL_Event& event);

 private:
  void Press(const SDL_KeyboardEvent& event);

  // About the last event:
  bool keyWrites_ = false;         // a key was pressed, and its text comes next
  bool shortcutMayWrite_ = false;  // Ctrl was pressed with a letter, which some desktops send as text, too
};

}  // namespace play

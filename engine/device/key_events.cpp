#include "engine/device/key_events.h"

#include <SDL.h>

#include <optional>
#include <utility>

#include "engine/device/back_key.h"
#include "engine/device/keyboard.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"

namespace play {

namespace {

/// Whether Ctrl or the desktop's command key is held, so that the key is a shortcut.
bool IsShortcut(const SDL_Keysym& pressed) { return (pressed.mod & (KMOD_CTRL | KMOD_GUI)) != 0; }

/// Whether the key writes a letter of a non-Latin alphabet, such as Greek, Cyrillic or Arabic.
bool IsForeignLetter(SDL_Keycode key) {
  constexpr SDL_Keycode greek = 0x370;  // all Latin letters, even accented ones, come before it
  return key >= greek && key < SDLK_SCANCODE_MASK;
}

std::optional<Key> ShortcutKey(const SDL_Keysym& pressed) {
  static constexpr struct {
    SDL_Keycode letter;
    SDL_Scancode scancode;
    Key key;
  } all[] = {{SDLK_a, SDL_SCANCODE_A, Key::A},
             {SDLK_c, SDL_SCANCODE_C, Key::C},
             {SDLK_v, SDL_SCANCODE_V, Key::V},
             {SDLK_x, SDL_SCANCODE_X, Key::X}};
  for (const auto& [letter, scancode, key] : all)
    if (IsForeignLetter(pressed.sym) ? pressed.scancode == scancode : pressed.sym == letter) return key;
  return {};
}

std::optional<Key> EditingKey(const SDL_Keysym& pressed) {
  if (IsShortcut(pressed))
    if (const std::optional<Key> key = ShortcutKey(pressed)) return key;
  switch (pressed.sym) {
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_TAB: return Key::Tab;
    case SDLK_BACKSPACE: return Key::Backspace;
    case SDLK_DELETE: return Key::Delete;
    case SDLK_LEFT: return Key::Left;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_UP: return Key::Up;
    case SDLK_DOWN: return Key::Down;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
  }
  return {};
}

/// Whether the next event is the text that this key writes. Any other text comes from an input method.
bool Writes(const SDL_Keysym& pressed) {
  if (pressed.mod & KMOD_CTRL) return false;
  if (pressed.sym >= SDLK_KP_DIVIDE && pressed.sym <= SDLK_KP_PERIOD)
    return pressed.sym != SDLK_KP_ENTER && (pressed.mod & KMOD_NUM);
  return pressed.sym >= SDLK_SPACE && pressed.sym < SDLK_SCANCODE_MASK && pressed.sym != SDLK_DELETE;
}

glm::vec2 SwipeDirection(SDL_Keycode arrow) {
  switch (arrow) {
    case SDLK_LEFT: return {-1, 0};
    case SDLK_RIGHT: return {1, 0};
    case SDLK_UP: return {0, 1};
    case SDLK_DOWN: return {0, -1};
  }
  return {0, 0};
}

}  // namespace

void KeyEvents::Handle(const SDL_Event& event) {
  const bool byKey = std::exchange(keyWrites_, false), byShortcut = std::exchange(shortcutMayWrite_, false);
  switch (event.type) {
    case SDL_KEYDOWN: return Press(event.key);
    case SDL_TEXTINPUT:
      if (byShortcut && event.text.text != keyboard->composing()) return;  // the shortcut's letter, not a composed text
      return byKey ? keyboard->Type(event.text.text) : keyboard->Compose(event.text.text, true);
    case SDL_TEXTEDITING: return keyboard->Compose(event.edit.text);
    case SDL_TEXTEDITING_EXT: keyboard->Compose(event.editExt.text); return SDL_free(event.editExt.text);
  }
}

void KeyEvents::Press(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& pressed = event.keysym;
  keyWrites_ = Writes(pressed);
  shortcutMayWrite_ = IsShortcut(pressed) && IsForeignLetter(pressed.sym);
  if (const std::optional<Key> key = EditingKey(pressed))
    keyboard->Press({*key, IsShortcut(pressed), (pressed.mod & KMOD_SHIFT) != 0});
  if (event.repeat) return;
  if (pressed.sym == SDLK_ESCAPE || pressed.sym == SDLK_AC_BACK) PressBack();
  if (keyboard->open()) return;
  if (pressed.sym == SDLK_HOME) PressBack();
  const glm::vec2 direction = SwipeDirection(pressed.sym);
  if (direction != glm::vec2(0)) touches->Swipe(direction, glm::vec2(window->size()) / 2.0f);
}

}  // namespace play

#include "engine/device/key_events.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "engine/device/keyboard.h"
#include "tests/support/stage.h"

namespace play {
namespace {

struct DesktopKeys : testing::Test, RefTarget {
  Stage stage;
  KeyEvents events;
  std::string received;  // "ab<V>c": text and shortcuts

  DesktopKeys() {
    keyboard->typed.Add(this, [this](std::string_view text) { received += text; });
    keyboard->pressed.Add(this, [this](KeyPress press) {
      received += Format("<{0}>", std::string(1, "ACVX"[static_cast<int>(press.key) - static_cast<int>(Key::A)]));
    });
  }
  void Press(SDL_Keycode letter, SDL_Scancode scancode, int mod) {
    SDL_Event event{.type = SDL_KEYDOWN};
    event.key.keysym = {.scancode = scancode, .sym = letter, .mod = static_cast<Uint16>(mod)};
    events.Handle(event);
  }
  void Write(std::string_view text) {
    SDL_Event event{.type = SDL_TEXTINPUT};
    text.copy(event.text.text, sizeof event.text.text - 1);
    events.Handle(event);
  }
  std::string Received() {
    stage.Frames(1);
    return std::exchange(received, {});
  }
};

TEST_F(DesktopKeys, ShortcutsAreThereOnEveryLayout) {
  const struct {
    const char* layout;
    SDL_Keycode letter;
    SDL_Scancode scancode;
    const char* textAfter;  // the text that the desktop sends after the key, if any
    const char* received;
  } cases[] = {
      {"English", SDLK_v, SDL_SCANCODE_V, "", "<V>"},   {"French", SDLK_a, SDL_SCANCODE_Q, "", "<A>"},
      {"French", SDLK_q, SDL_SCANCODE_A, "", ""},       {"Turkish F", U'ö', SDL_SCANCODE_X, "", ""},
      {"Turkish F", SDLK_v, SDL_SCANCODE_C, "", "<V>"}, {"Russian", U'м', SDL_SCANCODE_V, "м", "<V>"},
      {"Russian", U'м', SDL_SCANCODE_V, "", "<V>"},     {"Russian", U'я', SDL_SCANCODE_Z, "я", ""},
      {"Greek", U'α', SDL_SCANCODE_A, "α", "<A>"},      {"Greek", U'χ', SDL_SCANCODE_X, "Χ", "<X>"},
      {"Arabic", U'ؤ', SDL_SCANCODE_C, "ؤ", "<C>"},
  };
  for (const auto& [layout, letter, scancode, textAfter, received] : cases) {
    Press(letter, scancode, KMOD_LCTRL);
    if (*textAfter) Write(textAfter);
    EXPECT_EQ(Received(), received) << layout << " " << EncodeUtf8(static_cast<char32_t>(letter));
    Press(letter, scancode, KMOD_NONE);
    Write("ж");
    EXPECT_EQ(Received(), "ж") << layout;
  }
}

/// A shortcut makes an input method hand over its syllable. The syllable comes right after the key, or after the letter
/// that some desktops send for the shortcut.
TEST_F(DesktopKeys, AShortcutTakesNoSyllableFromAnInputMethod) {
  for (const SDL_Keycode letter : {SDL_Keycode(SDLK_v), SDL_Keycode(U'м')}) {
    keyboard->Compose("수");
    Press(letter, SDL_SCANCODE_V, KMOD_LCTRL);
    Write("수");
    EXPECT_EQ(Received(), "수<V>");
    keyboard->Compose("수");
    Press(letter, SDL_SCANCODE_V, KMOD_LCTRL);
    if (letter != SDLK_v) Write("м");
    keyboard->Compose("수", true);
    EXPECT_EQ(Received(), "수<V>");
  }
}

}  // namespace
}  // namespace play

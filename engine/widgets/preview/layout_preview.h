#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/options.h"

namespace play {

class Object;
class Program;

// Shows layouts without the rest of the game.

/// The two names of a language: for the fonts ("de"), and in the names of the text files ("German").
struct LanguageNames {
  std::string_view code, name;
};
/// The languages of the game, in the order in which they are shown.
inline constexpr LanguageNames allLanguages[] = {
    {"en", "English"},  {"de", "German"},       {"fr", "French"},
    {"es", "Spanish"},  {"pt", "Portuguese"},   {"pt-BR", "Portuguese_Brasil"},
    {"tr", "Turkish"},  {"id", "Indonesian"},   {"ru", "Russian"},
    {"ja", "Japanese"}, {"zh-Hans", "Chinese"}, {"zh-Hant", "chinese_traditional"}};

/// The sizes of screen for which layouts are shown and checked, in pixels.
inline constexpr glm::ivec2 screenShapes[] = {{720, 1280}, {1080, 2400}, {1536, 2048}};

/// Returns the text of a key in the language of the fonts, for previews of the game's own layouts. The game sets this
/// before main().
inline std::optional<std::string> (*getPreviewText)(const std::string& key) = nullptr;

/// Makes what every layout needs around it: the root of the screens and its camera. Unless a running game provides the
/// texts, they come from content/kit/texts.json and `getPreviewText`.
Object& MakeScreenRoot();

/// The layouts whose path ends with this name, such as "ExitPopup", or all layouts for "all". Throws std::runtime_error
/// if there is none.
std::vector<std::string> FindLayouts(const std::string& name);

/// `./play --layout ExitPopup` shows a layout, and loads it again whenever one of its files is saved. Tab changes the
/// language, End changes the shape of the screen, and Delete outlines everything that can be touched. With
/// `--pictures DIR`, a picture of each layout is written to a file instead. Returns the program's exit status.
int ShowLayouts(Program& program, const Options& options);

}  // namespace play

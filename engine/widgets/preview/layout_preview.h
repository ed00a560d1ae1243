#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/options.h"

namespace play {

class Object;
class Program;

// Layouts without the game around them.

/// How the fonts and the files of texts call a language.
struct LanguageNames {
  std::string_view code, name;
};
/// The languages of the game, in the order in which they are shown.
inline constexpr LanguageNames allLanguages[] = {
    {"en", "English"},  {"de", "German"},       {"fr", "French"},
    {"es", "Spanish"},  {"pt", "Portuguese"},   {"pt-BR", "Portuguese_Brasil"},
    {"tr", "Turkish"},  {"id", "Indonesian"},   {"ru", "Russian"},
    {"ja", "Japanese"}, {"zh-Hans", "Chinese"}, {"zh-Hant", "chinese_traditional"}};

/// What a key says in the language of the fonts, for previews of the game's own layouts. The game sets it before it
/// starts.
inline std::optional<std::string> (*previewTexts)(const std::string& key) = nullptr;

/// Makes what lies around layouts: the root of the screens and its camera. Keys say what content/kit/texts.json or the
/// game has for them, unless a running game gives the texts.
Object& MakeScreens();

/// The layouts whose path ends so ("ExitPopup"), or all. Throws std::runtime_error when there is none.
std::vector<std::string> FindLayouts(const std::string& name);

/// `./play --layout ExitPopup` shows it, and again whenever one of its files is saved. Keys change the language (Tab)
/// and the shape of the screen (End), and outline what can be touched (Delete). With `--pictures DIR` each layout is
/// drawn into a file instead. Returns the program's status.
int ShowLayouts(Program& program, const Options& options);

}  // namespace play

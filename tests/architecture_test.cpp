// Checks the sources against the rules of docs/architecture.md.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "engine/content/folder.h"
#include "engine/core/text.h"

namespace play {
namespace {

namespace fs = std::filesystem;

struct Line {
  std::string file, text;  // `file` is its path in the project
};

/// All lines of code below a folder that contain a word; comment lines are left out.
std::vector<Line> LinesWith(std::string_view word, const char* folder) {
  // The project is the folder that holds the content folder. All paths in the rules below are
  // relative to it.
  const fs::path project = fs::canonical(ContentFolder()).parent_path();
  std::vector<Line> lines;
  // The order of the files is not fixed, but the lines of one file stay together and in order,
  // which the count of braces in a later test needs.
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(project / folder)) {
    if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
    std::ifstream file(entry.path());
    for (std::string text; std::getline(file, text);) {
      text = text.substr(0, text.find("//"));
      // An empty word is found in every line, so LinesWith("", folder) returns the whole code,
      // blank lines included.
      if (text.find(word) != text.npos) lines.push_back({entry.path().lexically_relative(project).string(), text});
    }
  }
  // A mistyped word or a moved folder would leave the tests nothing to check, and they would pass.
  // This makes them fail instead.
  EXPECT_FALSE(lines.empty()) << "no " << word << " in " << project / folder;
  return lines;
}

bool BeginsWithAny(const std::string& path, const std::vector<std::string_view>& beginnings) {
  // An empty list fits no path, so a rule with {} allows only includes from its own folder.
  return std::ranges::any_of(beginnings, [&](std::string_view each) { return path.starts_with(each); });
}

struct FolderRule {
  // The beginning of a path, not always a folder: "engine/program." covers the header and the
  // source file alike.
  std::string_view path;
  std::vector<std::string_view> mayInclude;  // besides itself
};
constexpr std::string_view core = "engine/core/", content = "engine/content/", device = "engine/device/";
// clang-format off
const FolderRule folderRules[] = {  // for each file, the first row that fits counts
    {core,              {}},
    {content,           {core}},
    {device,            {core, content}},
    {"engine/stories/", {core, content, device}},
    {"engine/program.", {core, content, device, "engine/stories/"}},
    {"engine/motion/",  {core, content, device}},
    {"engine/physics/", {core, content, device}},
    {"engine/draw/",    {core, content, device, "engine/motion/"}},
    {"engine/sound/",   {core, content, device, "engine/motion/"}},
    {"engine/widgets/", {"engine/"}},
    {"engine/prelude.", {}},
    {"game/main.cpp",   {"engine/", "game/", "standins/", "dev/"}},
    {"game/data/",      {"engine/", "game/profile/preference.h"}},
    {"game/",           {"engine/"}},  // the table of subjects below has the rest
};
// clang-format on

TEST(Architecture, IncludesGoOneWay) {
  for (const char* half : {"engine", "game"})
    for (const auto& [file, text] : LinesWith("#include \"", half)) {
      // The header is what stands between the first and the last quote. In `#include
      // "engine/core/text.h"` the quotes are at 9 and 28, so 18 characters from position 10 are
      // taken.
      const std::size_t begin = text.find('"') + 1;
      const std::string header = text.substr(begin, text.rfind('"') - begin);
      // The search stops at the first row that fits, so "game/main.cpp" has to stand above
      // "game/", whose row would forbid it to include standins/. The capture gives the structured
      // binding a name of its own, as not every compiler lets a lambda capture one directly.
      const FolderRule* rule = std::ranges::find_if(
          folderRules, [&path = file](const FolderRule& each) { return path.starts_with(each.path); });
      // An ASSERT and not an EXPECT, because the next check reads `rule`, which would point past
      // the end of the table.
      ASSERT_NE(rule, std::end(folderRules)) << file << " lies in a folder that has no rule here";
      EXPECT_TRUE(header.starts_with(rule->path) || BeginsWithAny(header, rule->mayInclude))
          << file << " must not include " << header;
    }
}

/// The folders of game/ from the bottom up, with the folders that each one includes. Includes from a folder `above` are
/// left over from older circular dependencies, so never add any. Instead, move code that two subjects need down into a
/// lower one. A lower subject notifies a higher one with an Announcement, and talks to screens through the virtual
/// functions of UIBaseScreen.
struct Subject {
  // Both lists are names of folders with spaces between them; an empty text means none.
  const char *name, *below, *above;
};
// clang-format off
constexpr Subject subjects[] = {
    {"platform",     "", "net startup"},
    {"data",         "", "profile"},
    {"profile",      "platform data", "net startup run track progression shop season"},
    {"net",          "platform data profile", "startup social"},
    {"startup",      "platform data profile net", "run presentation ui track progression shop"},
    {"run",          "platform data profile net startup", "presentation ui track progression social shop modes season screens"},
    {"presentation", "data profile startup run", "track screens"},
    {"ui",           "platform data profile startup run presentation", "progression"},
    {"track",        "platform data profile startup run presentation ui", "progression season screens"},
    {"progression",  "platform data profile startup run presentation ui track", "shop season screens"},
    {"social",       "platform data profile net startup run presentation ui progression", "modes"},
    {"shop",         "platform data profile net startup run presentation ui track progression", "season screens"},
    {"modes",        "platform data profile net startup run presentation ui track progression social shop", "season screens"},
    {"season",       "platform data profile net startup run presentation ui track progression shop modes", "screens"},
    {"screens",      "platform data profile net startup run presentation ui track progression social shop modes season", ""},
    {"reserve",      "data profile net startup run presentation ui progression", ""},
};
// clang-format on

TEST(Architecture, IncludesBetweenSubjectsOnlyBecomeFewer) {
  using Dependency = std::pair<std::string, std::string>;
  // `allowed` comes from the table and `needed` from the sources. The two have to be equal in the
  // end.
  std::set<Dependency> allowed, needed;
  for (const Subject& each : subjects) {
    // The space keeps the last name of one list apart from the first of the other. Reading by
    // words skips it if a list is empty.
    std::istringstream others(std::string(each.below) + " " + each.above);
    for (std::string other; others >> other;) allowed.emplace(each.name, other);
  }
  // Matches a file's path and its include line, joined by a space. For game/run/a.cpp with
  // "game/data/b.h", the groups are "run" and "data". Files directly in game/, such as main.cpp,
  // don't match and are left to the test above.
  const std::regex include(R"re(game/(\w+)/\S+ #include "game/(\w+)/.*)re");
  for (const auto& [file, text] : LinesWith("#include \"game/", "game")) {
    std::smatch match;
    // `match` points into this text, so it needs a variable that lives as long as the checks.
    const std::string line = file + " " + text;
    if (!std::regex_match(line, match, include) || match[1] == match[2]) continue;
    // `emplace` returns the entry whether it is new or not, so one step both notes the dependency
    // and looks it up in the table.
    EXPECT_TRUE(allowed.contains(*needed.emplace(match[1], match[2]).first)) << "a new dependency: " << line;
  }
  // The other direction: an entry that no include needs any more fails too. So a dependency that
  // is gone can't come back unnoticed.
  for (const Dependency& dependency : allowed)
    EXPECT_TRUE(needed.contains(dependency))
        << dependency.first << " no longer includes " << dependency.second << ": strike it out";
}

TEST(Architecture, NoTwoHeadersOfTheEngineOrOfTheGameShareAName) {
  for (const char* half : {"engine", "game"}) {
    // A new map for each half, so a header of the engine may share its name with one of the game.
    std::map<fs::path, std::string> first;
    for (const Line& header : LinesWith("#pragma once", half)) {
      // `emplace` keeps an existing entry, so `other` is the header that was found first with this
      // name.
      const auto [other, isNew] = first.emplace(fs::path(header.file).filename(), header.file);
      EXPECT_TRUE(isNew) << header.file << " is named like " << other->second;
    }
  }
}

/// If two types had the same name, the linker would silently use the functions of one type for both.
TEST(Architecture, NoTwoHeadersDefineTypesWithTheSameName) {
  // An unnamed namespace doesn't match. Its brace then counts as one of a type or function, and
  // what is inside is skipped as nested.
  const std::regex opening(R"(namespace ([\w:]+) \{.*)");
  // The name is in group 1 for a type and in group 2 for an ENUMERATION. A declaration such as
  // `class Server;` doesn't match, because nothing here accepts the semicolon.
  const std::regex definition(
      R"((?:template <.*> )?(?:class|struct|union|enum|enum class)(?: \[\[.*\]\])? (\w+)(?: final)?)"
      R"((?: :[^;{]*)?(?: ?\{.*)?\s*|ENUMERATION\((\w+),.*)");
  // Shared by all the folders, so that a type in tests/ also clashes with one in engine/.
  std::map<std::string, std::string> first;
  for (const char* folder : {"engine", "game", "standins", "dev", "tests", "bench"}) {
    std::vector<std::string> namespaces;  // around the line
    std::ptrdiff_t braces = 0;            // the open ones, of namespaces, types and functions
    for (const auto& [file, text] : LinesWith("", folder)) {
      if (!file.ends_with(".h")) continue;
      std::smatch match;
      // Each open namespace accounts for one brace, even `play::standin`, so any further brace
      // belongs to a type or function. Inside a struct in `play`, there are 2 braces but 1
      // namespace.
      const bool isNested = braces > std::ssize(namespaces);
      if (!isNested && std::regex_match(text, match, opening)) {
        namespaces.push_back(match[1]);
      } else if (!isNested && std::regex_match(text, match, definition)) {
        // The group that took no part is empty, so the sum is the one name that was found, as in
        // "play::Routine".
        const std::string name = Join(namespaces, "::") + "::" + match.str(1) + match.str(2);
        const auto [other, isNew] = first.emplace(name, file);
        EXPECT_TRUE(isNew) << name << " is defined in " << other->second << " and in " << file;
      }
      // Counted after the line was examined, so that a line that opens a type is itself still
      // judged as outside of it.
      braces += std::ranges::count(text, '{') - std::ranges::count(text, '}');
      // With `play` open, its closing brace takes the count from 1 to 0, below the one namespace
      // in the list, which is then removed.
      if (braces < std::ssize(namespaces)) namespaces.pop_back();
    }
    // The count runs on from header to header, so one odd brace would make the lines after it look
    // nested and hide their types.
    EXPECT_EQ(braces, 0) << "a text in a header of " << folder << "/ has a brace without its other half";
  }
  // A type that has to be found: if the patterns stopped matching, no names would be compared and
  // the test would pass.
  EXPECT_TRUE(first.contains("play::Routine")) << "the definitions are no longer recognised";
}

TEST(Architecture, NothingUsesTheReserve) {
  constexpr std::string_view reserve = "game/reserve/";
  constexpr const char* advice = " has a user now: move it from game/reserve/ to the folder of its subject";
  for (const char* half : {"engine", "game", "standins", "dev"})
    for (const auto& [file, text] : LinesWith("#include \"", half))
      EXPECT_TRUE(file.starts_with(reserve) || text.find(reserve) == text.npos) << file << ": " << text << advice;

  // Content can name a definition without any include, so the text of all JSON files is searched
  // as well.
  std::string content;
  for (const std::string& file : AllContent())
    if (file.ends_with(".json")) content += ReadContentText(file);
  const std::regex definition(R"(^DEFINE\w*\((\w+))");
  // The quotes around the name keep it from being found within a longer one.
  for (const auto& [file, text] : LinesWith("DEFINE", "game/reserve"))
    if (std::smatch found; std::regex_search(text, found, definition))
      EXPECT_EQ(content.find('"' + found.str(1) + '"'), content.npos) << found.str(1) << advice;
}

TEST(Architecture, EachPreferenceKeyIsDeclaredOnce) {
  // Direct calls that read, write, look up or delete a key. Only preference.h may contain them;
  // other code goes through a Preference.
  const std::regex bare(R"(preferences->(Read\w+|Write|Has|Delete)\()");
  for (const auto& [file, text] : LinesWith("preferences->", "game"))
    EXPECT_TRUE(file == "game/profile/preference.h" || !std::regex_search(text, bare))
        << file << " needs a Preference for: " << text;

  // `declaration` picks the lines and `key` the texts in them: a quoted text straight after a
  // bracket that follows a name or a `>`. In `Preference<int> a{"x"}, b{"y"}` it finds both x and
  // y.
  const std::regex key(R"re([\w>][{(]"([^"]+)"[,})])re"), declaration(R"(Preference(<[\w:]+>)?( \w+)?[{(]")");
  std::map<std::string, std::string> first;
  for (const auto& [file, text] : LinesWith("Preference", "game")) {
    if (!std::regex_search(text, declaration)) continue;
    for (std::sregex_iterator found(text.begin(), text.end(), key), end; found != end; ++found) {
      // A key that is declared twice in the same file fails as well; the message then names that
      // file twice.
      const auto [other, isNew] = first.emplace((*found)[1], file);
      EXPECT_TRUE(isNew) << other->first << " is declared in " << file << " and in " << other->second;
    }
  }
  // Guards against patterns that no longer fit the code, as the check for play::Routine does
  // above.
  EXPECT_TRUE(first.contains("preCharacter")) << "the declarations are no longer recognised";
}

}  // namespace
}  // namespace play

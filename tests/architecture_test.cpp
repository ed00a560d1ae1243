// Reads the sources and holds them to the rules of docs/architecture.md.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

#include "engine/content/folder.h"

namespace play {
namespace {

namespace fs = std::filesystem;

struct Line {
  std::string file, text;  // the file from the project's folder on
};

/// All lines of code below a folder that contain a word; comment lines are left out.
std::vector<Line> LinesWith(std::string_view word, const char* folder) {
  const fs::path project = fs::canonical(ContentFolder()).parent_path();
  std::vector<Line> lines;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(project / folder)) {
    if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
    std::ifstream file(entry.path());
    for (std::string text; std::getline(file, text);) {
      text = text.substr(0, text.find("//"));
      if (text.find(word) != text.npos) lines.push_back({entry.path().lexically_relative(project).string(), text});
    }
  }
  EXPECT_FALSE(lines.empty()) << "no " << word << " in " << project / folder;
  return lines;
}

bool BeginsWithAny(const std::string& path, const std::vector<std::string_view>& beginnings) {
  return std::ranges::any_of(beginnings, [&](std::string_view each) { return path.starts_with(each); });
}

struct Room {
  std::string_view path;
  std::vector<std::string_view> may, mayNot = {};  // include, besides itself
};
constexpr std::string_view core = "engine/core/", content = "engine/content/", device = "engine/device/";
// clang-format off
const Room rooms[] = {  // the first one that fits a file counts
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
    {"game/data/",      {"engine/", "game/profile/remembered.h", "game/progression/missions/task_target.h"}},
    {"game/profile/",   {"engine/", "game/"}, {"game/ui/", "game/screens/"}},
    {"game/",           {"engine/"}},
};
// clang-format on

TEST(Architecture, IncludesGoOneWay) {
  for (const char* half : {"engine", "game"})
    for (const auto& [file, text] : LinesWith("#include \"", half)) {
      const std::size_t begin = text.find('"') + 1;
      const std::string header = text.substr(begin, text.rfind('"') - begin);
      const Room* room =
          std::ranges::find_if(rooms, [&path = file](const Room& each) { return path.starts_with(each.path); });
      ASSERT_NE(room, std::end(rooms)) << file << " lies in a folder that has no rule here";
      const bool allowed = header.starts_with(room->path) || BeginsWithAny(header, room->may);
      EXPECT_TRUE(allowed && !BeginsWithAny(header, room->mayNot)) << file << " must not include " << header;
    }
}

TEST(Architecture, NoTwoHeadersOfAHalfShareAName) {
  for (const char* half : {"engine", "game"}) {
    std::map<fs::path, std::string> first;
    for (const Line& header : LinesWith("#pragma once", half)) {
      const auto [other, isNew] = first.emplace(fs::path(header.file).filename(), header.file);
      EXPECT_TRUE(isNew) << header.file << " is named like " << other->second;
    }
  }
}

TEST(Architecture, EachPreferenceKeyIsDeclaredOnce) {
  const std::regex bare(R"(preferences->(Read\w+|Write|Has|Delete)\()");
  for (const auto& [file, text] : LinesWith("preferences->", "game"))
    EXPECT_TRUE(file == "game/profile/remembered.h" || !std::regex_search(text, bare))
        << file << " needs a Remembered for: " << text;

  const std::regex key(R"re([\w>][{(]"([^"]+)"[,})])re"), declaration(R"(Remembered(<[\w:]+>)?( \w+)?[{(]")");
  std::map<std::string, std::string> first;
  for (const auto& [file, text] : LinesWith("Remembered", "game")) {
    if (!std::regex_search(text, declaration)) continue;
    for (std::sregex_iterator found(text.begin(), text.end(), key), end; found != end; ++found) {
      const auto [other, isNew] = first.emplace((*found)[1], file);
      EXPECT_TRUE(isNew) << other->first << " is declared in " << file << " and in " << other->second;
    }
  }
  EXPECT_TRUE(first.contains("preCharacter")) << "the declarations are no longer recognised";
}

}  // namespace
}  // namespace play

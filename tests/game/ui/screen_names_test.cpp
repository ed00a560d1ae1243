#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/content/folder.h"
#include "game/ui/screen_traits.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

namespace fs = std::filesystem;

/// The names of all layouts, in their exact upper and lower case.
std::set<std::string> KnownNames() {
  // These two have no layout. Only UIPreBragPopupHelper and TutorialButton open them, and no layout uses those.
  std::set<std::string> names{"BragPopup", "FriendsUI"};
  for (const std::string& file : AllContent())
    if (file.starts_with("Prefabs/popups/") || file.starts_with("Prefabs/screens/"))
      names.insert(fs::path(file).stem().string());
  return names;
}

/// Where a kind of file names screens: in the first group of `pattern`, on lines that contain one of the `hints`.
struct Use {
  const char *folder, *extension;
  std::vector<std::string> hints;
  const char* pattern;
};

TEST(ScreenNames, AllInCodeAndLayoutsAreKnown) {
  const Use uses[] = {
      {"game",
       ".cpp",
       {"Popup", "Screen", "PreloadUI"},
       R"re((?:(?:Push|Queue|Close|Switch|Activate|Get|Is)(?:Popup|Screen)[\w<>]*|PopupContains|PreloadUI)\("(\w+)")re"},
      {"game", ".cpp", {"Name()"}, R"re(Get(?:TopScreen|CurrentPopup)Name\(\) [!=]= "(\w+)")re"},
      // Names in tables and in calls of helpers. Some preferences, a cool-down and a log line only look like screens.
      {"game", ".cpp", {"Popup\""}, R"re("(?!\w*Show|Has|RemoveAdPack|GameOverCelebration)([A-Z]\w+Popup)")re"},
      {"content",
       ".json",
       {"ScreenNameToOpen", "UIButtonChangeScreen"},
       R"re("(?:ScreenNameToOpen|UIButtonChangeScreen)": "(\w+)")re"}};
  const std::set<std::string> known = KnownNames();
  const fs::path top = fs::canonical(ContentFolder()).parent_path();
  for (const Use& use : uses) {
    const std::regex pattern(use.pattern);
    int found = 0;
    for (const fs::path& file : fs::recursive_directory_iterator(top / use.folder)) {
      if (file.extension() != use.extension) continue;
      std::ifstream text(file);
      for (std::string line; std::getline(text, line);) {
        if (std::ranges::none_of(use.hints, [&](const std::string& hint) { return line.find(hint) != line.npos; }))
          continue;
        for (std::sregex_iterator match(line.begin(), line.end(), pattern), end; match != end; ++match, ++found)
          EXPECT_TRUE(known.contains((*match)[1])) << file << ": there is no screen " << (*match)[1];
      }
    }
    EXPECT_GT(found, 0) << use.pattern;
  }
  for (const ScreenTraits& row : ScreenTraits::All()) EXPECT_TRUE(known.contains(std::string(row.name))) << row.name;
}

TEST(ScreenNames, AMisspeltOneIsAnErrorAndOpensNothing) {
  RunScreens run;
  const int errors = run.Errors();
  run.screens.PushPopup("SetingPopup");
  run.screens.QueuePopup("ExitPopp");
  run.screens.PushScreen("FrontU");
  EXPECT_EQ(run.Errors(), errors + 3);
  EXPECT_TRUE(run.Logged("the nearest is \"Prefabs/popups/SettingPopup\""));
  EXPECT_FALSE(run.screens.isShowingPopup());
  EXPECT_NE(run.Play("wait screen SetingPopup within 1"), "");
  EXPECT_EQ(run.screens.GetTopScreenName(), "IngameUI");
}

}  // namespace
}  // namespace play

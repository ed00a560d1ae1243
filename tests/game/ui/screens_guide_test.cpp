#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/content/folder.h"

namespace play {
namespace {

std::string ReadProjectFile(const char* path) {
  std::ostringstream text;
  text << std::ifstream(std::filesystem::canonical(ContentFolder()).parent_path() / path).rdbuf();
  return text.str();
}

TEST(ScreensGuide, ShowsTheWorkedPopupAsItIsCompiledAndPlayed) {
  const std::string guide = ReadProjectFile("docs/screens.md");
  for (const char* path :
       {"content/Prefabs/popups/ParcelsPopup.json", "dev/gallery/parcels_popup.cpp", "tests/drive/dev/parcels.drive"}) {
    const std::string file = ReadProjectFile(path);
    EXPECT_TRUE(!file.empty() && guide.find("\n" + file + "```") != std::string::npos)
        << "copy " << path << " into its block in docs/screens.md";
  }
}

}  // namespace
}  // namespace play

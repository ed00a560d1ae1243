/*
 * Keeps the examples in docs/screens.md equal to the files they were copied from, character for
 * character.
 */
#include <gtest/gtest.h>

#include "tests/support/guide.h"

namespace play {
namespace {

TEST(ScreensGuide, ShowsTheWorkedPopupAsItIsCompiledAndPlayed) {
  const std::string guide = ReadProjectFile("docs/screens.md");
  for (const char* path :
       {"content/Prefabs/popups/ParcelsPopup.json", "dev/gallery/parcels_popup.cpp", "tests/drive/dev/parcels.drive"}) {
    const std::string file = ReadProjectFile(path);
    // An empty file would match any empty block, so it fails first.
    EXPECT_TRUE(!file.empty() && guide.find("\n" + file + "```") != std::string::npos)
        << "copy " << path << " into its block in docs/screens.md";
  }
}

}  // namespace
}  // namespace play

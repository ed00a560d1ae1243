/*
 * Checks that layouts are found by the end of their path, and that a preview shows a layout file
 * and loads it again after it was saved.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>

#include "engine/content/assets.h"
#include "engine/content/folder.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

TEST(LayoutPreview, FindsALayoutByTheEndOfItsPath) {
  Stage stage;
  EXPECT_EQ(FindLayouts("Gallery"), std::vector<std::string>{"Prefabs/gallery"});
  EXPECT_GT(FindLayouts("all").size(), 1u);
  try {
    // A misspelt name has to throw, and the message has to suggest the closest layout.
    FindLayouts("galery");
    FAIL() << "there is none";
  } catch (const std::runtime_error& error) {
    EXPECT_NE(std::string(error.what()).find("\"gallery\""), std::string::npos) << error.what();
  }
}

TEST(LayoutPreview, ShowsWhatWasSaved) {
  Screens screens;
  const std::filesystem::path folder = screens.stage.folder / "content/Prefabs";
  std::filesystem::create_directories(folder);
  // The stream is a temporary, so the file is written and closed when the statement ends and the
  // next frames can read it whole.
  const auto save = [&](const char* name, const char* text) { std::ofstream(folder / name) << text; };
  save("Preview.json", R"({ "LayoutPreview": "Prefabs/Note" })");
  save("Note.json", R"({ "children": { "before": {} } })");
  // Dated back by a minute, so the second save surely gets a different time, even where file times
  // are coarse.
  std::filesystem::last_write_time(folder / "Note.json",
                                   std::filesystem::file_time_type::clock::now() - std::chrono::minutes(1));
  SetContentFolder(folder.parent_path().string());

  Copy(*Load<Template>("Prefabs/Preview")->root, &screens.root);
  screens.stage.Frames(20);
  EXPECT_TRUE(FindObject("before"));
  save("Note.json", R"({ "children": { "after": {} } })");
  screens.stage.Frames(20);
  EXPECT_TRUE(FindObject("after"));
  SetContentFolder({});
}

}  // namespace
}  // namespace play

/*
 * Starts the whole program offscreen and checks two ways it can fail: without the game's content
 * it must throw before it creates the player's folder, and a story cut short must give the exit
 * code 1.
 */
#include "engine/program.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/content/folder.h"
#include "engine/device/application.h"
#include "engine/device/options.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Program, OpensNoFolderForThePlayerWithoutTheGamesContent) {
  const Stage stage;
  const std::string home = (stage.folder / "home").string();
  setenv("XDG_DATA_HOME", home.c_str(), 1);
  Options options;
  options.content = stage.folder.string();
  options.offscreen = true;
  EXPECT_THROW(Program(options, [] { ADD_FAILURE() << "it has opened one"; }), std::runtime_error);
  EXPECT_FALSE(std::filesystem::exists(home));
  // The next test asks for ContentFolder(), so this test's folder must not stay set.
  SetContentFolder({});
}

TEST(Program, AStoryFailsIfTheGameEndsBeforeIt) {
  Options options;
  // Made absolute because the working directory changes below.
  options.content = std::filesystem::absolute(ContentFolder()).string();
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "play-program-test";
  std::filesystem::create_directories(folder);
  std::filesystem::current_path(folder);  // for the picture of the failure
  // The temporary stream closes at the end of the statement, so the story is on disk before the
  // program starts.
  std::ofstream("quits.drive") << "wait 60";
  options.story = "quits.drive";
  options.offscreen = true;
  options.size = {90, 160};
  options.speed = 0;
  {
    Program program(options, [] {});
    application->Quit();
    EXPECT_EQ(program.Run(), 1);
  }
  std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace play

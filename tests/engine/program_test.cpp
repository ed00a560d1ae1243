#include "engine/program.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/content/folder.h"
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
  SetContentFolder({});
}

}  // namespace
}  // namespace play

#include <gtest/gtest.h>

#include "engine/widgets/preview/layout_check.h"
#include "engine/widgets/preview/layout_preview.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

/// Each layout of the game is made for three screens in all languages.
class Layout : public testing::Test {
 public:
  explicit Layout(std::string path) : path_(std::move(path)) {}
  void TestBody() override {
    PlayerStage stage;  // some layouts show the profile as soon as they are made
    for (const std::string& fault : CheckLayout(path_, MakeScreens())) ADD_FAILURE() << fault;
  }

 private:
  std::string path_;
};

const bool registered = [] {
  for (const std::string& path : FindLayouts("all"))
    testing::RegisterTest("Layout", path.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                          [path]() -> testing::Test* { return new Layout(path); });
  return true;
}();

}  // namespace
}  // namespace play

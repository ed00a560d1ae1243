#include <gtest/gtest.h>

#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

TEST(LayoutPreview, FindsALayoutByTheEndOfItsPath) {
  Stage stage;
  EXPECT_EQ(FindLayouts("Gallery"), std::vector<std::string>{"Prefabs/gallery"});
  EXPECT_GT(FindLayouts("all").size(), 1u);
  try {
    FindLayouts("galery");
    FAIL() << "there is none";
  } catch (const std::runtime_error& error) {
    EXPECT_NE(std::string(error.what()).find("\"gallery\""), std::string::npos) << error.what();
  }
}

}  // namespace
}  // namespace play

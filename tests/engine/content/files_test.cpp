#include <gtest/gtest.h>

#include "engine/content/check.h"
#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {
namespace {

/// Each scene, template and table of the game is read as the game reads it, without playing.
class ContentFile : public testing::Test {
 public:
  explicit ContentFile(std::string path) : path_(std::move(path)) {}
  void TestBody() override {
    GlobalBase::ResetAll();
    SetLogQuiet(true);
    for (const std::string& fault : CheckFile(path_)) ADD_FAILURE() << fault;
  }

 private:
  std::string path_;
};

const bool registered = [] {
  for (const std::string& path : CheckableFiles())
    testing::RegisterTest("ContentFile", path.c_str(), nullptr, nullptr, __FILE__, __LINE__, [path]() -> testing::Test* { return new ContentFile(path); });
  return true;
}();

TEST(Content, HasNoPathsThatDifferOnlyInCase) { EXPECT_EQ(Join(ContentThatDiffersInCase(), "\n"), ""); }

TEST(Content, HasSettingsWithAFirstScene) {
  GlobalBase::ResetAll();
  EXPECT_FALSE(FindContent("scenes/" + FirstScene()).empty()) << FirstScene();
}

}  // namespace
}  // namespace play

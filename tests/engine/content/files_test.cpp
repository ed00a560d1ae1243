/*
 * Checks the game's own content. Before the tests run, one test is registered for each file that
 * CheckFile can examine, so a fault shows up under the path of its file. The fixed tests below
 * cover the rest: paths that differ only in case, models, sounds, pictures and materials, and the
 * first scene in the settings.
 */
#include <gtest/gtest.h>

#include "engine/content/check.h"
#include "engine/content/folder.h"
#include "engine/content/settings.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/draw/model_file.h"
#include "engine/draw/texture.h"
#include "engine/motion/clip.h"
#include "engine/sound/sound_clip.h"

namespace play {
namespace {

/// Reads one scene, template or table of the game as the game would, and reports its faults.
class ContentFile : public testing::Test {
 public:
  explicit ContentFile(std::string path) : path_(std::move(path)) {}
  void TestBody() override {
    // Tests in one process share the globals, so what an earlier file left behind must not
    // influence this one.
    GlobalBase::ResetAll();
    SetLogQuiet(true);
    for (const std::string& fault : CheckFile(path_)) ADD_FAILURE() << fault;
  }

 private:
  std::string path_;
};

// The variable exists so that the registration runs while globals are initialized, before the
// tests start. The path is captured by value because the factory is called long after the loop;
// the test framework deletes the test it returns.
const bool registered = [] {
  for (const std::string& path : CheckableFiles())
    testing::RegisterTest("ContentFile", path.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                          [path]() -> testing::Test* { return new ContentFile(path); });
  return true;
}();

TEST(Content, HasNoPathsThatDifferOnlyInCase) { EXPECT_EQ(Join(FindCaseConflicts(), "\n"), ""); }

/// Many of these files are named only in code, so checking the layouts doesn't find the broken ones.
TEST(Content, HasOnlyModelsSoundsAndPicturesThatCanBeRead) {
  GlobalBase::ResetAll();
  SetLogQuiet(true);
  for (const std::string& path : AllContent()) {
    const std::string name = path.substr(0, path.rfind('.'));
    if (path.ends_with(".glb")) {
      const AssetSource source{path, "", ReadContent(path)};
      // A model that can't be read becomes a failure here, and the loop goes on to the next file.
      try {
        for (const std::string& fault : ModelFile(source).faults) ADD_FAILURE() << fault;
        if (!Gltf(source, Gltf::Animations).animations.empty()) Load<Clip>(name);
      } catch (const std::exception& error) {
        ADD_FAILURE() << path << ": " << error.what();
      }
    }
    if (path.ends_with(".ogg")) Load<SoundClip>(name);
    if (path.ends_with(".png") || path.ends_with(".jpg")) Load<Texture>(name);
    if (path.starts_with("materials/")) Load<Material>(name);
  }
  // The results of the Load calls above are ignored, so their errors are collected from the log.
  for (const LogLine& line : LogLines())
    if (line.level == LogLevel::Error) ADD_FAILURE() << line.text;
  GlobalBase::ResetAll();
}

TEST(Content, HasSettingsWithAFirstScene) {
  GlobalBase::ResetAll();
  EXPECT_FALSE(FindContent("scenes/" + FirstScene()).empty()) << FirstScene();
}

}  // namespace
}  // namespace play

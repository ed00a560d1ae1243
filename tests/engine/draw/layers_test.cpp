/*
 * Checks that layer masks and distances are read from JSON by layer name, and masks also written.
 */
#include <gtest/gtest.h>

#include "engine/content/records.h"
#include "engine/content/settings.h"
#include "engine/draw/layers.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Layers, AreWrittenByName) {
  Stage stage;
  const unsigned gui = 1u << LayerNumber("3DGUI"), effects = 1u << LayerNumber("TransparentFX");
  EXPECT_EQ(FromJson<LayerMask>(R"(["3DGUI", "TransparentFX"])"), gui | effects);
  EXPECT_EQ(FromJson<LayerMask>(R"({"allBut": ["3DGUI"]})"), ~gui);
  EXPECT_EQ(FromJson<LayerDistances>(R"({"TransparentFX": 200})")[LayerNumber("TransparentFX")], 200);
  // A misspelt name, a name outside a list and an unknown key are all refused.
  for (const char* wrong : {R"(["3DGIU"])", R"("3DGUI")", R"({"but": []})"})
    EXPECT_THROW(FromJson<LayerMask>(wrong), FieldError) << wrong;
  EXPECT_EQ(FromJson<LayerMask>(ToJson(LayerMask(gui))), gui);
}

}  // namespace
}  // namespace play

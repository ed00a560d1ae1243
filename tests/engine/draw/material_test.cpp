/*
 * Checks where a material's values come from and who shares them. A value is looked up in the
 * material, then among the global ones, and last in the shader's defaults. Renderers can share one
 * material until one of them asks for its own copy. The remaining tests cover unknown shaders and
 * reading from JSON.
 */
#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/texture.h"
#include "tests/support/stage.h"

namespace play {
namespace {

const int color = ShaderValueId("_MainColor"), factor = ShaderValueId("_Factor"),
          unread = ShaderValueId("_NobodyReadsThis");

TEST(Material, ItsOwnValueWinsOverTheGlobalOne) {
  Stage stage;
  Material material("Figure");
  // Nothing has been set yet, so these are the defaults.
  EXPECT_EQ(material.Color(color), glm::vec4(1));
  EXPECT_EQ(material.Number(factor), 1);
  globalShaderValues->SetNumber(factor, 0.5f);
  EXPECT_EQ(material.Number(factor), 0.5f);
  material.SetNumber(factor, 2);
  EXPECT_EQ(material.Number(factor), 2);
  // A value that the shader doesn't use is still kept, and isn't an error.
  material.SetVector(unread, {1, 2, 3, 4});
  EXPECT_EQ(material.Vector(unread), glm::vec4(1, 2, 3, 4));
  EXPECT_EQ(stage.Errors(), 0);
}

TEST(Material, RenderersShareItUntilOneAsksForItsOwn) {
  Stage stage;
  const Asset<Material> shared = std::make_shared<Material>();
  MeshRenderer& one = MakeObject("one").Add<MeshRenderer>();
  MeshRenderer& other = MakeObject("other").Add<MeshRenderer>();
  one.materials = other.materials = {shared};
  shared->SetColor(color, {1, 0, 0, 1});
  const Asset<Material> own = one.OwnMaterials()[0];
  EXPECT_FALSE(own == shared);
  EXPECT_EQ(one.OwnMaterials()[0], own);  // the same copy when asked again
  own->SetColor(color, {0, 1, 0, 1});
  EXPECT_EQ(other.material()->Color(color), glm::vec4(1, 0, 0, 1));
  EXPECT_EQ(other.material(), shared);
  // Assigning materials ends the ownership of the earlier copy. The next request must copy again,
  // or changes would reach everyone who shares this one.
  one.materials = {shared};
  EXPECT_FALSE(one.OwnMaterials()[0] == shared);
}

TEST(Material, AnUnknownShaderIsNamedAndReplaced) {
  Stage stage;
  Material material("Wrold");
  EXPECT_TRUE(stage.Logged("\"Wrold\""));
  material.SetShader("Figure");
  EXPECT_EQ(material.shaderName(), "Figure");
}

TEST(Material, IsReadFromContent) {
  Stage stage;
  const auto read = [](std::string_view text) {
    const auto* bytes = reinterpret_cast<const std::byte*>(text.data());
    return Material::Read({"materials/test.json", "", Bytes(bytes, bytes + text.size())});
  };
  const std::shared_ptr<Material> material =
      read(R"({"shader": "Glow", "queue": 3100, "_MainColor": "FF0000", "_Falloff": 200, "_Other": [1, 2, 3, 4]})");
  // The name is the file's name without folder and extension.
  EXPECT_EQ(material->name, "test");
  EXPECT_EQ(material->queue, 3100);
  // Six digits leave out alpha, which then is 1.
  EXPECT_EQ(material->Color(color), glm::vec4(1, 0, 0, 1));
  EXPECT_EQ(material->Number(ShaderValueId("_Falloff")), 200);
  EXPECT_EQ(material->Vector(ShaderValueId("_Other")), glm::vec4(1, 2, 3, 4));
  // Refused are a missing shader, an unknown one, an unknown field and an unreadable colour.
  // Unlike the constructor, which logs an unknown shader and goes on, reading throws.
  for (const char* wrong :
       {R"({"_MainColor": "FF0000"})", R"({"shader": "Gloom"})", R"({"shader": "Glow", "color": "FF0000"})",
        R"({"shader": "Glow", "_MainColor": "red-ish"})"})
    EXPECT_ANY_THROW(read(wrong)) << wrong;
}

}  // namespace
}  // namespace play

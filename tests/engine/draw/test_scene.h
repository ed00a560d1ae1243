#pragma once

#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/mesh_renderer.h"
#include "tests/support/stage.h"

namespace play {

/// A square that faces the camera, two units wide and high, with the origin in its middle.
inline Asset<Mesh> Square() {
  auto mesh = std::make_shared<Mesh>();
  for (const auto& [x, y] : {std::pair{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) {
    Vertex vertex;
    vertex.position = {x, y, 0};
    vertex.normal = Vertex::PackNormal({0, 0, -1});
    mesh->vertices.push_back(vertex);
  }
  mesh->indices = {0, 1, 2, 0, 2, 3};
  mesh->Apply();
  return mesh;
}

inline Asset<Material> ColorMaterial(const glm::vec4& color, std::string_view shader = "World") {
  auto material = std::make_shared<Material>(shader);
  material->SetColor(ShaderValueId("_MainColor"), color);
  return material;
}
inline const glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1};

/// A small black picture with a camera at the origin that looks along z.
struct TestScene {
  TestScene(int width = 200, int height = 200) : camera(MakeObject("camera").Add<Camera>()) {
    window->OpenOffscreen({width, height});
    camera.clear = Clear::Color;
  }
  MeshRenderer& Put(const glm::vec3& position, const Asset<Material>& material, const glm::vec3& scale = glm::vec3(1),
                    Object* parent = nullptr) {
    Object& object = MakeObject("square", parent);
    object.SetLocalPosition(position);
    object.SetLocalScale(scale);
    return object.Add<MeshRenderer>([&](MeshRenderer& renderer) {
      renderer.SetMesh(Square());
      renderer.materials = {material};
    });
  }
  /// The colour of a pixel, counted from the bottom left.
  static glm::ivec3 At(const Image& picture, const glm::vec2& position) {
    const std::uint8_t* pixel =
        picture.At(static_cast<int>(position.x), picture.height - 1 - static_cast<int>(position.y));
    return {pixel[0], pixel[1], pixel[2]};
  }

  Stage stage;
  Camera& camera;
};

inline const glm::ivec3 redPixel{255, 0, 0}, greenPixel{0, 255, 0}, bluePixel{0, 0, 255}, blackPixel{0, 0, 0};

}  // namespace play

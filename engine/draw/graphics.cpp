#include "engine/draw/graphics.h"

#include <epoxy/gl.h>

#include <mutex>
#include <vector>

#include "engine/draw/texture.h"

namespace play {

namespace {

/// What other threads, and objects that outlive the graphics, have handed over.
struct HandedOver {
  std::recursive_mutex lock;  // recursive: dropping the last reference to a mesh or texture locks it again
  std::vector<std::weak_ptr<const Texture>> textures;
  std::vector<std::weak_ptr<const Mesh>> meshes;
  std::vector<Graphics::TextureName> unusedTextures;
  std::vector<Mesh::Place> unusedMeshes;
};
HandedOver& Handed() {
  static HandedOver& handed = *new HandedOver;
  return handed;
}
template <class List, class Value> void Hand(List HandedOver::* list, Value value) {
  const std::lock_guard lock(Handed().lock);
  (Handed().*list).push_back(std::move(value));
}
/// Also removes expired pointers: each of them keeps its object's memory, and while nothing is drawn, nobody else
/// removes them.
template <class T> void HandToSend(std::vector<std::weak_ptr<T>> HandedOver::* list, const std::shared_ptr<T>& thing) {
  const std::lock_guard lock(Handed().lock);
  std::erase_if(Handed().*list, [](const std::weak_ptr<T>& each) { return each.expired(); });
  Hand(list, std::weak_ptr(thing));
}

std::uint32_t lastContext = 0;

}  // namespace

void Graphics::SendSoon(std::shared_ptr<const Texture> texture) { HandToSend(&HandedOver::textures, texture); }
void Graphics::SendSoon(std::shared_ptr<const Mesh> mesh) { HandToSend(&HandedOver::meshes, mesh); }
void Graphics::Release(TextureName texture) { Hand(&HandedOver::unusedTextures, texture); }
void Graphics::Release(const Mesh::Place& place) { Hand(&HandedOver::unusedMeshes, place); }

Graphics::Parts::Parts() : vertices(GL_ARRAY_BUFFER, 1 << 20), uniforms(GL_UNIFORM_BUFFER, 1 << 18) {
  std::vector<std::uint16_t> corners;
  for (int quad = 0; quad < Mesh::mostVertices / 4; ++quad)
    for (const int corner : {0, 1, 2, 0, 2, 3}) corners.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
  glBindVertexArray(0);
  glGenBuffers(1, &quadCorners);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, quadCorners);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof corners[0]), corners.data(),
               GL_STATIC_DRAW);
  glGenTextures(1, &white);
  glBindTexture(GL_TEXTURE_2D, white);
  const std::uint32_t pixel = ~0u;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

void Graphics::BeginFrame() {
  const bool isNew = !parts_ || !glIsBuffer(parts_->quadCorners);  // a lost context loses its buffers, too
  if (isNew) {
    context_ = ++lastContext;
    parts_ = std::make_unique<Parts>();
  }
  cost = {};
  programs().Forget();
  ReleaseUnused();
  if (isNew) return;  // the first picture waits only for what it shows
  programs().CompileNext();
  SendSlice();
}

void Graphics::ReleaseUnused() {
  HandedOver& handed = Handed();
  const std::lock_guard lock(handed.lock);
  for (const TextureName& texture : handed.unusedTextures)
    if (texture.context == context_) glDeleteTextures(1, &texture.name);
  for (const Mesh::Place& place : handed.unusedMeshes) meshes().Remove(place);
  handed.unusedTextures.clear();
  handed.unusedMeshes.clear();
}

void Graphics::SendSlice() {
  HandedOver& handed = Handed();
  const std::lock_guard lock(handed.lock);
  std::size_t left = slice;
  while (left > 0 && !handed.meshes.empty()) {
    if (const std::shared_ptr<const Mesh> mesh = handed.meshes.back().lock()) {
      meshes().Place(*mesh);
      left -= std::min(left, mesh->vertices.size() * sizeof(Vertex));
    }
    handed.meshes.pop_back();
  }
  while (left > 0 && !handed.textures.empty()) {
    const std::shared_ptr<const Texture> texture = handed.textures.back().lock();
    if (texture && !texture->Send(left)) return;
    handed.textures.pop_back();
  }
}

}  // namespace play

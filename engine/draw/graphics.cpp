/*
 * Owns the GPU resources of the current context and spreads uploads over frames. Textures and
 * meshes are handed over through a locked queue that exists apart from the Graphics object;
 * BeginFrame empties it on the drawing side, first deleting what is unused, then uploading a slice
 * of what is new. A lost context is noticed there as well, and everything in Resources is then
 * built anew under a new context number.
 */
#include "engine/draw/graphics.h"

#include <epoxy/gl.h>

#include <mutex>
#include <vector>

#include "engine/draw/texture.h"

namespace play {

namespace {

/// What other threads, and objects that outlive the graphics, have handed over.
struct PendingWork {
  std::recursive_mutex lock;  // recursive: dropping the last reference to a mesh or texture locks it again
  std::vector<std::weak_ptr<const Texture>> textures;
  std::vector<std::weak_ptr<const Mesh>> meshes;
  std::vector<Graphics::TextureHandle> unusedTextures;
  std::vector<Mesh::Allocation> unusedMeshes;
};
PendingWork& Pending() {
  // Never deleted, so textures and meshes that are destroyed while the program exits can still
  // hand over their handles.
  static PendingWork& pending = *new PendingWork;
  return pending;
}
template <class List, class Value> void Enqueue(List PendingWork::* list, Value value) {
  const std::lock_guard lock(Pending().lock);
  (Pending().*list).push_back(std::move(value));
}
/// Also removes expired pointers: each of them keeps its object's memory, and while nothing is drawn, nobody else
/// removes them.
template <class T>
void EnqueueUpload(std::vector<std::weak_ptr<T>> PendingWork::* list, const std::shared_ptr<T>& thing) {
  // Held across both steps; Enqueue locks it a second time on the same thread.
  const std::lock_guard lock(Pending().lock);
  std::erase_if(Pending().*list, [](const std::weak_ptr<T>& each) { return each.expired(); });
  Enqueue(list, std::weak_ptr(thing));
}

// Incremented before use, so the first context is 1 and 0 keeps meaning that there is none.
std::uint32_t lastContext = 0;

}  // namespace

void Graphics::UploadSoon(std::shared_ptr<const Texture> texture) { EnqueueUpload(&PendingWork::textures, texture); }
void Graphics::UploadSoon(std::shared_ptr<const Mesh> mesh) { EnqueueUpload(&PendingWork::meshes, mesh); }
void Graphics::Release(TextureHandle texture) { Enqueue(&PendingWork::unusedTextures, texture); }
void Graphics::Release(const Mesh::Allocation& allocation) { Enqueue(&PendingWork::unusedMeshes, allocation); }

Graphics::Resources::Resources() : vertices(GL_ARRAY_BUFFER, 1 << 20), uniforms(GL_UNIFORM_BUFFER, 1 << 18) {
  std::vector<std::uint16_t> indices;
  // Quad 1 gives 4 5 6, 4 6 7. The last corner is maxVertices - 1, which must fit into 16 bits.
  for (int quad = 0; quad < Mesh::maxVertices / 4; ++quad)
    for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
  // Binding an index buffer changes the vertex array that is bound, so none may be bound here.
  glBindVertexArray(0);
  glGenBuffers(1, &quadIndices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, quadIndices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof indices[0]), indices.data(),
               GL_STATIC_DRAW);
  glGenTextures(1, &whiteTexture);
  glBindTexture(GL_TEXTURE_2D, whiteTexture);
  // All four bytes are 255, whatever the byte order: opaque white.
  const std::uint32_t pixel = ~0u;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

void Graphics::BeginFrame(std::size_t uploadBudget) {
  const bool isNew = !resources_ || !glIsBuffer(resources_->quadIndices);  // a lost context loses its buffers, too
  if (isNew) {
    contextId_ = ++lastContext;
    resources_ = std::make_unique<Resources>();
  }
  stats = {};
  shaderPrograms().ForgetCurrent();
  ReleaseUnused();
  if (isNew) return;  // the first frame waits only for what it shows
  shaderPrograms().CompileNext();
  UploadSlice(uploadBudget);
}

void Graphics::ReleaseUnused() {
  PendingWork& pending = Pending();
  const std::lock_guard lock(pending.lock);
  // A texture of an earlier context is gone already, and its number may by now belong to another
  // texture, so that one is just forgotten.
  for (const TextureHandle& texture : pending.unusedTextures)
    if (texture.context == contextId_) glDeleteTextures(1, &texture.id);
  pending.unusedTextures.clear();
  // The four lists are used in turn. What is put into list 1 in frame 1 is removed from the store
  // in frame 5, when its turn comes again.
  std::vector<Mesh::Allocation>& oldest = restingMeshes_[frameCount_++ % restingMeshes_.size()];
  for (const Mesh::Allocation& allocation : oldest) meshes().Remove(allocation);
  oldest.clear();
  // Leaves the queue with the list that was just emptied, so nothing is copied.
  oldest.swap(pending.unusedMeshes);
}

void Graphics::UploadSlice(std::size_t budget) {
  PendingWork& pending = Pending();
  const std::lock_guard lock(pending.lock);
  std::size_t remaining = budget;
  // Takes the latest mesh first. A mesh is uploaded whole, even if it is larger than the rest of
  // the budget: with 100 KB remaining, one of 300 KB is still sent, the remainder stops at 0, and
  // the textures wait for a later frame.
  while (remaining > 0 && !pending.meshes.empty()) {
    if (const std::shared_ptr<const Mesh> mesh = pending.meshes.back().lock()) {
      meshes().Upload(*mesh);
      remaining -= std::min(remaining, mesh->vertices.size() * sizeof(Vertex));
    }
    pending.meshes.pop_back();
  }
  while (remaining > 0 && !pending.textures.empty()) {
    const std::shared_ptr<const Texture> texture = pending.textures.back().lock();
    // An unfinished texture stays in the queue, so that a later frame goes on with it. One that no
    // longer exists is dropped without using the budget.
    if (texture && !texture->Upload(remaining)) return;
    pending.textures.pop_back();
  }
}

}  // namespace play

#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/global.h"
#include "engine/draw/mesh.h"
#include "engine/draw/mesh_store.h"
#include "engine/draw/shader_program.h"
#include "engine/draw/stream_buffer.h"

namespace play {

class Texture;

/// What the game keeps on the GPU, and what drawing costs.
class Graphics {
 public:
  /// What has been sent to the GPU since the last BeginFrame().
  struct Stats {
    int drawCalls = 0;
    int triangles = 0;
    int shaderChanges = 0;
    std::size_t bytes = 0;
  };
  Stats stats;

  /// If the graphics context is new or was lost, creates everything from scratch; each mesh, texture and shader follows
  /// when it is next drawn. Otherwise uploads a slice of the newly loaded data and compiles one more shader.
  void BeginFrame(std::size_t uploadBudget = usualUploadBudget);
  static constexpr std::size_t usualUploadBudget = 128 * 1024;  // bytes a frame
  std::uint32_t contextId() const { return contextId_; }  // a different number for each graphics context; 0: none yet

  MeshStore& meshes() { return resources_->meshes; }
  ShaderPrograms& shaderPrograms() { return resources_->programs; }
  StreamBuffer& vertices() { return resources_->vertices; }  // uploaded again in each frame
  StreamBuffer& uniforms() { return resources_->uniforms; }
  unsigned whiteTexture() const { return resources_->whiteTexture; }  // a texture for materials without one
  unsigned quadIndices() const { return resources_->quadIndices; }    // index buffer for 16384 quads: 0 1 2, 0 2 3, …

  // Any thread may call these. UploadSoon uploads loaded data in slices over the next frames, or at once if it is drawn
  // earlier.
  static void UploadSoon(std::shared_ptr<const Texture> texture);
  static void UploadSoon(std::shared_ptr<const Mesh> mesh);
  struct TextureHandle {
    unsigned id;  // in OpenGL
    std::uint32_t context;
  };
  static void Release(TextureHandle texture);
  static void Release(const Mesh::Allocation& allocation);

 private:
  void ReleaseUnused();
  void UploadSlice(std::size_t budget);

  struct Resources {  // everything that is lost with the context
    Resources();
    MeshStore meshes;
    ShaderPrograms programs;
    StreamBuffer vertices;
    StreamBuffer uniforms;
    unsigned quadIndices = 0, whiteTexture = 0;
  };
  std::unique_ptr<Resources> resources_;
  /// The meshes that were dropped in each of the last four frames. The GPU may still be drawing them, so their space
  /// isn't used again yet.
  std::array<std::vector<Mesh::Allocation>, 4> restingMeshes_;
  std::size_t frameCount_ = 0;
  std::uint32_t contextId_ = 0;
};

inline Global<Graphics> graphics;

}  // namespace play

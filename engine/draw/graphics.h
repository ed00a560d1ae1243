#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

#include "engine/core/global.h"
#include "engine/draw/mesh.h"
#include "engine/draw/mesh_store.h"
#include "engine/draw/shader_program.h"
#include "engine/draw/stream.h"

namespace play {

class Texture;

/// What the game keeps on the GPU, and what drawing costs.
class Graphics {
 public:
  /// What has been sent to the GPU since the last BeginFrame().
  struct Cost {
    int calls = 0;
    int triangles = 0;
    int shaderChanges = 0;
    std::size_t bytes = 0;
  };
  Cost cost;

  /// If the graphics context is new or was lost, creates everything from scratch; each mesh, texture and shader follows
  /// when it is next drawn. Otherwise sends a slice of the newly loaded data and compiles one more shader.
  void BeginFrame();
  std::uint32_t context() const { return context_; }  // different for each graphics context; 0: none yet

  MeshStore& meshes() { return parts_->meshes; }
  Programs& programs() { return parts_->programs; }
  Stream& vertices() { return parts_->vertices; }  // sent again for each picture
  Stream& uniforms() { return parts_->uniforms; }
  unsigned white() const { return parts_->white; }              // a texture for materials without one
  unsigned quadCorners() const { return parts_->quadCorners; }  // index buffer for 16384 quads: 0 1 2, 0 2 3, …

  // Any thread may call these. SendSoon sends loaded data in slices over the next frames, or at once if it is drawn
  // earlier.
  static void SendSoon(std::shared_ptr<const Texture> texture);
  static void SendSoon(std::shared_ptr<const Mesh> mesh);
  struct TextureName {
    unsigned name;
    std::uint32_t context;
  };
  static void Release(TextureName texture);
  static void Release(const Mesh::Place& place);

 private:
  static constexpr std::size_t slice = 128 * 1024;  // bytes a frame
  void ReleaseUnused();
  void SendSlice();

  struct Parts {  // everything that is lost with the context
    Parts();
    MeshStore meshes;
    Programs programs;
    Stream vertices;
    Stream uniforms;
    unsigned quadCorners = 0, white = 0;
  };
  std::unique_ptr<Parts> parts_;
  std::uint32_t context_ = 0;
};

inline Global<Graphics> graphics;

}  // namespace play

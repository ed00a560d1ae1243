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

/// What the GPU holds of the game, and what drawing costs.
class Graphics {
 public:
  /// What has been handed to the GPU since the last frame began.
  struct Cost {
    int calls = 0;
    int triangles = 0;
    int shaderChanges = 0;
    std::size_t bytes = 0;
  };
  Cost cost;

  /// Makes what a context lacks that is new, or has been lost: then all is sent and compiled when it next draws. After
  /// that it sends a slice of what has been loaded and compiles a shader.
  void BeginFrame();
  std::uint32_t context() const { return context_; }  // another number for each one

  MeshStore& meshes() { return parts_->meshes; }
  Programs& programs() { return parts_->programs; }
  Stream& vertices() { return parts_->vertices; }  // for one picture
  Stream& uniforms() { return parts_->uniforms; }
  unsigned white() const { return parts_->white; }              // a texture for materials without one
  unsigned quadCorners() const { return parts_->quadCorners; }  // buffer of corners for 16384 quads: 0 1 2, 0 2 3, …

  // On every thread. Loaded data is sent in slices over the next frames, or whole when it is drawn before its turn.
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

  struct Parts {  // all that lives and dies with the context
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

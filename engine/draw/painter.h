#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/frustum.h"
#include "engine/draw/gradient_texture.h"
#include "engine/draw/mesh.h"
#include "engine/draw/quads.h"
#include "engine/draw/shader.h"

namespace play {

class Light;
class Texture;

/// Draws what one camera sees: collects what the renderers add, sorts it, and draws instances of the same mesh and
/// shader with one call. Positions are relative to the eye, so that the picture is as precise far along the track as at
/// its start.
class Painter {
 public:
  /// The first three rows of a transformation matrix, in the form that shaders take.
  struct Matrix3x4 {
    glm::vec4 x, y, z;
    Matrix3x4() = default;
    explicit Matrix3x4(const glm::mat4& matrix);
  };
  /// One thing to draw: its transformation, and the values of its material.
  struct Instance {
    Matrix3x4 transform;
    glm::vec4 color, values, values2;
  };

  Painter();

  /// What is drawn: the world, with bend, fog, sky and flattened shadows, or the models of the interface, without them.
  enum class Mode { World, Models };
  void Begin(const Camera& camera, Mode mode, const ClipRectangle* clip = nullptr);
  const Camera& camera() const { return *camera_; }
  const glm::vec3& eye() const { return eye_; }
  glm::mat4 RelativeToEye(const glm::mat4& matrix) const;  // the same transformation, but relative to the eye
  /// For silhouettes, which are below a camera in the tree: they turn with the camera, but don't tilt with it.
  glm::mat4 HorizonTransform(const Object& object) const;

  /// Adds a part of a mesh. `transform` is relative to the eye, but `bounds` are in the world.
  void Add(const Mesh& mesh, std::size_t part, const Material& material, const glm::mat4& transform,
           const Bounds& bounds);
  /// Adds a part of a mesh that follows bones. `bones` has a matrix for each bone, which is applied before `transform`.
  void Add(const Mesh& mesh, std::size_t part, const Material& material, const glm::mat4& transform,
           const Bounds& bounds, std::span<const Matrix3x4> bones);
  /// Adds many instances, drawn in this order with one call. The caller has to set their transforms. They already have
  /// the material's colour: multiply it instead of replacing it.
  std::span<Instance> AddInstances(const Mesh& mesh, std::size_t part, const Material& material, std::size_t count,
                                   const Bounds& bounds);

  void Finish();

 private:
  /// Instances with the same key are drawn with one call if they follow one another.
  struct GroupKey {
    const Mesh* mesh;
    const Shader* shader;
    const Texture* texture;
    int part;
    int firstBone;  // index in bones_; -1: the mesh has no bones
    int queue;
    Shader::Blend blend;
    bool mirrored;
    bool operator==(const GroupKey&) const = default;
  };
  struct Group {  // all instances with the same key
    GroupKey key;
    std::uint16_t nearest;  // the distance of the nearest instance
  };
  struct Entry {
    int group;
    int first, count;  // instances
    std::uint16_t distance;
  };
  struct DrawCall {
    int group;
    int first, count;  // counted in the order in which the instances are uploaded
  };

  int GetOrCreateGroup(const GroupKey& key);
  Entry& AddEntry(const Mesh& mesh, std::size_t part, const Material& material, const glm::mat4& transform,
                  const Bounds& bounds, int firstBone, std::size_t count);
  void Sort();
  void Upload();
  enum class Pass { Color, Shadow, SunkShadow };
  void Draw(const DrawCall& call, Pass pass = Pass::Color);
  void MarkFigures(bool on);  // in the stencil
  void DrawShadows();
  void DrawShadows(Pass pass);
  void DrawDepthPrepass();
  void DrawSky();
  void DrawVignette();
  void SetBlend(Shader::Blend blend);

  const Camera* camera_ = nullptr;
  const Light* light_ = nullptr;
  glm::vec3 eye_{0};
  bool world_ = false;
  const ClipRectangle* clip_ = nullptr;

  GradientTexture worldRamp_, modelRamp_, sky_;  // two ramps, since each frame of the menu uses two different lights

  std::vector<Instance> instances_;
  std::vector<Matrix3x4> bones_;
  std::vector<Group> groups_;
  std::vector<int> table_;  // hash table of the groups, by their key
  std::vector<Entry> entries_;
  std::vector<std::pair<std::uint64_t, int>> order_;
  std::vector<DrawCall> calls_;
  std::size_t instanceOffset_ = 0, boneOffset_ = 0;  // where they are in the streams
  int unflushed_ = 0;                                // triangles since the last flush
  glm::vec4 shadowColor_{0}, shadowDirection_{0};
  std::optional<Shader::Blend> blend_;  // the current setting; nullopt: unknown
  unsigned vignette_ = 0, vignetteBuffer_ = 0;
  std::uint32_t context_ = 0;
};

}  // namespace play

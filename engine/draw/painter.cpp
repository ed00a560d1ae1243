/*
 * Collects what the renderers want drawn and draws it in sorted, instanced calls. Begin empties
 * the lists and keeps pointers to the camera, its light and the clip rectangle, which must stay
 * valid until Finish. Each Add stores instances and puts an entry into a group of things that
 * share mesh part, shader, texture and state. Finish sorts the entries, joins neighbours of one
 * group into draw calls, uploads uniforms and instances in that order and then draws, fitting in
 * the sky and the shadows by queue.
 */
#include "engine/draw/painter.h"

#include <epoxy/gl.h>

#include <cstring>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/graphics.h"
#include "engine/draw/light.h"
#include "engine/draw/material.h"
#include "engine/draw/shader.h"
#include "engine/draw/shared_values.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

constexpr float lodDistance = 250;  // from this distance on, the `lod` of a mesh is drawn instead
constexpr int maxBoneRows = 225;
constexpr int trianglesPerFlush = 10'000;
constexpr int figureMark = 2;         // the stencil's bit for pixels of figures
constexpr float zenithAt = 7.0f / 3;  // height of the zenith; the sky's bottom colour is at 0, its top colour at 1

// Steps of 1/8, so that the distance fits into 16 bits of the sort key: 100.3 becomes 802, and
// everything from 8191.875 on is 65535.
std::uint16_t QuantizeDistance(float distance) {
  return static_cast<std::uint16_t>(std::clamp(distance * 8, 0.0f, 65535.0f));
}

// The blends run one after another. For `facing` 0.57, the first gives ramp[1], the second,
// halfway from 0.48 to 0.66, mixes ramp[1] and ramp[2] equally, and the third changes nothing.
glm::vec3 MixRamp(const GradientTexture::Colors& ramp, float facing) {
  constexpr float stops[] = {0, 0.48f, 0.66f, 1};
  glm::vec4 light = ramp[0];
  for (int i = 1; i < 4; ++i) light = glm::mix(light, ramp[i], glm::smoothstep(stops[i - 1], stops[i], facing));
  return light;
}

// `fraction` runs from height 0 to 7/3. At 3/7 the height is 1, the top colour; above that, the
// colour goes on towards the zenith's.
glm::vec3 MixSky(const GradientTexture::Colors& colors, float fraction) {
  const glm::vec4 &bottom = colors[0], &top = colors[1], &zenithFactor = colors[2];
  const float height = fraction * zenithAt;
  return height < 1 ? glm::mix(bottom, top, height) : glm::mix(top, top * zenithFactor, (height - 1) / (zenithAt - 1));
}

/// Where the sky's gradient is in the picture: the bottom colour a little above the horizon, the top colour 13 degrees
/// above it. Returns the factor and offset for `Shared.sky`.
glm::vec4 SkyGradientScale(const Camera& camera, const Bend& bend) {
  static const int offset = ShaderValueId("_SkyGradientOffset");
  const glm::vec4 pixels = camera.PixelViewport();
  if (camera.orthographicHeight > 0) return {1 / pixels.w, -pixels.y / pixels.w, 0, 0};
  const glm::mat4 viewProjection = camera.Projection() * camera.ViewRotation();
  // The pixel row in which a direction with this sine of elevation appears. Directions behind the
  // camera give a far row instead of a mirrored one.
  const auto height = [&](float sine) {
    const glm::vec4 clip =
        viewProjection * glm::vec4(bend.forward * std::sqrt(1 - sine * sine) + glm::vec3(0, sine, 0), 0);
    return clip.w > 0.01f                    ? pixels.y + (clip.y / clip.w * 0.5f + 0.5f) * pixels.w
           : camera.object().forward().y > 0 ? -1e5f
                                             : 1e5f;
  };
  const float bottom = height(0.022f), top = height(0.22f);
  if (std::abs(bottom) >= 1e5f || std::abs(top) >= 1e5f || top - bottom < 1)
    return {0, camera.object().forward().y > 0 ? 2.0f : 0.0f, 0, 0};
  // With `bottom` 400, `top` 600 and no offset, the factor is 1/200 and the offset -2, so row 500
  // gets 0.5.
  return {1 / (top - bottom), -(bottom + globalShaderValues->Number(offset) * pixels.w) / (top - bottom), 0, 0};
}

}  // namespace

Painter::Matrix3x4::Matrix3x4(const glm::mat4& matrix) {
  const glm::mat4 transposed = glm::transpose(matrix);
  x = transposed[0];
  y = transposed[1];
  z = transposed[2];
}

Painter::Painter() : worldRamp_(MixRamp), modelRamp_(MixRamp), sky_(MixSky) {}

// Upload leaves the camera's position out of the projection, so it has to be subtracted here. Far
// from the origin this also keeps the numbers on the GPU small and exact.
glm::mat4 Painter::RelativeToEye(const glm::mat4& matrix) const {
  glm::mat4 relative = matrix;
  relative[3] -= glm::vec4(eye_, 0);
  return relative;
}

// For an object below a camera: its place in the camera's own space, with that space's axes laid
// along bend.right, straight up and bend.forward. Without such a camera it is placed like other
// things.
glm::mat4 Painter::HorizonTransform(const Object& object) const {
  const Camera* camera = object.GetAbove<Camera>(true);
  if (!camera) return RelativeToEye(object.Matrix());
  const Bend bend = camera->WorldBend();
  const glm::mat4 rotation(glm::vec4(bend.right, 0), glm::vec4(0, 1, 0, 0), glm::vec4(bend.forward, 0),
                           glm::vec4(0, 0, 0, 1));
  return rotation * glm::affineInverse(camera->object().Matrix()) * object.Matrix();
}

void Painter::Begin(const Camera& camera, Mode mode, const ClipRectangle* clip) {
  camera_ = &camera;
  light_ = &Light::For(camera);
  eye_ = camera.object().position();
  world_ = mode == Mode::World;
  clip_ = clip;
  instances_.clear();
  bones_.clear();
  groups_.clear();
  entries_.clear();
  table_.assign(1024, -1);
}

// ---- What the renderers add

int Painter::GetOrCreateGroup(const GroupKey& key) {
  // Open addressing: a slot taken by another group passes the search on to the next. It ends
  // because AddEntry keeps about half of the table empty. The pointers are divided since the low
  // bits of aligned addresses hardly differ.
  std::size_t hash = reinterpret_cast<std::size_t>(key.mesh) / 64 * 31 +
                     reinterpret_cast<std::size_t>(key.texture) / 64 * 17 +
                     reinterpret_cast<std::size_t>(key.shader) / 16 + key.part * 7 + key.queue * 13 + key.mirrored;
  for (;; ++hash) {
    int& group = table_[hash % table_.size()];
    if (group < 0) {
      group = static_cast<int>(groups_.size());
      groups_.push_back({key, 65535});
      return group;
    }
    if (groups_[group].key == key) return group;
  }
}

Painter::Entry& Painter::AddEntry(const Mesh& mesh, std::size_t part, const Material& material,
                                  const glm::mat4& transform, const Bounds& bounds, int firstBone, std::size_t count) {
  const Shader& shader = material.GetShader();
  const ShaderInputs& inputs = material.Inputs();
  const float distance = glm::length(bounds.center - eye_);
  const bool mirrored = glm::determinant(glm::mat3(transform)) < 0;
  const int queue = material.queue >= 0 ? material.queue : shader.queue;
  // Must happen before the new group is looked up. The groups are put back in their old order and
  // so keep their numbers, which the entries already hold.
  if (groups_.size() * 2 > table_.size()) {  // the table grows at most a few times in a game
    table_.assign(table_.size() * 2, -1);
    const std::vector<Group> groups = std::move(groups_);
    groups_.clear();
    for (const Group& group : groups) groups_[GetOrCreateGroup(group.key)].nearest = group.nearest;
  }
  // If the material's queue is one for opaque things, a shader that usually blends draws opaque, too.
  const Shader::Blend blend =
      shader.blend == Shader::Blend::Premultiplied && queue < queues::sky ? Shader::Blend::Opaque : shader.blend;
  // `firstBone` is part of the key, so each skinned figure with bones gets a group, and thus a
  // draw call, of its own.
  const int group = GetOrCreateGroup(
      {&mesh, &shader, inputs.texture.get(), static_cast<int>(part), firstBone, queue, blend, mirrored});
  const int first = static_cast<int>(instances_.size());
  instances_.resize(instances_.size() + count, {Matrix3x4(transform), inputs.color, inputs.values, inputs.values2});
  groups_[group].nearest = std::min(groups_[group].nearest, QuantizeDistance(distance));
  return entries_.emplace_back(Entry{group, first, static_cast<int>(count), QuantizeDistance(distance)});
}

void Painter::Add(const Mesh& mesh, std::size_t part, const Material& material, const glm::mat4& transform,
                  const Bounds& bounds) {
  // Measures to the near side of the box. With the centre at 260 and an extent of length 20, the
  // 240 that remain still show the full mesh. A simpler mesh that lacks this part isn't used for
  // it.
  const bool useLod = mesh.lod && part < mesh.lod->parts.size() &&
                      glm::distance(bounds.center, eye_) - glm::length(bounds.extent) > lodDistance;
  AddEntry(useLod ? *mesh.lod : mesh, part, material, transform, bounds, -1, 1);
}

void Painter::Add(const Mesh& mesh, std::size_t part, const Material& material, const glm::mat4& transform,
                  const Bounds& bounds, std::span<const Matrix3x4> bones) {
  // Must come before the insertion, as the size of `bones_` is then the index of the first new
  // bone.
  AddEntry(mesh, part, material, transform, bounds, static_cast<int>(bones_.size()), 1);
  bones_.insert(bones_.end(), bones.begin(), bones.end());
  // Sixteen matrices of 48 bytes are 768 bytes, three times 256. So 20 bones are padded to 32.
  bones_.resize((bones_.size() + 15) / 16 * 16);  // uniform buffers are bound at multiples of 256 bytes
}

std::span<Painter::Instance> Painter::AddInstances(const Mesh& mesh, std::size_t part, const Material& material,
                                                   std::size_t count, const Bounds& bounds) {
  // The instances start with an identity matrix, for the caller to overwrite. It must do so before
  // the next add, which can move the list.
  const Entry& entry = AddEntry(mesh, part, material, glm::mat4(1), bounds, -1, count);
  return {&instances_[entry.first], count};
}

// ---- Drawing

/// Sorts by queue. In each queue, transparent things whose shader is `backToFront` go from far to near. Everything else
/// goes from near to far, with all instances of a group together.
void Painter::Sort() {
  order_.clear();
  for (std::size_t i = 0; i < entries_.size(); ++i) {
    const Entry& entry = entries_[i];
    const Group& group = groups_[entry.group];
    const bool backToFront = group.key.shader->backToFront && group.key.blend != Shader::Blend::Opaque;
    const std::uint64_t queue = group.key.queue, groupIndex = entry.group, far = entry.distance;
    // From the top: the queue, 16 bits of distance, 16 bits of group and, from near to far, the
    // entry's own distance. Back to front, the distance is turned round: 802 becomes 64733 and
    // sorts after a farther 1600, which becomes 63935. Near to far, the group's nearest distance
    // is used, so that its entries stay together.
    order_.emplace_back(
        queue << 48 | (backToFront ? (65535 - far) << 32 | groupIndex << 16
                                   : static_cast<std::uint64_t>(group.nearest) << 32 | groupIndex << 16 | far),
        static_cast<int>(i));
  }
  std::sort(order_.begin(), order_.end());
  calls_.clear();
  int uploaded = 0;
  for (const auto& [key, index] : order_) {
    const Entry& entry = entries_[index];
    // Only neighbours in the sorted order can share a call. `first` counts instances in upload
    // order, not in `instances_`.
    if (calls_.empty() || calls_.back().group != entry.group) calls_.push_back({entry.group, uploaded, 0});
    calls_.back().count += entry.count;
    uploaded += entry.count;
  }
}

void Painter::Upload() {
  static const int bottom = ShaderValueId("_SkyGradientBottomColor"), top = ShaderValueId("_SkyGradientTopColor"),
                   haze = ShaderValueId("_FogSilhouetteColor"), shadow = ShaderValueId("_ShadowColor"),
                   shadowDirection = ShaderValueId("_LightDir");
  SharedValues shared;
  shared.projection = camera_->Projection() * camera_->ViewRotation();
  // Normalizing a zero vector would give NaN, so without a direction the sun is straight above.
  shared.sun = glm::vec4(
      glm::dot(light_->direction, light_->direction) > 0 ? glm::normalize(light_->direction) : glm::vec3(0, 1, 0), 0);
  shared.crease = light_->crease;
  if (world_) {
    const Bend bend = camera_->WorldBend();
    shared.bend = {bend.shiftRight, bend.shiftUp, bend.start, 0};
    shared.forward = glm::vec4(bend.forward, 0);
    shared.right = glm::vec4(bend.right, 0);
    shared.fog = {light_->fog.x, 1 / std::max(light_->fog.y - light_->fog.x, 0.01f), 0, 0};
    sky_.Set({globalShaderValues->Color(bottom), globalShaderValues->Color(top), light_->zenith});
    shared.sky = SkyGradientScale(*camera_, bend) / zenithAt;
    shared.haze = globalShaderValues->Color(haze);
    shadowColor_ = shared.shadowColor = globalShaderValues->Color(shadow);
    shadowDirection_ = globalShaderValues->Vector(shadowDirection);
    // Positions are relative to the eye, so the last value is moved by the eye's height, too.
    shared.shadowDirection = glm::vec4(glm::vec3(shadowDirection_), shadowDirection_.w - eye_.y);
  }
  GradientTexture& ramp = world_ ? worldRamp_ : modelRamp_;
  ramp.Set(light_->ramp);
  ramp.Bind(textureUnits::ramp);
  sky_.Bind(textureUnits::sky);

  std::size_t start = 0;
  const std::size_t bones = bones_.size() * sizeof(Matrix3x4);
  // Room for the padding before the bones, and for a whole skin after them: Draw binds 225 rows
  // even for a figure with fewer bones, and that range must not leave the buffer.
  auto* uniforms = static_cast<std::byte*>(
      graphics->uniforms().Map(sizeof(SharedValues) + 256 + bones + maxBoneRows * sizeof(glm::vec4), start));
  // Rounded up, because bound ranges start at multiples of 256: if the shared values end at 700,
  // the bones start at 768.
  const std::size_t boneStart = (start + sizeof(SharedValues) + 255) / 256 * 256;
  std::memcpy(uniforms, &shared, sizeof shared);
  if (bones > 0) std::memcpy(uniforms + (boneStart - start), bones_.data(), bones);
  graphics->uniforms().Unmap();
  glBindBufferRange(GL_UNIFORM_BUFFER, 0, graphics->uniforms().id(), static_cast<GLintptr>(start),
                    sizeof(SharedValues));
  boneOffset_ = boneStart;

  if (order_.empty()) return;
  auto* uploaded =
      static_cast<Instance*>(graphics->vertices().Map(instances_.size() * sizeof(Instance), instanceOffset_));
  for (const auto& [key, index] : order_) {
    const Entry& entry = entries_[index];
    std::copy_n(&instances_[entry.first], entry.count, uploaded);
    uploaded += entry.count;
  }
  graphics->vertices().Unmap();
}

void Painter::SetBlend(Shader::Blend blend) {
  if (blend_ == blend) return;
  blend_ = blend;
  const bool opaque = blend == Shader::Blend::Opaque, multiplies = blend == Shader::Blend::Multiply;
  const bool fades = clip_ && clip_->fades();  // then opaque things are blended, too
  (opaque && !fades ? glDisable : glEnable)(GL_BLEND);
  glDepthMask(opaque);
  if (multiplies) glBlendFunc(GL_DST_COLOR, GL_ZERO);
  else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  (multiplies ? glDisable : glEnable)(GL_CULL_FACE);  // shadows lie flat and have no back
}

void Painter::Draw(const DrawCall& call, Pass pass) {
  const GroupKey& key = groups_[call.group].key;
  const Mesh::Allocation& allocation = graphics->meshes().Upload(*key.mesh);
  if (allocation.buffer < 0) return;
  const unsigned skin = key.firstBone >= 0 ? ShaderProgram::Skin : 0;
  if (pass != Pass::Color) {
    graphics->shaderPrograms().UseFlatShadow(skin != 0, pass == Pass::SunkShadow);
  } else {
    const ShaderProgram& program =
        graphics->shaderPrograms().Use(*key.shader, skin | (clip_ ? ShaderProgram::Clipped : 0));
    if (clip_) {
      glUniform4f(program.clip, clip_->low.x, clip_->low.y, clip_->high.x, clip_->high.y);
      glUniform3f(program.softness, clip_->softness.x, clip_->softness.y, clip_->alpha);
    }
    SetBlend(key.blend);
    glBindTexture(GL_TEXTURE_2D, key.texture ? key.texture->GlTexture() : graphics->whiteTexture());
  }
  if (skin)
    glBindBufferRange(GL_UNIFORM_BUFFER, 1, graphics->uniforms().id(),
                      static_cast<GLintptr>(boneOffset_ + key.firstBone * sizeof(Matrix3x4)),
                      maxBoneRows * sizeof(glm::vec4));
  glFrontFace(key.mirrored ? GL_CCW : GL_CW);

  graphics->meshes().Bind(allocation.buffer);
  // glVertexAttribPointer remembers the array buffer bound at this moment. The vertex array is
  // shared by many meshes, so the pointers have to be set again for each call.
  glBindBuffer(GL_ARRAY_BUFFER, graphics->vertices().id());
  const std::size_t first = instanceOffset_ + call.first * sizeof(Instance);
  for (unsigned i = 0; i < 6; ++i)
    glVertexAttribPointer(attributes::instance + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance),
                          reinterpret_cast<const void*>(first + i * sizeof(glm::vec4)));
  const Mesh::Part& part = key.mesh->parts[key.part];
  glDrawElementsInstanced(GL_TRIANGLES, part.count, GL_UNSIGNED_SHORT,
                          reinterpret_cast<const void*>((allocation.firstIndex + part.first) * sizeof(std::uint16_t)),
                          call.count);
  ++graphics->stats.drawCalls;
  const int triangles = part.count / 3 * call.count;
  graphics->stats.triangles += triangles;
  if ((unflushed_ += triangles) < trianglesPerFlush) return;
  unflushed_ = 0;
  window->Flush();
}

/// Marks the pixels of figures in the stencil while the figures are drawn. Their shoes and boards are as low as their
/// shadows, and the shadows must not fall on them.
void Painter::MarkFigures(bool on) {
  glStencilFunc(GL_ALWAYS, figureMark, 0xff);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  (on ? glEnable : glDisable)(GL_STENCIL_TEST);
}

/// Draws the figures again as shadows, flattened along the light. A shadow only darkens surfaces at its own height or a
/// little below; otherwise it would hang in the air next to a roof. The stencil first marks these pixels, and then
/// makes sure that each is darkened only once.
void Painter::DrawShadows() {
  if (!world_ || shadowColor_.a <= 0 || shadowDirection_.y <= 0) return;
  SetBlend(Shader::Blend::Premultiplied);
  // SetBlend has turned culling on and depth writes off. Culling is restored at the end, because
  // SetBlend would skip a call with the same blend.
  glDisable(GL_CULL_FACE);
  glEnable(GL_STENCIL_TEST);

  glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
  // The sunk copy must be behind the surface that is already there, while the second pass needs
  // the shadow itself to be level with it or in front. Together they select surfaces between the
  // two heights.
  glDepthFunc(GL_GREATER);
  // The mask also applies to the reference: 1 & 2 is 0, so pixels with the figures' mark 2 fail.
  // The others get 1.
  glStencilFunc(GL_EQUAL, 1, figureMark);  // only where no figure is
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  DrawShadows(Pass::SunkShadow);

  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glDepthFunc(GL_LEQUAL);
  glStencilFunc(GL_EQUAL, 1, 0xff);
  // The first shadow triangle on a pixel raises 1 to 2, so further ones fail the test.
  glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
  DrawShadows(Pass::Shadow);

  glDisable(GL_STENCIL_TEST);
  glEnable(GL_CULL_FACE);
}

void Painter::DrawShadows(Pass pass) {
  static const Shader* const figure = Shader::Find("Figure");
  for (const DrawCall& call : calls_)
    if (groups_[call.group].key.shader == figure) Draw(call, pass);
}

/// Something that fades must not show its own far side. After this, only the nearest surfaces are drawn.
void Painter::DrawDepthPrepass() {
  // Depth is still written. With GL_LEQUAL, the later colour pass then keeps only surfaces at this
  // depth or nearer.
  glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
  for (const DrawCall& call : calls_)
    if (groups_[call.group].key.blend == Shader::Blend::Opaque) Draw(call);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
}

void Painter::DrawSky() {
  graphics->shaderPrograms().UseSky();
  SetBlend(Shader::Blend::Opaque);
  // SetBlend has just allowed depth writes. As they are turned off here behind its back, `blend_`
  // is reset, so that the next SetBlend sets everything again.
  glDepthMask(GL_FALSE);
  blend_.reset();
  glFrontFace(GL_CCW);
  glBindVertexArray(0);
  glDrawArrays(GL_TRIANGLES, 0, 3);
  ++graphics->stats.drawCalls;
  ++graphics->stats.triangles;
}

/// A ring of triangles that darkens the corners; the middle of the picture isn't touched.
void Painter::DrawVignette() {
  constexpr float strength = 0.09f;
  constexpr int sides = 24;
  if (context_ != graphics->contextId()) {
    context_ = graphics->contextId();
    std::vector<Vertex> ring;
    const auto corner = [&](int side, float radius) {
      const float angle = glm::two_pi<float>() * static_cast<float>(side) / sides;
      // 0 at radius 1 and 1 at 1.42. At the outer radius 1.5 it is 1.19, which gives an alpha of
      // 27.
      const float dark = std::max(radius - 1.0f, 0.0f) / 0.42f;
      Vertex vertex;
      vertex.position = {std::cos(angle) * radius, std::sin(angle) * radius, 0};
      vertex.color = glm::u8vec4(0, 0, 0, static_cast<std::uint8_t>(dark * strength * 255));
      return vertex;
    };
    for (int side = 0; side < sides; ++side)
      for (const auto& [step, radius] : {std::pair{0, 1.0f}, {0, 1.5f}, {1, 1.5f}, {0, 1.0f}, {1, 1.5f}, {1, 1.0f}})
        ring.push_back(corner(side + step, radius));
    glGenVertexArrays(1, &vignette_);
    glBindVertexArray(vignette_);
    glGenBuffers(1, &vignetteBuffer_);
    glBindBuffer(GL_ARRAY_BUFFER, vignetteBuffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(ring.size() * sizeof(Vertex)), ring.data(), GL_STATIC_DRAW);
    glVertexAttribPointer(attributes::position, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                          reinterpret_cast<const void*>(offsetof(Vertex, position)));
    glVertexAttribPointer(attributes::color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex),
                          reinterpret_cast<const void*>(offsetof(Vertex, color)));
    glEnableVertexAttribArray(attributes::position);
    glEnableVertexAttribArray(attributes::color);
  }
  graphics->shaderPrograms().UseVignette();
  SetBlend(Shader::Blend::Premultiplied);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glBindVertexArray(vignette_);
  glDrawArrays(GL_TRIANGLES, 0, sides * 6);
  ++graphics->stats.drawCalls;
  graphics->stats.triangles += sides * 2;
}

void Painter::Finish() {
  Sort();
  Upload();

  const glm::ivec4 pixels(glm::round(camera_->PixelViewport()));
  const glm::ivec2 screen = window->size();
  // The scissor is cut to the window, but the viewport keeps its size, so a picture partly outside
  // isn't squeezed.
  glm::ivec2 low = glm::clamp(glm::ivec2(pixels), glm::ivec2(0), screen);
  glm::ivec2 high = glm::clamp(glm::ivec2(pixels) + glm::ivec2(pixels.z, pixels.w), low, screen);
  if (clip_) {
    low = glm::clamp(glm::ivec2(glm::floor(clip_->low)), low, high);
    high = glm::clamp(glm::ivec2(glm::ceil(clip_->high)), low, high);
  }
  glViewport(pixels.x, pixels.y, pixels.z, pixels.w);
  glEnable(GL_SCISSOR_TEST);
  glScissor(low.x, low.y, high.x - low.x, high.y - low.y);
  // The last Finish turned culling off, so `blend_` may no longer match the state. glClear obeys
  // the depth mask, so writing must be on before it.
  blend_.reset();
  glDepthMask(GL_TRUE);

  // A view that isn't of the world clears only depth and stencil, and the scissor limits this to
  // its own area; the colours below stay.
  const Clear clear = world_ ? camera_->clear : Clear::Depth;
  if (clear != Clear::Nothing) {
    const glm::vec4& color = camera_->backgroundColor;
    glClearColor(color.r, color.g, color.b, 1);
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | (clear == Clear::Color ? GL_COLOR_BUFFER_BIT : 0));
  }
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glCullFace(GL_BACK);
  glActiveTexture(GL_TEXTURE0);

  if (clip_ && clip_->fades()) DrawDepthPrepass();
  bool skyPending = clear == Clear::Sky, shadowsPending = true, marking = false;
  // The calls are sorted by queue, so each switch happens at its place: figures are marked while
  // their queue lasts, the sky comes before the first call from queues::sky on, and the shadows
  // after the last one up to queues::shadow.
  for (const DrawCall& call : calls_) {
    const int queue = groups_[call.group].key.queue;
    if (marking != (world_ && queue == queues::figure)) MarkFigures(marking = !marking);
    if (skyPending && queue >= queues::sky) {
      DrawSky();
      skyPending = false;
    }
    if (shadowsPending && queue > queues::shadow) {
      DrawShadows();
      shadowsPending = false;
    }
    Draw(call);
  }
  if (marking) MarkFigures(false);
  // If no call had a queue late enough, these are still due.
  if (skyPending) DrawSky();
  if (shadowsPending) DrawShadows();
  if (world_ && camera_ == Camera::Main()) DrawVignette();

  glBindVertexArray(0);
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_CULL_FACE);
  glDisable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
  glViewport(0, 0, screen.x, screen.y);
}

}  // namespace play

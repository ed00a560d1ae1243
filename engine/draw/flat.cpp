/*
 * Draws straight onto the screen in the middle of a frame: quads given in pixels, and renderers as
 * a camera sees them. Both entry points ask CanDraw first. DrawFlat then hands its quads to the
 * shared FlatPainter, which copies them into the vertex stream in batches and draws them with the
 * quad index buffer; DrawModels uses the Painter that belongs to Drawing. Between calls
 * FlatPainter keeps its vertex array and the place of its shared values, and renews them when the
 * context, the stream's round or the window's size changes.
 */
#include "engine/draw/flat.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <cstring>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/global.h"
#include "engine/device/window.h"
#include "engine/draw/drawing.h"
#include "engine/draw/graphics.h"
#include "engine/draw/material.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shared_values.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

/// Draws quads whose corners are pixels of the screen.
class FlatPainter {
 public:
  void Draw(std::span<const FlatVertex> quads, const Material& material, const Cut& cut);

 private:
  void Begin();
  void BindValues();
  unsigned array_ = 0;
  std::uint32_t context_ = 0;
  glm::ivec2 size_{0};
  std::size_t values_ = 0;  // place of the shared values in the uniform stream; valid in its round `round_`
  int round_ = -1;
};
Global<FlatPainter> flatPainter;

void FlatPainter::Begin() {
  // The vertex array remembers its enabled attributes and its index buffer, so within one context
  // binding it is enough.
  if (context_ == graphics->context()) return glBindVertexArray(array_);
  context_ = graphics->context();
  // The old place lies in a stream of the former context, so BindValues has to write the values
  // again.
  round_ = -1;
  glGenVertexArrays(1, &array_);
  glBindVertexArray(array_);
  for (const unsigned attribute : {attributes::place, attributes::paint, attributes::color})
    glEnableVertexAttribArray(attribute);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, graphics->quadCorners());
}

void FlatPainter::BindValues() {
  Stream& uniforms = graphics->uniforms();
  // As long as neither has changed, the values written by an earlier call are still in the stream
  // and are just bound again.
  if (round_ != uniforms.round() || size_ != window->size()) {
    size_ = window->size();
    SharedValues shared;
    // Maps pixels to clip space with the origin at the bottom left: in a window of 800 × 600,
    // (400, 300) lands at (0, 0).
    shared.projection = glm::ortho(0.0f, static_cast<float>(size_.x), 0.0f, static_cast<float>(size_.y), -1.0f, 1.0f);
    std::memcpy(uniforms.Open(sizeof shared, values_), &shared, sizeof shared);
    uniforms.Close();
    // Read after Open, so that it is the round in which the values were really written.
    round_ = uniforms.round();
  }
  glBindBufferRange(GL_UNIFORM_BUFFER, 0, uniforms.name(), static_cast<GLintptr>(values_), sizeof(SharedValues));
}

void FlatPainter::Draw(std::span<const FlatVertex> quads, const Material& material, const Cut& cut) {
  Begin();
  BindValues();
  const ShaderProgram& program = graphics->programs().Use(material.GetShader(), ShaderProgram::WithCut);
  glUniform4f(program.cut, cut.low.x, cut.low.y, cut.high.x, cut.high.y);
  glUniform3f(program.soft, cut.soft.x, cut.soft.y, cut.alpha);
  glEnable(GL_BLEND);
  // The shader's colour counts as already multiplied by its alpha: with alpha 0.25, it is added to
  // 75% of what is behind it.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  // All quads together are one instance. No array is bound to its attributes, so these constants are used.
  const ShaderInputs& inputs = material.Inputs();
  // The first three are the rows of an identity matrix, which leaves the corners where they are.
  // The order must match the attributes from `instance` on.
  const glm::vec4 instance[] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, inputs.color, inputs.values, inputs.more};
  for (unsigned i = 0; i < 6; ++i) glVertexAttrib4fv(attributes::instance + i, &instance[i].x);
  glVertexAttrib4f(attributes::normal, 0, 0, 1, 0);
  glBindTexture(GL_TEXTURE_2D, inputs.texture ? inputs.texture->Bound() : graphics->white());

  constexpr std::size_t most = Mesh::mostVertices;
  // The indices have 16 bits, so long lists are drawn in batches. `most` has to be a multiple of
  // 4, or a quad would be torn between two batches.
  for (; !quads.empty(); quads = quads.subspan(std::min(quads.size(), most))) {
    const std::span<const FlatVertex> sent = quads.first(std::min(quads.size(), most));
    std::size_t start = 0;
    std::memcpy(graphics->vertices().Open(sent.size_bytes(), start), sent.data(), sent.size_bytes());
    graphics->vertices().Close();
    // With a buffer bound to GL_ARRAY_BUFFER, OpenGL takes these pointers as byte offsets into it.
    // So they are set anew for each batch, after its `start` is known.
    const auto at = [&](std::size_t offset) { return reinterpret_cast<const void*>(start + offset); };
    glVertexAttribPointer(attributes::place, 2, GL_FLOAT, GL_FALSE, sizeof(FlatVertex),
                          at(offsetof(FlatVertex, place)));
    glVertexAttribPointer(attributes::paint, 2, GL_FLOAT, GL_FALSE, sizeof(FlatVertex),
                          at(offsetof(FlatVertex, paint)));
    glVertexAttribPointer(attributes::color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(FlatVertex),
                          at(offsetof(FlatVertex, color)));
    // 8 vertices are 2 quads, so 12 indices and 4 triangles. Vertices left over after the last
    // whole quad are ignored.
    const int corners = static_cast<int>(sent.size() / 4 * 6);
    glDrawElements(GL_TRIANGLES, corners, GL_UNSIGNED_SHORT, nullptr);
    ++graphics->cost.calls;
    graphics->cost.triangles += corners / 3;
  }
  // Otherwise the next index buffer that other code binds would replace the one stored in this
  // array.
  glBindVertexArray(0);
}

bool CanDraw() {
  if (!window->drawing()) return false;
  *drawing;  // creates Drawing if nobody has yet; from the next frame on, it begins each frame
  if (graphics->context() == 0) graphics->BeginFrame();
  return true;
}

}  // namespace

void DrawFlat(std::span<const FlatVertex> quads, const Material& material, const Cut& cut) {
  if (!CanDraw() || quads.size() < 4) return;
  flatPainter->Draw(quads, material, cut);
}

void DrawModels(const Camera& camera, std::span<Renderer* const> renderers, const Cut& cut) {
  if (!CanDraw()) return;
  Painter& painter = drawing->painter;
  // The painter gets the address of `cut`, which may be a temporary of the caller, so it mustn't
  // be used after this function returns.
  painter.Begin(camera, false, &cut);
  for (const Renderer* renderer : renderers)
    if (renderer->Running()) renderer->Draw(painter);
  painter.Finish();
}

}  // namespace play

/*
 * Draws quads given in screen pixels, and renderers seen by a camera, on top of what the frame
 * already shows. Both entry points first make sure that the frame is drawn and the graphics
 * context is set up. Quads go to one shared painter, which copies their corners into a stream
 * buffer and draws them in batches with the shared quad indices. Renderers go through the
 * RenderSystem's painter instead.
 */
#include "engine/draw/quads.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <cstring>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/global.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/draw/material.h"
#include "engine/draw/render_system.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shared_values.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

/// Draws quads whose corners are pixels of the screen.
class QuadPainter {
 public:
  void Draw(std::span<const QuadVertex> vertices, const Material& material, const ClipRectangle& clip);

 private:
  void Begin();
  void BindSharedValues();
  unsigned vertexArray_ = 0;
  std::uint32_t context_ = 0;
  glm::ivec2 windowSize_{0};
  std::size_t valuesOffset_ = 0;  // offset of the SharedValues in the uniform stream
  int generation_ = -1;           // the stream's generation in which this offset is valid
};
Global<QuadPainter> quadPainter;

// Vertex arrays belong to a context, so a changed context id calls for a new one, and the stored
// uniform offset no longer counts. The array remembers its enabled attributes and index buffer, so
// later calls just bind it.
void QuadPainter::Begin() {
  if (context_ == graphics->contextId()) return glBindVertexArray(vertexArray_);
  context_ = graphics->contextId();
  generation_ = -1;
  glGenVertexArrays(1, &vertexArray_);
  glBindVertexArray(vertexArray_);
  for (const unsigned attribute : {attributes::position, attributes::uv, attributes::color})
    glEnableVertexAttribArray(attribute);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, graphics->quadIndices());
}

void QuadPainter::BindSharedValues() {
  StreamBuffer& uniforms = graphics->uniforms();
  // The projection is written again only when the stream has another generation or the window
  // another size; otherwise the earlier copy serves. In a window 800 wide, x = 400 lands at 0 in
  // clip space.
  if (generation_ != uniforms.generation() || windowSize_ != window->size()) {
    windowSize_ = window->size();
    SharedValues shared;
    shared.projection =
        glm::ortho(0.0f, static_cast<float>(windowSize_.x), 0.0f, static_cast<float>(windowSize_.y), -1.0f, 1.0f);
    std::memcpy(uniforms.Map(sizeof shared, valuesOffset_), &shared, sizeof shared);
    uniforms.Unmap();
    generation_ = uniforms.generation();
  }
  glBindBufferRange(GL_UNIFORM_BUFFER, 0, uniforms.id(), static_cast<GLintptr>(valuesOffset_), sizeof(SharedValues));
}

void QuadPainter::Draw(std::span<const QuadVertex> vertices, const Material& material, const ClipRectangle& clip) {
  Begin();
  BindSharedValues();
  const ShaderProgram& program = graphics->shaderPrograms().Use(material.GetShader(), ShaderProgram::Clipped);
  glUniform4f(program.clip, clip.low.x, clip.low.y, clip.high.x, clip.high.y);
  glUniform3f(program.softness, clip.softness.x, clip.softness.y, clip.alpha);
  glEnable(GL_BLEND);
  // Expects colours already multiplied by alpha, whichever blend mode the material's shader names.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  // All quads together are one instance. No array is bound to its attributes, so these constants are used.
  const ShaderInputs& inputs = material.Inputs();
  const glm::vec4 instance[] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, inputs.color, inputs.values, inputs.values2};
  for (unsigned i = 0; i < 6; ++i) glVertexAttrib4fv(attributes::instance + i, &instance[i].x);
  glVertexAttrib4f(attributes::normal, 0, 0, 1, 0);
  glBindTexture(GL_TEXTURE_2D, inputs.texture ? inputs.texture->GlTexture() : graphics->whiteTexture());

  constexpr std::size_t maxVertices = Mesh::maxVertices;
  for (; !vertices.empty(); vertices = vertices.subspan(std::min(vertices.size(), maxVertices))) {
    const std::span<const QuadVertex> batch = vertices.first(std::min(vertices.size(), maxVertices));
    std::size_t start = 0;
    std::memcpy(graphics->vertices().Map(batch.size_bytes(), start), batch.data(), batch.size_bytes());
    graphics->vertices().Unmap();
    const auto at = [&](std::size_t offset) { return reinterpret_cast<const void*>(start + offset); };
    // OpenGL takes the attributes from the buffer that is bound to GL_ARRAY_BUFFER at this moment,
    // so nothing may bind another one after Map(). Each batch needs new pointers because it has
    // its own start in the stream.
    glVertexAttribPointer(attributes::position, 2, GL_FLOAT, GL_FALSE, sizeof(QuadVertex),
                          at(offsetof(QuadVertex, position)));
    glVertexAttribPointer(attributes::uv, 2, GL_FLOAT, GL_FALSE, sizeof(QuadVertex), at(offsetof(QuadVertex, uv)));
    glVertexAttribPointer(attributes::color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(QuadVertex),
                          at(offsetof(QuadVertex, color)));
    // Integer division drops an incomplete quad: 10 vertices give 2 quads, so 12 indices and 4
    // triangles. Batches must end between quads, so maxVertices has to be a multiple of four.
    const int indexCount = static_cast<int>(batch.size() / 4 * 6);
    glDrawElements(GL_TRIANGLES, indexCount, GL_UNSIGNED_SHORT, nullptr);
    ++graphics->stats.drawCalls;
    graphics->stats.triangles += indexCount / 3;
  }
  glBindVertexArray(0);
}

/// Returns false in a frame that isn't drawn.
bool PrepareToDraw() {
  if (!window->drawing()) return false;
  *renderSystem;  // creates the RenderSystem if nobody has yet; from the next frame on, it begins each frame
  if (graphics->contextId() == 0) graphics->BeginFrame();
  return true;
}

}  // namespace

void DrawQuads(std::span<const QuadVertex> vertices, const Material& material, const ClipRectangle& clip) {
  if (!PrepareToDraw() || vertices.size() < 4) return;
  quadPainter->Draw(vertices, material, clip);
}

void DrawModels(const Camera& camera, std::span<Renderer* const> renderers, const ClipRectangle& clip) {
  if (!PrepareToDraw()) return;
  // A drawOverride runs outside the RenderSystem's own Begin() and Finish(), so the shared painter
  // is free here. A renderer's Draw() must not call this.
  Painter& painter = renderSystem->painter;
  painter.Begin(camera, Painter::Mode::Models, &clip);
  for (const Renderer* renderer : renderers)
    if (renderer->Running()) renderer->Draw(painter);
  painter.Finish();
}

}  // namespace play

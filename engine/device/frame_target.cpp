/*
 * Draws a frame into framebuffers of its own instead of straight into the window, so that its size
 * and antialiasing don't depend on the display. A frame goes through Begin(), the drawing of the
 * game, Draw() for the overlay, and Resolve(); after that, CopyToDisplay() and Read() can take the
 * picture as often as needed. With antialiasing there are two framebuffers: the multisampled one
 * that is drawn into, and a plain one that receives the finished colors. Without it, the first one
 * plays both parts.
 */
#include "engine/device/frame_target.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>
#include <stdexcept>

#include "engine/device/options.h"
#include "engine/device/overlay.h"

namespace play {

namespace {

// Overlay positions are in pixels from the top left, while OpenGL's y axis points up, hence the
// flipped y. On a screen 200 wide and 100 high, the position (50, 25) becomes (-0.5, 0.5).
constexpr const char* vertexShader = R"(#version 300 es
uniform vec2 screen;
layout(location = 0) in vec2 position;
layout(location = 1) in vec4 color;
out vec4 shade;
void main() {
  shade = color;
  gl_Position = vec4(position.x / screen.x * 2.0 - 1.0, 1.0 - position.y / screen.y * 2.0, 0.0, 1.0);
})";
constexpr const char* fragmentShader = R"(#version 300 es
precision mediump float;
in vec4 shade;
out vec4 pixel;
void main() { pixel = shade; })";

// Compile errors aren't checked here: a shader that doesn't compile makes the link fail, which the
// constructor checks. Deleting an attached shader only marks it, and it goes away together with
// the program.
void AttachShader(GLuint program, GLenum type, const char* source) {
  const GLuint shader = glCreateShader(type);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  glAttachShader(program, shader);
  glDeleteShader(shader);
}

/// Whether there is no graphics card, so that the processor draws.
bool IsSoftwareRenderer() {
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  for (const std::string_view processor : {"llvmpipe", "softpipe", "SwiftShader"})
    if (renderer.find(processor) != std::string_view::npos) return true;
  return false;
}

// At most 4 samples for each pixel, and fewer if the driver supports fewer.
int MaxSamples() {
  GLint supported = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &supported);
  return std::min(supported, 4);
}

}  // namespace

// `multisampled_` is computed from `softwareRendering_`, so that member has to stay declared
// first. Only a live target on a software renderer goes without antialiasing.
FrameTarget::FrameTarget(bool live)
    : softwareRendering_(IsSoftwareRenderer()), multisampled_(!live || !softwareRendering_) {
  program_ = glCreateProgram();
  AttachShader(program_, GL_VERTEX_SHADER, vertexShader);
  AttachShader(program_, GL_FRAGMENT_SHADER, fragmentShader);
  glLinkProgram(program_);
  GLint linked = 0;
  glGetProgramiv(program_, GL_LINK_STATUS, &linked);
  if (!linked)
    throw std::runtime_error(std::string("The graphics driver doesn't take OpenGL ES 3 programs. Update it") +
                             offscreenHint);
  screenSizeUniform_ = glGetUniformLocation(program_, "screen");

  glGenVertexArrays(1, &vertices_);
  glGenBuffers(1, &buffer_);
  glBindVertexArray(vertices_);
  glBindBuffer(GL_ARRAY_BUFFER, buffer_);
  glEnableVertexAttribArray(0);
  // The vertex array remembers this layout and the buffer that is bound now, so Draw() only has to
  // bind the vertex array again. The indices 0 and 1 are the locations in the vertex shader.
  glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Overlay::ColorVertex),
                        reinterpret_cast<void*>(offsetof(Overlay::ColorVertex, position)));
  glEnableVertexAttribArray(1);
  glVertexAttribPointer(1, 4, GL_FLOAT, GL_FALSE, sizeof(Overlay::ColorVertex),
                        reinterpret_cast<void*>(offsetof(Overlay::ColorVertex, color)));
  glBindVertexArray(0);
}

FrameTarget::~FrameTarget() {
  Release();
  glDeleteProgram(program_);
  glDeleteVertexArrays(1, &vertices_);
  glDeleteBuffers(1, &buffer_);
}

// OpenGL ignores the name 0, so this also works before the first Begin(), and for the resolved
// buffers when there is no antialiasing.
void FrameTarget::Release() {
  for (unsigned* framebuffer : {&drawn_, &resolved_}) glDeleteFramebuffers(1, framebuffer);
  for (unsigned* buffer : {&drawnColor_, &drawnDepth_, &resolvedColor_}) glDeleteRenderbuffers(1, buffer);
}

void FrameTarget::Begin(glm::ivec2 size) {
  // The buffers are made again only when the size changes. Nothing exists until the first frame,
  // whose size differs from the initial 0x0.
  if (size != size_) {
    Release();
    size_ = size;
    const int samples = multisampled_ ? MaxSamples() : 0;
    // Attaches to whichever framebuffer is bound at the moment, so each framebuffer has to be
    // bound before its buffers are made. A count of 0 gives ordinary storage with a single sample.
    const auto attach = [&](unsigned& buffer, GLenum format, GLenum attachment, int count) {
      glGenRenderbuffers(1, &buffer);
      glBindRenderbuffer(GL_RENDERBUFFER, buffer);
      glRenderbufferStorageMultisample(GL_RENDERBUFFER, count, format, size.x, size.y);
      glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
    };
    // OpenGL ES can't read pixels from a multisampled framebuffer, nor scale while it resolves
    // one. So the colors get a second, plain framebuffer; it needs no depth.
    if (multisampled_) {
      glGenFramebuffers(1, &resolved_);
      glBindFramebuffer(GL_FRAMEBUFFER, resolved_);
      attach(resolvedColor_, GL_RGBA8, GL_COLOR_ATTACHMENT0, 0);
    }
    glGenFramebuffers(1, &drawn_);
    glBindFramebuffer(GL_FRAMEBUFFER, drawn_);
    attach(drawnColor_, GL_RGBA8, GL_COLOR_ATTACHMENT0, samples);
    attach(drawnDepth_, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT, samples);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
      throw std::runtime_error("The graphics driver can't draw " + std::to_string(size.x) + "x" +
                               std::to_string(size.y) + " pixels. Choose a smaller --size.");
  }
  Bind();
  // glClear obeys the scissor test and the write masks. If earlier drawing left them restricted,
  // parts of the last frame would survive.
  glDisable(GL_SCISSOR_TEST);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glDepthMask(GL_TRUE);
  glStencilMask(~0u);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void FrameTarget::Bind() {
  glBindFramebuffer(GL_FRAMEBUFFER, drawn_);
  glViewport(0, 0, size_.x, size_.y);
}

void FrameTarget::Flush() {
  if (softwareRendering_) glFlush();
}

void FrameTarget::Draw(const Overlay& overlay) {
  const std::vector<Overlay::ColorVertex>& vertices = overlay.triangles();
  if (vertices.empty()) return;
  Bind();
  // The overlay lies flat over the finished frame, so nothing may hide or clip its triangles.
  // These settings aren't restored afterwards.
  for (const GLenum test : {GL_DEPTH_TEST, GL_STENCIL_TEST, GL_CULL_FACE, GL_SCISSOR_TEST}) glDisable(test);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glEnable(GL_BLEND);
  glBlendEquation(GL_FUNC_ADD);
  // Ordinary transparency: a color with alpha 0.25 contributes a quarter, and what is already
  // there three quarters.
  glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
  glUseProgram(program_);
  glUniform2f(screenSizeUniform_, static_cast<float>(size_.x), static_cast<float>(size_.y));
  glBindVertexArray(vertices_);
  glBindBuffer(GL_ARRAY_BUFFER, buffer_);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Overlay::ColorVertex)),
               vertices.data(), GL_STREAM_DRAW);
  glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(vertices.size()));
  glBindVertexArray(0);
}

// Has to come after the last drawing of the frame and before CopyToDisplay() or Read(). With
// antialiasing, the contents of `drawn_` are given up here, so nothing can be added to the frame
// afterwards.
void FrameTarget::Resolve() {
  glDisable(GL_SCISSOR_TEST);  // it would clip the copy
  if (!multisampled_) return;
  // Nobody reads the depth any more, nor the samples once they are copied. Without this, a phone would write them to
  // memory: the depth as soon as another framebuffer is bound for drawing.
  const auto invalidate = [](GLenum attachment) { glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &attachment); };
  glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn_);
  invalidate(GL_DEPTH_STENCIL_ATTACHMENT);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved_);
  // A multisampled source requires equal rectangles on both sides; any scaling is left to
  // CopyToDisplay().
  glBlitFramebuffer(0, 0, size_.x, size_.y, 0, 0, size_.x, size_.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  invalidate(GL_COLOR_ATTACHMENT0);
}

void FrameTarget::CopyToDisplay(glm::ivec2 displaySize) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, multisampled_ ? resolved_ : drawn_);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  // Stretches the frame over the whole display. If the sizes are equal, each pixel is copied
  // exactly; otherwise neighboring pixels are blended.
  glBlitFramebuffer(0, 0, size_.x, size_.y, 0, 0, displaySize.x, displaySize.y, GL_COLOR_BUFFER_BIT,
                    displaySize == size_ ? GL_NEAREST : GL_LINEAR);
}

Image FrameTarget::Read() {
  Image image{size_.x, size_.y, std::vector<std::uint8_t>(static_cast<std::size_t>(size_.x) * size_.y * 4)};
  glBindFramebuffer(GL_READ_FRAMEBUFFER, multisampled_ ? resolved_ : drawn_);
  // A row has 4 bytes for each pixel, so it is a multiple of 4 long and gets no padding. That
  // matches the size of `image.pixels`.
  glPixelStorei(GL_PACK_ALIGNMENT, 4);
  glReadPixels(0, 0, size_.x, size_.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  const std::ptrdiff_t row = static_cast<std::ptrdiff_t>(size_.x) * 4;
  // OpenGL delivers the bottom row first, but an Image starts at the top. The rows are swapped in
  // pairs from the outside in: of three rows, 0 and 2 change places, and the loop ends when both
  // iterators meet at row 1.
  for (auto top = image.pixels.begin(), bottom = image.pixels.end() - row; top < bottom; top += row, bottom -= row)
    std::swap_ranges(top, top + row, bottom);
  for (std::size_t alpha = 3; alpha < image.pixels.size(); alpha += 4)
    image.pixels[alpha] = 255;  // a picture of the screen is opaque
  return image;
}

}  // namespace play

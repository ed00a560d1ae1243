/*
 * Builds OpenGL programs from the GLSL text of the shaders, and remembers which one is current, so
 * that it isn't set twice in a row. The constructor compiles nothing: it only stores functions
 * that can compile. Such a function runs once, either when CompileNext reaches it or when Use
 * needs its program sooner, and its result is kept beside it. A shader that fails leaves a program
 * with id 0, for which Use puts Plain in its place.
 */
#include "engine/draw/shader_program.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <string>

#include "engine/core/log.h"
#include "engine/draw/graphics.h"
#include "engine/draw/shared_values.h"

namespace play {

namespace {

// GLSL wants #version before any other code, so LinkProgram puts this text in front of the defines
// too.
constexpr const char* version = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

/// Draws nothing outside the ClipRectangle, fades the picture along its soft edges, and multiplies it by its alpha.
constexpr const char* clippedMain = R"(
uniform vec4 clip;
uniform vec3 softness;
void main() {
  vec2 inside = min(gl_FragCoord.xy - clip.xy, clip.zw - gl_FragCoord.xy);
  vec2 fade = clamp(inside / max(softness.xy, vec2(0.0001)), 0.0, 1.0);
  float opacity = fade.x * fade.y * softness.z;
#ifdef MULTIPLIES
  fragColor = mix(vec4(1.0), FragmentColor(), opacity);
#else
  fragColor = FragmentColor() * opacity;
#endif
}
)";
constexpr const char* defaultMain = "void main() { fragColor = FragmentColor(); }\n";

// Vertices 0, 1 and 2 land on (-1, -1), (3, -1) and (-1, 3). This one triangle covers the whole
// screen, which reaches from -1 to 1, and needs no vertex buffer. A z of 1 puts it at the far end
// of the depth range.
const char* fullScreenVertexShader = R"(
void main() { gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 1.0, 1.0); }
)";
const char* vignetteVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 3) in vec4 vertexColor;
out vec4 vertexTint;
void main() { vertexTint = vertexColor; gl_Position = vec4(position, 1.0); }
)";

// Returns the shader even if it has errors. Linking then fails, which is where LinkProgram notices
// it. The log is cut off at the size of `reason`.
unsigned CompileShader(GLenum kind, const std::string& text, std::string_view name) {
  const unsigned shader = glCreateShader(kind);
  const char* source = text.c_str();
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  GLint done = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
  if (!done) {
    char reason[2000] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    LogError("shader " + std::string(name) + " can't be compiled: " + reason);
  }
  return shader;
}

ShaderProgram LinkProgram(std::string_view name, const std::string& vertexCode, const std::string& fragmentCode) {
  ShaderProgram program;
  program.id = glCreateProgram();
  for (const unsigned shader : {CompileShader(GL_VERTEX_SHADER, version + vertexCode, name),
                                CompileShader(GL_FRAGMENT_SHADER, version + fragmentCode, name)}) {
    glAttachShader(program.id, shader);
    // This only marks the shader: OpenGL keeps it as long as it is attached to the program.
    glDeleteShader(shader);
  }
  glLinkProgram(program.id);
  GLint done = 0;
  glGetProgramiv(program.id, GL_LINK_STATUS, &done);
  if (!done) {
    glDeleteProgram(program.id);
    return {};
  }
  // Shared gets binding 0 and Bones binding 1. The number goes up even if a program lacks the
  // block, so Bones has the same binding everywhere.
  unsigned binding = 0;
  for (const char* block : {"Shared", "Bones"}) {
    const unsigned index = glGetUniformBlockIndex(program.id, block);
    if (index != GL_INVALID_INDEX) glUniformBlockBinding(program.id, index, binding);
    ++binding;
  }
  // glUniform1i writes to the current program, so the new one must be current here. This changes
  // the current program behind the back of `current_`. Locations of uniforms that the program
  // lacks are -1, which OpenGL ignores.
  glUseProgram(program.id);
  glUniform1i(glGetUniformLocation(program.id, "ramp"), textureUnits::ramp);
  glUniform1i(glGetUniformLocation(program.id, "skyColors"), textureUnits::sky);
  program.clip = glGetUniformLocation(program.id, "clip");
  program.softness = glGetUniformLocation(program.id, "softness");
  return program;
}

// The defines stand before the shared code, because they choose between its parts. Those for
// placement, skin and shadow go to the vertex code alone. Clipped needs no define: it only selects
// another main().
ShaderProgram BuildProgram(std::string_view name, Shader::Placement placement, const char* fragmentCode,
                           unsigned variant, Shader::Blend blend = Shader::Blend::Opaque) {
  std::string defines;
  if (placement == Shader::Placement::Straight) defines += "#define STRAIGHT\n";
  if (placement == Shader::Placement::Ground) defines += "#define ON_GROUND\n";
  if (variant & ShaderProgram::Skin) defines += "#define SKIN\n";
  if (variant & ShaderProgram::Flattened) defines += "#define FLATTENED\n";
  if (variant & ShaderProgram::Sunk) defines += "#define SUNK\n";
  // MULTIPLIES matters in clippedMain. A multiplying colour has no effect when it is white, so it
  // must fade to white and not to 0: at half opacity, 0.2 becomes 0.6.
  return LinkProgram(name, defines + shading::shared + shading::vertexShader,
                     std::string(blend == Shader::Blend::Multiply ? "#define MULTIPLIES\n" : "") + shading::shared +
                         shading::fragmentPrelude + fragmentCode +
                         (variant & ShaderProgram::Clipped ? clippedMain : defaultMain));
}

}  // namespace

ShaderPrograms::ShaderPrograms() {
  for (const Shader& shader : Shader::All()) {
    // The index is the sum of the variant's bits: 0, 1, 4 or 5. The other places stay null, as do
    // 1 and 5 if the shader can't draw skins.
    std::array<Entry*, 8>& variants = variants_.emplace_back();
    for (const unsigned variant : {ShaderProgram::Default + 0u, ShaderProgram::Clipped + 0u, ShaderProgram::Skin + 0u,
                                   ShaderProgram::Skin | ShaderProgram::Clipped + 0u})
      if (shader.supportsSkinning || !(variant & ShaderProgram::Skin))
        variants[variant] = Add([&shader, variant] {
          // The function keeps a reference to the shader and runs much later, so the array behind
          // Shader::All() has to stay where it is.
          return BuildProgram(shader.name, shader.placement, shader.fragmentCode, variant, shader.blend);
        });
  }
  // Bit 0 of `i` means skin and bit 1 means sunk, just as UseFlatShadow computes its index. So 3
  // is the skinned and sunk one.
  for (unsigned i = 0; i < shadows_.size(); ++i) {
    const unsigned variant =
        ShaderProgram::Flattened | (i & 1 ? ShaderProgram::Skin : 0) | (i & 2 ? ShaderProgram::Sunk : 0);
    shadows_[i] = Add([variant] {
      return BuildProgram("flattened shadow", Shader::Placement::Ground, shading::flatShadow, variant);
    });
  }
  sky_ = Add([] { return LinkProgram("sky", fullScreenVertexShader, std::string(shading::shared) + shading::sky); });
  vignette_ = Add([] { return LinkProgram("vignette", vignetteVertexShader, shading::vignette); });
}

// A deque doesn't move its elements when it grows at the end, so these pointers stay valid.
ShaderPrograms::Entry* ShaderPrograms::Add(std::function<ShaderProgram()> compile) {
  return &all_.emplace_back(Entry{std::move(compile), {}});
}

bool ShaderPrograms::CompileNext() {
  const auto next = std::ranges::find_if(all_, [](const Entry& entry) { return entry.compile != nullptr; });
  if (next == all_.end()) return false;
  // The exchange empties `compile` before the function runs, so a shader that fails isn't tried
  // again in each frame.
  next->program = std::exchange(next->compile, nullptr)();
  ForgetCurrent();
  return true;
}

const ShaderProgram& ShaderPrograms::Use(Entry& entry) {
  if (entry.compile) entry.program = std::exchange(entry.compile, nullptr)();
  if (current_ == &entry.program) return entry.program;
  current_ = &entry.program;
  ++graphics->stats.shaderChanges;
  glUseProgram(entry.program.id);
  return entry.program;
}

// The shader must be an element of Shader::All(), since its place there is the index, and the
// variant must be below 8. Plain needs each variant for which it has to stand in: variant 5 of a
// shader without skinning is null and leads to Plain's variant 5.
const ShaderProgram& ShaderPrograms::Use(const Shader& shader, unsigned variant) {
  Entry* entry = variants_[&shader - Shader::All().data()][variant];
  if (entry && Use(*entry).id) return entry->program;
  return Use(*variants_[Shader::Find("Plain") - Shader::All().data()][variant]);
}

}  // namespace play

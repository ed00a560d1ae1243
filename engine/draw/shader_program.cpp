#include "engine/draw/shader_program.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <string>

#include "engine/core/log.h"
#include "engine/draw/graphics.h"
#include "engine/draw/shared_values.h"

namespace play {

namespace {

constexpr const char* version = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

/// Draws nothing outside the Cut's rectangle, fades the picture along its soft edges, and multiplies it by its alpha.
constexpr const char* mainWithCut = R"(
uniform vec4 cut;
uniform vec3 soft;
void main() {
  vec2 inside = min(gl_FragCoord.xy - cut.xy, cut.zw - gl_FragCoord.xy);
  vec2 share = clamp(inside / max(soft.xy, vec2(0.0001)), 0.0, 1.0);
  float seen = share.x * share.y * soft.z;
#ifdef MULTIPLIES
  pixel = mix(vec4(1.0), Look(), seen);
#else
  pixel = Look() * seen;
#endif
}
)";
constexpr const char* mainWhole = "void main() { pixel = Look(); }\n";

const char* fullScreen = R"(
void main() { gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 1.0, 1.0); }
)";
const char* edges = R"(
layout(location = 0) in vec3 place;
layout(location = 3) in vec4 cornerColor;
out vec4 tone;
void main() { tone = cornerColor; gl_Position = vec4(place, 1.0); }
)";

unsigned Compiled(GLenum kind, const std::string& text, std::string_view name) {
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

ShaderProgram Linked(std::string_view name, const std::string& corners, const std::string& pixels) {
  ShaderProgram program;
  program.name = glCreateProgram();
  for (const unsigned shader :
       {Compiled(GL_VERTEX_SHADER, version + corners, name), Compiled(GL_FRAGMENT_SHADER, version + pixels, name)}) {
    glAttachShader(program.name, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(program.name);
  GLint done = 0;
  glGetProgramiv(program.name, GL_LINK_STATUS, &done);
  if (!done) {
    glDeleteProgram(program.name);
    return {};
  }
  unsigned binding = 0;
  for (const char* block : {"Shared", "Bones"}) {
    const unsigned index = glGetUniformBlockIndex(program.name, block);
    if (index != GL_INVALID_INDEX) glUniformBlockBinding(program.name, index, binding);
    ++binding;
  }
  glUseProgram(program.name);
  glUniform1i(glGetUniformLocation(program.name, "ramp"), units::ramp);
  glUniform1i(glGetUniformLocation(program.name, "skyColors"), units::sky);
  program.cut = glGetUniformLocation(program.name, "cut");
  program.soft = glGetUniformLocation(program.name, "soft");
  return program;
}

ShaderProgram Made(std::string_view name, Shader::Stand stand, const char* look, unsigned form,
                   Shader::Blend blend = Shader::Blend::Solid) {
  std::string defines;
  if (stand == Shader::Stand::Straight) defines += "#define STRAIGHT\n";
  if (stand == Shader::Stand::Ground) defines += "#define ON_GROUND\n";
  if (form & ShaderProgram::Skin) defines += "#define SKIN\n";
  if (form & ShaderProgram::Flattened) defines += "#define FLATTENED\n";
  if (form & ShaderProgram::Sunk) defines += "#define SUNK\n";
  return Linked(name, defines + shading::shared + shading::corners,
                std::string(blend == Shader::Blend::Multiply ? "#define MULTIPLIES\n" : "") + shading::shared +
                    shading::pixels + look + (form & ShaderProgram::WithCut ? mainWithCut : mainWhole));
}

}  // namespace

Programs::Programs() {
  for (const Shader& shader : Shader::All()) {
    std::array<Entry*, 8>& forms = forms_.emplace_back();
    for (const unsigned form : {ShaderProgram::Whole + 0u, ShaderProgram::WithCut + 0u, ShaderProgram::Skin + 0u,
                                ShaderProgram::Skin | ShaderProgram::WithCut + 0u})
      if (shader.skins || !(form & ShaderProgram::Skin))
        forms[form] =
            Add([&shader, form] { return Made(shader.name, shader.stand, shader.pixels, form, shader.blend); });
  }
  for (unsigned i = 0; i < shadows_.size(); ++i) {
    const unsigned form =
        ShaderProgram::Flattened | (i & 1 ? ShaderProgram::Skin : 0) | (i & 2 ? ShaderProgram::Sunk : 0);
    shadows_[i] = Add([form] { return Made("flattened shadow", Shader::Stand::Ground, shading::flatShadow, form); });
  }
  sky_ = Add([] { return Linked("sky", fullScreen, std::string(shading::shared) + shading::sky); });
  vignette_ = Add([] { return Linked("vignette", edges, shading::vignette); });
}

Programs::Entry* Programs::Add(std::function<ShaderProgram()> compile) {
  return &all_.emplace_back(Entry{std::move(compile), {}});
}

bool Programs::CompileNext() {
  const auto next = std::ranges::find_if(all_, [](const Entry& entry) { return entry.compile != nullptr; });
  if (next == all_.end()) return false;
  next->program = std::exchange(next->compile, nullptr)();
  Forget();
  return true;
}

const ShaderProgram& Programs::Use(Entry& entry) {
  if (entry.compile) entry.program = std::exchange(entry.compile, nullptr)();
  if (used_ == &entry.program) return entry.program;
  used_ = &entry.program;
  ++graphics->cost.shaderChanges;
  glUseProgram(entry.program.name);
  return entry.program;
}

const ShaderProgram& Programs::Use(const Shader& shader, unsigned form) {
  Entry* entry = forms_[&shader - Shader::All().data()][form];
  if (entry && Use(*entry).name) return entry->program;
  return Use(*forms_[Shader::Find("Plain") - Shader::All().data()][form]);
}

}  // namespace play

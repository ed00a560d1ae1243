#pragma once

#include <array>
#include <deque>
#include <functional>
#include <vector>

#include "engine/draw/shader.h"

namespace play {

/// A compiled shader, in one of its variants.
struct ShaderProgram {
  enum Variant { Default = 0, Skin = 1, Flattened = 2, Clipped = 4, Sunk = 8 };
  unsigned id = 0;               // in OpenGL; 0: it couldn't be compiled
  int clip = -1, softness = -1;  // locations of the uniforms for a ClipRectangle
};

/// All shader programs of the graphics context. Each frame compiles one of them. A program that is needed earlier is
/// compiled when it first draws. So the first frame doesn't wait for all of them.
class ShaderPrograms {
 public:
  ShaderPrograms();
  /// Makes the shader's program the current one. If the shader lacks this variant or can't be compiled, uses Plain.
  const ShaderProgram& Use(const Shader& shader, unsigned variant);
  /// `sunk`: tests the shadow at a lower height, to find the surfaces on which it can fall.
  const ShaderProgram& UseFlatShadow(bool skin, bool sunk) { return Use(*shadows_[skin + 2 * sunk]); }
  const ShaderProgram& UseSky() { return Use(*sky_); }
  const ShaderProgram& UseVignette() { return Use(*vignette_); }
  void ForgetCurrent() { current_ = nullptr; }  // call it when other code may have changed the current program
  bool CompileNext();                           // false: all are already compiled

 private:
  struct Entry {
    std::function<ShaderProgram()> compile;  // empty once it is compiled
    ShaderProgram program;
  };
  Entry* Add(std::function<ShaderProgram()> compile);
  const ShaderProgram& Use(Entry& entry);
  std::deque<Entry> all_;
  std::vector<std::array<Entry*, 8>> variants_;  // by shader and variant
  std::array<Entry*, 4> shadows_;
  Entry *sky_, *vignette_;
  const ShaderProgram* current_ = nullptr;
};

}  // namespace play

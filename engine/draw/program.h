#pragma once

#include <array>
#include <vector>

#include "engine/draw/shader.h"

namespace play {

/// A compiled shader in one of its forms.
struct ShaderProgram {
  enum Form { Whole = 0, Skin = 1, Flattened = 2, WithCut = 4 };
  unsigned name = 0;
  int cut = -1, soft = -1;                         // places of the cut's values
};

/// All programs of the graphics context. Each is compiled before anything is drawn.
class Programs {
 public:
  Programs();
  /// Makes it the one that draws. A form that the shader doesn't have is drawn with Plain's.
  const ShaderProgram& Use(const Shader& shader, unsigned form);
  const ShaderProgram& UseFlatShadow(bool skin) { return Use(shadows_[skin]); }
  const ShaderProgram& UseSky() { return Use(sky_); }
  const ShaderProgram& UseVignette() { return Use(vignette_); }
  void Forget() { used_ = nullptr; }               // something else has drawn

 private:
  const ShaderProgram& Use(const ShaderProgram& program);
  std::vector<std::array<ShaderProgram, 8>> forms_;    // by shader and form
  std::array<ShaderProgram, 2> shadows_;
  ShaderProgram sky_, vignette_;
  const ShaderProgram* used_ = nullptr;
};

}  // namespace play

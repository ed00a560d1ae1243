#pragma once

#include <array>
#include <deque>
#include <functional>
#include <vector>

#include "engine/draw/shader.h"

namespace play {

/// A compiled shader in one of its forms.
struct ShaderProgram {
  enum Form { Whole = 0, Skin = 1, Flattened = 2, WithCut = 4, Sunk = 8 };
  unsigned name = 0;
  int cut = -1, soft = -1;  // places of the cut's values
};

/// All programs of the graphics context. Each is compiled when it first draws, so that the first picture comes soon, or
/// one a frame before it is needed.
class Programs {
 public:
  Programs();
  /// Makes it the one that draws. A form that the shader doesn't have is drawn with Plain's.
  const ShaderProgram& Use(const Shader& shader, unsigned form);
  /// `sunk`: as if it lay deeper, to find out where there is something for it to lie on.
  const ShaderProgram& UseFlatShadow(bool skin, bool sunk) { return Use(*shadows_[skin + 2 * sunk]); }
  const ShaderProgram& UseSky() { return Use(*sky_); }
  const ShaderProgram& UseVignette() { return Use(*vignette_); }
  void Forget() { used_ = nullptr; }  // something else has drawn
  bool CompileNext();                 // false: all are

 private:
  struct Entry {
    std::function<ShaderProgram()> compile;  // none: it is
    ShaderProgram program;
  };
  Entry* Add(std::function<ShaderProgram()> compile);
  const ShaderProgram& Use(Entry& entry);
  std::deque<Entry> all_;
  std::vector<std::array<Entry*, 8>> forms_;  // by shader and form
  std::array<Entry*, 4> shadows_;
  Entry *sky_, *vignette_;
  const ShaderProgram* used_ = nullptr;
};

}  // namespace play

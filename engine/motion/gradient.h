#pragma once

#include <glm/vec4.hpp>
#include <vector>

namespace play {

class FieldReader;
class FieldWriter;

/// A colour that runs through keys and keeps the first and last one outside of them.
/// Written as [[0, "FFFFFF"], [1, "FFFFFF00"]] or as a name in content/curves.json.
class Gradient {
 public:
  struct Key {
    float time = 0;
    glm::vec4 color{1};
  };
  std::vector<Key> keys;  // by ascending times

  bool empty() const { return keys.empty(); }
  glm::vec4 operator()(float time) const;  // white without keys
};

void ReadField(FieldReader& reader, Gradient& gradient);
void WriteField(FieldWriter& writer, const Gradient& gradient);

}  // namespace play

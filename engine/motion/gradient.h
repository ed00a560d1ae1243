#pragma once

#include <glm/vec4.hpp>
#include <vector>

namespace play {

class FieldReader;
class FieldWriter;

/// A colour that changes from key to key. Before the first key and after the last one, it stays the same. In JSON, it
/// is [[0, "FFFFFF"], [1, "FFFFFF00"]], or the name of a gradient in content/curves.json.
class Gradient {
 public:
  struct Key {
    float time = 0;
    glm::vec4 color{1};
  };
  std::vector<Key> keys;  // sorted by time

  bool empty() const { return keys.empty(); }
  glm::vec4 operator()(float time) const;  // white without keys
};

void ReadField(FieldReader& reader, Gradient& gradient);
void WriteField(FieldWriter& writer, const Gradient& gradient);

}  // namespace play

#pragma once

#include <array>

namespace play {

class FieldReader;
class FieldWriter;

/// A set of layers, one bit for each. Content writes a list of their names, or {"allBut": ["3DGUI"]}.
struct LayerMask {
  unsigned bits = ~0u;

  LayerMask() = default;
  LayerMask(unsigned bits) : bits(bits) {}
  operator unsigned() const { return bits; }
};

/// A distance for each layer. Content writes them by name: {"TransparentFX": 200}.
struct LayerDistances : std::array<float, 32> {
  LayerDistances() : std::array<float, 32>{} {}
};

void ReadField(FieldReader& reader, LayerMask& layers);
void ReadField(FieldReader& reader, LayerDistances& distances);
void WriteField(FieldWriter& writer, const LayerMask& layers);
void WriteField(FieldWriter& writer, const LayerDistances& distances);

}  // namespace play

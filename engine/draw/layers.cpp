/*
 * Reads and writes layer masks and layer distances by the names of the layers, so that content
 * doesn't depend on their numbers. Unknown names and wrong kinds of values end in a FieldError.
 */
#include "engine/draw/layers.h"

#include "engine/content/settings.h"
#include "engine/core/fields.h"

namespace play {

namespace {

// Throws instead of returning a negative number, so callers may shift by the result or use it as
// an index.
int NamedLayer(std::string_view name) {
  const int layer = FindLayer(name);
  if (layer < 0) throw FieldError("there is no layer \"" + std::string(name) + "\"" + SuggestLayer(name));
  return layer;
}

unsigned NamedLayers(FieldReader& reader) {
  if (reader.valueType() != FieldReader::ValueType::List) throw FieldError("a list of layers is needed here");
  // An empty list gives 0, no layer at all.
  unsigned bits = 0;
  reader.ForEach([&](std::string_view, FieldReader& name) { bits |= 1u << NamedLayer(name.Text()); });
  return bits;
}

}  // namespace

void ReadField(FieldReader& reader, LayerMask& layers) {
  if (reader.valueType() != FieldReader::ValueType::Map) {
    layers = NamedLayers(reader);
    return;
  }
  // {"allBut": ["3DGUI"]} sets each bit except that layer's. An empty map leaves `layers` as it
  // was.
  reader.ForEach([&](std::string_view name, FieldReader& names) {
    if (name != "allBut") throw FieldError("\"allBut\" is possible here, not \"" + std::string(name) + "\"");
    layers = ~NamedLayers(names);
  });
}

void ReadField(FieldReader& reader, LayerDistances& distances) {
  if (reader.valueType() != FieldReader::ValueType::Map)
    throw FieldError("distances by the names of their layers are needed here");
  // Layers that aren't named keep the distance they had.
  reader.ForEach(
      [&](std::string_view name, FieldReader& distance) { ReadField(distance, distances[NamedLayer(name)]); });
}

void WriteField(FieldWriter& writer, const LayerMask& layers) {
  writer.BeginList();
  // The result is a plain list even if the mask was read from "allBut". Bits of layers without a
  // name are left out.
  for (int layer = 0; layer < 32; ++layer)
    if (const std::string name = LayerName(layer); (layers >> layer & 1) && !name.empty()) writer.Text(name);
  writer.EndList();
}

void WriteField(FieldWriter& writer, const LayerDistances& distances) {
  writer.BeginMap();
  // Zero is the default, so it isn't written.
  for (int layer = 0; layer < 32; ++layer)
    if (const std::string name = LayerName(layer); distances[layer] != 0 && !name.empty()) {
      writer.Name(name);
      WriteField(writer, distances[layer]);
    }
  writer.EndMap();
}

}  // namespace play

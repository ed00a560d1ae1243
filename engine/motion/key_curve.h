#pragma once

#include <initializer_list>
#include <vector>

namespace play {

class FieldReader;
class FieldWriter;

/// A number that changes smoothly from key to key. Before the first key and after the last one, it stays the same. In
/// JSON, it is [[0, 0], [1, 1]], or the name of a curve in content/curves.json. A key can also have two slopes: [time,
/// value, slope before, slope after].
class KeyCurve {
 public:
  struct Key {
    float time = 0;
    float value = 0;
    float inTangent = 0;  // slopes: the change of the value per unit of time
    float outTangent = 0;
    bool autoTangents = true;  // its slopes follow from the neighbouring keys, so that the curve never overshoots them
  };

  KeyCurve() = default;
  /// Each key is {time, value}. To give it slopes, too, set `autoTangents` to false.
  KeyCurve(std::initializer_list<Key> keys);

  /// Exactly constant between two equal keys with automatic tangents; 0 without keys.
  float operator()(float time) const;

  const std::vector<Key>& keys() const { return keys_; }
  bool empty() const { return keys_.empty(); }

  // These return the new index of the key. The keys stay sorted by time.
  int Add(float time, float value);
  int Add(float time, float value, float inTangent, float outTangent);
  int Move(int index, float time, float value);  // recomputes automatic tangents, and keeps others
  int Move(int index, float time, float value, float inTangent, float outTangent);
  /// Gives the key a single slope, between the slopes to its two neighbours. `weight`: 0 is their mean, 1 the slope to
  /// the earlier key, -1 the slope to the later one.
  void Smooth(int index, float weight = 0);

 private:
  int Insert(const Key& key);
  void UpdateTangents();                   // computes the automatic ones
  float SlopeTo(std::size_t index) const;  // from the key before it
  std::vector<Key> keys_;
};

void ReadField(FieldReader& reader, KeyCurve& curve);
void WriteField(FieldWriter& writer, const KeyCurve& curve);

}  // namespace play

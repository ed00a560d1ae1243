#pragma once

#include <initializer_list>
#include <vector>

namespace play {

class FieldReader;
class FieldWriter;

/// A value that runs smoothly through keys and keeps the first and last one outside of them.
/// Written as [[0, 0], [1, 1]], with slopes as third and fourth number, or as a name in content/curves.json.
class KeyCurve {
 public:
  struct Key {
    float time = 0;
    float value = 0;
    float arriving = 0;  // slopes: value for each unit of time
    float leaving = 0;
    bool free = true;  // takes its slopes from its neighbours and never swings beyond them
  };

  KeyCurve() = default;
  KeyCurve(std::initializer_list<Key> keys);  // {{0, 0}, {1, 1}}

  float operator()(float time) const;  // between two equal free keys exactly their value; 0 without keys

  const std::vector<Key>& keys() const { return keys_; }
  bool empty() const { return keys_.empty(); }

  // Each gives the key's place afterwards; keys stay in the order of their times.
  int Add(float time, float value);
  int Add(float time, float value, float arriving, float leaving);
  int Move(int key, float time, float value);  // keeps its slopes if it has own ones
  int Move(int key, float time, float value, float arriving, float leaving);
  /// Gives the key one slope between those to its two neighbours: 0 their mean, 1 the earlier one's, -1 the later
  /// one's.
  void Smooth(int key, float weight = 0);

 private:
  int Put(const Key& key);
  void Settle();                         // the slopes of the free keys
  float SlopeTo(std::size_t key) const;  // from the key before it
  std::vector<Key> keys_;
};

void ReadField(FieldReader& reader, KeyCurve& curve);
void WriteField(FieldWriter& writer, const KeyCurve& curve);

}  // namespace play

/*
 * Evaluates a curve with Hermite pieces between neighbouring keys and keeps its keys sorted by
 * time, which the binary search relies on. Every change of the keys ends in UpdateTangents(),
 * because a new or moved key also changes the automatic slopes of its neighbours. Slopes set by
 * hand are left alone there. Reading goes through Add(), so a curve from JSON gets its slopes in
 * the same way.
 */
#include "engine/motion/key_curve.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/motion/hermite.h"
#include "engine/motion/named_curve.h"

namespace play {

KeyCurve::KeyCurve(std::initializer_list<Key> keys) : keys_(keys) {
  // Stable, so that keys with the same time keep the order in which they were given.
  std::stable_sort(keys_.begin(), keys_.end(), [](const Key& one, const Key& other) { return one.time < other.time; });
  UpdateTangents();
}

float KeyCurve::operator()(float time) const {
  if (keys_.empty()) return 0;
  const auto after = std::upper_bound(keys_.begin(), keys_.end(), time,
                                      [](float moment, const Key& key) { return moment < key.time; });
  if (after == keys_.begin()) return keys_.front().value;
  if (after == keys_.end()) return keys_.back().value;
  const Key &from = after[-1], &to = *after;
  const float duration = to.time - from.time;
  return Hermite(from.value, from.outTangent, to.value, to.inTangent, duration, (time - from.time) / duration);
}

// A key goes behind existing ones with the same time. The index is taken before the insertion,
// which may invalidate `position`.
int KeyCurve::Insert(const Key& key) {
  const auto position = std::upper_bound(keys_.begin(), keys_.end(), key.time,
                                         [](float time, const Key& other) { return time < other.time; });
  const int index = static_cast<int>(position - keys_.begin());
  keys_.insert(position, key);
  UpdateTangents();
  return index;
}

int KeyCurve::Add(float time, float value) { return Insert({time, value}); }
int KeyCurve::Add(float time, float value, float inTangent, float outTangent) {
  return Insert({time, value, inTangent, outTangent, false});
}

int KeyCurve::Move(int index, float time, float value) {
  // Copied because the key is erased before it is inserted again. With keys at 0, 1 and 2, moving
  // index 0 to time 1.5 returns 1. `at` throws for a bad index before anything changes.
  Key moved = keys_.at(static_cast<std::size_t>(index));
  moved.time = time;
  moved.value = value;
  keys_.erase(keys_.begin() + index);
  return Insert(moved);
}
int KeyCurve::Move(int index, float time, float value, float inTangent, float outTangent) {
  // This may break the order for a moment; the other Move() then takes the key out and inserts it
  // at the right place, with these slopes.
  keys_.at(static_cast<std::size_t>(index)) = {time, value, inTangent, outTangent, false};
  return Move(index, time, value);
}

void KeyCurve::Smooth(int index, float weight) {
  const auto i = static_cast<std::size_t>(index);
  Key& smoothed = keys_.at(i);
  const bool first = i == 0, last = i + 1 == keys_.size();
  const float before = first ? 0 : SlopeTo(i), after = last ? before : SlopeTo(i + 1);
  // With slopes 2 before and 4 after, a weight of 0.5 gives (2 * 1.5 + 4 * 0.5) / 2 = 2.5. The
  // first and the last key take the slope to their only neighbour, whatever the weight, and a lone
  // key gets 0.
  smoothed.inTangent = smoothed.outTangent = first ? after : (before * (1 + weight) + after * (1 - weight)) / 2;
  smoothed.autoTangents = false;
  UpdateTangents();
}

float KeyCurve::SlopeTo(std::size_t index) const {
  const float duration = keys_[index].time - keys_[index - 1].time;
  // Keys at the same time form a jump, which counts as level instead of dividing by 0.
  return duration > 0 ? (keys_[index].value - keys_[index - 1].value) / duration : 0;
}

void KeyCurve::UpdateTangents() {
  for (std::size_t i = 0; i < keys_.size(); ++i) {
    if (!keys_[i].autoTangents) continue;
    float slope = 0;
    if (keys_.size() > 1) {
      // At either end, both indices are clamped to the same pair of keys, so the key gets the
      // slope to its neighbour. Inside, slopes of 1 and 3 give 2 * 3 / 4 = 1.5.
      const float before = SlopeTo(std::max<std::size_t>(i, 1)), after = SlopeTo(std::min(i + 1, keys_.size() - 1));
      // The harmonic mean of both slopes is never so steep that the curve overshoots a key. At a peak, and at the ends
      // of a level part, the slope is 0.
      if (before * after > 0) slope = 2 * before * after / (before + after);
    }
    keys_[i].inTangent = keys_[i].outTangent = slope;
  }
}

void ReadField(FieldReader& reader, KeyCurve& curve) {
  if (reader.valueType() == FieldReader::ValueType::Text)
    return ReadNamedCurve(reader.Text(), KindOf<KeyCurve>(), &curve);
  KeyCurve result;
  float last = -INFINITY;
  reader.ForEach([&](std::string_view, FieldReader& element) {
    std::vector<float> numbers;
    ReadField(element, numbers);
    if (numbers.size() != 2 && numbers.size() != 4)
      throw FieldError("a key is [time, value] or [time, value, slope before, slope after]");
    // Add() would silently sort the key in, so the order has to be checked here.
    if (numbers[0] < last) throw FieldError("keys have to be in the order of their times");
    last = numbers[0];
    if (numbers.size() == 2) result.Add(numbers[0], numbers[1]);
    else result.Add(numbers[0], numbers[1], numbers[2], numbers[3]);
  });
  curve = std::move(result);
}

void WriteField(FieldWriter& writer, const KeyCurve& curve) {
  writer.BeginList();
  // An automatic key is written without slopes, so that it is automatic again when it is read.
  for (const KeyCurve::Key& key : curve.keys())
    WriteField(writer, key.autoTangents ? std::vector{key.time, key.value}
                                        : std::vector{key.time, key.value, key.inTangent, key.outTangent});
  writer.EndList();
}

}  // namespace play

#include "engine/motion/key_curve.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/motion/hermite.h"
#include "engine/motion/named_curve.h"

namespace play {

KeyCurve::KeyCurve(std::initializer_list<Key> keys) : keys_(keys) {
  std::stable_sort(keys_.begin(), keys_.end(), [](const Key& one, const Key& other) { return one.time < other.time; });
  Settle();
}

float KeyCurve::operator()(float time) const {
  if (keys_.empty()) return 0;
  const auto after = std::upper_bound(keys_.begin(), keys_.end(), time,
                                      [](float moment, const Key& key) { return moment < key.time; });
  if (after == keys_.begin()) return keys_.front().value;
  if (after == keys_.end()) return keys_.back().value;
  const Key &from = after[-1], &to = *after;
  const float span = to.time - from.time;
  return Hermite(from.value, from.leaving, to.value, to.arriving, span, (time - from.time) / span);
}

int KeyCurve::Put(const Key& key) {
  const auto place = std::upper_bound(keys_.begin(), keys_.end(), key.time,
                                      [](float time, const Key& other) { return time < other.time; });
  const int index = static_cast<int>(place - keys_.begin());
  keys_.insert(place, key);
  Settle();
  return index;
}

int KeyCurve::Add(float time, float value) { return Put({time, value}); }
int KeyCurve::Add(float time, float value, float arriving, float leaving) {
  return Put({time, value, arriving, leaving, false});
}

int KeyCurve::Move(int key, float time, float value) {
  Key moved = keys_.at(static_cast<std::size_t>(key));
  moved.time = time;
  moved.value = value;
  keys_.erase(keys_.begin() + key);
  return Put(moved);
}
int KeyCurve::Move(int key, float time, float value, float arriving, float leaving) {
  keys_.at(static_cast<std::size_t>(key)) = {time, value, arriving, leaving, false};
  return Move(key, time, value);
}

void KeyCurve::Smooth(int key, float weight) {
  const auto place = static_cast<std::size_t>(key);
  Key& smoothed = keys_.at(place);
  const bool first = place == 0, last = place + 1 == keys_.size();
  const float before = first ? 0 : SlopeTo(place), after = last ? before : SlopeTo(place + 1);
  smoothed.arriving = smoothed.leaving = first ? after : (before * (1 + weight) + after * (1 - weight)) / 2;
  smoothed.free = false;
  Settle();
}

float KeyCurve::SlopeTo(std::size_t key) const {
  const float span = keys_[key].time - keys_[key - 1].time;
  return span > 0 ? (keys_[key].value - keys_[key - 1].value) / span : 0;
}

void KeyCurve::Settle() {
  for (std::size_t i = 0; i < keys_.size(); ++i) {
    if (!keys_[i].free) continue;
    float slope = 0;
    if (keys_.size() > 1) {
      const float before = SlopeTo(std::max<std::size_t>(i, 1)), after = SlopeTo(std::min(i + 1, keys_.size() - 1));
      // The harmonic mean of both slopes is never so steep that the curve overshoots a key. At a peak, and at the ends
      // of a level part, the slope is 0.
      if (before * after > 0) slope = 2 * before * after / (before + after);
    }
    keys_[i].arriving = keys_[i].leaving = slope;
  }
}

void ReadField(FieldReader& reader, KeyCurve& curve) {
  if (reader.form() == FieldReader::Form::Text) return ReadNamedCurve(reader.Text(), KindOf<KeyCurve>(), &curve);
  KeyCurve read;
  float last = -INFINITY;
  reader.Each([&](std::string_view, FieldReader& element) {
    std::vector<float> numbers;
    ReadField(element, numbers);
    if (numbers.size() != 2 && numbers.size() != 4)
      throw FieldError("a key is [time, value] or [time, value, slope before, slope after]");
    if (numbers[0] < last) throw FieldError("keys have to be in the order of their times");
    last = numbers[0];
    if (numbers.size() == 2) read.Add(numbers[0], numbers[1]);
    else read.Add(numbers[0], numbers[1], numbers[2], numbers[3]);
  });
  curve = std::move(read);
}

void WriteField(FieldWriter& writer, const KeyCurve& curve) {
  writer.BeginList();
  for (const KeyCurve::Key& key : curve.keys())
    WriteField(writer, key.free ? std::vector{key.time, key.value}
                                : std::vector{key.time, key.value, key.arriving, key.leaving});
  writer.EndList();
}

}  // namespace play

/*
 * Finds the keys around a time by binary search and blends their colours linearly. The search
 * needs keys sorted by time, so reading rejects a list whose times go backwards. Equal times are
 * accepted and make a sudden change of colour.
 */
#include "engine/motion/gradient.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/motion/named_curve.h"

namespace play {

glm::vec4 Gradient::operator()(float time) const {
  if (keys.empty()) return glm::vec4(1);
  const auto after =
      std::upper_bound(keys.begin(), keys.end(), time, [](float moment, const Key& key) { return moment < key.time; });
  if (after == keys.begin()) return keys.front().color;
  if (after == keys.end()) return keys.back().color;
  // `after` is the first key later than `time`, so the divisor is above 0 even if keys share a
  // time. With keys at 0, 1, 1 and 2, time 1 gives exactly the colour of the second key at 1.
  return LerpUnclamped(after[-1].color, after->color, (time - after[-1].time) / (after->time - after[-1].time));
}

void ReadField(FieldReader& reader, Gradient& gradient) {
  if (reader.valueType() == FieldReader::ValueType::Text)
    return ReadNamedCurve(reader.Text(), KindOf<Gradient>(), &gradient);
  std::vector<Gradient::Key> keys;
  reader.ForEach([&](std::string_view, FieldReader& element) {
    Gradient::Key key;
    int index = 0;
    element.ForEach([&](std::string_view, FieldReader& value) {
      if (index == 0) ReadField(value, key.time);
      else if (index == 1) ReadField(value, key.color);
      ++index;
    });
    if (index != 2) throw FieldError("a key is [time, colour]");
    if (!keys.empty() && key.time < keys.back().time) throw FieldError("keys have to be in the order of their times");
    keys.push_back(key);
  });
  // Replaced only after the whole list was read, so an error in it leaves the old keys.
  gradient.keys = std::move(keys);
}

void WriteField(FieldWriter& writer, const Gradient& gradient) {
  writer.BeginList();
  for (const Gradient::Key& key : gradient.keys) {
    writer.BeginList();
    writer.Number(key.time);
    WriteField(writer, key.color);
    writer.EndList();
  }
  writer.EndList();
}

}  // namespace play

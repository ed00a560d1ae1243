#pragma once

namespace play {

/// A value on a smooth curve between two keys. `fromTangent` is the curve's slope at the first key, and `toTangent` the
/// slope at the second one. `duration` is the time between the keys. `t` goes from 0 at the first key to 1 at the
/// second. Between two equal keys without slopes, the result is exactly their value.
template <class Value>
Value Hermite(const Value& from, const Value& fromTangent, const Value& to, const Value& toTangent, float duration,
              float t) {
  const float remaining = 1 - t;
  return from + (to - from) * (t * t * (3 - 2 * t)) + fromTangent * (duration * t * remaining * remaining) -
         toTangent * (duration * t * t * remaining);
}

}  // namespace play

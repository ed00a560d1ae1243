#pragma once

namespace play {

/// A value on a smooth curve between two keys. `fromTangent` is its slope at the first key, and `toTangent` its slope
/// at the second one. `span` is the time between the keys, and `t` the part of it that has passed. Between two equal
/// keys without slopes, the result is exactly their value.
template <class Value>
Value Hermite(const Value& from, const Value& fromTangent, const Value& to, const Value& toTangent, float span,
              float t) {
  const float left = 1 - t;
  return from + (to - from) * (t * t * (3 - 2 * t)) + fromTangent * (span * t * left * left) -
         toTangent * (span * t * t * left);
}

}  // namespace play

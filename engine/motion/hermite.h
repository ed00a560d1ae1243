#pragma once

namespace play {

/// A value on a smooth curve between two keys. `leaving` is its slope at the first key, and `arriving` its slope at the
/// second one. `span` is the time between the keys, and `share` the part of it that has passed. Between two equal keys
/// without slopes, the result is exactly their value.
template <class Value>
Value Hermite(const Value& from, const Value& leaving, const Value& to, const Value& arriving, float span,
              float share) {
  const float left = 1 - share;
  return from + (to - from) * (share * share * (3 - 2 * share)) + leaving * (span * share * left * left) -
         arriving * (span * share * share * left);
}

}  // namespace play

#pragma once

namespace play {

/// The curve from one key to the next, with the slopes with which it leaves and arrives; `share` is the part of `span`
/// that has passed. Between two equal keys without slopes it gives exactly their value.
template <class Value>
Value Hermite(const Value& from, const Value& leaving, const Value& to, const Value& arriving, float span,
              float share) {
  const float left = 1 - share;
  return from + (to - from) * (share * share * (3 - 2 * share)) + leaving * (span * share * left * left) -
         arriving * (span * share * share * left);
}

}  // namespace play

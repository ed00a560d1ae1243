#pragma once

#include <functional>
#include <string>

namespace play {

class TrackPiece;

using LookAtLayout = std::function<void(TrackPiece& piece, const std::string& layout)>;

/// Calls `look` for each piece of the loaded cities, at the origin, with every combination of its randomisers' choices.
void ForEachLayout(const LookAtLayout& look);

}  // namespace play

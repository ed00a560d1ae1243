#pragma once

#include <cstdint>
#include <string>

#include "engine/core/text.h"

namespace play {

/// How the game writes an amount of anything: 12,500
inline std::string AmountText(std::int64_t amount) { return Format("{0:#,##0}", amount); }

}  // namespace play

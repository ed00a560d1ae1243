#pragma once

#include <glm/vec2.hpp>

#include "engine/core/date_time.h"

namespace play {

/// The offers of the day.
struct OffersDatas {
  static OffersDatas& Instance();

  glm::vec2 TodayThreeReward_1{0};  // the first one; y is 1 once its reward was taken
  DateTime freshTime;               // when the next ones are picked
};

}  // namespace play

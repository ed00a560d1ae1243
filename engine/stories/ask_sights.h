#pragma once

#include "engine/stories/sight.h"

namespace play {

/// Asks each Sight, the latest first, and returns the first answer.
template <class Answer, class... Parameters, class... Arguments>
Answer AskSights(Answer (Sight::*question)(Parameters...), const Arguments&... arguments) {
  for (std::size_t i = sights->size(); i-- > 0;)
    if (Sight* sight = (*sights)[i].get())
      if (Answer answer = (sight->*question)(arguments...); answer != Answer()) return answer;
  return Answer();
}

}  // namespace play

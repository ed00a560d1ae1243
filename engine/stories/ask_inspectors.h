#pragma once

#include "engine/stories/screen_inspector.h"

namespace play {

/// Asks each ScreenInspector, the latest first, and returns the first answer.
template <class Answer, class... Parameters, class... Arguments>
Answer AskInspectors(Answer (ScreenInspector::*question)(Parameters...), const Arguments&... arguments) {
  for (std::size_t i = screenInspectors->size(); i-- > 0;)
    if (ScreenInspector* inspector = (*screenInspectors)[i].get())
      if (Answer answer = (inspector->*question)(arguments...); answer != Answer()) return answer;
  return Answer();
}

}  // namespace play

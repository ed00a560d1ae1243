#pragma once

#include <string_view>

#include "game/progression/notices/ui_slide_in.h"

namespace play {

/// The card that slides in after each letter of the day's word, and once more when it is complete.
class LetterTaskHelper : public UISlideIn {
 public:
  COMPONENT(LetterTaskHelper, Complete)
  Ref<Object> Complete;  // in place of the word

  void ShowLetters(std::string_view place);  // of the letter in the word, from 0
  void ShowComplted();
};

}  // namespace play

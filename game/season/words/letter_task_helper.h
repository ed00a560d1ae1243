#pragma once

#include <string_view>

#include "game/progression/notices/ui_slide_in.h"

namespace play {

/// The card that slides in after each letter of the day's word, and once more when the word is complete.
class LetterTaskHelper : public UISlideIn {
 public:
  COMPONENT(LetterTaskHelper, Complete)
  Ref<Object> Complete;  // shown instead of the completed word

  void ShowLetters(std::string_view place);  // the letter's place in the word, from 0
  void ShowComplted();
};

}  // namespace play

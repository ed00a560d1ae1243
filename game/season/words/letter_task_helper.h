#pragma once

#include <string_view>

#include "game/progression/notices/ui_slide_in.h"

namespace play {

/// The card that slides in after each letter of the day's word, and once more when the word is complete.
class LetterTaskHelper : public UISlideIn {
 public:
  COMPONENT(LetterTaskHelper, Complete)
  Ref<Object> Complete;  // shown instead of the completed word

  void ShowLetters(std::string_view index);  // the letter's index in the word
  void ShowComplted();
};

}  // namespace play

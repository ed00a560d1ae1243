#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

class Countdown;
class Label;

/// Shows today's word with the collected letters highlighted, its hint and the time left: words/SpelledWord. It is the
/// tip on a run's result, and the top of the tab for the word.
class SpelledWord : public Component {
 public:
  COMPONENT(SpelledWord, letter, word, countdown)
  Ref<Label> letter;         // the word
  Ref<Label> word;           // its hint
  Ref<Countdown> countdown;  // hidden once the word has expired

  virtual void Show();

 protected:
  virtual std::string Hint() const;
};

}  // namespace play

#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

class Countdown;
class Label;

/// Today's word as far as it is spelled, its hint and the time that is left for it: words/SpelledWord. It is the
/// tip on a run's result, and the top of the word's tab.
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

#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// A place on the first run's track that allows something to the player from then on, or ends the introduction.
/// It acts once, when the runner leaves it.
class Tutorial : public Component {
 public:
  COMPONENT(Tutorial, allowHelmet, endTutorial, Statistics3)
  bool allowHelmet = false;  // the board may be taken out from here on
  bool endTutorial = false;
  std::string Statistics3;  // what analytics hear

  void Enabled() override;
  void Step() override;
  void ContactEnded(Collider& other) override;

 private:
  void EndTutorial() const;
};

}  // namespace play

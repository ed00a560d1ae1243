#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// A zone on the first run's track that announces a lesson, allows the board from then on, or ends the introduction.
/// It acts once in a run, when the runner leaves it. Its line comes again after a crash.
class Tutorial : public Component {
 public:
  COMPONENT(Tutorial, displayText, text, displayMesh, meshDir, time, allowHelmet, endTutorial, Statistics3)
  bool displayText = false;
  std::string text;          // the key of its line
  bool displayMesh = false;  // an arrow slides across the view …
  float meshDir = 0;         // … turned by so many degrees from upwards, to the left …
  float time = 1;            // … in so many seconds
  bool allowHelmet = false;  // the board may be taken out from here on
  bool endTutorial = false;
  std::string Statistics3;  // what analytics hear

  static bool ShowsArrow();  // any zone, at present
  static void SayAgain();    // the last line, unless it can still be read

  void Started() override;
  void Disabled() override;
  void Step() override;
  void ContactEnded(Collider& other) override;

 private:
  void Say();
  Routine SlideArrow();
  void HideArrow();
  void EndTutorial() const;

  Ref<Object> arrow_;  // the main camera's "Arrow", while this zone moves it
};

}  // namespace play

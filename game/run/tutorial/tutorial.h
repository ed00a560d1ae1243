#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// A zone on the track of the first run. It announces a lesson, allows boards from then on, or ends the tutorial. It
/// acts once in each run, when the runner leaves it. After a crash, the text of the last lesson is shown again.
class Tutorial : public Component {
 public:
  COMPONENT(Tutorial, displayText, text, displayMesh, meshDir, time, allowHelmet, endTutorial, Statistics3)
  bool displayText = false;
  std::string text;          // the key of the text
  bool displayMesh = false;  // an arrow slides across the view …
  float meshDir = 0;         // … in this direction: 0 is up, 90 is left …
  float time = 1;            // … within this many seconds
  bool allowHelmet = false;  // the player may use boards from here on
  bool endTutorial = false;
  std::string Statistics3;  // is sent to the analytics, unless it is empty

  static bool ShowsArrow();  // whether any zone is showing its arrow
  static void RepeatText();  // shows the last text again, unless it is still on the screen

  void Started() override;
  void Disabled() override;
  void Step() override;
  void ContactEnded(Collider& other) override;

 private:
  void ShowText();
  Routine SlideArrow();
  void HideArrow();
  void EndTutorial() const;

  Ref<Object> arrow_;  // the main camera's "Arrow", while this zone moves it
};

}  // namespace play

#pragma once

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

class ClipPlayer;
class Label;
class Particles;
class Widget;

/// The HUD's counter of the season's pass. Each token flies to it from where it was taken; one that fills a tier is
/// announced. It goes by game time in Step and not in a routine, so that it carries on after a pause.
class CollectFlyHelper : public Component {
 public:
  COMPONENT(CollectFlyHelper, fly, followPs, counter, collectIcon, collectLabel, lockTime, anim, animationCurve,
            duration)
  Ref<Widget> fly;  // shown only in flight
  Ref<Particles> followPs;
  Ref<Object> counter, collectIcon;
  Ref<Label> collectLabel;
  Ref<Object> lockTime;     // the tier waits for its day
  Ref<ClipPlayer> anim;     // "CollectingAin" for a token, "CollectingFin" for a full tier
  KeyCurve animationCurve;  // the share of the way sideways, over the flight
  float duration = 0.5f;    // seconds of a flight

  // For the one that exists
  static void Init();  // running begins
  static void Show();  // a token was taken
  static void Hide();  // the HUD is shown: a flight ends

  void Created() override;
  void Step() override;

 private:
  void Launch();
  void MoveFlight();
  void Arrive();
  void ShowPoints();
  void Play(const char* clip);

  float factor_ = -1;   // of the flight, 0..1; below 0 there is none
  float fullFor_ = -1;  // seconds for which the counter still shows the full tier
  int tier_ = 0;        // that was being filled when the last token arrived
};

/// The same for the week's collection. It isn't seen yet.
struct WeeklyCollectFlyHelper {
  static void Show() {}
  static void Hide() {}
};

}  // namespace play

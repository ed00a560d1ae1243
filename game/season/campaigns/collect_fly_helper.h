#pragma once

#include "game/season/counter_flight.h"

namespace play {

class ClipPlayer;
class Label;

/// The HUD's counter for the season's pass. Every token that the runner takes flies to it, and each full tier is
/// announced.
class CollectFlyHelper : public CounterFlight {
 public:
  COMPONENT(CollectFlyHelper, counter, collectIcon, collectLabel, lockTime, anim)
  Ref<Object> counter, collectIcon;
  Ref<Label> collectLabel;
  Ref<Object> lockTime;  // shown while the tier waits for its day
  Ref<ClipPlayer> anim;  // "CollectingAin" for a token, "CollectingFin" for a full tier

  // These act on the HUD's counter.
  static void Init();  // called when the runner starts to run
  static void Show();  // called when a token was taken
  static void Hide();  // called when the HUD is shown: cuts a flight short

  void Created() override;
  void Step() override;

 private:
  void Launch();
  void OnArrived() override;
  void ShowPoints();
  void Play(const char* clip);

  float fullFor_ = -1;  // seconds for which the counter still shows the full tier
  int tier_ = 0;        // the tier that was being filled when the last token arrived
};

}  // namespace play

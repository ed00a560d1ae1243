#pragma once

#include "game/season/counter_flight.h"

namespace play {

class ClipPlayer;
class Label;

/// The HUD's counter of the season's pass. Each token flies to it from where it was taken; a full tier is
/// announced.
class CollectFlyHelper : public CounterFlight {
 public:
  COMPONENT(CollectFlyHelper, counter, collectIcon, collectLabel, lockTime, anim)
  Ref<Object> counter, collectIcon;
  Ref<Label> collectLabel;
  Ref<Object> lockTime;  // the tier waits for its day
  Ref<ClipPlayer> anim;  // "CollectingAin" for a token, "CollectingFin" for a full tier

  // Of the HUD's counter
  static void Init();  // running begins
  static void Show();  // a token was taken
  static void Hide();  // the HUD is shown: a flight ends

  void Created() override;
  void Step() override;

 private:
  void Launch();
  void Arrive() override;
  void ShowPoints();
  void Play(const char* clip);

  float fullFor_ = -1;  // seconds for which the counter still shows the full tier
  int tier_ = 0;        // that was being filled when the last token arrived
};

}  // namespace play

#pragma once

#include "engine/core/component.h"
#include "engine/core/variable.h"

namespace play {

class Character;
class Collider;

/// The effects of super shoes: the high jump, the shoes on the runner's feet, and the magnet that collects
/// whatever the runner jumps over. They are on while the power-up or a board needs them.
class LongMagnet : public Component {
 public:
  COMPONENT(LongMagnet, pullSpeed)
  float pullSpeed = 200;  // units a second at the start of a run; it grows with the run's speed

  static LongMagnet& Instance();
  VariableBool longMagnetSuction;

  void CoinHit(Collider& other);

  void Started() override;

 private:
  void Switch(bool on);
  void OnInGame(bool isInGame);
  Ref<Character> runner_;
};

}  // namespace play

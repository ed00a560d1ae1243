#pragma once

#include "engine/core/component.h"
#include "engine/core/variable.h"

namespace play {

class Character;
class Collider;

/// What super shoes do: the high jump, the shoes on the runner's feet, and the suction that takes whatever he jumps
/// over. All of it is on while the power-up or a board holds it.
class LongMagnet : public Component {
 public:
  COMPONENT(LongMagnet, pullSpeed)
  float pullSpeed = 200;  // units a second, at the speed with which a run begins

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

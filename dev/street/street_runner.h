#pragma once

#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

class ClipPlayer;
class Particles;
class Street;
class StreetMusic;

ENUMERATION(StreetMove, Left, Right, Jump, Roll)

/// What the runner does at a place of the street, in each round.
struct StreetPlan {
  RECORD(StreetPlan, at, move)
  float at = 0;
  StreetMove move = StreetMove::Jump;
};

/// Runs along the street and knows it by heart.
class StreetRunner : public Component {
 public:
  COMPONENT(StreetRunner, street, figure, dust, magnet, sounds, music, speed, gravity, jumpHeight, magnetSeconds, plan)
  Ref<Street> street;
  Ref<ClipPlayer> figure;
  Ref<Particles> dust;  // below his feet
  Ref<Object> magnet;   // pulls coins while it is switched on
  Ref<Object> sounds;   // by their names below it
  Ref<StreetMusic> music;
  float speed = 150;  // units a second
  float gravity = 200;
  float jumpHeight = 20;
  float magnetSeconds = 5;
  std::vector<StreetPlan> plan;

  float ground() const { return ground_; }  // the height on which he stood last
  Object& hand() const;

 private:
  void Started() override;
  void Step() override;
  void ContactBegan(Collider& other) override;

  void Run(float time);
  void FollowPlan(float from, float to);
  void ChangeLane(int by);
  void Jump();
  Routine Roll();
  void Land();
  void Fall();
  Routine HoldMagnet();
  void Show(std::string_view clip, std::string_view next = {});
  void Sound(std::string_view name);
  void ShowShadow() const;

  int lane_ = 0;
  float sideSpeed_ = 0, upSpeed_ = 0;
  float ground_ = 0;
  bool inAir_ = false, rolls_ = false;
};

}  // namespace play

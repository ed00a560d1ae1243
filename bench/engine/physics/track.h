#pragma once

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/sphere_collider.h"

namespace play {

/// Lays pieces of track. Each is 100 units long and has 100 colliders: ground, trains, barriers and coins.
inline void LayTrack(int colliders) {
  GlobalBase::ResetAll();
  clock = {};
  for (int piece = 0; piece < colliders / 100; ++piece) {
    Object& root = MakeObject("piece");
    root.SetPosition({0, 0, 100 * piece});
    const auto box = [&](glm::vec3 position, glm::vec3 size, bool trigger) {
      Object& object = MakeObject("box", &root);
      object.SetLocalPosition(position);
      object.Add<BoxCollider>([&](BoxCollider& made) {
        made.trigger = trigger;
        made.SetSize(size);
      });
    };
    for (int i = 0; i < 10; ++i) box({0, -1, 10 * i}, {60, 2, 10}, false);
    for (int i = 0; i < 10; ++i) box({i % 2 ? 20 : -20, 12, 10 * i}, {16, 24, 8}, false);
    for (int i = 0; i < 80; ++i) box({i % 3 * 20 - 20, 6, i * 1.2f}, {3, 3, 3}, true);
  }
}

/// Makes a runner with the same four triggers as in the game.
inline Object& PutRunner() {
  Object& runner = MakeObject("runner");
  const auto trigger = [](Collider& collider) {
    collider.trigger = true;
    collider.SetFindsContacts(true);
  };
  MakeObject("body", &runner).Add<CapsuleCollider>([&](CapsuleCollider& body) {
    trigger(body);
    body.SetCenter({0, 7, 0});
    body.SetRadius(3);
    body.SetHeight(14);
  });
  MakeObject("water", &runner).Add<BoxCollider>(trigger);
  for (const float radius : {12.0f, 20.0f})
    MakeObject("magnet", &runner).Add<SphereCollider>([&](SphereCollider& magnet) {
      trigger(magnet);
      magnet.SetRadius(radius);
    });
  runner.Add<CharacterController>([](CharacterController& controller) {
    controller.center = {0, 7, 0};
    controller.radius = 3;
    controller.height = 14;
  });
  return runner;
}

}  // namespace play

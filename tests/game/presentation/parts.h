#pragma once

#include <memory>
#include <string>

#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/models/character_model.h"

// Parts that the tests of small components put on their objects.

namespace play {

/// A clip that moves nothing and lasts one second.
inline Asset<Clip> EmptyClip(std::string name) {
  auto clip = std::make_shared<Clip>();
  clip->name = std::move(name);
  clip->length = 1;
  return clip;
}

inline ClipPlayer& PlayerOf(Object& object, const Asset<Clip>& clip) {
  return object.Add<ClipPlayer>([&](ClipPlayer& player) { player.clip = clip; });
}

inline Particles& RestingParticles(Object& object) {
  return object.Add<Particles>([](Particles& particles) { particles.autoPlay = false; });
}

inline CharacterModel& Figure() { return *Copy(*Load<Template>("figures/Figure")->root).Get<CharacterModel>(); }

}  // namespace play

/*
 * Copies each figure once when created, then places and turns the copies by real time, so the row
 * moves on even while game time stands still.
 */
#include "dev/street/street_card.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"

namespace play {

DEFINE(StreetCard)

void StreetCard::Created() {
  for (const Asset<Template>& figure : figures) {
    Object& shown = Copy(*figure->root, &object());
    shown.SetLocalScale(scale);
    shown.SetLayerBelow(object().layer);
    shown.Add<ClipPlayer>([&](ClipPlayer& player) {
      player.clip = clip;
      player.autoPlay = player.realTime = true;
    });
  }
}

void StreetCard::Step() {
  way_ += drift * clock.realFrameTime;
  const float length = gap * static_cast<float>(figures.size());
  float at = 0;
  for (Object* figure : object().children()) {
    // fmod wraps the row around: three figures with a gap of 130 make a length of 390, so a place
    // that reaches 195 continues at -195.
    figure->SetLocalPosition({std::fmod(at + way_, length) - length / 2, 0, 0});
    figure->SetLocalAngles({0, static_cast<float>(std::fmod(clock.realTime * turn, 360.0)) + at, 0});
    at += gap;
  }
}

}  // namespace play

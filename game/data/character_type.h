#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// The playable characters. Tables store the names, saves store the names or the numbers. The model of each character
/// is content/models/figures/<name>.glb.
ENUMERATION(CharacterType,
  courier = 0,                         // new players start with this one
  baker, diver, gardener, fox, stargazer, tubist, beekeeper,
  lamplighter, clockmaker, fishmonger, painter, mountaineer, plumber, librarian, cellist,
  astronaut, milkmaid, knight, magician, pirate, sweep, tailor, iceman,
  firefighter, carpetseller, farmer, balloonist, drummer, photographer, skier, surfer,
  dragon, robot, conductor, toymaker, florist, cat, rabbit, bear,
  panda, penguin, weatherman, archaeologist, noodlecook, barista, sailor, scout,
  acrobat, candlemaker, blacksmith, potter, fireworker, juggler, mechanic, naturalist,
  harpist, accordionist, alchemist, herbalist, teacher, glassblower, boxer, watchman,
  tennisplayer, goalkeeper, kiteflyer, puppeteer, weaver, woodcutter, grocer, cheesemaker,
  shepherd, mole, frog, owl, raccoon, snowman, scarecrow, inventor,
  none)  // 80: no character, and no row in the table

}  // namespace play

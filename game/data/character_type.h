#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// The playable characters. Saves and tables store the names, `figures/<name>.glb` is the model.
ENUMERATION(CharacterType,
  courier = 0,                         // whom a new player starts with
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
  none)  // 80, nobody: has no row in the table

}  // namespace play

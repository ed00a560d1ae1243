#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What a reward can be. The table of achievements stores the numbers, all others the names.
ENUMERATION(RewardType,
  notset = 0,
  coins, keys,
  headstart2000, scorebooster,
  kenzoSymbol, wembrastSymbol,         // tokens of two characters (see CharacterOf)
  helmet,                              // a board for the player's stock
  seb, meb, leb,                       // a small, medium and large box of experience
  collect,                             // tokens of the running campaign
  NormalChest, SliverChest,            // the code that gives a chest also opens it
  bp_helmet, bp_role,                  // the season's board and character
  vampireSymbol, workerSymbol,         // tokens of two more characters
  daibi,                               // event tokens
  bp_icon)  // points of the season

}  // namespace play

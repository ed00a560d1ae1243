#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What a player can be given. Tables store the values.
ENUMERATION(RewardType,
  notset = 0,
  coins, keys,
  headstart2000, scorebooster,
  kenzoSymbol, wembrastSymbol,         // tokens of two characters: CharacterOf
  helmet,                              // a board for the stock
  seb, meb, leb,                       // a small, medium and large box of experience
  collect,                             // tokens of the running campaign
  NormalChest, SliverChest,            // whoever gives one opens it
  bp_helmet, bp_role,                  // the season's board and character
  vampireSymbol, workerSymbol,         // tokens of two more
  daibi,                               // event tokens
  bp_icon)  // points of the season

}  // namespace play

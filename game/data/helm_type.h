#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// The boards to ride on. Saves and tables store the names, `boards/<name>.glb` is the model.
ENUMERATION(HelmType,
  notset = 0,                          // no board, with an empty row in the table
  normal,                              // the post cart's lid that a new player starts with
  seadrop, leaf, mackerel, tea_tray, fiddle, racer, dinghy, ironing_board, plank,
  baguette, pencil, keyhole, feather, ladder, canoe, sled, pennant, rail, door,
  guitar, piano_lid, chocolate, banana, rocket, paper_plane, ruler, mattress, drumhead, turtle,
  shark, manta, gator, melon, pizza, sardine_tin, clock_hand, comb, trumpet, lantern,
  cloud, comet, lightning, book, newspaper, envelope, ticket, waffle, dragonfly, crown)

}  // namespace play

#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// The boards to ride on. Saves and tables store the names. The model of each board is
/// content/models/boards/<name>.glb; that of `normal` is postcart.glb.
ENUMERATION(HelmType,
  notset = 0,                          // no board; its row in the table is empty
  normal,                              // the lid of a post cart; new players start with it
  seadrop, leaf, mackerel, tea_tray, fiddle, racer, dinghy, ironing_board, plank,
  baguette, pencil, keyhole, feather, ladder, canoe, sled, pennant, rail, door,
  guitar, piano_lid, chocolate, banana, rocket, paper_plane, ruler, mattress, drumhead, turtle,
  shark, manta, gator, melon, pizza, sardine_tin, clock_hand, comb, trumpet, lantern,
  cloud, comet, lightning, book, newspaper, envelope, ticket, waffle, dragonfly, crown)

}  // namespace play

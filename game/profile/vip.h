#pragma once

#include "engine/core/global.h"

namespace play {

/// Whether the player is a VIP member. The rankings show it; nothing sells a membership.
struct Vip {
  static inline Global<bool> hasSubscribed, hasNewSubscribed;
  static bool IsMember() { return *hasSubscribed || *hasNewSubscribed; }
  static const char* Mark() { return IsMember() ? "yes" : "no"; }  // as the server writes it
};

}  // namespace play

#pragma once

#include <string>

namespace play {

/// The numbers of the layers that code uses, from content/settings.json. -1 for a layer that isn't defined there.
struct Layers {
  static const Layers& Instance();
  static void Init();                             // reads them again
  static int FindLayer(const std::string& name);  // logs an error for an unknown name

  Layers();
  // HitBounceOnly: obstacles whose corners throw the runner back into the lane. KeepOnHelmet: things that never cause a
  // stumble or crash. KeptOnTrack: obstacles that stay when a crash clears the street.
  const int Default, HitBounceOnly, KeepOnHelmet, KeptOnTrack, _3DGUI, CELEBRATION, _2DGUI, Character, LoadScreenLayer;
};

}  // namespace play

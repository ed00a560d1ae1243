#pragma once

#include <string>

namespace play {

/// The numbers of the layers that code asks for, as content/settings.json has them. -1 for a layer that isn't there.
struct Layers {
  static const Layers& Instance();
  static void Init();                             // reads them anew
  static int FindLayer(const std::string& name);  // an error line for an unknown name

  Layers();
  const int Default, HitBounceOnly, KeepOnHelmet, KeptOnTrack, _3DGUI, CELEBRATION, _2DGUI, Character, LoadScreenLayer;
};

}  // namespace play

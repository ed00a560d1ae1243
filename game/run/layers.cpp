/*
 * Looks up the layer numbers together and keeps them in a global that is filled on first use or by
 * Init.
 */
#include "game/run/layers.h"

#include <optional>

#include "engine/content/settings.h"
#include "engine/core/global.h"

namespace play {

namespace {

Global<std::optional<Layers>> layers;

}  // namespace

Layers::Layers()
    : Default(FindLayer("Default")),
      HitBounceOnly(FindLayer("HitBounceOnly")),
      KeepOnHelmet(FindLayer("KeepOnHelmet")),
      KeptOnTrack(FindLayer("KeptOnTrack")),
      _3DGUI(FindLayer("3DGUI")),
      CELEBRATION(FindLayer("CELEBRATION")),
      _2DGUI(FindLayer("2DGUI")),
      Character(FindLayer("Character")),
      LoadScreenLayer(FindLayer("LoadScreenLayer")) {}

// The const members rule out assignment, so a reread destroys the old object and constructs a new
// one.
void Layers::Init() { layers->emplace(); }

const Layers& Layers::Instance() {
  if (!*layers) Init();
  return **layers;
}

int Layers::FindLayer(const std::string& name) { return LayerNumber(name); }

}  // namespace play

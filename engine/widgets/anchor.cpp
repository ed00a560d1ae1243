#include "engine/widgets/anchor.h"

#include "engine/core/fields.h"

namespace play {

void Anchor::Place() { PlaceBeside(Around::Nearest(object())); }

void Anchor::PlaceBeside(const Around& around) {
  seenAround_ = around.own;
  seenSide_ = side;
  seenOffset_ = offset;
  object().SetLocalPosition({around.SeenFrom(object().parent()).At(side) + offset, object().localPosition().z});
}

void Anchor::Follow(const Around& around) {
  if (around.own != seenAround_ || side != seenSide_ || offset != seenOffset_) PlaceBeside(around);
}

DEFINE(Anchor)

}  // namespace play

#include "engine/widgets/anchor.h"

#include "engine/core/fields.h"

namespace play {

void Anchor::Place() { PlaceBeside(ReferenceRectangle::Nearest(object())); }

void Anchor::PlaceBeside(const ReferenceRectangle& reference) {
  lastReference_ = reference.localRectangle;
  lastSide_ = side;
  lastOffset_ = offset;
  object().SetLocalPosition({reference.InSpaceOf(object().parent()).At(side) + offset, object().localPosition().z});
}

void Anchor::Follow(const ReferenceRectangle& reference) {
  if (reference.localRectangle != lastReference_ || side != lastSide_ || offset != lastOffset_) PlaceBeside(reference);
}

DEFINE(Anchor)

}  // namespace play

/*
 * Computes the object's x and y from a side of the reference rectangle plus the offset, and
 * remembers these inputs, so that Update leaves the object alone until one of them changes.
 */
#include "engine/widgets/anchor.h"

#include "engine/core/fields.h"

namespace play {

void Anchor::Place() { PlaceRelativeTo(ReferenceRectangle::Nearest(object())); }

void Anchor::PlaceRelativeTo(const ReferenceRectangle& reference) {
  lastReference_ = reference.localRectangle;
  lastSide_ = side;
  lastOffset_ = offset;
  object().SetLocalPosition({reference.InSpaceOf(object().parent()).At(side) + offset, object().localPosition().z});
}

void Anchor::Update(const ReferenceRectangle& reference) {
  if (reference.localRectangle != lastReference_ || side != lastSide_ || offset != lastOffset_)
    PlaceRelativeTo(reference);
}

DEFINE(Anchor)

}  // namespace play

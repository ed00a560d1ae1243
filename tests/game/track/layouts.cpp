/*
 * Tries out the random choices of a piece by walking its tree of objects and branching at each
 * choice. A piece with a randomiser of two children and, elsewhere, one selector of offsets gives
 * 2 * 3 = 6 layouts. The callback sees the real piece, changed in place, so it must look at it
 * during the call and not keep it for later.
 */
#include "tests/game/track/layouts.h"

#include "engine/content/scenes.h"
#include "engine/core/text.h"
#include "engine/physics/collider.h"
#include "game/season/campaigns/collect_upgrade.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track_piece.h"
#include "game/track/pickups/spawn_upgrade.h"

namespace play {

namespace {

/// Calls `look` for every combination of the choices below these objects.
void ForEachChoice(std::vector<Object*> open, TrackPiece& piece, const std::string& name, const LookAtLayout& look) {
  // `open` holds the objects still to be visited. It is passed by value, so each branch works
  // through the same rest independently.
  while (!open.empty()) {
    Object& object = *open.back();
    open.pop_back();
    const bool isScenery = !object.GetBelow<Collider>(true) && !object.GetBelow<TrackObject>(true);
    // Nothing below these objects is visited, so choices inside them do not multiply the layouts.
    if (isScenery || object.Get<SpawnUpgrade>() || object.Get<CollectUpgrade>()) continue;
    if (object.Get<Randomizer>()) {
      for (Object* chosen : object.children()) {
        chosen->SetActive(true);
        open.push_back(chosen);
        ForEachChoice(open, piece, name + " " + chosen->name, look);
        open.pop_back();
        chosen->SetActive(false);
      }
      // The branches have finished the walk and called `look` themselves; going on would report a
      // layout without any choice.
      return;
    }
    // The children go in before the branching below, so each of the three offsets also covers the
    // choices inside the object.
    open.insert(open.end(), object.children().begin(), object.children().end());
    if (object.Get<SelectorOffset>()) {
      for (const float x : {-20.0f, 0.0f, 20.0f}) {
        object.SetLocalPosition({x, object.localPosition().y, object.localPosition().z});
        ForEachChoice(open, piece, Format("{0} x={1}", {name, x}), look);
      }
      return;
    }
  }
  look(piece, name);
}

}  // namespace

void ForEachLayout(const LookAtLayout& look) {
  for (TrackPiece* piece : FindAll<TrackPiece>(true)) {
    piece->object().SetPosition(glm::vec3(0));
    ForEachChoice({&piece->object()}, *piece, piece->object().name, look);
  }
}

}  // namespace play

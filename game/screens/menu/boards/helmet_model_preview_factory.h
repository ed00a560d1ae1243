#pragma once

#include <functional>

#include "game/data/helm_type.h"

namespace play {

class Object;

/// Makes the models of boards.
struct HelmetModelPreviewFactory {
  static HelmType GetCurrentEquippedHelmet();
  static void PrepareHelmet();  // begins to load it, so that GetHelmet reads no file in the middle of a run
  static void GetHelmet(std::function<void(Object*)> callback);  // the player's board, made for a run
  static void UnLoadPrefab(Object* helm, bool force);
};

}  // namespace play

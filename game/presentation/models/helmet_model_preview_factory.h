#pragma once

#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <string>

#include "game/data/helm_type.h"

namespace play {

class CharacterModel;
class Object;

/// Makes the models of boards: for the run, for a figure on a screen, and for lists. `name` is a board's
/// `helmModelName`. Each model holds what it is made of, so destroying one takes nothing from another.
struct HelmetModelPreviewFactory {
  using Callback = std::function<void(Object*)>;

  // ---- the run
  static HelmType GetCurrentEquippedHelmet();
  /// Makes the player's board before the run. It waits under the runner's feet, switched off, for all his rides.
  static void PrepareHelmet();
  /// The prepared board, still switched off, or null when there is none. If it wasn't prepared, it comes frames later.
  static void GetHelmet(Callback callback);
  static void UnLoadPrefab(Object* helm, bool force);  // unless forced, the run's model is only switched off

  // ---- screens; these load over frames, and nothing comes of a load that fails or whose place is gone
  /// Puts a board under a figure and shows the figure. Of several wishes for one figure the last wins.
  static void ChangeHelmet(HelmType type, CharacterModel& rider, bool updateAnimation);
  /// A board alone, below `parent`.
  static void GetHelmetModelForScroll(const std::string& name, Object& parent, Callback callback);
  /// The same on a popup, below a new object. Who destroys that takes away the board, or ends its load, and leaves
  /// alone what a screen shows of it by then.
  static Object& ShowAlone(HelmType type, Object& parent);
  /// A board alone, below a new object, which the callback gets.
  static void GetHelmetModelForScrollView(const std::string& name, Callback callback);
  static glm::quat GetHelmetDefaultRotation();  // of a board alone

  enum class Mode { All = 0, Mounted, InScroll, InScrollView };
  static void UnLoadPrefab(HelmType type, Mode mode);  // destroys the latest model of that use, or ends its load
  static void UnLoadPrefab();                          // destroys the lists' models of all boards
};

}  // namespace play

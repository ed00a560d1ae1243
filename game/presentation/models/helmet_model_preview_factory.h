#pragma once

#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <string>

#include "game/data/helm_type.h"

namespace play {

class CharacterModel;
class Object;

/// Makes the models of boards: for the run, for a figure on a screen, and for lists. `name` is a board's
/// `helmModelName`. Each model keeps its assets loaded, so you can destroy one without affecting others.
struct HelmetModelPreviewFactory {
  using Callback = std::function<void(Object*)>;

  // ---- the run
  static HelmType GetCurrentEquippedHelmet();
  /// Makes the player's board before the run. It stays under the runner's feet, and is inactive between rides.
  static void PrepareHelmet();
  /// `callback` gets the prepared board, which is still inactive. If it wasn't prepared, the callback comes some frames
  /// later, with null if the board can't be loaded.
  static void GetHelmet(Callback callback);
  static void UnLoadPrefab(Object* helm, bool force);  // `force`: destroys even the run's board, instead of hiding it

  // ---- screens. Loading takes some frames. If it fails, or the parent is gone by then, nothing happens.
  /// Puts a board under a figure and shows the figure. If this is called again for a figure, the last call counts.
  static void ChangeHelmet(HelmType type, CharacterModel& rider, bool updateAnimation);
  /// Shows a board without a figure, below `parent`.
  static void GetHelmetModelForScroll(const std::string& name, Object& parent, Callback callback);
  /// Like GetHelmetModelForScroll, but for popups, below a new object. Destroying that object removes the board or
  /// cancels its loading. The same board on a screen isn't affected.
  static Object& ShowWithoutRider(HelmType type, Object& parent);
  /// Makes a board without a figure, below a new object. `callback` gets that object.
  static void GetHelmetModelForScrollView(const std::string& name, Callback callback);
  static glm::quat GetHelmetDefaultRotation();  // of a board without a figure

  /// Models from ChangeHelmet, GetHelmetModelForScroll and GetHelmetModelForScrollView
  enum class Mode { All = 0, Mounted, InScroll, InScrollView };
  static void UnLoadPrefab(HelmType type, Mode mode);  // destroys the latest model of this kind, or cancels its loading
  static void UnLoadPrefab();                          // destroys the models of all boards that have no figure
};

}  // namespace play

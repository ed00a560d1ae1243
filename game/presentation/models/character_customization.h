#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace play {

class ACharacter;
class AddressableCustomize;
class ClipPlayer;

/// Makes a figure look like any character in any outfit. Loading the model takes some frames, in which the figure keeps
/// its old look. If there are several requests, only the last one counts.
class CharacterCustomization : public Component {
 public:
  /// Loads the outfits of one character.
  struct CustomControl {
    RECORD(CustomControl, name, loader)
    std::string name;  // of the character, or of the character's model in the table
    Ref<AddressableCustomize> loader;
  };
  COMPONENT(CharacterCustomization, aCharacter, Customs, animations)
  Ref<ACharacter> aCharacter;                // the figure's skeleton
  std::vector<CustomControl> Customs;        // filled when needed, since a figure shows few of the 80 characters
  std::string animations = "figures/idles";  // the menu animations; with "_obj" added, the object that plays them

  using Callback = std::function<void(Object&)>;
  /// `callback1` gets the skin, `callback2` the object with the menu animations, which play on `modelAnimation`.
  void Customize(const std::string& name, int themeIndex, ClipPlayer* modelAnimation, Callback callback1,
                 Callback callback2, bool queue);
  /// Like Customize, but without menu animations, and queued: only one character is loaded in each frame.
  void CustomizeSample(const std::string& name, int themeIndex, bool show, Callback callback);
  void UnloadAll();

 private:
  struct SkinRequest {
    std::string name;
    int themeIndex = 0;
    Ref<ClipPlayer> player;
    Callback onSkin, onAnimations;
    bool needAnim = true, needOther = true, queue = false;
  };
  void Customize(const SkinRequest& request);
  void AddLoader(const std::string& name);
  void OnSkinLoaded(AddressableCustomize& loader, Object& skin);
  Routine ShowFallback(SkinRequest request, Ref<AddressableCustomize> loader);
  std::string requestedName_;
  int requestedTheme_ = 0;
};

}  // namespace play

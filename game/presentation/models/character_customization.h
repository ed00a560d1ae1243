#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace play {

class ACharacter;
class AddressableCustomize;
class ClipPlayer;

/// Lets a figure look like any character in any outfit. Models arrive over frames: the last wish wins, and until it is
/// there the figure looks as it did.
class CharacterCustomization : public Component {
 public:
  /// Where the outfits of one character are loaded.
  struct CustomControl {
    RECORD(CustomControl, name, loader)
    std::string name;  // of his model in the table, or of himself
    Ref<AddressableCustomize> loader;
  };
  COMPONENT(CharacterCustomization, aCharacter, Customs, animations)
  Ref<ACharacter> aCharacter;                // the figure's skeleton
  std::vector<CustomControl> Customs;        // grows: a figure wears few of the eighty
  std::string animations = "figures/idles";  // key of what characters do in menus; its object is this with "_obj"

  using Callback = std::function<void(Object&)>;
  /// `callback1` gets the skin, `callback2` the object with the character's menu animations, bound to `modelAnimation`.
  void Customize(const std::string& name, int themeIndex, ClipPlayer* modelAnimation, Callback callback1,
                 Callback callback2, bool queue);
  /// Customizes without menu animations. Of many characters it takes one a frame.
  void CustomizeSample(const std::string& name, int themeIndex, bool show, Callback callback);
  void UnloadAll();

 private:
  struct Wish {
    std::string name;
    int themeIndex = 0;
    Ref<ClipPlayer> player;
    Callback callback1, callback2;
    bool needAnim = true, needOther = true, queue = false;
  };
  void Customize(const Wish& wish);
  void MakeSlot(const std::string& name);
  void Arrived(AddressableCustomize& loader, Object& skin);
  Routine StandIn(Wish wish, Ref<AddressableCustomize> loader);
  std::string wanted_;
  int wantedTheme_ = 0;
};

}  // namespace play

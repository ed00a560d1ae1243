#pragma once

#include <functional>
#include <string>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/ordered_map.h"

namespace play {

class CharacterModelSample;

/// Makes figures for screens that show many of them. `name` is the name of a character or of the character's model,
/// `version` is the outfit. A figure exists at once, but its skin is loaded later: one figure in each frame.
class CharacterModelSampleFactory : public Component {
 public:
  COMPONENT(CharacterModelSampleFactory, sample)
  Asset<Template> sample;  // has a CharacterModelSample

  static CharacterModelSampleFactory* Instance();  // null if no loaded scene has one

  // These figures are cached by name until Clear(). They have no skin until SelectCustom is called.
  Object& BuildCharacter(const std::string& name, int version);
  Object& GetCharacterModelSample(const std::string& name, int version) { return BuildCharacter(name, version); }

  // These figures belong to the caller. Their skins are already being loaded.
  Object& BuildCharacterTeam(const std::string& name, int version);
  Object& GetCharacterModelSampleInTeam(const std::string& name, int version) {
    return BuildCharacterTeam(name, version);
  }
  CharacterModelSample& BuildCharacterModelSample(const std::string& name, int version, bool show);
  Object& GetCharacterSample(const std::string& name, int version);  // call ClearCharacterModel before the next one
  void ClearCharacterModel();

  void ChangeCharacterModelSkin(Object& figure, const std::string& name, int version) {
    SelectCustom(figure, name, version, true);
  }
  /// `show`: with the extra objects of the outfit. `callback` gets the skin once it is loaded.
  CharacterModelSample& SelectCustom(Object& figure, const std::string& name, int version, bool show,
                                     std::function<void(Object&)> callback = {});
  void Clear();

 private:
  OrderedMap<std::string, Ref<Object>> cachedFigures_;
  Ref<Object> preview_;
};

}  // namespace play

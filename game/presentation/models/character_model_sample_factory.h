#pragma once

#include <functional>
#include <string>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/ordered_map.h"

namespace play {

class CharacterModelSample;

/// Makes figures for screens that show many of them. `name` is a character's or that of his model, `version` the
/// outfit. They are there at once and get their looks one after the other, a step a frame.
class CharacterModelSampleFactory : public Component {
 public:
  COMPONENT(CharacterModelSampleFactory, sample)
  Asset<Template> sample;  // has a CharacterModelSample

  static CharacterModelSampleFactory* Instance();  // null without one in the scene

  // Kept under their name until Clear(); SelectCustom gives them their looks.
  Object& BuildCharacter(const std::string& name, int version);
  Object& GetCharacterModelSample(const std::string& name, int version) { return BuildCharacter(name, version); }

  // The caller's own, with their looks on the way.
  Object& BuildCharacterTeam(const std::string& name, int version);
  Object& GetCharacterModelSampleInTeam(const std::string& name, int version) {
    return BuildCharacterTeam(name, version);
  }
  CharacterModelSample& BuildCharacterModelSample(const std::string& name, int version, bool show);
  Object& GetCharacterSample(const std::string& name, int version);  // one at a time, until …
  void ClearCharacterModel();

  void ChangeCharacterModelSkin(Object& figure, const std::string& name, int version) {
    SelectCustom(figure, name, version, true);
  }
  /// `show`: with what goes with the outfit. `callback` gets the skin when it is there.
  CharacterModelSample& SelectCustom(Object& figure, const std::string& name, int version, bool show,
                                     std::function<void(Object&)> callback = {});
  void Clear();

 private:
  OrderedMap<std::string, Ref<Object>> CMPreviews_;
  Ref<Object> Preview_;
};

}  // namespace play

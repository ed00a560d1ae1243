#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"

namespace play {

class Picture;
class Sprite;

/// Any player's face in a list: ranks/Portrait. A downloaded picture covers the avatar as soon as ImageManager has it.
/// The portrait itself asks only for the picture that an earlier start has kept; the lists download the others.
class Portrait : public Component {
 public:
  COMPONENT(Portrait, avatar, picture)
  Ref<Sprite> avatar;
  Ref<Picture> picture;

  void Show(std::string_view headId, std::string_view pictureUrl = {});  // an id that is not 1 to 24 shows avatar 1
  void ShowPlayer();                                                     // the player's own

  void Step() override;

 private:
  std::string awaited_;  // the address of a picture that isn't there yet
};

/// The sprite of a country's flag; a neutral one for a code that has none.
std::string FlagSprite(std::string_view countryCode);

}  // namespace play

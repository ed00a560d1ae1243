#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"

namespace play {

class Picture;
class Sprite;

/// The portrait of any player in a list (template ranks/Portrait). A picture covers the avatar as soon as ImageManager
/// has it. The portrait itself only loads pictures that earlier starts have stored; the lists download the others.
class Portrait : public Component {
 public:
  COMPONENT(Portrait, avatar, picture)
  Ref<Sprite> avatar;
  Ref<Picture> picture;

  void Show(std::string_view headId, std::string_view pictureUrl = {});  // an id outside 1 to 24 shows avatar 1
  void ShowPlayer();                                                     // shows the player's own portrait

  void Step() override;

 private:
  std::string pendingUrl_;  // the URL of a picture that isn't loaded yet
};

/// The sprite of a country's flag, or a neutral flag if the country has none.
std::string FlagSprite(std::string_view countryCode);

}  // namespace play

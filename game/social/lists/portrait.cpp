/*
 * Shows the avatar at once and covers it with the picture when ImageManager has it. Show stores
 * the URL in pendingUrl_, and Step looks for that picture until it is found.
 */
#include "game/social/lists/portrait.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/sprite_info.h"
#include "game/data/name_tools.h"
#include "game/net/fetch_pictures.h"
#include "game/net/image_manager.h"
#include "game/net/server_manager.h"

namespace play {

DEFINE(Portrait)

void Portrait::Show(std::string_view headId, std::string_view pictureUrl) {
  constexpr int avatars = 24;
  const int id = ParseInt(headId).value_or(1);
  avatar->SetSprite(NameTools::GetHeadSprite(id >= 1 && id <= avatars ? id : 1));
  // The picture of the player shown before must not cover the new avatar.
  picture->SetEnabled(false);
  pendingUrl_ = pictureUrl;
  // If the picture is already loaded, Step clears pendingUrl_, and the fetch below gets an empty
  // URL.
  Step();
  FetchCachedPicture(pendingUrl_);
}

void Portrait::ShowPlayer() { Show(ToString(NameTools::GetHeadID()), ServerManager::Instance().OwnPictureUrl()); }

void Portrait::Step() {
  if (pendingUrl_.empty() || !ImageManager::Instance().ContainsKey(pendingUrl_)) return;
  picture->SetTexture(ImageManager::Instance().GetTexture(pendingUrl_));
  picture->SetEnabled(true);
  pendingUrl_.clear();
}

std::string FlagSprite(std::string_view countryCode) {
  const std::string name = std::string(countryCode) + "@2x";
  return SpriteInfo::Find(name) ? name : "flag_none";
}

}  // namespace play

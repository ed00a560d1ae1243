/*
 * Shows the avatar, requests the player's picture, and then looks for it in each Step, so a late
 * download needs no callback.
 */
#include "game/social/lists/player_head.h"

#include "engine/core/fields.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "game/data/name_tools.h"
#include "game/net/fetch_pictures.h"
#include "game/net/server_manager.h"

namespace play {

DEFINE(PlayerHead)

void PlayerHead::Enabled() {
  headbg->SetSprite(NameTools::GetHeadSprite(NameTools::GetHeadID()));
  FetchCachedPicture(ServerManager::Instance().OwnPictureUrl());
  // Shows the picture at once if it is already loaded.
  Step();
}

void PlayerHead::Step() {
  headTexture->SetTexture(ServerManager::Instance().OwnPicture());
  headTexture->SetEnabled(static_cast<bool>(headTexture->texture));
}

}  // namespace play

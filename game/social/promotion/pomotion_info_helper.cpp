/*
 * Shows the button while there are games to promote and their covers are at hand, and changes its
 * icon every 20 seconds. Each frame, Step takes the games from PromotionGameInfoManager and
 * requests what is missing. The position is shared with PromotionInfoPopup through its Index, so a
 * change on either side moves the other.
 */
#include "game/social/promotion/pomotion_info_helper.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/picture.h"
#include "game/net/image_manager.h"
#include "game/profile/new_day.h"
#include "game/social/promotion/promotion_game_info_manager.h"
#include "game/social/promotion/promotion_info_popup.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(PomotionInfoHelper)

namespace {

using GameList = std::span<const PromotionGameInfoManager::Pack* const>;

PromotionGameInfoManager& Manager() { return PromotionGameInfoManager::Instance(); }

/// Downloads missing covers. Returns whether there are games, and all covers are there.
bool FetchCovers(GameList games) {
  bool all = !games.empty();
  // Uses &= rather than &&, so that one missing cover doesn't keep the later ones from being
  // requested.
  for (const auto* game : games) all &= Manager().Fetch(game->pic);
  return all;
}

const Subscription newDay(NewDay::utc, [] { PomotionInfoHelper::HasPomotionInfoPopup.Set(0); });

}  // namespace

bool PomotionInfoHelper::IsShowing() { return FetchCovers(Manager().Packs()); }

void PomotionInfoHelper::Step() {
  const GameList games = Manager().RecentPacks();
  child->SetActive(FetchCovers(games));
  // Past this point there is at least one game, which the remainder and the index below rely on.
  if (!child->active()) return;

  const int count = static_cast<int>(games.size());
  int& index = *PromotionInfoPopup::Index;
  time_ += clock.frameTime;
  const bool changedElsewhere = index != lastIndex_ || count != lastCount_;
  if (changedElsewhere || time_ > secondsForEach) {
    // If the list shrinks from 5 games to 3, index 4 becomes 2. When the time is up, index 2 of 3
    // goes on to 0. At first, lastIndex_ is -1, so an icon is chosen without waiting.
    index = changedElsewhere ? std::min(index, count - 1) : (index + 1) % count;
    lastIndex_ = index;
    lastCount_ = count;
    time_ = 0;
    Manager().Fetch(games[index]->icon);
  }
  // While a game's icon is missing, the previous one stays.
  if (const Asset<Texture> picture = ImageManager::Instance().GetTexture(games[index]->icon);
      picture && picture.get() != icon->texture.get())
    icon->SetTexture(picture);
}

void PomotionInfoHelper::OnClickGo() {
  if (!Manager().Packs().empty()) UIScreenController::Instance().PushPopup("PromotionInfoPopup");
}

}  // namespace play

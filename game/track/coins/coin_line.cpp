/*
 * Lays borrowed coins at even steps straight ahead of the object. A line above the height limit is
 * also listed with the manager, which shows, hides or empties such lines together. It starts
 * hidden unless the runner is already above the limit without a flypack.
 */
#include "game/track/coins/coin_line.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/the_one.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/track/coins/coin.h"
#include "game/track/coins/coin_pool.h"

namespace play {

DEFINE(CoinLine)
DEFINE(CoinLineManager)

void CoinLine::Created() {
  BaseO::Created();
  // The extra place is for the coin at distance 0: 100 / 15 gives 6, plus 1 makes 7.
  activeCoins_.reserve(static_cast<std::size_t>(std::max(length / coinSpacing, 0.0f)) + 1);
}

// The height is read anew at each call. The object must stay on one side of the limit while
// active, or OnDeactivate would leave its entry in the manager.
bool CoinLine::IsHigh() const { return object().position().y > topLevelHight; }

void CoinLine::OnActivate() {
  CoinPool& pool = *CoinPool::Instance();
  const glm::vec3 start = object().position(), ahead = object().forward();
  for (float distance = 0; distance < length; distance += coinSpacing)
    pool.PlaceCoin(activeCoins_, start + ahead * distance, object().rotation());
  if (!IsHigh()) return;
  CoinLineManager::Instance()->AddLine(*this);
  const bool isUpThere =
      Character::Instance()->object().position().y > topLevelHight && !Game::Instance()->IsInFlypackMode();
  if (!isUpThere) ToggleCoinVisibility(false);
}

void CoinLine::OnDeactivate() {
  RemoveCoins();
  if (IsHigh()) CoinLineManager::Instance()->RemoveLine(*this);
}

void CoinLine::RemoveCoins() {
  if (!activeCoins_.empty()) CoinPool::Instance()->Release(activeCoins_);
}

void CoinLine::ToggleCoinVisibility(bool visible) {
  // Checking `canPickup` keeps collected coins hidden when the line is shown again.
  for (const Ref<TrackObject>& coin : activeCoins_)
    if (Coin* shown = coin->Get<Coin>()) shown->SetVisible(visible && shown->canPickup());
}

// ---- coin lines high above the street

CoinLineManager* CoinLineManager::Instance() { return TheOne<CoinLineManager>(); }

void CoinLineManager::RemoveLine(CoinLine& line) {
  line.ToggleCoinVisibility(true);
  std::erase(topLevelPlaced_, &line);
}

void CoinLineManager::ClearTopLevelLines() {
  for (const Ref<CoinLine>& line : topLevelPlaced_) {
    // This has to come first, since RemoveCoins empties the list of coins that it goes through.
    line->ToggleCoinVisibility(true);
    line->RemoveCoins();
  }
  Reset();
}

void CoinLineManager::ToggleLines(bool visible) {
  for (const Ref<CoinLine>& line : topLevelPlaced_) line->ToggleCoinVisibility(visible);
}

}  // namespace play

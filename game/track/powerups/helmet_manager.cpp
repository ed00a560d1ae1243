/*
 * Works out a board's state afresh on each call, from the profile, its table row and the season.
 * CurrentlyEquippedHelmet joins the parts: if Wedn holds, TrialBoard goes before the player's own
 * selection. Only the displayed board is kept here, for the board screen.
 */
#include "game/track/powerups/helmet_manager.h"

#include "engine/core/clock.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/run/run_context.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

bool HelmetManager::isHelmetUnlocked(HelmType type) {
  const auto& owned = PlayerInfo::Instance().helmetUnlockStatus();
  const auto found = owned.find(type);
  // A board without an entry in the profile counts as locked, unless the table unlocks it for
  // everyone.
  return (found != owned.end() && found->second) ||
         Helmets::helmData().at(type).unlockType == Helmets::UnlockType::alwaysUnlocked;
}

bool HelmetManager::isHelmActive(HelmType type) {
  const Helmets::Helm& row = Helmets::helmData().at(type);
  // Looks at the table alone, so a hidden board isn't on offer even to a player who owns it.
  if (row.unlockType == Helmets::UnlockType::hiddenUntillUnlocked) return false;
  if (!row.hasOnlineSettings) return true;
  const BattlePassManager& season = BattlePassManager::Instance();
  return season.IsInBattlePass() && row.BattlePassSeason == season.CurSeasonName;
}

HelmType HelmetManager::TrialBoard() {
  constexpr auto& boards = RunContext::helmetTypes;
  // The remainder wraps the index around: with 5 boards, index 7 gives board 2.
  return boards[static_cast<std::size_t>(PlayerInfo::Instance().helmetIndex()) % boards.size()];
}

DateTime HelmetManager::HelmtStartAvailabilityDate(HelmType) { return BattlePassManager::Instance().startPackTime(); }
DateTime HelmetManager::HelmetExpirationDate(HelmType) { return BattlePassManager::Instance().endPackTime(); }
Duration HelmetManager::HelmetExpirationTimespan(HelmType type) { return HelmetExpirationDate(type) - clock.local(); }
DateTime HelmetManager::DefaultExpirationDateForHelmet(HelmType type) {
  return Helmets::helmData().at(type).defaultExpirationDate;
}

HelmType HelmetManager::CurrentlyEquippedHelmet() {
  return Wedn() ? TrialBoard() : PlayerInfo::Instance().currentHelmet();
}

bool HelmetManager::Wedn() {
  // Owning the board ends the trial, and the player's selection counts again.
  return runContext->DayBrings(DayActivity::TrialBoard) && PlayerInfo::HadShowActivityPopup.IsSet() &&
         PlayerInfo::Instance().onTryingHelmet() && !isHelmetUnlocked(TrialBoard());
}

void HelmetManager::SelectHelmet() {
  *HelmScreen::forceCenterOnCurrentlySelectedHelmet = true;
  (*OnDisplayedHelmetChange)();
}

}  // namespace play

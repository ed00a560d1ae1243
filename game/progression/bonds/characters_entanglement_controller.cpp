/*
 * Holds the table of bonds and keeps the active ones as bits of a single preference.
 * SetEntanglement goes through the table, asks PlayerInfo whether a bond's characters are
 * complete, and activates and announces at most one bond per call. An ability's number minus one
 * is both its index in the table and its bit, which ties the two together.
 */
#include "game/progression/bonds/characters_entanglement_controller.h"

#include <algorithm>

#include "game/data/language_key.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/screens/menu/bonds/bond_system_popup.h"

namespace play {

namespace {

constexpr Preference activeBonds{"characterEntanglementValue"};  // bit n - 1 for bond n

int IndexOf(EntanglementAbility ability) { return static_cast<int>(ability) - 1; }

}  // namespace

std::span<const CharactersEntanglement> CharactersEntanglementController::charactersEntanglements() {
  using enum LanguageKey;
  using enum CharacterType;
  using enum EntanglementAbility;
  // The rows must stay in the order of EntanglementAbility, since GetEntanglement uses the ability
  // as an index. The array is static because the returned span only points to it.
  static const CharactersEntanglement bonds[] = {
      {BOND_NAME01, BOND_BUFF01, BoardBoost, 20, {fishmonger, painter, mountaineer}},
      {BOND_NAME02, BOND_BUFF02, GemReviveBoost, 1, {beekeeper, tubist, lamplighter, diver}},
      {BOND_NAME03, BOND_BUFF03, CoinBoost, 20, {gardener, tailor, iceman, sweep}},
      {BOND_NAME04, BOND_BUFF04, ScoreBoost, 10, {stargazer, astronaut, photographer}},
  };
  return bonds;
}

const CharactersEntanglement& CharactersEntanglementController::GetEntanglement(EntanglementAbility ability) {
  return charactersEntanglements()[static_cast<std::size_t>(IndexOf(ability))];
}

bool CharactersEntanglementController::GetCharacterUnlock(EntanglementAbility ability) {
  return std::ranges::all_of(GetEntanglement(ability).characterType,
                             [](CharacterType type) { return PlayerInfo::Instance().IsCollectionComplete(type); });
}

bool CharactersEntanglementController::GetEntanglementValue(EntanglementAbility ability) {
  // CoinBoost is 3, so its bit is 1 << 2 = 4. A stored 5 means that BoardBoost and CoinBoost are
  // active.
  return (activeBonds() >> IndexOf(ability) & 1) != 0;
}

bool CharactersEntanglementController::SetEntanglement() {
  for (const CharactersEntanglement& bond : charactersEntanglements()) {
    // Completeness has to be tested first, because SetOneEntanglement activates a bond without
    // asking. It returns false for one that is already active, and the search goes on.
    if (!GetCharacterUnlock(bond.EAbility) || !SetOneEntanglement(bond.EAbility)) continue;
    BondSystemPopup::Announce(bond.EAbility);
    return true;
  }
  return false;
}

bool CharactersEntanglementController::SetOneEntanglement(EntanglementAbility ability) {
  if (GetEntanglementValue(ability)) return false;
  activeBonds.Set(activeBonds() | 1 << IndexOf(ability));
  // The bit is in the preferences, so this writes it together with any changes to the profile from
  // the same frame.
  SaveTogether();
  return true;
}

}  // namespace play

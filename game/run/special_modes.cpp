/*
 * Swaps the player's selected runner for a lent one and back again. The own runner and outfit wait
 * in two preferences, while LastInCrazyRunner and InTeamWorkGame mark that a mode is on.
 * RestoreAfterSpecialMode reads these marks to put the selection right when a mode was left
 * without a proper end. The own runner must be stored before another is lent, or it is lost.
 */
#include "engine/core/object.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/run/game.h"
#include "game/run/world.h"
#include "game/startup/global_init.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/figures/ui_model_controller.h"

// The part of Game that enters and leaves special modes, and lends the player a runner there.

namespace play {

namespace {

// The player's own runner and outfit while another runner is lent. The key "preCharacter" is something else: see
// GlobalInit.
constexpr Preference PreCharacter{"PreCharacter"};
constexpr Preference PreCharacterSkin{"PreCharacterSkin"};

PlayerInfo& Player() { return PlayerInfo::Instance(); }

// The prize runner counts as lent only until the player unlocks it. After that it is stored and
// restored like any other.
bool IsLent(int character) {
  constexpr CharacterType prize = GlobalInit::SuperRunCharReward;
  return character == static_cast<int>(prize) && !Player().IsUnlockCharacterType(prize);
}

void RestoreOwnCharacter() {
  UIModelController::SelectCharacterForPlay(static_cast<CharacterType>(PreCharacter()), PreCharacterSkin());
  SaveTogether();
}

}  // namespace

void Game::StoreOwnCharacter() {
  // Storing now would overwrite the player's own runner with the lent one.
  if (InSpecialMode() || IsLent(Player().currentCharacter())) return;
  PreCharacter.Set(Player().currentCharacter());
  PreCharacterSkin.Set(Player().currentThemeIndex());
}

// Shows one of the three at most: the cities come first, and `team` matters only outside them.
// Each of them may be missing.
void Game::StartIntro(bool inCities) {
  const bool team = TeamWorkData::InTeamWorkGame() != 0;
  if (endless) endless->SetActive(inCities);
  if (crazy) crazy->SetActive(!inCities && !team);
  if (teamwork) teamwork->SetActive(!inCities && team);
}

void Game::dd() {
  // Comes first, because LendCharacter replaces the selection that this reads.
  StoreOwnCharacter();
  *CrazyRunner::InCrazyRunnerGame = true;
  // This stays 0 in other worlds such as TeamWork, for which RestoreAfterSpecialMode tests
  // InTeamWorkGame.
  CrazyRunner::LastInCrazyRunner.Set(CurrentWorld() == World::CrazyRunner);
  LendCharacter();
  EnterWorld();
}

void Game::cc() {
  *CrazyRunner::InCrazyRunnerGame = false;
  CrazyRunner::LastInCrazyRunner.Set(0);
  TeamWorkData::InTeamWorkGame.Set(0);
  RestoreOwnCharacter();
  EnterWorld();
}

void Game::cc2() {
  CrazyRunner::LastInCrazyRunner.Set(1);
  RestoreOwnCharacter();
}

void Game::LendCharacter() {
  const bool team = CurrentWorld() == World::TeamWork;
  const CharacterType type = team ? TeamWorkData::runner() : GlobalInit::SuperRunCharReward;
  // A team runner wears the outfit last selected for it, the prize runner outfit 0.
  UIModelController::SelectCharacterForPlay(type, team ? Player().GetIndexForLastSelectedTheme(type) : 0);
  SaveTogether();
}

// During a special mode the choice only goes into the preferences, so the lent runner stays in
// play and RestoreOwnCharacter applies the choice later. ChosenCharacter reads from the same
// place.
void Game::ChooseCharacter(CharacterType type, int outfit) {
  if (!InSpecialMode()) return UIModelController::SelectCharacterForPlay(type, outfit);
  PreCharacter.Set(static_cast<int>(type));
  PreCharacterSkin.Set(outfit);
}

CharacterType Game::ChosenCharacter() {
  return static_cast<CharacterType>(InSpecialMode() ? PreCharacter() : Player().currentCharacter());
}

void Game::EnterWorld() {
  track_->EnterStartCity();
  StartTopMenu();
}

// ---- the program ends in a special mode

void Game::Disabled() {
  // Reads and clears the flag in one step, so a second call changes nothing.
  if (!std::exchange(*CrazyRunner::InCrazyRunnerGame, false)) return;
  Player().currentCharacter.Set(PreCharacter());
  Player().SetCurrentThemeIndex(PreCharacterSkin());
  Player().SaveIfDirty();
  CrazyRunner::LastInCrazyRunner.Set(0);
}

void Game::RestoreAfterSpecialMode() {
  CrazyRunner::MigrateOnce();
  const bool interrupted = CrazyRunner::LastInCrazyRunner() == 1 || TeamWorkData::InTeamWorkGame() != 0;
  // The runner is checked too, because a lent one may still be selected when both marks are 0.
  if (!interrupted && !IsLent(Player().currentCharacter())) return;
  CrazyRunner::LastInCrazyRunner.Set(0);
  TeamWorkData::InTeamWorkGame.Set(0);
  RestoreOwnCharacter();
}

}  // namespace play

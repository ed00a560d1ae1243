/*
 * Compares what the player owns for good with the last state in the diary, and reports whatever
 * has become less. The constructor reads that state, which may come from an earlier process.
 * CheckFrame then runs at the end of the session's frames, and writes a new note when something
 * has changed.
 */
#include "tests/month/belongings.h"

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/track/powerups/helmet_manager.h"
#include "tests/month/game_session.h"

namespace play {

namespace {

// Flags are stored as 0 or 1, so that losing a runner or a board is a fall in number like any
// other.
std::map<std::string, int> OwnedNow() {
  const PlayerInfo& player = PlayerInfo::Instance();
  std::map<std::string, int> owned{{"level", player.amountOfLevel()},
                                   {"best score", player.highestScore()},
                                   {"upgrades", player.GetUpgradeTierSum()}};
  for (const auto& [type, row] : Characters::characterData())
    owned["runner " + ToString(type)] = player.IsUnlockCharacterType(type);
  for (const auto& [type, row] : Helmets::helmData())
    if (type != HelmType::notset) owned["board " + ToString(type)] = HelmetManager::isHelmetUnlocked(type);
  return owned;
}

}  // namespace

Belongings::Belongings(GameSession& session) : session_(session) {
  for (const std::string& each : Split(session.diary.Last("belongings"), ';'))
    if (const std::size_t separator = each.find('='); separator != std::string::npos)
      owned_[each.substr(0, separator)] = ParseInt(each.substr(separator + 1)).value_or(0);
  session.frameEnd.Add(this, &Belongings::CheckFrame);
}

void Belongings::CheckFrame() {
  if (clock.frameCount % 30 != 0) return;
  if (const Game* game = Game::Instance(); game && game->IsInGame()) return;  // a kill loses what the run has brought
  const std::map<std::string, int> now = OwnedNow();
  if (now == owned_) return;
  std::string note;
  for (const auto& [thing, amount] : now) {
    const int before = owned_.contains(thing) ? owned_[thing] : 0;
    if (amount < before)
      session_.ReportBroken(Rules::nothingIsLost, Format("{0} was {1} and is {2}", thing, before, amount));
    note += Format("{0}={1};", thing, amount);
  }
  // A smaller amount becomes the new measure too, so a loss is reported once: a level that falls
  // from 5 to 4 isn't reported again while it stays 4.
  owned_ = now;
  session_.diary.Note("belongings", note);
}

}  // namespace play

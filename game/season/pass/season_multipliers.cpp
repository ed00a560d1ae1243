// What the multipliers in the tables of characters and boards are worth today.

#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/run/run_context.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

namespace {

bool IsFeaturedToday(CharacterType type) {
  if (!runContext->DayBrings(DayActivity::TrialRunner)) return false;
  const PlayerInfo& player = PlayerInfo::Instance();
  const auto index = static_cast<std::size_t>(player.characterOrHelmetIndex());
  return player.HasFeaturedCharacter() && index < RunContext::characterTypes.size() &&
         RunContext::characterTypes[index] == type;
}

}  // namespace

int Characters::Model::ScoreMultiple(CharacterType type) const {
  const BattlePassManager& season = BattlePassManager::Instance();
  const bool outOfSeason =
      !BattlePassSeason.empty() && (BattlePassSeason != season.CurSeasonName || BattlePassBtn::IsBattlePassOver());
  return (outOfSeason ? 0 : scoreMultiple) + (IsFeaturedToday(type) ? RunContext::trialRunnerBonus : 0);
}

int Helmets::Helm::useMutiplier() const {
  return BattlePassSeason.empty() || BattlePassSeason == BattlePassManager::Instance().CurSeasonName ? useMutiplier_
                                                                                                     : 0;
}

}  // namespace play

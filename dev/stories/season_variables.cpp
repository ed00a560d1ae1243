#include "engine/core/text.h"
#include "engine/stories/story_player.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"

// Variables for everything that changes with the season, so that stories stay right after an update.

namespace play {

namespace {

const StoryVariable season("season",
                           [] { return ToString(BattlePassManager::SeasonNumber(GlobalInit::BattlePassSeasonName)); });
const StoryVariable ticketRunner("ticketRunner", [] { return ToString(GlobalInit::BattlePassCharReward); });
const StoryVariable ticketBoard("ticketBoard", [] { return ToString(GlobalInit::BattlePassHelmReward); });
const StoryVariable rushRunner("rushRunner", [] { return ToString(GlobalInit::SuperRunCharReward); });
const StoryVariable rushBoard("rushBoard", [] { return ToString(GlobalInit::SuperRunHelmReward); });

}  // namespace

}  // namespace play

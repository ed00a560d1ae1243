#include "engine/core/text.h"
#include "engine/stories/story_player.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"

// Words for everything that changes with the season, so that stories stay right after an update.

namespace play {

namespace {

const StoryWord season("season",
                       [] { return ToString(BattlePassManager::SeasonNumber(GlobalInit::BattlePassSeasonName)); });
const StoryWord ticketRunner("ticketRunner", [] { return ToString(GlobalInit::BattlePassCharReward); });
const StoryWord ticketBoard("ticketBoard", [] { return ToString(GlobalInit::BattlePassHelmReward); });
const StoryWord rushRunner("rushRunner", [] { return ToString(GlobalInit::SuperRunCharReward); });
const StoryWord rushBoard("rushBoard", [] { return ToString(GlobalInit::SuperRunHelmReward); });

}  // namespace

}  // namespace play

#include "engine/core/text.h"
#include "engine/stories/drive.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"

// Words for everything that changes with the season, so that stories stay right after an update.

namespace play {

namespace {

const StoryWord season("season",
                       [] { return Text(BattlePassManager::SeasonNumber(GlobalInit::BattlePassSeasonName)); });
const StoryWord ticketRunner("ticketRunner", [] { return Text(GlobalInit::BattlePassCharReward); });
const StoryWord ticketBoard("ticketBoard", [] { return Text(GlobalInit::BattlePassHelmReward); });
const StoryWord rushRunner("rushRunner", [] { return Text(GlobalInit::SuperRunCharReward); });
const StoryWord rushBoard("rushBoard", [] { return Text(GlobalInit::SuperRunHelmReward); });

}  // namespace

}  // namespace play

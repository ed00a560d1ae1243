// The dates of the season ticket and the campaigns.
#include "engine/core/text.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"
#include "standins/server/handlers.h"

namespace play::standin {

/// Always names this build's own season: with any other answer, the game would think that its season is over. The game
/// asks until it gets an answer, and the season begins on that day, so nobody gets a short season. While the clock is
/// wrong, the request is refused, or the season would be over once the clock is right.
Json PassSeason(const Request& request) {
  if (request.now < earliest) throw Refusal("the clock is wrong");
  const int season = BattlePassManager::SeasonNumber(GlobalInit::BattlePassSeasonName);
  request.database.Run("INSERT OR IGNORE INTO pass_seasons VALUES (?, ?)", {season, request.now / day * day});
  const Seconds start =
      std::stoll(*request.database.Value("SELECT start FROM pass_seasons WHERE season = ?", {season}));
  return Success({{"season", season}, {"start_time", start}, {"end_time", start + request.tables.pass.days * day}});
}

/// Lists only campaigns that are running. A campaign's end has to be the same in every reply: otherwise the game takes
/// it for a new campaign, and clears the player's tokens.
Json Campaigns(const Request& request) {
  const Schedule& schedule = request.tables.campaignSchedule;
  Json running = Json::array();
  for (const Campaign& campaign : request.tables.campaigns) {
    const Seconds start = schedule.StartOf(schedule.PeriodAt(request.now)) + campaign.from * day;
    const Seconds end = start + campaign.days * day;
    if (request.now < start || request.now >= end) continue;
    running.push_back({{"title", campaign.code},
                       {"cgid", campaign.product},
                       {"start_time", ToString(start * 1000)},
                       {"end_time", ToString(end * 1000)}});
  }
  return Success(running);
}

}  // namespace play::standin

#include <algorithm>

#include "bench/allocations.h"
#include "bench/game/playing.h"
#include "game/run/game_stats.h"
#include "game/season/campaigns/exchange.h"
#include "game/season/pass/battle_pass_datas.h"
#include "tests/support/season.h"

namespace play {
namespace {

/// The automatic player makes five runs, which take ten minutes. From its tokens we work out when somebody who plays
/// ten minutes a day gets the runner of the season's pass and the runner of a collection.
void Tokens(benchmark::State& state) {
  constexpr int runs = 5, minutesEach = 2;
  for (auto _ : state) {
    Stage stage;
    OpenMenu(stage, "introduced; profile AmountOfLevel 25");
    SetSeason(Duration::Days(25), Duration::Days(5));  // no tier waits for its day
    CollectUpgradeManager::Instance().packs = {
        {"007", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(7)}};
    for (int run = 0; run < runs; ++run)
      if (!RunAutomatically(stage, minutesEach, [](int) {})) return state.SkipWithError("the runner has crashed");
    const BattlePassDatas& tiers = BattlePassDatas::Instance();
    const int daily = std::max(GameStats::BattlePassCollectNum(), 1);
    const int needed = tiers.GetLastBpNumByLevel(BattlePassDatas::fixedTierCount);
    state.counters["tokens a minute"] = static_cast<double>(daily) / (runs * minutesEach);
    state.counters["day of tier 30"] =
        std::max((needed + daily - 1) / daily, tiers.BattlePassData.back().lockedday + 1);
    const double collected = std::max(CollectUpgradeManager::GetTokens("007"), 1);
    state.counters["collection tokens a minute"] = collected / (runs * minutesEach);
    state.counters["days to its runner"] = Exchange::All().front().price / collected;
  }
}
BENCHMARK(Tokens)->Name("season/ten minutes a day")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace play

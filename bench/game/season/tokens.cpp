#include <algorithm>

#include "bench/allocations.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/log.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/season/campaigns/exchange.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/startup/load_scene.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/support/auto_player.h"
#include "tests/support/season.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// One day's ten minutes, in five runs of the automatic player, and when that pace reaches the pass's runner and
/// a collection's.
void Tokens(benchmark::State& state) {
  constexpr int runs = 5, minutesEach = 2;
  for (auto _ : state) {
    Stage stage;
    SetLogQuiet(true);
    LoadSceneNow(FirstScene());
    stage.Play("profile TutorialStep 13; profile AmountOfLevel 25");
    while (!*LoadScene::finished || UIScreenController::Instance().GetTopScreenName() != "FrontUI") stage.Frames();
    SetSeason(Span::Days(25), Span::Days(5));  // no tier waits for its day
    CollectUpgradeManager::Instance().packs = {{"007", clock.utc() - Span::Days(1), clock.utc() + Span::Days(7)}};
    for (int run = 0; run < runs; ++run) {
      Game::Instance()->StartGame();
      AutoPlayer player;
      for (int frame = 0; frame < minutesEach * 60 * 60; ++frame) {
        player.Play();
        stage.Frames();
        if (Game::Instance()->isDead) return state.SkipWithError("the automatic player has crashed");
      }
    }
    const BattlePassDatas& tiers = BattlePassDatas::Instance();
    const int daily = std::max(GameStats::BattlePassCollectNum(), 1);
    const int needed = tiers.GetLastBpNumByLevel(BattlePassDatas::fixedTiers);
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

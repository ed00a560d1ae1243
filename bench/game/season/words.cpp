#include "bench/allocations.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/log.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/season/words/daily_words_data.h"
#include "game/startup/load_scene.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/support/auto_player.h"
#include "tests/support/season.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// A Saturday in ten runs of the automatic player, who takes what comes and goes after nothing. From that pace, the
/// minutes for an average word and for average goals.
void Words(benchmark::State& state) {
  constexpr int runs = 10, minutesEach = 2;
  constexpr double lettersOfWord = 5.4, collectiblesOfGoals = 14;
  for (auto _ : state) {
    Stage stage;
    SetLogQuiet(true);
    stage.Play("clock +3d");
    LoadSceneNow(FirstScene());
    stage.Play("profile TutorialStep 13; profile AmountOfLevel 25");
    while (!*LoadScene::finished || UIScreenController::Instance().GetTopScreenName() != "FrontUI") stage.Frames();
    SetSeason(Span::Days(25), Span::Days(5));
    double letters = 0, collectibles = 0;
    for (int run = 0; run < runs; ++run) {
      Game::Instance()->StartGame();
      AutoPlayer player;
      for (int frame = 0; frame < minutesEach * 60 * 60 && !Game::Instance()->isDead; ++frame) {
        player.Play();
        stage.Frames();
        letters += DailyWordsData::Instance().lettersHeld();
        PlayerInfo::Instance().current_wordGet.Set(0);
      }
      if (Game::Instance()->isDead) return state.SkipWithError("the automatic player has crashed");
      collectibles += GameStats::WeeklyCollectNum1() + GameStats::WeeklyCollectNum2();
      GameStats::ResetWeeklyCollectTask();
    }
    state.counters["minutes for a word"] = lettersOfWord * runs * minutesEach / letters;
    state.counters["minutes for the goals"] = collectiblesOfGoals * runs * minutesEach / collectibles;
  }
}
BENCHMARK(Words)->Name("season/word and weekend")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace play

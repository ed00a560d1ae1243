#include <set>

#include "bench/allocations.h"
#include "bench/game/playing.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/season/weekly/weekly_pickup.h"
#include "game/season/words/daily_words_data.h"
#include "tests/support/season.h"

namespace play {
namespace {

/// The pickups of one kind that the runner has come past, whether or not it took them.
struct PassedPickups {
  std::set<std::pair<int, float>> positions;  // the run's number, and z

  double count() const { return static_cast<double>(positions.size()); }

  template <class Kind> void Record(int run, std::string_view name = {}) {
    constexpr float justAhead = 150;
    for (const Kind* each : FindAll<Kind>()) {
      const float z = each->object().position().z;
      if (each->canPickup() && (name.empty() || each->object().name == name) &&
          z < Character::Instance()->z + justAhead)
        positions.emplace(run, z);
    }
  }
};

/// The automatic player makes ten runs on a Saturday. The results are the minutes for an average word and for the
/// weekend's average goals: for this player, who goes after nothing, and for somebody who takes everything on the way.
void Words(benchmark::State& state) {
  constexpr int runs = 10, minutesEach = 2, minutes = runs * minutesEach;
  constexpr double lettersOfWord = 5.4, collectiblesOfGoals = 14;
  for (auto _ : state) {
    Stage stage;
    stage.Play("clock +3d");
    OpenMenu(stage, "introduced; profile AmountOfLevel 25");
    SetSeason(Duration::Days(25), Duration::Days(5));
    double letters = 0, collectibles = 0;
    PassedPickups lettersPassed, collectiblesPassed;
    for (int run = 0; run < runs; ++run) {
      const auto look = [&](int frame) {
        letters += DailyWordsData::Instance().lettersHeld();
        PlayerInfo::Instance().current_wordGet.Set(0);
        if (frame % 30 != 0) return;
        lettersPassed.Record<IPickup>(run, "letter");
        collectiblesPassed.Record<WeeklyPickup>(run);
      };
      if (!RunAutomatically(stage, minutesEach, look)) return state.SkipWithError("the runner has crashed");
      collectibles += GameStats::WeeklyCollectNum1() + GameStats::WeeklyCollectNum2();
      GameStats::ResetWeeklyCollectTask();
    }
    state.counters["minutes for a word"] = lettersOfWord * minutes / letters;
    state.counters["word, taking all"] = lettersOfWord * minutes / lettersPassed.count();
    state.counters["minutes for the goals"] = collectiblesOfGoals * minutes / collectibles;
    state.counters["goals, taking all"] = collectiblesOfGoals * minutes / collectiblesPassed.count();
  }
}
BENCHMARK(Words)->Name("season/word and weekend")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace play

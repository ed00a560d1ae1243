#include <algorithm>
#include <array>
#include <fstream>
#include <vector>

#include "bench/allocations.h"
#include "bench/measuring.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/character_state.h"
#include "game/startup/global_init.h"
#include "game/startup/load_scene.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/coin_magnet.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/support/auto_player.h"
#include "tests/support/stage.h"

namespace play {
namespace {

constexpr int warmUp = 20 * 60 * 60, length = 2 * 60 * 60;  // frames
constexpr int rounds = 5;

double Now() { return ClockSeconds(CLOCK_THREAD_CPUTIME_ID); }

/// How many calls have read or written a file since this function was last called, on any thread.
int NewFileCalls() {
  static long long before = 0;
  std::ifstream counts("/proc/self/io");
  long long calls = 0, number = 0;
  for (std::string name; counts >> name >> number && name != "read_bytes:";)
    if (name == "syscr:" || name == "syscw:") calls += number;
  return static_cast<int>(calls - std::exchange(before, calls + 1));  // + 1: this read, which isn't counted yet
}

struct FrameCost {
  double seconds;
  std::size_t allocations;
  int fileCalls;
  const char* does;  // the phase that took most of the time
};

/// Plays the whole game without drawing it, one run after another.
class Runs : public RefTarget {
 public:
  explicit Runs(const char* city) {
    SetLogQuiet(true);
    LoadSceneNow(FirstScene());
    GlobalInit& settings = *GlobalInit::Instance();
    settings.debug = true;
    settings.cityScenename = city;
    stage_.Play("introduced");
    while (!*LoadScene::finished || UIScreenController::Instance().GetTopScreenName() != "FrontUI") stage_.Frames();
  }

  /// Warms up: runs without obstacles until every piece has appeared and the runner has made every move.
  void RunThrough() {
    constexpr SwipeDir dance[] = {SwipeDir::Left,  SwipeDir::Up, SwipeDir::Right, SwipeDir::Down,
                                  SwipeDir::Right, SwipeDir::Up, SwipeDir::Left,  SwipeDir::Down};
    for (int i = 0; i < warmUp; ++i) {
      Game& game = *Game::Instance();
      if (game.isDead || !game.IsInGame()) Begin(game);
      if (i % 40 == 0) game.characterState()->HandleSwipe(dance[i / 40 % std::size(dance)]);
      TrackController::Instance()->LayEmptyPieces(Character::Instance()->z, 34);
      stage_.Frames();
    }
  }

  /// Records which phase of a frame takes longest. Its handlers have to be the last ones, so call it when the game has
  /// started.
  void WatchPhases() {
    for (const Phase& phase : {Phase{frame->begin, "hears answers"}, Phase{frame->input, "reads touches"},
                               Phase{frame->physics, "finds contacts"}, Phase{frame->animation, "steps and animates"},
                               Phase{frame->beforeDraw, "steps late"}, Phase{frame->end, "tidies up"}})
      phase.end.Add(this, [this, does = phase.does] {
        const double now = Now();
        if (now - phaseBegan_ > longest_) longest_ = now - phaseBegan_, does_ = does;
        phaseBegan_ = now;
      });
  }

  /// The first call lets the automatic player play, and stores its moves. Later calls repeat these moves.
  std::vector<FrameCost> Play(std::vector<SwipeDir>& moves, bool levelsUp = false) {
    const bool repeats = !moves.empty();
    std::vector<FrameCost> frames;
    frames.reserve(length);
    for (int i = 0; i < length; ++i) {
      Game& game = *Game::Instance();
      if (game.isDead || !game.IsInGame()) Begin(game);
      if (repeats) {
        if (moves[i] != SwipeDir::None) game.characterState()->HandleSwipe(moves[i]);
      } else {
        const int before = player_.swipeCount;
        player_.Play();
        moves.push_back(player_.swipeCount == before ? SwipeDir::None : player_.lastSwipe);
      }
      const FrameCost cost = Measure(levelsUp && i % 600 == 300);
      // Repeats the frame before a crash, because the frame of the crash also saves the run.
      frames.push_back(game.isDead && !frames.empty() ? frames.back() : cost);
    }
    return frames;
  }

  /// Runs with a magnet and with coins in all lanes, without obstacles. Returns the frames after the first ten seconds.
  std::vector<FrameCost> PlayWithMagnet() {
    constexpr int settled = 600;
    constexpr float spacing = 12, ahead = 400;
    Game& game = *Game::Instance();
    Begin(game);
    const Character& runner = *Character::Instance();
    std::array<std::vector<Ref<TrackObject>>, 60> rows;  // a row is laid again when it is far behind
    std::vector<FrameCost> frames;
    for (std::size_t row = 0, i = 0; i < settled + length && !game.isDead; ++i) {
      if (!CoinMagnet::Instance().IsActive) game.attachment().Add(CoinMagnet::Instance());
      else CoinMagnet::Instance().Powerup->timeLeft = 5;
      for (; static_cast<float>(row) * spacing < runner.z + ahead; ++row) {
        std::vector<Ref<TrackObject>>& coins = rows[row % rows.size()];
        CoinPool::Instance()->Release(coins);
        for (const float x : {-20.0f, 0.0f, 20.0f})
          CoinPool::Instance()->PlaceCoin(coins, {x, 0, static_cast<float>(row) * spacing});
      }
      player_.Play();
      TrackController::Instance()->LayEmptyPieces(runner.z, 60);
      if (const FrameCost cost = Measure(); i >= settled) frames.push_back(cost);
    }
    for (std::vector<Ref<TrackObject>>& coins : rows) CoinPool::Instance()->Release(coins);
    return frames;
  }

  /// Runs for an hour, with the power-ups that lie in the streets. Returns how many coins are still missing from the
  /// pool once the menu is back.
  int PlayAnHour() {
    Game& game = *Game::Instance();
    for (int i = 0; i < 60 * 60 * 60; ++i) {
      if (game.isDead || !game.IsInGame()) Begin(game);
      player_.Play();
      stage_.Frames();
    }
    game.StartTopMenu();
    stage_.Frames(2);
    return CoinPool::Instance()->numberOfActiveCoins;
  }

 private:
  struct Phase {
    Event<>& end;
    const char* does;
  };

  void Begin(Game& game) {
    game.StartTopMenu();
    stage_.Frames(2);
    game.StartNewRun(false, false);
    UIScreenController::Instance().PushScreen("IngameUI");
    while (Character::Instance()->z <= 0) stage_.Frames();
  }

  FrameCost Measure(bool levelUp = false) {
    NewFileCalls();
    const std::size_t before = allocations;
    const double start = phaseBegan_ = Now();
    longest_ = 0;
    if (levelUp)
      PlayerInfo::Instance().SetAmountOfLevel(PlayerInfo::Instance().amountOfLevel() % 3 + 1);  // no new city opens
    stage_.Frames();
    return {Now() - start, allocations - before, NewFileCalls(), does_};
  }

  Stage stage_;
  AutoPlayer player_;
  double phaseBegan_ = 0, longest_ = 0;
  const char* does_ = "";
};

void Report(benchmark::State& state, std::vector<FrameCost>& frames) {
  double sum = 0, allocated = 0;
  for (const FrameCost& frame : frames) sum += frame.seconds, allocated += static_cast<double>(frame.allocations);
  std::ranges::sort(frames, std::greater(), &FrameCost::seconds);
  state.SetIterationTime(sum);
  state.counters["times real time"] = length / 60.0 / sum;
  state.counters["median us"] = 1e6 * frames[length / 2].seconds;
  state.counters["allocations a frame"] = allocated / length;
  const auto framesWith = [&](auto what) {
    return static_cast<double>(std::ranges::count_if(frames, [=](const FrameCost& frame) { return frame.*what > 0; }));
  };
  state.counters["frames that allocate"] = framesWith(&FrameCost::allocations);
  state.counters["frames with the disk"] = framesWith(&FrameCost::fileCalls);
  std::string slowest;
  for (std::size_t i = 0; i < 5; ++i)
    slowest +=
        Format("{0}{1} us {2}", {i ? ", " : "slowest: ", static_cast<int>(1e6 * frames[i].seconds), frames[i].does});
  state.SetLabel(slowest);
}

/// Plays the same runs several times and keeps the fastest time of each frame, because the machine has other things to
/// do, too.
void PlayRuns(benchmark::State& state, const char* city, bool levelsUp = false, int level = 0) {
  for (auto _ : state) {
    std::vector<SwipeDir> moves;
    std::vector<FrameCost> best;
    for (int round = 0; round < rounds; ++round) {
      Runs runs(city);
      if (level > 0) PlayerInfo::Instance().SetAmountOfLevel(level);
      runs.RunThrough();
      runs.WatchPhases();
      const std::vector<FrameCost> frames = runs.Play(moves, levelsUp);
      if (best.empty()) best = frames;
      for (std::size_t i = 0; i < best.size(); ++i)
        if (frames[i].seconds < best[i].seconds) best[i] = frames[i];
      state.counters["objects"] = static_cast<double>(FindAll<Component>(true).size());
    }
    Report(state, best);
  }
}
BENCHMARK_CAPTURE(PlayRuns, start, "Start")
    ->Name("runs/two minutes in the start city")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(PlayRuns, levels, "Start", true)
    ->Name("runs/a new level every ten seconds")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(PlayRuns, daily, "Start", false, 4)
    ->Name("runs/with the daily challenges")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(PlayRuns, water, "Water")
    ->Name("runs/two minutes in the water city")
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kSecond);

/// These runs should allocate no memory, and no frame should take four times as long as the median.
void MagnetRun(benchmark::State& state) {
  for (auto _ : state) {
    std::vector<FrameCost> best;
    for (int round = 0; round < rounds; ++round) {
      Runs runs("Start");
      runs.RunThrough();
      runs.WatchPhases();
      const std::vector<FrameCost> frames = runs.PlayWithMagnet();
      if (frames.size() < length) return state.SkipWithError("the runner has crashed");
      if (best.empty()) best = frames;
      for (std::size_t i = 0; i < best.size(); ++i)
        if (frames[i].seconds < best[i].seconds) best[i] = frames[i];
    }
    Report(state, best);
    state.counters["slowest / median"] = best.front().seconds / best[length / 2].seconds;
  }
}
BENCHMARK(MagnetRun)->Name("runs/a magnet in a full street")->Iterations(1)->UseManualTime()->Unit(benchmark::kSecond);

void LongRun(benchmark::State& state) {
  for (auto _ : state) state.counters["coins not back in the pool"] = Runs("Start").PlayAnHour();
}
BENCHMARK(LongRun)->Name("runs/an hour with power-ups")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace play

/*
 * Plays one long automatic run and compares ordinary frames with those in which a flight's pieces
 * appear or the city changes. Each frame is timed alone, and the track is looked at before and
 * after it to decide which lists its time belongs in.
 */
#include <algorithm>
#include <vector>

#include "bench/allocations.h"
#include "bench/game/playing.h"
#include "bench/measuring.h"
#include "game/track/laying/track_controller.h"

namespace play {
namespace {

// CPU time of the calling thread, so waiting and the work of other threads don't count.
double Microseconds() { return 1e6 * ClockSeconds(CLOCK_THREAD_CPUTIME_ID); }

/// Runs for half an hour at level 25. Players must not notice the frames in which the pieces for a flight are laid or a
/// city begins.
void Journey(benchmark::State& state) {
  for (auto _ : state) {
    Stage stage;
    OpenMenu(stage, "introduced; profile AmountOfLevel 25; preference NewPlayCanEnterMineAmount 10");
    Game& game = *Game::Instance();
    const TrackController& track = *TrackController::Instance();
    game.StartGame();

    AutoPlayer player;
    std::vector<double> all, flights, cities;
    for (int i = 0; i < 30 * 60 * 60 && !game.isDead; ++i) {
      player.Play();
      const City* city = track.GetCurrentCity();
      // A copy, because the frame may change what is at the back of the list.
      const Ref<TrackPiece> previousPiece = track.activeTrackPieces.back();
      const double start = Microseconds();
      stage.Frames();
      all.push_back(Microseconds() - start);
      const Ref<TrackPiece>& lastPiece = track.activeTrackPieces.back();
      if (track.GetCurrentCity() != city) cities.push_back(all.back());
      if (lastPiece.get() != previousPiece.get() && lastPiece->trackPieceType == TrackPieceType::Jetpacklanding)
        flights.push_back(all.back());
    }
    if (flights.empty() || cities.empty()) return state.SkipWithError("the run had no flight or no portal");
    for (auto [name, frames] : {std::pair{"frame", &all}, {"flight begins", &flights}, {"city begins", &cities}}) {
      std::ranges::sort(*frames);
      // Needs the sorted, non-empty list: of 5 frames it takes index 2, and the last is the
      // slowest.
      state.counters[std::string(name) + ": median us"] = (*frames)[frames->size() / 2];
      state.counters[std::string(name) + ": slowest us"] = frames->back();
    }
  }
}
BENCHMARK(Journey)->Name("runs/flights and portals")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace play

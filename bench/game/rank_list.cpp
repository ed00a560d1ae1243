#include "bench/allocations.h"
#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/text.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/data/strings.h"
#include "game/net/second_manager.h"
#include "game/social/lists/rank_table.h"
#include "game/social/ranks/top_run.h"
#include "game/ui/widgets/lists/scroll_view_recyclel.h"

namespace play {
namespace {

/// The week's ranking of the world, as in "RankScreen".
RankTable& MakeTable() {
  GlobalBase::ResetAll();
  clock = {};
  Strings::SetLanguage("English");
  SecondManager::Instance().SetEnabled(false);  // there is no server to log in to
  Object& screen = Copy(*Load<Template>("Prefabs/screens/RankScreen")->root, &MakeScreenRoot());
  frame->Run(1.0 / 60);
  return *screen.FindBelow("highScore")->Get<RankTable>();
}

void ShowHundred(RankTable& table) {
  std::vector<RankTable::Line> lines;
  for (int i = 0; i < 100; ++i) lines.push_back({RankTable::Row, i});
  table.Show(lines, [](RankCell& cell, RankTable::Line line) {
    cell.RefreshUI(
        TopRun{.highestScore = 300000 - 2345 * line.index, .rank = line.index + 1, .userId = ToString(line.index)});
  });
  frame->Run(1.0 / 60);
}

void Open(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    RankTable& table = MakeTable();
    state.ResumeTiming();
    ShowHundred(table);
  }
}

/// One frame of quickly dragging the list up and down.
void Drag(benchmark::State& state) {
  RankTable& table = MakeTable();
  ShowHundred(table);
  float delta = 40;
  const AllocationCounter count(state);
  for (auto _ : state) {
    if (table.view->ClampMove({0, delta}).y != delta) delta = -delta;
    table.view->MoveRelative({0, delta});
    frame->Run(1.0 / 60);
  }
}

// The number of iterations is fixed, because making the screen isn't timed but takes by far the longest.
BENCHMARK(Open)->Name("ranks/opening the list of 100")->Iterations(10);
BENCHMARK(Drag)->Name("ranks/a frame of dragging it");

}  // namespace
}  // namespace play

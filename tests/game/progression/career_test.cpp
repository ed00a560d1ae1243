#include <gtest/gtest.h>

#include <cstdio>

#include "tests/game/profile/player.h"
#include "tests/game/progression/career.h"
#include "game/progression/achievements.h"
#include "game/progression/levelexpmanager.h"
#include "game/data/strings.h"

namespace play {
namespace {

std::string Live(int seed) {
  PlayerStage stage;
  Career career(static_cast<std::uint64_t>(seed));
  career.Run(1000);
  return career.Diary();
}

TEST(Career, X) {
  for (int i=1;i<7;++i) std::printf("%s", Live(i).c_str());
}

}  // namespace
}  // namespace play

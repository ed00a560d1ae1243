#include <gtest/gtest.h>

#include <set>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/text.h"
#include "engine/physics/box_collider.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_piece.h"
#include "tests/game/profile/player.h"
#include "tests/support/way_finder.h"

namespace play {
namespace {

/// A city with its pieces, each of which can be looked at alone.
class Pieces : public testing::TestWithParam<const char*> {
 protected:
  void SetUp() override {
    MakeObject("air").Add<InitAssets>();
    Copy(*Load<Template>("run/Run")->root);
    ASSERT_TRUE(LoadSceneNow(GetParam()));
    stage.Frames(3);
  }

  static std::vector<TrackPiece*> All() { return FindAll<TrackPiece>(true); }

  /// Shows each choice of its content in turn.
  template <class Look> static void ForEachLayout(TrackPiece& piece, Look look) {
    piece.object().SetPosition(glm::vec3(0));
    const RandomizerOne* choice = piece.GetBelow<RandomizerOne>(true);
    if (!choice) return look(std::string(piece.object().name));
    for (Object* layout : choice->object().children()) {
      layout->SetActive(true);
      look(piece.object().name + " " + layout->name);
      layout->SetActive(false);
    }
  }
  PlayerStage stage;
};

constexpr float slowest = 110, fastest = 220;
constexpr float spare = 0.1f;  // seconds that a way has to leave before and behind each thing

/// At the highest speed, too, nobody has to react faster than people can.
TEST_P(Pieces, HaveAWayThroughFromEachLane) {
  constexpr float runUp = 60;
  Object& street = MakeObject("run-up");
  street.tag = "Ground";
  street.Add<BoxCollider>([](BoxCollider& box) { box.SetSize({60, 1, runUp}); });
  for (TrackPiece* piece : All())
    ForEachLayout(*piece, [&](const std::string& name) {
      for (const float speed : {slowest, fastest}) {
        WayFinder ways(speed, speed * spare, WayFinder::pause);
        ways.AddAllBelow(piece->object());
        street.SetPosition({0, ways.StandIn(1, 5).y - 0.5f, -runUp / 2});
        ways.AddAllBelow(street);
        for (int lane = 0; lane < 3; ++lane) {
          const bool found = ways.Find(5 - runUp, piece->zSize, {ways.StandIn(lane, 5 - runUp)});
          EXPECT_TRUE(found) << name << " from lane " << lane << " at speed " << speed << ": nobody gets farther than "
                             << ways.reached();
        }
      }
    });
}

TEST_P(Pieces, MarkWaysWithTheirCoins) {
  for (TrackPiece* piece : All())
    ForEachLayout(*piece, [&](const std::string& name) {
      for (const float speed : {slowest, fastest}) {
        WayFinder ways(speed);
        ways.AddAllBelow(piece->object());
        std::vector<WayFinder::Place> anywhere;
        for (int lane = 0; lane < 3; ++lane) anywhere.push_back(ways.StandIn(lane, 5));
        if (!ways.Find(0, piece->zSize, anywhere)) continue;
        std::set<std::string> lost;
        for (const glm::vec3& coin : ways.LostCoins())
          if (coin.z > 60 && coin.z < piece->zSize)
            lost.insert(Format("{0} at {1}, {2} high", {coin.x < -5  ? "left"
                                                        : coin.x > 5 ? "right"
                                                                     : "middle",
                                                        static_cast<int>(coin.z), static_cast<int>(coin.y)}));
        std::string list;
        for (const std::string& each : lost) list += "\n  " + each;
        EXPECT_TRUE(lost.empty()) << name << " at speed " << speed << ": nobody can get the coins" << list;
      }
    });
}

INSTANTIATE_TEST_SUITE_P(Cities, Pieces, testing::Values("Start", "Water"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace play

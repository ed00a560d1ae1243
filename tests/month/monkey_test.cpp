// A player without a plan in the whole game, while the world around it misbehaves. MONKEYS=N lets more of them loose.
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "tests/month/visitor.h"
#include "tests/support/from_outside.h"

namespace play {
namespace {

constexpr const char* requests[] = {"gettime",
                                    "myid",
                                    "commit",
                                    "get",
                                    "hgetall",
                                    "getRankList",
                                    "getRankList_withScore",
                                    "Gameappdata/getFriendsRank",
                                    "Groupcompete/getFriendsRank",
                                    "pullGroupCompeteData",
                                    "pushGroupCompeteData",
                                    "pullData",
                                    "pushData",
                                    "getInfo",
                                    "getCampaignInfo",
                                    "getEmailInfo",
                                    "getMultiEmailInfo",
                                    "delEmailInfo",
                                    "addResponse"};

struct World {
  const char* name;
  const char* head;         // of a story
  const char* spoils = "";  // what becomes of every other request
};

constexpr World worlds[] = {{"Kind", ""},
                            {"LateServer", "", "late 12"},
                            {"GarbledServer", "", "garbled"},
                            {"SilentServer", "", "silent"},
                            {"NoServer", "server absent"},
                            {"NoNetwork", "network off"},
                            {"NoSdk", "sdk absent"}};

std::string SpoiledRequests(const World& world, Random& chance) {
  std::string story;
  for (const char* request : requests)
    if (*world.spoils && chance.Below(2) == 0) story += Format("; server next {0} {1}", request, world.spoils);
  return story;
}

void Misbehave(Sitting& sitting, const World& world) {
  static constexpr const char* mishaps[] = {"back",
                                            "wait 4",
                                            "focus off; wait 0.1; focus on",
                                            "pause; wait 2; resume",
                                            "clock +7h",
                                            "clock +3d",
                                            "clock -30h",
                                            "swipe left",
                                            "swipe up",
                                            "sdk next video silent",
                                            "sdk next video closed",
                                            "sdk next video finished after 9",
                                            "sdk next full failed",
                                            "sdk next purchase finished after 5"};
  sitting.Play(sitting.chance.OneOf(mishaps));
  if (*world.spoils && sitting.chance.Below(5) == 0) sitting.Play("wait 0" + SpoiledRequests(world, sitting.chance));
}

/// What he has tapped least often, so that he gets round; often the next thing follows at once.
void Romp(Sitting& sitting, const World& world) {
  std::map<std::string, int> taps;
  for (int i = 0; i < 250; ++i) {
    std::vector<Sitting::Target> targets = sitting.Targets();
    std::erase_if(targets, EndsTheGame);
    if (targets.empty() || sitting.chance.Below(7) == 0) {
      Misbehave(sitting, world);
    } else {
      const Sitting::Target &one = sitting.chance.OneOf(targets), &other = sitting.chance.OneOf(targets);
      const Sitting::Target& target = taps[one.name] <= taps[other.name] ? one : other;
      ++taps[target.name];
      sitting.Tap(target);
    }
    sitting.Frames(sitting.chance.Below(3) * sitting.chance.Below(40));
    if (sitting.IsRunning()) sitting.Seconds(3);
  }
}

class Monkey : public testing::TestWithParam<World> {};

TEST_P(Monkey, CausesNoErrorAndLeavesAWayToTheMenu) {
  const World& world = GetParam();
  for (int seed = 1; seed <= FromOutside("MONKEYS", 1); ++seed) {
    const std::filesystem::path folder = Sitting::FreshFolder(Format("{0}{1}", world.name, seed));
    Random chance(seed * 131 + *world.name);
    for (int start = 0; start < 2; ++start)
      Sitting::Hold(
          {.folder = folder,
           .time = {DateTime(2030, 1, 2) + Span::Hours(chance.Below(28 * 24)), Span::Hours(chance.Below(24) - 11)},
           .seed = static_cast<std::uint64_t>(chance.Below(1'000'000)),
           .world = world.head + SpoiledRequests(world, chance),
           .pays = true},
          [&](Sitting& sitting) {
            if (start == 0)
              sitting.Play("profile TutorialStep 6; profile AmountOfLevel 8; profile AmountOfCoins 90000; "
                           "profile AmountOfKeys 300; profile AmountOfDaibi 5000");
            Romp(sitting, world);
            if (start == 0) sitting.Kill();
            Visitor(sitting).Stroll(Visitor::Mood::Hurried);
            sitting.Quit();
          });
    for (const std::string& fault : Sitting::DiaryIn(folder).All("fault"))
      ADD_FAILURE() << fault << "\nHis diary is in " << folder.string();
  }
}

INSTANTIATE_TEST_SUITE_P(Worlds, Monkey, testing::ValuesIn(worlds), [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace play

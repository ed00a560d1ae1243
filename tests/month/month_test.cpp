// A new player's first days. tools/month plays all 35 of them and prints his career.
#include <gtest/gtest.h>

#include "engine/content/folder.h"
#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/track/powerups/helmet_manager.h"
#include "tests/month/ledger.h"
#include "tests/month/visitor.h"
#include "tests/month/wares.h"
#include "tests/support/from_outside.h"

namespace play {
namespace {

/// A line of the career; the diary also gets all that he "owns".
std::string Standing(const Diary& diary) {
  const PlayerInfo& player = PlayerInfo::Instance();
  int runners = 0, boards = 0;
  std::string owned;
  for (const auto& [type, row] : Characters::characterData())
    if (player.IsUnlockCharacterType(type)) ++runners, owned += Text(type) + " ";
  for (const auto& [type, row] : Helmets::helmData())
    if (type != HelmType::notset && HelmetManager::isHelmetUnlocked(type)) ++boards, owned += Text(type) + " ";
  diary.Note("owns", owned);
  const Ledger::Purse purse = Ledger::PurseNow();
  const Ware next = CheapestWare(Currency::Coins);
  char line[200];
  std::snprintf(line, sizeof line, "%5d %8d %7d %7d %5d %6d %7d %6d %8d %4d  %-18s", player.amountOfLevel(),
                player.currentTaskSet(), player.highestScore(), purse[0], purse[1], purse[2], runners, boards,
                player.GetUpgradeTierSum(), BattlePassDatas::Instance().GetNowLevel(),
                next.name.empty() ? "nothing" : Format("{0} {1}", next.name, next.price).c_str());
  return line;
}

/// Some three minutes of running. The first sitting of a day looks at everything; one in four ends by a kill.
void Sit(Sitting& sitting, int day, bool isFirst) {
  Ledger ledger(sitting);
  Visitor visitor(sitting);
  visitor.skill = std::min(45 + 5 * day, 120);
  if (sitting.chance.Below(4) == 0)
    sitting.frameOver.Add(&ledger, [&sitting, at = sitting.chance.From(20.0f).UpTo(400.0f)] {
      if (clock.realTime > at) sitting.Kill();
    });
  sitting.ending.Add(&ledger, [&](bool) { sitting.diary.Note("standing", Standing(sitting.diary)); });

  visitor.Stroll(Visitor::Mood::Keen);
  while (visitor.secondsRun < 170) visitor.Run();
  visitor.SkipAMission();
  visitor.GoShopping();
  if (isFirst) visitor.Stroll(Visitor::Mood::Curious);
  sitting.Quit();
}

/// What is in the second list and not in the first.
std::string Gained(const std::vector<std::string>& before, const std::vector<std::string>& after) {
  std::string gained;
  for (const std::string& name : after)
    if (std::ranges::count(before, name) == 0) gained += name + " ";
  return gained;
}

std::vector<std::string> AllLayouts() {
  std::vector<std::string> names;
  for (const char* folder : {"/Prefabs/screens", "/Prefabs/popups"})
    for (const auto& entry : std::filesystem::directory_iterator(ContentFolder() + folder))
      names.push_back(entry.path().stem().string());
  std::ranges::sort(names);
  return names;
}

TEST(Month, ANewPlayerIsNeverStuckAndLosesNothing) {
  const int days = static_cast<int>(FromOutside("DAYS", 2)), seed = static_cast<int>(FromOutside("SEED", 1)),
            zone = static_cast<int>(FromOutside("ZONE", 2));
  const std::filesystem::path folder = Sitting::FreshFolder(Format("seed{0}", seed));
  const Diary diary = Sitting::DiaryIn(folder);
  const DateTime firstMidnight = DateTime(2030, 1, 1) + Span::Days(seed) - Span::Hours(zone);

  std::puts(
      "day level missions    best   coins  keys tokens runners boards upgrades stop  saves for           MB  new");
  for (int day = 0; day < days; ++day) {
    const std::vector<std::string> owned = Split(diary.Last("owns"), ' '), seen = diary.All("seen");
    for (const double hour : {7.5, 17.0, 23.95})  // the last one lasts over midnight
      Sitting::Hold({.folder = folder,
                     .time = {firstMidnight + Span::Hours(day * 24 + hour), Span::Hours(zone)},
                     .seed = static_cast<std::uint64_t>(seed * 100'000 + day * 100 + static_cast<int>(hour))},
                    [&](Sitting& sitting) { Sit(sitting, day, hour < 12); });
    std::printf("%3d %s %3s  %s%s\n", day + 1, diary.Last("standing").c_str(), diary.Last("megabytes").c_str(),
                Gained(owned, Split(diary.Last("owns"), ' ')).c_str(),
                day > 0 ? Gained(seen, diary.All("seen")).c_str() : "");
    std::fflush(stdout);
  }
  std::printf("\nNever seen: %s\nThe diary: %s\n", Gained(diary.All("seen"), AllLayouts()).c_str(), folder.c_str());

  for (const std::string& fault : diary.All("fault")) ADD_FAILURE() << fault;
  EXPECT_GE(Split(diary.Last("owns"), ' ').size(), 4u) << "he has bought nothing";
}

}  // namespace
}  // namespace play

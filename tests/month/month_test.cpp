// Plays a new player's first days. tools/month plays 35 days, and prints the player's career.
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <array>

#include "engine/content/folder.h"
#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/system_info.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/month/ledger.h"
#include "tests/month/shop_item.h"
#include "tests/month/simulated_player.h"
#include "tests/support/environment.h"

namespace play {
namespace {

/// The names that are in the second list but not in the first.
std::string Gained(const std::vector<std::string>& before, const std::vector<std::string>& after) {
  std::string gained;
  for (const std::string& name : after)
    if (std::ranges::count(before, name) == 0) gained += name + " ";
  return gained;
}

/// Prints the day's line of the career.
void FinishDay(int day, const Diary& diary) {
  const PlayerInfo& player = PlayerInfo::Instance();
  int runners = 0, boards = 0;
  std::string owned;
  for (const auto& [type, row] : Characters::characterData())
    if (player.IsUnlockCharacterType(type)) ++runners, owned += ToString(type) + " ";
  for (const auto& [type, row] : Helmets::helmData())
    if (type != HelmType::notset && HelmetManager::isHelmetUnlocked(type)) ++boards, owned += ToString(type) + " ";
  const Ledger::Purse purse = Ledger::PurseNow();
  const ShopItem next = CheapestItem(Currency::Coins);
  rusage used{};
  getrusage(RUSAGE_SELF, &used);
  std::printf("%3d %5d %8d %7d %7d %5d %6d %7d %6d %8d %4d  %-18s %3ld  %s", day + 1, player.amountOfLevel(),
              player.currentTaskSet(), player.highestScore(), purse[0], purse[1], purse[2], runners, boards,
              player.GetUpgradeTierSum(), BattlePassDatas::Instance().GetNowLevel(),
              next.name.empty() ? "nothing" : Format("{0} {1}", next.name, next.price).c_str(), used.ru_maxrss / 1024,
              Gained(Split(diary.Last("owns"), ' '), Split(owned, ' ')).c_str());
  const std::vector<std::string> seen = diary.All("seen");
  if (day > 0) std::printf("%s", Gained(Split(diary.Last("knows"), ' '), seen).c_str());
  std::puts("");
  std::fflush(stdout);
  diary.Note("owns", owned);
  diary.Note("knows", Join(seen, " "));
}

/// One visit of the player to the game. There are three a day. Some mornings the phone has no network, and twice a
/// month its clock is wrong until the next day.
struct Visit {
  static constexpr std::array hours{7.5, 17.0, 23.95};  // the last visit of a day lasts until after midnight

  int number;
  int day() const { return number / static_cast<int>(hours.size()); }
  int ofDay() const { return number % static_cast<int>(hours.size()); }
  bool hasNetwork() const { return ofDay() != 0 || day() % 4 != 2; }
  int daysAhead() const { return day() == 4 ? 200 : day() == 13 ? -60 : 0; }

  DateTime PhoneTime(DateTime firstMidnight) const {
    return firstMidnight + Duration::Days(day() + daysAhead()) + Duration::Hours(hours[ofDay()]);
  }
  /// What has changed since the visit before, as early commands of a story. The server's clock is always right.
  std::string Conditions(int daysAheadBefore) const {
    const int change = daysAheadBefore - daysAhead();
    return Format("network {0}; server clock {1}{2}d", {hasNetwork() ? "on" : "off", change < 0 ? "" : "+", change});
  }
};

/// One process of the game, from its start to its end. It may last for several visits: in half of them, the player only
/// puts the phone away, whatever is on the screen, and the game goes on at the next visit. One visit in four ends with
/// a kill.
class GameLifetime : public RefTarget {
 public:
  GameLifetime(GameSession& session, Visit visit, int visits, DateTime firstMidnight)
      : session_(session), ledger_(session), visit_(visit), visits_(visits), firstMidnight_(firstMidnight) {
    session.frameEnd.Add(this, &GameLifetime::Interrupt);
    session.ending.Add(this, [this](bool) { EndVisit(); });
    BeginVisit();
  }

  [[noreturn]] void Play() {
    while (true) {
      const int begun = visit_.number;
      PlayVisit();
      if (visit_.number != begun) continue;  // the visit was interrupted, and the next one has begun
      if (end_ != End::PutAway) session_.Quit();
      PutPhoneAway();
    }
  }

 private:
  enum class End { Quit, Kill, PutAway };

  void BeginVisit() {
    session_.diary.Note("visit", ToString(visit_.number));
    end_ = session_.chance.OneOf(std::array{End::Quit, End::Kill, End::PutAway, End::PutAway});
  }

  /// The player runs for about three minutes, skips a mission and goes shopping. The first visit of a day also tries
  /// everything else.
  void PlayVisit() {
    SimulatedPlayer bot(session_);
    bot.skill = std::min(45 + 5 * visit_.day(), 120);
    bot.Explore(SimulatedPlayer::Mood::Keen);
    if (!systemInfo->network) session_.Play("network on");
    while (bot.secondsRun < 170) bot.Run();
    bot.SkipAMission();
    bot.GoShopping();
    if (visit_.ofDay() == 0) bot.Explore(SimulatedPlayer::Mood::Curious);
  }

  /// May end the visit in any frame. Either the game is killed, or the player puts the phone away, which happens less
  /// often during a run.
  void Interrupt() {
    if (end_ == End::Quit || application->paused()) return;
    const bool inRun = UIScreenController::Instance().GetTopScreenName() == "IngameUI";
    const int oneFrameIn = end_ == End::Kill ? 12'000 : inRun ? 60'000 : 10'000;
    if (session_.chance.Below(oneFrameIn) != 0) return;
    if (end_ == End::Kill) session_.Kill();
    PutPhoneAway();
  }

  void PutPhoneAway() {
    const Visit before = visit_, next{visit_.number + 1};
    if (next.number == visits_) session_.Quit();
    EndVisit();
    visit_ = next;
    BeginVisit();
    session_.PutPhoneAway(next.PhoneTime(firstMidnight_), next.Conditions(before.daysAhead()));
  }

  void EndVisit() {
    if (visit_.ofDay() + 1 == std::ssize(Visit::hours)) FinishDay(visit_.day(), session_.diary);
  }

  GameSession& session_;
  Ledger ledger_;
  Visit visit_;
  const int visits_;
  const DateTime firstMidnight_;
  End end_ = End::Quit;
};

std::vector<std::string> AllLayouts() {
  std::vector<std::string> names;
  for (const char* folder : {"/Prefabs/screens", "/Prefabs/popups"})
    for (const auto& entry : std::filesystem::directory_iterator(ContentFolder() + folder))
      names.push_back(entry.path().stem().string());
  std::ranges::sort(names);
  return names;
}

TEST(Month, ANewPlayerIsNeverStuckAndLosesNothing) {
  const int days = static_cast<int>(EnvironmentNumber("DAYS", 2)),
            seed = static_cast<int>(EnvironmentNumber("SEED", 1)),
            zone = static_cast<int>(EnvironmentNumber("ZONE", 2));
  const std::filesystem::path folder = GameSession::FreshFolder(Format("seed{0}", seed));
  const Diary diary = GameSession::DiaryIn(folder);
  const DateTime firstMidnight = DateTime(2030, 1, 1) + Duration::Days(seed) - Duration::Hours(zone);

  std::puts(
      "day level missions    best   coins  keys tokens runners boards upgrades stop  saves for           MB  new");
  const int visits = days * static_cast<int>(Visit::hours.size());
  for (Visit visit{0}; visit.number < visits; visit.number = ParseInt(diary.Last("visit")).value() + 1) {
    diary.Note("visit", ToString(visit.number));
    GameSession::Run({.folder = folder,
                      .time = {visit.PhoneTime(firstMidnight), Duration::Hours(zone)},
                      .seed = static_cast<std::uint64_t>(seed * 100'000 + visit.number),
                      .conditions = visit.Conditions(0)},
                     [&](GameSession& session) { GameLifetime(session, visit, visits, firstMidnight).Play(); });
  }
  std::printf("\nNever seen: %s\nThe diary: %s\n", Gained(diary.All("seen"), AllLayouts()).c_str(), folder.c_str());
  GameSession::FailOnFaults(folder);
  EXPECT_GE(Split(diary.Last("owns"), ' ').size(), 4u) << "the player has bought nothing";
}

}  // namespace
}  // namespace play

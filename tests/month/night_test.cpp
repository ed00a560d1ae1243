// Whatever a player can collect in the evening can still be collected in the morning. NIGHTS=N tries N nights,
// beginning with number SEED.
#include <gtest/gtest.h>

#include <regex>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/month/simulated_player.h"
#include "tests/support/environment.h"

namespace play {
namespace {

using Target = GameSession::Target;

/// How much can be collected with each button.
using Offers = std::map<std::string, int>;

/// 1 for "Collect", 4 for "Collect 4", and 0 for a button that says anything else.
int ToCollectAt(const Button& button) {
  static const std::regex offer("Collect ?([0-9]*)");
  std::smatch found;
  if (!button.usable()) return 0;
  for (const Label* label : button.GetAllBelow<Label>())
    if (const std::string text = label->shownText(); std::regex_match(text, found, offer))
      return ParseInt(found[1].str()).value_or(1);
  return 0;
}

/// Whether a page offers less than before. One button may now offer what several buttons did.
bool IsLess(const Offers& now, const Offers& before) {
  return now.empty() || std::ranges::any_of(now, [&](const auto& each) {
           const auto same = before.find(each.first);
           return same != before.end() && each.second < same->second;
         });
}

/// Looks at all pages to which the menu and the events hub lead, and collects nothing.
class Tour {
 public:
  explicit Tour(GameSession& session) : session_(session), bot_(session) {}

  /// Returns the offers by page. A page without offers has an empty entry.
  std::map<std::string, Offers> ReadOffers() {
    pages_ = {};
    bot_.GoBackTo(menu);
    const bool isFolded = !PlayerInfo::Instance().menuSliderShow();  // the player may have folded the buttons away
    if (isFolded && session_.Tap("foldBtn")) session_.Seconds(1);
    LookAtAllFrom(menu);
    bot_.GoBackTo(menu);
    for (const auto& [page, offers] : pages_)
      for (const auto& [button, amount] : offers) session_.diary.Note("offers", Format("{0} at {1}", amount, button));
    return pages_;
  }

 private:
  static constexpr const char *menu = "FrontUI", *hub = "EventScreen";

  void LookAtAllFrom(const std::string& screen) {
    GoTo(screen);
    Read();
    for (const std::string& button : Names([](const Target& each) { return LeadsToAPage(each); })) {
      GoTo(screen);
      if (!session_.Tap(button)) continue;
      session_.Seconds(1.5);
      const std::string page = session_.Front();
      if (page == screen) continue;
      Read();
      for (const std::string& tab : Names([](const Target& each) { return Mentions(each.object->name, {"tab"}); }))
        if (session_.Tap(tab)) session_.Seconds(0.8), Read();
      if (page == hub && screen == menu) LookAtAllFrom(hub);
    }
  }

  void GoTo(const std::string& screen) {
    if (session_.Front() == screen) return;
    bot_.GoBackTo(menu);
    if (screen == hub && session_.Tap("events/eventBtn")) session_.Seconds(1.5);
  }

  /// Notes every offer, even if it is far down a list, below a notice, or in the menu's column while that is folded
  /// away.
  void Read() {
    pages_.try_emplace(session_.Front());
    for (const Button* button : UIScreenController::Instance().GetAllBelow<Button>())
      if (const int amount = ToCollectAt(*button); amount > 0) Note(button->object(), amount);
    for (const ClaimButton* claim : UIScreenController::Instance().GetAllBelow<ClaimButton>())
      if (claim->state() == ClaimState::Ready) Note(claim->object(), 1);
  }
  void Note(const Object& button, int amount) {
    const std::string path = button.Path();  // /Screens/popups/Task_popup/…
    pages_[Split(path, '/').at(3)].try_emplace(path, amount);
  }

  static bool LeadsToAPage(const Target& target) {
    return !target.object->GetAbove<ClaimButton>() &&
           !Mentions(target.name, {"ui/gobtn", "runnerarea", "foldbtn", "morebtn", "close", "back", "shade", "games",
                                   "setting", "leave"});
  }
  std::vector<std::string> Names(bool (*filter)(const Target&)) const {
    std::vector<std::string> names;
    for (const Target& target : session_.Targets())
      if (filter(target)) names.push_back(target.name);
    return names;
  }

  GameSession& session_;
  SimulatedPlayer bot_;
  std::map<std::string, Offers> pages_;
};

/// The player leaves the result as soon as possible.
void RunAndCollectNothing(GameSession& session) {
  SimulatedPlayer bot(session);
  bot.GoBackTo("FrontUI");
  session.Tap("FrontUI/goBtn");
  session.Seconds(8);
  session.Play("score 90000; coins 2000");
  bot.GoBackTo("FrontUI");
}

void SpendTheNight(GameSession& session, bool hasCollected) {
  session.Play("introduced; profile AmountOfLevel 9");
  RunAndCollectNothing(session);
  if (hasCollected) {
    SimulatedPlayer(session).Explore(SimulatedPlayer::Mood::Keen);
    RunAndCollectNothing(session);
  }
  constexpr int untilGiftsAreReady = 16 * 60;
  session.Seconds(untilGiftsAreReady);
  Tour tour(session);
  std::map<std::string, Offers> evening = tour.ReadOffers();
  std::erase_if(evening, [](const auto& each) { return each.second.empty(); });
  session.PutPhoneAway(clock.utc() + Duration::Hours(11), "");
  session.Seconds(3);
  std::map<std::string, Offers> morning = tour.ReadOffers();
  const auto wasSeen = [&](const auto& each) { return morning.contains(each.first); };
  constexpr int maxAttempts = 3;  // a notice may have covered the button to a page
  for (int attempt = 1; attempt < maxAttempts && !std::ranges::all_of(evening, wasSeen); ++attempt)
    morning.merge(tour.ReadOffers());
  for (const auto& [page, offers] : evening)
    if (IsLess(morning[page], offers))
      session.ReportBroken(Rules::offersStay, Format("{0}, such as {1}", page, offers.begin()->first));
  session.Quit();
}

TEST(Night, TakesNothingAway) {
  const int first = static_cast<int>(EnvironmentNumber("SEED", 0));
  for (int night = first; night < first + EnvironmentNumber("NIGHTS", 1); ++night) {
    const std::filesystem::path folder = GameSession::FreshFolder(Format("night{0}", night));
    GameSession::Run({.folder = folder,
                      .time = {DateTime(2030, 1, 3) + Duration::Days(night) + Duration::Hours(21), Duration::Hours(0)},
                      .seed = static_cast<std::uint64_t>(night + 1)},
                     [&](GameSession& session) { SpendTheNight(session, night % 2 == 1); });
    GameSession::FailOnFaults(folder);
  }
}

}  // namespace
}  // namespace play

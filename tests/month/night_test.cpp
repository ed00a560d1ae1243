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
#include "tests/month/visitor.h"
#include "tests/support/from_outside.h"

namespace play {
namespace {

using Target = Sitting::Target;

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
  explicit Tour(Sitting& sitting) : sitting_(sitting), visitor_(sitting) {}

  /// Returns the offers by page. A page without offers has an empty entry.
  std::map<std::string, Offers> Take() {
    pages_ = {};
    visitor_.GoBackTo(menu);
    const bool isFolded = !PlayerInfo::Instance().menuSliderShow();  // the visitor may have folded the buttons away
    if (isFolded && sitting_.Tap("foldBtn")) sitting_.Seconds(1);
    LookAtAllFrom(menu);
    visitor_.GoBackTo(menu);
    for (const auto& [page, offers] : pages_)
      for (const auto& [button, amount] : offers) sitting_.diary.Note("offers", Format("{0} at {1}", amount, button));
    return pages_;
  }

 private:
  static constexpr const char *menu = "FrontUI", *hub = "EventScreen";

  void LookAtAllFrom(const std::string& screen) {
    GoTo(screen);
    Read();
    for (const std::string& way : Names([](const Target& each) { return LeadsToAPage(each); })) {
      GoTo(screen);
      if (!sitting_.Tap(way)) continue;
      sitting_.Seconds(1.5);
      const std::string page = sitting_.Front();
      if (page == screen) continue;
      Read();
      for (const std::string& tab : Names([](const Target& each) { return Mentions(each.object->name, {"tab"}); }))
        if (sitting_.Tap(tab)) sitting_.Seconds(0.8), Read();
      if (page == hub && screen == menu) LookAtAllFrom(hub);
    }
  }

  void GoTo(const std::string& screen) {
    if (sitting_.Front() == screen) return;
    visitor_.GoBackTo(menu);
    if (screen == hub && sitting_.Tap("events/eventBtn")) sitting_.Seconds(1.5);
  }

  /// Notes every offer, even if it is far down a list, below a notice, or in the menu's column while that is folded
  /// away.
  void Read() {
    pages_.try_emplace(sitting_.Front());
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
  std::vector<std::string> Names(bool (*isMeant)(const Target&)) const {
    std::vector<std::string> names;
    for (const Target& target : sitting_.Targets())
      if (isMeant(target)) names.push_back(target.name);
    return names;
  }

  Sitting& sitting_;
  Visitor visitor_;
  std::map<std::string, Offers> pages_;
};

/// The player leaves the result as soon as possible.
void RunAndCollectNothing(Sitting& sitting) {
  Visitor visitor(sitting);
  visitor.GoBackTo("FrontUI");
  sitting.Tap("FrontUI/goBtn");
  sitting.Seconds(8);
  sitting.Play("score 90000; coins 2000");
  visitor.GoBackTo("FrontUI");
}

void SpendTheNight(Sitting& sitting, bool hasCollected) {
  sitting.Play("introduced; profile AmountOfLevel 9");
  RunAndCollectNothing(sitting);
  if (hasCollected) {
    Visitor(sitting).Stroll(Visitor::Mood::Keen);
    RunAndCollectNothing(sitting);
  }
  constexpr int untilGiftsAreReady = 16 * 60;
  sitting.Seconds(untilGiftsAreReady);
  Tour tour(sitting);
  std::map<std::string, Offers> evening = tour.Take();
  std::erase_if(evening, [](const auto& each) { return each.second.empty(); });
  sitting.PutPhoneAway(clock.utc() + Span::Hours(11), "");
  sitting.Seconds(3);
  std::map<std::string, Offers> morning = tour.Take();
  const auto wasSeen = [&](const auto& each) { return morning.contains(each.first); };
  constexpr int looks = 3;  // a notice may have covered the way to a page
  for (int look = 1; look < looks && !std::ranges::all_of(evening, wasSeen); ++look) morning.merge(tour.Take());
  for (const auto& [page, offers] : evening)
    if (IsLess(morning[page], offers))
      sitting.Break(Rules::offersStay, Format("{0}, such as {1}", page, offers.begin()->first));
  sitting.Quit();
}

TEST(Night, TakesNothingAway) {
  const int first = static_cast<int>(FromOutside("SEED", 0));
  for (int night = first; night < first + FromOutside("NIGHTS", 1); ++night) {
    const std::filesystem::path folder = Sitting::FreshFolder(Format("night{0}", night));
    Sitting::Hold({.folder = folder,
                   .time = {DateTime(2030, 1, 3) + Span::Days(night) + Span::Hours(21), Span::Hours(0)},
                   .seed = static_cast<std::uint64_t>(night + 1)},
                  [&](Sitting& sitting) { SpendTheNight(sitting, night % 2 == 1); });
    Sitting::Judge(folder);
  }
}

}  // namespace
}  // namespace play

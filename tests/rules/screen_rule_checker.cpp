/*
 * Reports broken rules about what the player sees. The start of a frame notes touches and, if
 * asked to, a tap together with the screen as it was; the end of the frame checks runs, purses,
 * texts and that tap, the costlier ones less often. Frames in which the application is paused lead
 * to the check of the phone's pages instead. Both paths share the seconds since the last touch,
 * the pending tap and whether a page is already known.
 */
#include "tests/rules/screen_rule_checker.h"

#include <algorithm>
#include <regex>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/touches.h"
#include "engine/stories/ask_inspectors.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/startup/load_scene.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/rules/run_rule_checker.h"
#include "tests/support/environment.h"

namespace play {

namespace {

UIScreenController& screens() { return UIScreenController::Instance(); }

// With the root "UI", the path "UI/Shop/Buy" becomes "Shop/Buy". The slash is part of the
// comparison, or "UIExtra/Buy" would be cut as well.
std::string NameOf(const Component& shown) {
  const std::string path = shown.object().Path(), root = screens().object().Path();
  return path.starts_with(root + "/") ? path.substr(root.size() + 1) : path;
}

bool HasFinger(std::initializer_list<TouchPhase> phases) {
  return std::ranges::any_of(touches->all(),
                             [&](const Touch& touch) { return std::ranges::count(phases, touch.phase); });
}

}  // namespace

ScreenRuleChecker::ScreenRuleChecker(Report report) : report_(std::move(report)) {
  frame->begin.Add(this, &ScreenRuleChecker::BeforeFrame);
  frame->end.Add(this, &ScreenRuleChecker::CheckFrame);
  application->pausedFrame.Add(this, [this](double) { CheckPage(); });
}

void ScreenRuleChecker::BeforeFrame() {
  static const bool closely = EnvironmentNumber("CLOSELY", 0) != 0;
  // A release counts like a press, so a page that opens after a long press isn't taken for a late
  // one.
  if (HasFinger({TouchPhase::Began, TouchPhase::Ended})) sinceTouch_ = 0;
  if (!closely || !*LoadScene::finished || !HasFinger({TouchPhase::Began})) return;
  // A new touch drops the earlier tap, even one still waiting for its answer. An empty button name
  // means that no tap is pending.
  tap_ = {};
  const Object* touched = pointerInput->TargetAt(touches->all().front().position).object.get();
  const Button* button = touched ? touched->Get<Button>() : nullptr;
  if (button && button->usable() && !IsRunMoving()) tap_ = {NameOf(*button), ReadScreen(), clock.realTime};
}

void ScreenRuleChecker::CheckFrame() {
  // This comes before the early return, so that the next paused frame after any game frame counts
  // as a new page.
  pageIsOpen_ = false;
  // Before the first touch this is minus infinity, and adding to it changes nothing, so
  // CheckPage() can't find a page late.
  sinceTouch_ += clock.realFrameTime;
  if (!*LoadScene::finished || !UIScreenController::isInstanced()) return;
  ++frame_;
  CheckRun();
  if (frame_ % 30 == 0) CheckPurses();
  if (frame_ % 60 == 0) CheckTexts();
  if (!tap_.button.empty() && frame_ % 10 == 0) CheckTap();
}

// ---- runs and pages

void ScreenRuleChecker::CheckRun() {
  constexpr int whileTheyChange = 6;
  const std::string popup = screens().GetCurrentPopupName(), screen = screens().GetTopScreenName();
  const bool isCovered = IsRunMoving() && ((!popup.empty() && popup != "InGameTaskPopup") || screen != "IngameUI");
  framesCovered_ = isCovered ? framesCovered_ + 1 : 0;
  // Equality gives one report per cover, in its sixth frame. Shorter covers go back to 0
  // unreported.
  if (framesCovered_ == whileTheyChange) report_(Rules::runIsFree, popup.empty() ? screen : popup);
}

/// Advertisements may appear between two screens. All other pages of the phone must only open after a touch.
void ScreenRuleChecker::CheckPage() {
  constexpr double maxSeconds = 3;
  // Copied before the reset below, because a finger on the page itself isn't what asked for the
  // page.
  const double since = sinceTouch_;
  if (HasFinger({TouchPhase::Began, TouchPhase::Ended})) sinceTouch_ = 0;
  const std::string page = AskInspectors(&ScreenInspector::Front).value_or("");
  tap_ = {};  // the phone's page is the answer
  // Judges a page in its first paused frame only. If the front is still the game's own screen, no
  // page has covered it.
  if (std::exchange(pageIsOpen_, true) || page == screens().Front()) return;
  const bool isAsked = std::ranges::any_of(std::array{"Buy", "Sign", "Video", "Store", "Rate", "Share"},
                                           [&](const char* kind) { return page.starts_with(kind); });
  if (isAsked && since > maxSeconds) report_(Rules::pageIsAsked, Format("{0}, {1:F0} s after a touch", page, since));
  if (IsRunMoving()) report_(Rules::runIsFree, page);
}

// ---- what is written

void ScreenRuleChecker::CheckTexts() {
  // Finds unfilled places such as {0} or %d, untranslated keys such as SHOP_TITLE, and broken
  // numbers such as "1:-5". The word boundaries let "banana" and "info" pass.
  static const std::regex wrong(
      R"(\{[0-9]|\bnan\b|\binf\b|^-[0-9]|[A-Z]{2,}_[A-Z0-9_]+|[0-9]-[0-9]{2}:|:-|%[ds]|\bnull\b|--[0-9])");
  for (const Label* label : screens().GetAllBelow<Label>()) {
    const std::string text = label->shownText();
    if (text.empty() || !(label->truncated() || std::regex_search(text, wrong))) continue;
    // Skips labels that nobody can see: nearly transparent ones and those without an area on the
    // screen.
    if (label->color.a < 0.05f || !AskInspectors(&ScreenInspector::AreaOf, label->object())) continue;
    report_(Rules::textIsWhole, Format("{0} says {1}", NameOf(*label), text));
  }
}

void ScreenRuleChecker::CheckPurses() {
  constexpr double whileItCounts = 8;
  const std::string front = screens().Front().value_or("");
  const bool isPaying = front == "GetFreeRewardPopup" || front == "Box_Open" || front == "CelebrationPopup";
  if (front == "IngameUI" || isPaying) return wrongSince_.clear();  // prizes fly into the purse when these popups close
  const PlayerInfo& player = PlayerInfo::Instance();
  for (const Label* label : screens().GetAllBelow<Label>()) {
    const std::string name = NameOf(*label);
    if (std::ranges::none_of(std::array{"/CoinboxQuick/", "/head/coins/", "/head/keys/"},
                             [&](const char* purse) { return name.find(purse) != std::string::npos; }))
      continue;
    std::string digits = label->shownText();
    std::erase_if(digits, [](char each) { return each == ',' || each == '.' || each == ' '; });
    const std::optional<int> shown = ParseInt(digits);
    const std::array has{player.amountOfCoins(), player.amountOfKeys(), player.amountOfDaibi()};
    // Any of the three amounts will do, so "1,250" passes if the player has 1250 coins or 1250
    // keys. Text that isn't a number is not judged.
    if (!shown || std::ranges::count(has, *shown) > 0) {
      wrongSince_.erase(name);
      continue;
    }
    // try_emplace keeps the time of the first mismatch, so the seconds add up over several checks
    // until the label is right again.
    const double since = wrongSince_.try_emplace(name, clock.realTime).first->second;
    if (clock.realTime - since > whileItCounts)
      report_(Rules::purseIsTrue, Format("{0} says {1}, the player has {2} coins, {3} keys, {4} tokens",
                                         {name, *shown, has[0], has[1], has[2]}));
  }
}

// ---- taps

ScreenRuleChecker::View ScreenRuleChecker::ReadScreen() {
  View view{screens().Front().value_or("")};
  // The places of the children make scrolling count as a change, even when no text or sprite
  // differs.
  for (const ScrollView* list : screens().GetAllBelow<ScrollView>())
    for (const Object* each : list->object().children())
      view.insert(Format("{0:F2} {1:F2}", each->position().x, each->position().y));
  for (const Widget* widget : screens().GetAllBelow<Widget>()) {
    // A countdown changes by itself and would pass for an answer to the tap.
    if (widget->Get<Countdown>()) continue;
    if (const auto* label = dynamic_cast<const Label*>(widget)) view.insert(NameOf(*label) + "=" + label->shownText());
    if (const auto* sprite = dynamic_cast<const Sprite*>(widget)) view.insert(NameOf(*sprite) + "=" + sprite->sprite);
  }
  return view;
}

void ScreenRuleChecker::CheckTap() {
  constexpr double pressed = 0.3, enough = 1.5;
  const double since = clock.realTime - tap_.at;
  if (since < pressed) return;
  const bool answers = ReadScreen() != tap_.before;
  if (!answers && since > enough) report_(Rules::tapsAnswer, tap_.button);
  if (answers || since > enough) tap_ = {};
}

}  // namespace play

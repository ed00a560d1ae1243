/*
 * Plays the game through its screens without a map of them: it looks at what can be tapped, taps
 * what seems most worthwhile, and looks again. Explore is the loop. In each step AwaitTargets lets
 * the screen settle, then Steer plays a run, or Act taps the target that PriorityOf ranks highest,
 * or Leave seeks a way out. Run, SkipAMission and GoShopping press a button of their own first and
 * then hand over to Explore, which ends in the menu. The counts in tries_ outlast these calls and
 * make the player lose interest in a target.
 */
#include "tests/month/simulated_player.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/month/ledger.h"
#include "tests/month/shop_item.h"
#include "tests/support/auto_player.h"

namespace play {

namespace {

// Reads the object's own name and not its path, because a word like "home" in the name of a screen
// would turn everything on that screen into a way out.
bool LeadsOut(const GameSession::Target& target) {
  return Mentions(target.object->name, {"close", "back", "home", "nothanks", "cancel", "stay", "leave"});
}

// Only the part after the last slash counts. Without a slash, npos + 1 wraps around to 0 and the
// whole name is taken.
bool Collects(const std::string& name) {
  return Mentions(name.substr(name.rfind('/') + 1),
                  {"collect", "claim", "getbtn", "getgo", "continue", "nextbtn", "okbtn", "openbtn", "goonbtn"});
}

/// Targets that Explore doesn't tap: Run() starts the runs, the settings stay as they are, and some things can only be
/// dragged.
bool IsIgnored(const GameSession::Target& target) {
  return Mentions(target.name, {"ui/gobtn", "row/gobtn", "runnerarea", "foldbtn", "settingpopup/", "coinboxquick/"}) ||
         Mentions(target.object->name, {"shade", "drag", "dusk"}) || target.object->Get<ScrollView>();
}

bool CostsMoney(const Object& object) {
  return std::ranges::any_of(object.GetAllBelow<Label>(),
                             [](const Label* label) { return label->shownText().starts_with('$'); });
}

bool HasNews(const Object& object) {
  return std::ranges::any_of(object.GetAllBelow<Badge>(), [](const Badge* badge) { return badge->dot->active(); });
}

}  // namespace

bool Mentions(const std::string& name, std::initializer_list<const char*> words) {
  const std::string lower = ToLower(name);
  return std::ranges::any_of(words, [&](const char* word) { return lower.find(word) != std::string::npos; });
}

bool EndsTheGame(const GameSession::Target& target) { return target.name == "ExitPopup/card/leaveBtn"; }

void SimulatedPlayer::Explore(Mood mood) {
  std::string front;
  // Attempts counts the fruitless steps since the last tap or change of screen, while steps is
  // never reset, so it also ends a circle in which each tap seems to succeed.
  for (int attempts = 0, steps = 0;; ++steps) {
    AwaitTargets();
    if (session_.Front() != front) {
      attempts = 0;
      // A reward button may be worth tapping again when its screen comes back, so its count starts
      // over with each change of screen. The other counts stay, or the player would try the same
      // buttons forever.
      std::erase_if(tries_, [](const auto& each) { return Collects(each.first); });
    }
    front = session_.Front();
    if (steps == 3000) session_.GiveUp("the player keeps going in circles");
    if (session_.IsRunning()) Steer();
    else if (Act(mood)) attempts = 0;
    else if (front == "FrontUI") return;
    else Leave(attempts++);
  }
}

void SimulatedPlayer::AwaitTargets() {
  constexpr double timeout = 70;  // a request ends after a minute
  session_.Seconds(0.7);
  if (session_.Front() == "GameoverUI") session_.Seconds(1.5);  // the coins count up
  const auto isAsking = [](const ClaimButton* claim) { return claim->state() == ClaimState::Waiting; };
  const auto isWaiting = [&] {
    return session_.Targets().empty() ||
           std::ranges::any_of(UIScreenController::Instance().GetAllBelow<ClaimButton>(), isAsking);
  };
  // Waits while nothing can be tapped or a claim button still waits for its answer. A run ends the
  // wait at once, since Explore has to steer it.
  for (const double began = clock.realTime; !session_.IsRunning() && isWaiting(); session_.Seconds(0.2))
    if (clock.realTime > began + timeout) session_.GiveUp("a wait has no end");
}

bool SimulatedPlayer::Act(Mood mood) {
  const std::vector<Target> targets = session_.Targets();
  const Target* best = nullptr;
  int highest = 0;
  // Priority 0 never wins, and of equal priorities the first target does. PriorityOf isn't a mere
  // question: through WouldPay it may draw from chance and raise a count, so ask it once per
  // target and step.
  for (const Target& target : targets)
    if (const int priority = PriorityOf(target, mood); priority > highest) best = &target, highest = priority;
  const bool staysHere = highest > 1;
  // Scrolling comes before a target of priority 1 and before giving up on the screen, as more
  // targets may wait further down the list.
  if (!staysHere && mood != Mood::Hurried && ScrollOn()) return true;
  if (!best) return false;
  ++tries_[best->name];
  session_.Tap(*best);
  return true;
}

/// How much the player wants to tap this target. 0: not at all; 1: only if nothing else is left to do on this screen.
int SimulatedPlayer::PriorityOf(const Target& target, Mood mood) {
  const int tries = tries_[target.name];
  const Object& object = *target.object;
  if (target.name.starts_with("TutorialPanel")) return tries < 20 ? 6 : 0;  // the finger points at it
  // A claim button is decided here, before the words in its name are looked at. It may be tapped
  // up to 40 times, but only while it is ready.
  if (const ClaimButton* claim = object.GetAbove<ClaimButton>())
    return claim->state() == ClaimState::Ready && tries < 40 ? 5 : 0;
  if (IsIgnored(target) || LeadsOut(target)) return 0;
  if (object.GetBelow<PriceTag>()) return tries == 0 && WouldPay(target) ? 2 : 0;
  if (Collects(target.name)) return tries < 2 ? 4 : 0;
  if (mood == Mood::Hurried || (mood == Mood::Keen && CostsMoney(object))) return 0;
  const int priority = Mentions(target.name, {"dock", "footer", "tab", "plus"}) ? 1 : 3;
  if (HasNews(object) && tries < 2) return priority;
  // A keen player follows navigation only where a badge shows news, but tries other buttons once.
  // For example, an untried button without a badge gets 0 on FrontUI and 3 in a popup, unless its
  // name marks it as navigation. A curious player tries both.
  const bool isNavigation =
      session_.Front() == "FrontUI" || priority == 1 || Mentions(target.name, {"gameoverui/panel/foot", "list/view"});
  return tries == 0 && (mood == Mood::Curious || !isNavigation) ? priority : 0;
}

/// The player saves for runners and boards, and also buys upgrades that cost no more than these and, now and then,
/// anything else.
bool SimulatedPlayer::WouldPay(const Target& target) {
  const PriceTag& price = *target.object->GetBelow<PriceTag>();
  if (!price.affordable()) return false;
  if (price.currency() == Currency::CampaignTokens) return true;
  // If no runner or board is left to save for, CheapestItem returns INT_MAX as the price, and each
  // affordable upgrade passes.
  if (Mentions(target.name, {"tier"}) && price.amount() <= CheapestItem(price.currency()).price) return true;
  if (session_.chance.Below(40) == 0) return true;
  // The refusal counts as a try. PriorityOf asks only while the count is 0, so the one chance in
  // 40 is drawn once and not again in each step until it comes true.
  ++tries_[target.name];
  return false;
}

bool SimulatedPlayer::ScrollOn() {
  // At most eight drags per front screen, counted under a key of their own in tries_. The count
  // goes up only if a target lies in a scroll view, because && stops before it otherwise.
  for (const Target& target : session_.Targets())
    if (target.object->GetAbove<ScrollView>() && tries_[session_.Front() + "/scroll"]++ < 8) {
      session_.Drag(target.middle, target.middle + glm::vec2(0, 380));
      return true;
    }
  return false;
}

/// Taps whatever looks like a way out. If that doesn't help after a while, taps anything.
void SimulatedPlayer::Leave(int attempt) {
  if (attempt == 150) session_.GiveUp("there is no way out");
  std::vector<Target> targets = session_.Targets();
  // The random tap below must not hit the button that ends the game.
  std::erase_if(targets, EndsTheGame);
  // Searches from the end of the list, so the last way out is taken if there are several.
  const auto out = std::find_if(targets.rbegin(), targets.rend(), LeadsOut);
  // Attempts 0 to 2 tap the way out, 3 does nothing, and 4, 9, 14 and so on tap at random. The
  // idle attempts give the screen time to change.
  if (out != targets.rend() && attempt < 3) session_.Tap(*out);
  else if (attempt % 5 == 4 && !targets.empty()) session_.Tap(session_.chance.OneOf(targets));
}

void SimulatedPlayer::GoBackTo(const std::string& screen) {
  AwaitTargets();
  for (int attempts = 0; session_.Front() != screen; ++attempts) {
    if (attempts == 100) session_.GiveUp("no way leads back to " + screen);
    // The remainder repeats the cycle of three ways out, a pause and a random tap, and keeps Leave
    // from reaching its own limit of 150.
    Leave(attempts % 5);
    AwaitTargets();
  }
}

void SimulatedPlayer::Run() {
  if (!session_.Tap("FrontUI/goBtn")) session_.GiveUp("the play button can't be reached");
  // Explore returns as soon as the menu is in front with nothing left to do, so the run needs time
  // to begin first.
  session_.Seconds(2);
  // The screen after a run comes back each time. With the old counts its buttons would be left
  // alone from then on.
  std::erase_if(tries_, [](const auto& each) { return each.first.starts_with("GameoverUI"); });
  Explore(PlayerInfo::Instance().tutorialStep() < TutorialStep::AfterLookOverTheRankPop ? Mood::Curious : Mood::Keen);
}

/// Steers carefully for a while, and then not at all.
void SimulatedPlayer::Steer() {
  AutoPlayer player;
  // With a skill of 60 the careful part lasts between 30 and 90 seconds.
  const double began = clock.realTime, careful = skill * session_.chance.From(0.5f).UpTo(1.5f);
  while (session_.IsRunning()) {
    const double elapsed = clock.realTime - began;
    if (elapsed > careful + 600) session_.GiveUp("the run has no end");
    // The first step of the tutorial is played carefully however long it takes. Later the runner
    // is left alone, so that a crash can end the run.
    if (elapsed < careful || PlayerInfo::Instance().tutorialStep() == TutorialStep::Begin) player.Play();
    if (clock.frameCount % 1800 == 0 && session_.chance.Below(3) == 0) session_.Play("tap 360 640; tap 360 640");
    if (clock.frameCount % 120 == 0 && session_.chance.Below(8) == 0)  // these buttons are shown for a while
      session_.Tap(session_.chance.Below(2) == 0 ? "/headStart" : "/booster");
    session_.Frames();
  }
  secondsRun += clock.realTime - began;
}

void SimulatedPlayer::SkipAMission() {
  if (!session_.Tap("dock/tasksBtn")) return;
  AwaitTargets();
  session_.Tap("taToggles/tab0");
  AwaitTargets();
  // Prefers the video, and otherwise pays for the first mission that the player can afford. The
  // break keeps it to one.
  if (!session_.Tap("/video"))
    for (const Target& target : session_.Targets())
      if (const PriceTag* price = target.object->GetBelow<PriceTag>(); price && price->affordable()) {
        session_.Tap(target);
        break;
      }
  Explore(Mood::Hurried);
}

/// Tries each purchase twice, because the first try may fail without a fault: an advertisement that has only just
/// closed may swallow the tap, or the phone may have been put away.
void SimulatedPlayer::GoShopping() {
  std::string missed;
  for (std::size_t i = 0; i < Ledger::currencies.size(); ++i)
    while (PlayerInfo::Instance().tutorialStep() >= TutorialStep::AfterShopClick) {
      const ShopItem item = CheapestItem(Ledger::currencies[i]);
      // With nothing left to buy the price is INT_MAX, so an ordinary purse ends the loop here,
      // too.
      if (item.price > Ledger::PurseNow()[i]) break;
      session_.Tap(item.isBoard ? "dock/later/boardsBtn" : "dock/charactersBtn");
      AwaitTargets();
      if (session_.Front() == (item.isBoard ? "HelmScreen" : "CharacterScreen")) {
        session_.Play("center " + item.name + "; wait 0.5");
        for (const Target& target : session_.Targets())
          if (target.object->GetBelow<PriceTag>()) session_.Tap(target);
      }
      Explore(Mood::Hurried);
      // Another name means that the item is no longer the cheapest one on offer, so the purchase
      // went through and the next one follows.
      if (CheapestItem(Ledger::currencies[i]).name != item.name) continue;
      // The first failure stores the name and finds another one there, so the loop goes round
      // again. The second failure in a row finds the same name and is reported.
      if (std::exchange(missed, item.name) != item.name) continue;
      session_.ReportFault("the player can't buy " + item.name);
      break;
    }
}

}  // namespace play

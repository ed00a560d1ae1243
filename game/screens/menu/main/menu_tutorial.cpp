/*
 * Guides a new player through the main menu by the stored tutorialStep. Show starts Guide, which
 * reveals and locks the menu's parts, moves the step on if its task is already done, and lets the
 * finger point at the button for the current step. Losing focus hides the finger at some steps,
 * and OnGainFocus brings it back. PointAt keeps the target and offset that LateStep uses to follow
 * the button. Once the step is Over, tutorialRoot is destroyed, so the methods test it before they
 * point.
 */
#include "game/screens/menu/main/menu_tutorial.h"

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/controls/button.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/kit/padlock.h"

namespace play {

DEFINE(MenuTutorial)

namespace {

using Step = TutorialStep;

PlayerInfo& Player() { return PlayerInfo::Instance(); }
int CurrentStep() { return Player().tutorialStep(); }
void SetActive(const OptionalRef<Object>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

void MenuTutorial::Init() {
  // Comes first, because the loop below reads the flag that it may set.
  MarkCompleted();
  for (const Ref<Object>& each : completed) each->SetActive(Player().tutorialCompleted());
  if (CurrentStep() == Step::Over) Destroy(tutorialRoot);
}

void MenuTutorial::MarkCompleted() {
  // Steps are compared as ordered numbers, so a profile at any later step is marked, too.
  if (CurrentStep() >= Step::AfterShopClick) Player().tutorialCompleted.Set(true);
}

void MenuTutorial::Show() {
  MarkCompleted();
  // Hidden until PointAt shows it again, so a finger from the last visit doesn't linger at a step
  // without a target.
  SetActive(tutorialRoot, false);
  Start(Guide());
}

Routine MenuTutorial::Guide() {
  // Runs before the test of tutorialRoot, because the parts must be shown and unlocked even when
  // the introduction is over.
  ShowParts();
  if (!tutorialRoot || !MoveOn()) co_return;
  PointAtRanks();
  co_await NextFrame();  // by then the layout is arranged

  const UIPosScalesAndAtlas& poses = UIPosScalesAndAtlas::Instance();
  const bool canshow = Player().canshowfinger;
  TutorialController::DoNowTutorialStep(
      Step::Begin, [&] { PointAt(goTween, poses.mainScreenPlayFinger, goAnim); }, canshow);
  TutorialController::DoNowTutorialStep(
      Step::EndTutorial, [&] { PointAt(charTween, poses.mainScreenCharFinger, charAnim); }, canshow);
  TutorialController::DoNowTutorialStep(
      Step::AfterUnlockCharacterSkin, [&] { PointAt(chestTween, poses.mainScreenChestFinger, chestAnim); }, canshow);
  TutorialController::DoNowTutorialStep(
      Step::FirstTaskComplete, [&] { PointAt(taskTween, poses.mainScreenTaskFinger); }, canshow);
}

/// Before the first run, the menu has only the button that starts it.
void MenuTutorial::ShowParts() {
  const int step = CurrentStep();
  goTween->SetActive(step >= Step::Begin);
  // The list mixes Ref and OptionalRef, so the former are wrapped to give all its elements one
  // type.
  for (const OptionalRef<Object>& part : {OptionalRef<Object>(charTween), topUI, OptionalRef<Object>(chestTween),
                                          eventTween, OptionalRef<Object>(taskTween)})
    SetActive(part, step > Step::Begin);
  // Runs at each Show with either value, so the same calls that lock the buttons also unlock them
  // once the step is reached.
  Lock(taskTween, step < Step::AfterShopClick);
  Lock(eventTween, step < Step::AfterShopClick);
  Lock(eventsBtn, step < Step::AfterShopClick);
  if (step < Step::AfterShopClick) return;
  MarkCompleted();
  // Init has switched these by the flag as it was then. The step may have advanced since, so they
  // are switched on here as well.
  for (const Ref<Object>& each : completed) each->SetActive(true);
}

void MenuTutorial::Lock(const OptionalRef<Object>& part, bool locked) {
  if (!part) return;
  for (const Button* button : part->GetAllBelow<Button>(true)) SetPadlock(button->object(), locked);
}

/// Moves on to the next step if the player has already done what the current step asks for.
bool MenuTutorial::MoveOn() {
  // The step is read afresh in each call, and nothing happens unless it is `from`, so a step that
  // an earlier call has changed isn't overwritten by mistake.
  const auto move = [](int from, int to, bool done) {
    if (done && CurrentStep() == from) Player().tutorialStep.Set(to);
  };
  TutorialController::GoToTutorialStep(
      Step::AfterShopClick, Step::FirstTaskComplete, [] {}, Player().hasTaskCompleted());
  move(Step::OnlineReward, Step::FirstTaskComplete, Player().hasTaskCompleted());
  move(Step::BeforeSecondMission, Step::SecondMission, Player().hasTaskCompleted());
  constexpr int coinsForChest = 3000, levelForChest = 5;
  // With 3000 coins at level 5 and no normal chest opened, the step moves on. With 2999 coins, at
  // level 4 or after a first chest, it stays.
  move(Step::BeforeCoinChest, Step::CoinChest,
       Player().amountOfCoins() >= coinsForChest && Player().amountOfLevel() >= levelForChest &&
           Player().openNormalChestCount() == 0);
  // Tested after the moves, so that it sees their result. On false the root is being destroyed,
  // and callers must not point any more.
  if (CurrentStep() != Step::Over) return true;
  Destroy(tutorialRoot);
  return false;
}

// ---- focus

void MenuTutorial::OnGainFocus() {
  // canshowfinger is tested last, so the step moves on even while the finger may not be shown.
  if (!tutorialRoot || !MoveOn() || !Player().canshowfinger) return;
  const UIPosScalesAndAtlas& poses = UIPosScalesAndAtlas::Instance();
  if (CurrentStep() == Step::FirstTaskComplete || CurrentStep() == Step::SecondMission)
    PointAt(taskTween, poses.mainScreenTaskFinger);
  PointAtRanks();
  RefreshOnlineTutorail();
  if (CurrentStep() == Step::CoinChest) PointAt(chestTween, poses.mainScreenChestFinger, chestAnim);
}

void MenuTutorial::OnLooseFocus() {
  // OnGainFocus can point again at these steps, except at AfterLookOverTheRankPop, where the
  // finger stays hidden.
  TutorialController::DoActionIfInTheseSetp(
      {Step::FirstTaskComplete, Step::AfterLookOverTheTaskScreen, Step::AfterLookOverTheRankPop, Step::OnlineReward,
       Step::SecondMission, Step::CoinChest},
      [this] { SetActive(tutorialRoot, false); });
  if (CurrentStep() == Step::Over) Destroy(tutorialRoot);
}

void MenuTutorial::RefreshOnlineTutorail() {
  // While the column of buttons is folded, MenuSlider keeps its buttons far out of sight, so the
  // finger isn't aimed at one.
  const bool isInSight = Player().menuSliderShow();
  if (CurrentStep() == Step::OnlineReward && Player().canshowfinger && isInSight)
    PointAt(onlineBtn, UIPosScalesAndAtlas::Instance().mainScreenOnlineFinger);
}

// ---- the finger

void MenuTutorial::PointAtRanks() {
  const bool canshow = Player().canshowfinger && TutorialController::canshowrankpoptip() == 1;
  TutorialController::DoNowTutorialStep(
      Step::AfterLookOverTheTaskScreen,
      [this] { PointAt(rankBtn, UIPosScalesAndAtlas::Instance().mainScreenRankFinger); }, canshow);
}

void MenuTutorial::PointAt(const OptionalRef<Object>& target, const FingerPose& pose,
                           const OptionalRef<ClipPlayer>& attention) {
  // Without a target, the finger keeps whatever it pointed at before.
  if (!tutorialRoot || !finger || !target) return;
  tutorialRoot->SetActive(true);
  target_ = target.get();
  offset_ = pose.offset;
  finger->SetLocalAngles({0, 0, pose.angle});
  // Places the finger at once, so it isn't drawn at its old position in the frame in which it
  // appears.
  LateStep();
  if (attention) attention->Play();
}

/// The button at which the finger points may still move. After a run, the menu appears while the banner is leaving. The
/// screen may also change its shape.
void MenuTutorial::LateStep() {
  if (finger && target_) finger->SetPosition(target_->position() + FingerPose{offset_}.OffsetOn(object()));
}

}  // namespace play

/*
 * Fills and clears the panel that tells what the current UTC weekday brings. Show switches the
 * sections by runContext, starts the countdown and puts up the trial runner or board; Hide takes
 * the model down again. isShowing_ pairs the two, so a repeated call of either does nothing. Step
 * turns the board's holder and rebuilds the panel when its day ends. The buttons either close the
 * popup or leave for the screen of the runners or boards.
 */
#include "game/season/weekdays/activity_helper.h"

#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/run/run_context.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/screens/menu/characters/character_screen.h"
#include "game/screens/menu/main/menu_popups.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(ActivityHelper)

namespace {

using Key = LanguageKey;

/// Index 0 is Sunday.
constexpr Key weekdays[] = {Key::UI_POPUP_ACTIVITY_SUNDAY,   Key::UI_POPUP_ACTIVITY_MONDAY,
                            Key::UI_POPUP_ACTIVITY_TUESDAY,  Key::UI_POPUP_ACTIVITY_WEDNESDAY,
                            Key::UI_POPUP_ACTIVITY_THURSDAY, Key::UI_POPUP_ACTIVITY_FRIDAY,
                            Key::UI_POPUP_ACTIVITY_SATURDAY};

}  // namespace

void ActivityHelper::Show() {
  if (std::exchange(isShowing_, true)) return;
  NewDay::Check();  // the popup may have waited behind another one until after midnight
  if (greets) MenuPopups::ShowActivityDailyPopup.Set(2);
  using enum DayActivity;
  mondayGo->SetActive(runContext->DayBrings(TrialRunner));
  tuesdayGo->SetActive(runContext->DayBrings(SuperChests));
  wednesdayGo->SetActive(runContext->DayBrings(TrialBoard));
  weekendGo->SetActive(runContext->DayBrings(WeeklyPickups));
  day->SetKey(ToString(weekdays[runContext->dayOfWeek]));
  // The weekday's name is shown only while the player's own calendar agrees with UTC. At 03:00 on
  // a Tuesday in a zone nine hours ahead, it is still Monday in UTC, so the name is hidden.
  day->object().SetActive(clock.local().weekDay() == runContext->dayOfWeek);  // the activity follows UTC
  end_ = clock.utc().nextMidnight();
  countdown->RunUntil(end_);
  if (runContext->DayBrings(TrialRunner)) ShowTrialRunner();
  if (runContext->DayBrings(TrialBoard)) ShowTrialBoard();
}

void ActivityHelper::ShowTrialRunner() {
  constexpr auto& runners = RunContext::characterTypes;
  // Only the stored runner gets the bonus, and a new player has none stored yet.
  PlayerInfo& player = PlayerInfo::Instance();
  // The remainder wraps an index past the list's end, and the line below reads the index that was
  // stored here.
  player.SetCharacterOrHelmetIndex(player.characterOrHelmetIndex() % static_cast<int>(runners.size()));
  const CharacterType type = runners[static_cast<std::size_t>(player.characterOrHelmetIndex())];

  const Characters::Model& runner = Characters::characterData().at(type);
  scoreLbl->SetText("+" + ToString(runner.ScoreMultiple(type)));
  title_Monday->SetText(Strings::Get(runner.name) + Strings::Get(Key::UI_POPUP_ACTIVITY_SCORE_MULTIPLE_TITLE1));
  descripe_Monday->SetText(
      Format(Strings::Get(Key::UI_POPUP_ACTIVITY_SCORE_MULTIPLE_TITLE2), RunContext::trialRunnerBonus));
  if (UIModelController* models = UIModelController::Instance()) {
    if (greets) models->SeasonRoleModel(type, 0);
    else models->ActivateTrialRoleModel(type, 0);
  }
}

void ActivityHelper::ShowTrialBoard() {
  const HelmType board = HelmetManager::TrialBoard();
  board_ = HelmetModelPreviewFactory::ShowWithoutRider(board, *helmetParent);
  if (const char* icon = HelmScreen::AbilityIcon(board)) skillSpr->SetSprite(icon);
}

void ActivityHelper::Step() {
  // Hide has to come first, because Show returns at once while isShowing_ is true. Show then
  // checks for the new day and moves end_ to the next midnight, so this runs once for each day.
  if (isShowing_ && clock.utc() >= end_) {
    Hide();
    Show();
  }
  constexpr float degreesEachSecond = 30;
  // Scaled by the frame's time, so the speed doesn't depend on the frame rate: 30 degrees a second
  // make a full turn in 12 seconds.
  helmetParent->SetLocalRotation(Euler({0, degreesEachSecond * clock.realFrameTime, 0}) *
                                 helmetParent->localRotation());
}

void ActivityHelper::Hide() {
  if (!std::exchange(isShowing_, false)) return;
  // ShowTrialBoard is what sets board_. A runner's model is held by UIModelController instead, and
  // has to be cleared there.
  if (board_) Destroy(board_);
  else if (UIModelController* models = UIModelController::Instance()) models->ClearTutorialPopup();
}

void ActivityHelper::SetCovered(bool covered) {
  // Covering only switches the object and the models off and on. isShowing_ stays true, so the
  // panel comes back without another Show.
  if (!isShowing_) return;
  object().SetActive(!covered);
  if (UIModelController* models = UIModelController::Instance()) models->ActivateTutorialPopup(!covered);
}

// ---- the buttons

void ActivityHelper::OnCharacterClick() {
  *CharacterScreen::forceCenterOnCurrentlyActivityCharacter = true;
  LeaveFor("CharacterScreen");
}

void ActivityHelper::OnHelmetClick() {
  *HelmScreen::forceCenterOnForceSelectedHelmet = true;
  LeaveFor("HelmScreen");
}

void ActivityHelper::OnContinueClick() { GetAbove<UIBaseScreen>()->Close(); }

// The click handlers set their screen's centring flag before they call this, because the screen is
// pushed here. The popup is closed before that push.
void ActivityHelper::LeaveFor(const char* screen) {
  if (greets) PlayerInfo::Instance().showActivityOpen = true;  // or the daily rewards would open first
  UIScreenController::Instance().ClosePopup();
  UIScreenController::Instance().PushScreen(screen);
}

}  // namespace play

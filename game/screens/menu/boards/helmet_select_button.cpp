/*
 * Turns ownership, unlock type and player level into the button's state, and carries out choosing,
 * buying and trying a board. UpdateSelectState is the common path: it stores the board in type_,
 * which Buy and the trial code rely on, and both a choice and a finished purchase come back
 * through it. The trial depends on declinesTrial_ here and onTryingHelmet in the profile, which
 * UpdateTryButton keeps in step.
 */
#include "game/screens/menu/boards/helmet_select_button.h"

#include "engine/core/fields.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/run_context.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

DEFINE(HelmetSelectButton)

namespace {

PlayerInfo& Player() { return PlayerInfo::Instance(); }

bool IsTrialDay() { return runContext->DayBrings(DayActivity::TrialBoard); }

/// Only after the day's activity has been announced.
bool CanBeTried(HelmType type) {
  return IsTrialDay() && PlayerInfo::HadShowActivityPopup.IsSet() && type == HelmetManager::TrialBoard() &&
         !HelmetManager::isHelmetUnlocked(type);
}

ButtonStates StateOf(HelmType type, const Helmets::Helm& board) {
  // Ownership comes first, so the unlock type matters only for a board that is still locked.
  if (HelmetManager::isHelmetUnlocked(type))
    return type == HelmetManager::CurrentlyEquippedHelmet() ? ButtonStates::select : ButtonStates::unselect;
  switch (board.unlockType) {
    case HelmUnlockType::collect: return ButtonStates::collect;
    case HelmUnlockType::pay: return ButtonStates::pay;
    case HelmUnlockType::sign: return ButtonStates::sign;
    case HelmUnlockType::battlepass: return ButtonStates::battlepass;
    case HelmUnlockType::superRunner: return ButtonStates::superRunner;
    // Any other unlock type is sold by level: for a board of level 5, a player at level 4 gets
    // `level`, and one at level 5 gets `buy`.
    default: return Player().amountOfLevel() < board.level ? ButtonStates::level : ButtonStates::buy;
  }
}

}  // namespace

void HelmetSelectButton::UpdateSelectState(HelmType type) {
  type_ = type;
  HelmetManager::ChangedDisplayedHelmet(type);
  UpdateTryButton();
  const Helmets::Helm& board = Helmets::helmData().at(type);
  Show({.state = StateOf(type, board),
        .price = PriceOf(type),
        .level = board.level,
        .inBundle = true,
        .passTier = 20,
        .timeLimited = board.hasOnlineSettings && !HelmetManager::isHelmetUnlocked(type)});
}

// ---- choosing and trying out

void HelmetSelectButton::OnSelected(HelmType type) {
  Player().currentHelmet.Set(type);
  Player().onTryingHelmet.Set(false);
  // Remembered for later looks at the trial board; without it, UpdateTryButton would set
  // onTryingHelmet to true again.
  declinesTrial_ = true;
  UpdateSelectState(type);
  (*HelmetManager::OnDisplayedHelmetChange)();
  // Comes after the change of currentHelmet, because PrepareHelmet asks for whichever board is
  // equipped when it is called.
  HelmetModelPreviewFactory::PrepareHelmet();
}

void HelmetSelectButton::OnTryClick() {
  declinesTrial_ = false;
  UpdateTryButton();
  (*HelmetManager::OnDisplayedHelmetChange)();
}

/// Looking at the board starts its trial, unless the player has chosen another board.
void HelmetSelectButton::UpdateTryButton() {
  if (!IsTrialDay()) {
    declinesTrial_ = false;
    Player().onTryingHelmet.Set(false);
  }
  // Written only while the shown board can be tried, so browsing other boards on a trial day
  // leaves a running trial as it is.
  if (CanBeTried(type_)) Player().onTryingHelmet.Set(!declinesTrial_);
  trying->SetActive(CanBeTried(type_) && !declinesTrial_);
  canTry->SetActive(CanBeTried(type_) && declinesTrial_);
}

LanguageKey HelmetSelectButton::ChoiceText(bool chosen) const {
  return chosen ? LanguageKey::HOVERBOARD_SELCTECT_BUTTON_SELECTED : LanguageKey::HOVERBOARD_SELCTECT_BUTTON_SELECT;
}

void HelmetSelectButton::Explain() {
  UISliderInController::OnErrorMessage(Strings::Get(LanguageKey::UI_TOP_TIP_HAD_SELECT));
}

// ---- buying

void HelmetSelectButton::Buy() { PurchaseHandler::PurchaseHelmetTheme(type_, *this); }

// A purchase only redraws the state; the new board is not made the current one here.
void HelmetSelectButton::PurchaseSuccessful() { UpdateSelectState(type_); }

}  // namespace play

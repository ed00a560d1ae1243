/*
 * Handles a click in a tutorial popup. With Ok, the button first opens the screen or queues the
 * popup that belongs to tutorialType, and for helmets it also adds free ones to the player's
 * stock. The popup is then closed, whichever action the button has.
 */
#include "game/reserve/tutorial_button.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/profile/player_info.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(TutorialButton)

void TutorialButton::OnClick() {
  if (buttonAction == TutorialButtonAction::Ok) OpenFeature();
  // Comes after OpenFeature, so a popup for the feature is already queued when this one closes.
  UIScreenController::Instance().ClosePopup();
}

void TutorialButton::OpenFeature() const {
  UIScreenController& screens = UIScreenController::Instance();
  switch (tutorialType) {
    case TutorialPopupType::Tasks1:
    case TutorialPopupType::Tasks2:
    case TutorialPopupType::ChangeLogEndGame: return screens.QueuePopup("Task_popup");
    case TutorialPopupType::Facebook:
    case TutorialPopupType::CollectFromFriends: return screens.PushScreen("FriendsUI");
    case TutorialPopupType::Helmets:
      screens.QueuePopup("HelmetPopup");
      return PlayerInfo::Instance().IncreaseUpgradeAmount(PropType::helmet, NUMBER_OF_FREE_HOVERBOARDS);
    case TutorialPopupType::ChangeLog: return;
    case TutorialPopupType::_notSet: return LogError("tutorialType was not defined in " + object().name);
  }
}

}  // namespace play

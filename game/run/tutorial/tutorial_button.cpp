/*
 * Handles the buttons of the explaining popups. A click on an Ok button first goes through LeadOn,
 * which picks the next popup or screen by tutorialType; a Cancel button skips that. Either way,
 * the click then closes the popup.
 */
#include "engine/core/enumeration.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/profile/player_info.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

ENUMERATION(TutorialButtonAction, Ok = 0, Cancel)
ENUMERATION(TutorialPopupType, _notSet = 0, Tasks1, Tasks2, Facebook, CollectFromFriends, Helmets, ChangeLog, ChangeLogEndGame)

/// A button of a popup that explains something: it leads to what was explained, and closes the popup.
class TutorialButton : public Component {
 public:
  COMPONENT(TutorialButton, buttonAction, tutorialType)
  ACTIONS(TutorialButton, OnClick)
  TutorialButtonAction buttonAction = TutorialButtonAction::Ok;
  TutorialPopupType tutorialType = TutorialPopupType::_notSet;

  void OnClick() {
    if (buttonAction == TutorialButtonAction::Ok) LeadOn();
    // Comes after LeadOn, so the next popup is already in the queue when this one closes.
    UIScreenController::Instance().ClosePopup();
  }

 private:
  static constexpr int NUMBER_OF_FREE_HOVERBOARDS = 3;

  void LeadOn() const {
    UIScreenController& screens = UIScreenController::Instance();
    switch (tutorialType) {
      case TutorialPopupType::Tasks1:
      case TutorialPopupType::Tasks2:
      case TutorialPopupType::ChangeLogEndGame: return screens.QueuePopup("Task_popup");
      case TutorialPopupType::Facebook:
      case TutorialPopupType::CollectFromFriends: return screens.PushScreen("FriendsUI");
      case TutorialPopupType::Helmets:
        screens.QueuePopup("HelmetPopup");
        // The gift belongs to the Ok button: a player who cancels this popup does not get the
        // boards from here.
        return PlayerInfo::Instance().IncreaseUpgradeAmount(PropType::helmet, NUMBER_OF_FREE_HOVERBOARDS);
      // Has nothing to lead to, so Ok only closes the popup, as Cancel does.
      case TutorialPopupType::ChangeLog: return;
      case TutorialPopupType::_notSet: return LogError("tutorialType was not defined in " + object().name);
    }
  }
};
DEFINE(TutorialButton)

}  // namespace play

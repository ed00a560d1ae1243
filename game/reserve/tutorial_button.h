#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(TutorialButtonAction, Ok = 0, Cancel)
ENUMERATION(TutorialPopupType,
  _notSet = 0, Tasks1, Tasks2, Facebook, CollectFromFriends, Helmets, ChangeLog, ChangeLogEndGame)

/// A button of a popup that explains a feature. It opens that feature, and closes the popup.
class TutorialButton : public Component {
 public:
  COMPONENT(TutorialButton, buttonAction, tutorialType)
  ACTIONS(TutorialButton, OnClick)
  TutorialButtonAction buttonAction = TutorialButtonAction::Ok;
  TutorialPopupType tutorialType = TutorialPopupType::_notSet;
  static constexpr int NUMBER_OF_FREE_HOVERBOARDS = 3;

  void OnClick();

 private:
  void OpenFeature() const;
};

}  // namespace play

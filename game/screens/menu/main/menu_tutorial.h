#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
struct FingerPose;

/// Shows a new player the parts of the main menu one after another, and points at the button to tap next.
class MenuTutorial : public Component {
 public:
  COMPONENT(MenuTutorial, tutorialRoot, finger, goTween, charTween, chestTween, taskTween, eventTween, eventsBtn, topUI,
            rankBtn, onlineBtn, completed, goAnim, charAnim, chestAnim)
  OptionalRef<Object> tutorialRoot;  // holds the finger; destroyed when there is nothing left to show
  OptionalRef<Object> finger;
  Ref<Object> goTween, charTween, chestTween, taskTween;  // the buttons play, characters, shop and missions
  OptionalRef<Object> eventTween, eventsBtn, topUI, rankBtn, onlineBtn;
  std::vector<Ref<Object>> completed;  // everything that appears when the introduction has unlocked the menu
  OptionalRef<ClipPlayer> goAnim, charAnim, chestAnim;  // call attention to their buttons

  void Init();
  void Show();  // when the menu is shown
  void OnGainFocus();
  void OnLooseFocus();
  void RefreshOnlineTutorail();  // points at the reward for time online, if that is the current step

  void LateStep() override;

 private:
  Routine Guide();
  void ShowParts();
  void Lock(const OptionalRef<Object>& part, bool locked);
  bool MoveOn();  // returns false if the introduction is over
  void MarkCompleted();
  void PointAtRanks();
  void PointAt(const OptionalRef<Object>& target, const FingerPose& pose,
               const OptionalRef<ClipPlayer>& attention = {});
  Ref<Object> target_;   // the button at which the finger points
  glm::vec3 offset_{0};  // in units
};

}  // namespace play

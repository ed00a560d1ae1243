#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
struct FingerPlace;

/// Shows a new player one part of the main menu after the other, and points at what he should press next.
class MenuTutorial : public Component {
 public:
  COMPONENT(MenuTutorial, tutorialRoot, finger, goTween, charTween, chestTween, taskTween, eventTween, eventsBtn, topUI,
            rankBtn, onlineBtn, completed, goAnim, charAnim, chestAnim)
  OptionalRef<Object> tutorialRoot;  // holds the finger; gone when there is nothing left to show
  OptionalRef<Object> finger;
  Ref<Object> goTween, charTween, chestTween, taskTween;  // to play, to the characters, the shop, the missions
  OptionalRef<Object> eventTween, eventsBtn, topUI, rankBtn, onlineBtn;
  std::vector<Ref<Object>> completed;                   // all that is left for the end
  OptionalRef<ClipPlayer> goAnim, charAnim, chestAnim;  // call attention to their buttons

  void Init();
  void Show();  // with the menu
  void OnGainFocus();
  void OnLooseFocus();
  void RefreshOnlineTutorail();  // while the reward for being here can be collected

  void LateStep() override;

 private:
  Routine Lead();
  void ShowParts();
  void Lock(const OptionalRef<Object>& part, bool locked);
  bool MoveOn();  // false: all is shown
  void MarkCompleted();
  void PointAtRanks();
  void PointAt(const OptionalRef<Object>& target, const FingerPlace& place,
               const OptionalRef<ClipPlayer>& attention = {});
  Ref<Object> target_;   // that the finger points at
  glm::vec3 offset_{0};  // in units
};

}  // namespace play

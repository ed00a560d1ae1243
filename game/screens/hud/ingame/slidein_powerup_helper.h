#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/prop_type.h"

namespace play {

class SlideinPowerupButton;

/// Offers the head start and the score booster in the first seconds of a run, and again after a revive. A finger points
/// at a boost that the player has never used; if there are two, the other one's turn comes in a later run. After the
/// first use, a boost's button also appears when the player has none, and leads to a purchase.
class SlideinPowerupHelper : public Component {
 public:
  COMPONENT(SlideinPowerupHelper, powerupButtons, types, finger, showDuration)
  std::vector<Ref<SlideinPowerupButton>> powerupButtons;
  std::vector<PropType> types;  // one for each button
  Ref<Object> finger;
  float showDuration = 5;  // seconds of the run

  void ShowPowerups();
  void HidePowerups(bool instant);
  void SlideinPowerupClicked(std::size_t index);
  bool IsTeaching() const;  // the finger points at a boost, or is about to
  static Event<>& OnScoreBoostActivated() { return *boosted_; }

  void Created() override;
  void Step() override;

 private:
  void PointAt(std::size_t index);
  void Withdraw(PropType type);
  void OnGameEnded() { HidePowerups(false); }
  void OnPopupShown(const std::string& popupName);

  static inline Global<Event<>> boosted_;
  float timeLeft_ = 0;
  PropType typeInTutorial_ = PropType::_notset;  // the boost at which the finger points
};

}  // namespace play

#pragma once

#include <vector>

#include "game/progression/levels/experience.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class ExperienceBar;
class Fly;
class FlyHelper;
class Label;
class Particles;
class PrizeCard;

/// The popup "GetFreeRewardPopup" is opened with a Grant. It shows the rewards, and lets them fly to the counters when
/// the player taps. It pays nothing: FreeRewardManager has already paid, and reports the rewards afterwards.
class GetFreeRewardPopup : public UIBaseScreen {
 public:
  COMPONENT(GetFreeRewardPopup, hideGo, items, tokensAreFor, flyHelper, bgPs, fly, topLeft, pitch, fly_duration)
  ACTIONS(GetFreeRewardPopup, GetBtnOnClick)
  Ref<Object> hideGo;                     // everything that disappears at the tap, including the button
  std::vector<Ref<PrizeCard>> items;      // in the order of the Grant
  Ref<Label> tokensAreFor;                // if the only reward is tokens, says how many more the runner costs
  std::vector<Ref<FlyHelper>> flyHelper;  // one for each item
  Ref<Particles> bgPs;
  Ref<Fly> fly;                // flying experience
  Ref<ExperienceBar> topLeft;  // shown below the cards if the first reward is experience
  glm::vec2 pitch{224, 292};   // the distance from card to card, with room for a name below each
  float fly_duration = 1;      // seconds

  void GetBtnOnClick();

  void Init() override;
  void Show() override;

 private:
  void ShowCards();
  void ShowCounters();
  Routine FlyExp();
  Routine CountUp(int points);
  Routine FlyReward(std::size_t slot);

  Ref<CoinBoxSizer> coinBox_;
  Experience before_;  // the player's experience before the grant
};

}  // namespace play

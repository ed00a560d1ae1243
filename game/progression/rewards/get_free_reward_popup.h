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

/// "GetFreeRewardPopup" shows the Grant that it is opened with, and lets it fly to the counters. It pays nothing:
/// FreeRewardManager has paid before, and reports the grant when the popup has closed.
class GetFreeRewardPopup : public UIBaseScreen {
 public:
  COMPONENT(GetFreeRewardPopup, hideGo, items, tokensAreFor, flyHelper, bgPs, fly, topLeft, pitch, fly_duration)
  ACTIONS(GetFreeRewardPopup, GetBtnOnClick)
  Ref<Object> hideGo;                     // all that goes at the tap, the button too
  std::vector<Ref<PrizeCard>> items;      // in the order of the grant
  Ref<Label> tokensAreFor;                // below a single reward of tokens: how many more bring their runner
  std::vector<Ref<FlyHelper>> flyHelper;  // one for each
  Ref<Particles> bgPs;
  Ref<Fly> fly;                // of experience
  Ref<ExperienceBar> topLeft;  // below the cards, when the first reward is experience
  glm::vec2 pitch{224, 292};   // from card to card, with room for a name below each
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

  Ref<CoinBoxSizer> topRight_;
  Experience before_;  // the grant
};

}  // namespace play

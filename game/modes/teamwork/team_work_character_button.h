#pragma once

#include "engine/core/component.h"

namespace play {

class CheckRewardVideo;
class Countdown;
class Label;
class PriceTag;

/// What the player can do with the highlighted runner of the team: run, skip his rest, buy him, or not yet.
class TeamWorkCharacterButton : public Component {
 public:
  COMPONENT(TeamWorkCharacterButton, playobj, cdobj, buyobj, lockLvobj, lockSkinobj, ready, cdtime, skipPrice,
            freeViewGo, lockedLvFeedback, lockedThemeFeedback)
  ACTIONS(TeamWorkCharacterButton, OnClickPlay, OnSkipCdUseKeys, OnFreeViewClick, OnClickBuy, OnCLickLV,
          OnClickLockSkin, OnRested)
  Ref<Object> playobj, cdobj;  // the five faces; one is shown
  Ref<PriceTag> buyobj;
  Ref<Object> lockLvobj, lockSkinobj;
  Ref<Object> ready;      // the line above the faces: that he is ready, or …
  Ref<Countdown> cdtime;  // … what is left of the rest
  Ref<PriceTag> skipPrice;
  Ref<CheckRewardVideo> freeViewGo;
  Ref<Label> lockedLvFeedback, lockedThemeFeedback;

  void freshButton();

  void OnClickPlay();
  void OnSkipCdUseKeys();
  void OnFreeViewClick();
  void OnClickBuy();
  void OnCLickLV();
  void OnClickLockSkin();
  void OnRested();

 private:
  bool Rests();
  void reward();
};

}  // namespace play

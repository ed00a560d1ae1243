#pragma once

#include "engine/core/component.h"

namespace play {

class CheckRewardVideo;
class Countdown;
class Label;
class PriceTag;

/// The button for the highlighted runner of the team. It starts a run, skips the runner's rest, sells the runner, or
/// says why the runner can't be bought yet.
class TeamWorkCharacterButton : public Component {
 public:
  COMPONENT(TeamWorkCharacterButton, playobj, cdobj, buyobj, lockLvobj, lockSkinobj, ready, cdtime, skipPrice,
            freeViewGo, lockedLvFeedback, lockedThemeFeedback)
  ACTIONS(TeamWorkCharacterButton, OnClickPlay, OnSkipCdUseKeys, OnFreeViewClick, OnClickBuy, OnCLickLV,
          OnClickLockSkin, OnRested)
  Ref<Object> playobj, cdobj;  // one of these or of the next three objects is shown
  Ref<PriceTag> buyobj;
  Ref<Object> lockLvobj, lockSkinobj;
  Ref<Object> ready;      // the line above them says that the runner is ready
  Ref<Countdown> cdtime;  // … or how long the runner still has to rest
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
  bool IsResting();  // if the rest has ended, also updates the screen
  void SkipRest();
};

}  // namespace play

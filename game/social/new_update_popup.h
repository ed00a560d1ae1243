#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Label;

/// Offers a new version of the game, or thanks for having fetched it. The update's rewards aren't built yet.
class NewUpdatePopup : public UIBaseScreen {
 public:
  COMPONENT(NewUpdatePopup, titleLbl, contentLbl, updateGo, getRewardGo)
  ACTIONS(NewUpdatePopup, GetApp)
  Ref<Label> titleLbl, contentLbl;
  Ref<Object> updateGo, getRewardGo;

  static inline Global<bool> ShowUpdate;  // it offers the new version; else it rewards having it

  void Show() override;
  void GetApp();  // the game's page in the store
};

}  // namespace play

#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Picture;

/// Announces once to which city the next portals lead.
class UnlockNewScreenPopup : public UIBaseScreen {
 public:
  COMPONENT(UnlockNewScreenPopup, titleLbl, tipLbl, contentLbl, cityTexture)
  Ref<Label> titleLbl, tipLbl, contentLbl;
  Ref<Picture> cityTexture;

  void Enabled() override;
  void Show() override;

 private:
  Routine Leave();
};

}  // namespace play

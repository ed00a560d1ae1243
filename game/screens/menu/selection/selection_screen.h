#pragma once

#include "engine/sound/sound_clip.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/quality.h"
#include "game/screens/menu/selection/model_carousel.h"
#include "game/ui/ui_base_screen.h"

namespace play {

enum class LanguageKey : int;

/// What the screens of characters and of boards share (Prefabs/SelectionScreen): a row of models, of which the centred
/// one is shown large, with its name and rank on a ticket.
class SelectionScreen : public UIBaseScreen {
 public:
  COMPONENT(SelectionScreen, row, ticket, nameLabel, qualityIcon, selectSound)
  Ref<ModelCarousel> row;
  Ref<Sprite> ticket;
  Ref<Label> nameLabel;
  Ref<Sprite> qualityIcon;
  Asset<SoundClip> selectSound;

  void Init() override;
  void Show() override;
  void Hide() override;
  void Step() override;

 protected:
  virtual void ShowCentered(int /*index*/) {}  // another cell has come to the middle
  virtual void TapCentered() {}
  virtual void Refresh() {}  // ticket and button, from the profile
  virtual void RefreshMarks() {}
  virtual void Uncovered() {}  // the last popup has gone

  void CenterOn(int index);  // without a call of ShowCentered
  void ShowName(LanguageKey name, Quality quality);
  void FitTicket(int skillLines);  // it is as high as what stands on it
  bool covered() const { return covered_; }
  void ProfileChanged() { stale_ = true; }

 private:
  template <class Type> void ProfileChangedFor(Type) { stale_ = true; }

  int shownCell_ = -1;
  bool covered_ = false;
  bool stale_ = false;  // a purchase or grant may be half done when it is announced, so the next Step refreshes
};

}  // namespace play

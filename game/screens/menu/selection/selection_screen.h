#pragma once

#include "engine/sound/sound_clip.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/quality.h"
#include "game/screens/menu/selection/model_carousel.h"
#include "game/ui/ui_base_screen.h"

namespace play {

enum class LanguageKey : int;

/// The base class of the character screen and the board screen (Prefabs/SelectionScreen): a row of models. The centred
/// one is also shown large, with its name and quality on a ticket.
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
  virtual void OnCenteredTapped() {}           // a tap on the cell in the middle
  virtual void Refresh() {}                    // updates the ticket and the button from the profile
  virtual void RefreshMarks() {}
  virtual void OnUncovered() {}  // the last popup has gone

  void CenterOn(int index);  // doesn't call ShowCentered
  void ShowName(LanguageKey name, Quality quality);
  void FitTicket(int skillLines);  // makes the ticket as high as its content
  bool covered() const { return covered_; }
  void RequestRefresh() { stale_ = true; }  // for the next Step

 private:
  template <class Type> void RequestRefreshFor(Type) { stale_ = true; }

  int shownCell_ = -1;
  bool covered_ = false;
  bool stale_ = false;  // a purchase or grant may be half done when it is announced, so the next Step refreshes
};

}  // namespace play

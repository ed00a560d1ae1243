/*
 * Keeps a selection screen's details in step with its row of models. Profile events only set a
 * flag; Step compares the row's centred cell with the last one shown, reports a change through
 * ShowCentered, and then refreshes once, however many events came in between. The derived class
 * supplies what is shown through the virtual methods.
 */
#include "game/screens/menu/selection/selection_screen.h"

#include "engine/content/styles.h"
#include "engine/core/fields.h"
#include "game/data/language_key.h"
#include "game/profile/player_info.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(SelectionScreen)

namespace {

UIScreenController& Screens() { return UIScreenController::Instance(); }

void ClearLargeFigure() {
  if (UIModelController* models = UIModelController::Instance()) models->ClearModels();
}

}  // namespace

void SelectionScreen::Init() {
  UIBaseScreen::Init();
  InitializeCoinbox(true, true, true, true);
  row->centeredTapped.Add(this, &SelectionScreen::OnCenteredTapped);
  PlayerInfo& player = PlayerInfo::Instance();
  player.onLevelChanged.Add(this, &SelectionScreen::RequestRefresh);  // raised even when another runner is selected
  // These events carry the item's type, which RequestRefreshFor ignores: whichever item changed,
  // the same full refresh follows.
  player.OnSymbolCollected.Add(this, &SelectionScreen::RequestRefreshFor<CharacterType>);
  player.OnCharacterOutfitUnlocked.Add(this, &SelectionScreen::RequestRefreshFor<CharacterType>);
  player.OnHelmUnlocked.Add(this, &SelectionScreen::RequestRefreshFor<HelmType>);
}

void SelectionScreen::Show() {
  UIBaseScreen::Show();
  PlayerInfo::Instance().showActivityOpen = false;
  AdStrategy::CloseBanner();
  ClearLargeFigure();
  // If a popup is already open, the next Step therefore sees a change and refreshes.
  covered_ = false;
}

void SelectionScreen::Hide() {
  row->Clear();
  // When the player goes back to the other selection screen, that screen is shown before this one is hidden.
  const auto* top = Screens().GetScreen<SelectionScreen>(Screens().GetTopScreenName());
  // A null `top` means that no selection screen is on top. If the other one is, the large figure
  // is now its own and must stay.
  if (!top || top == this) ClearLargeFigure();
  UIBaseScreen::Hide();
}

void SelectionScreen::Step() {
  // Leaves stale_ as it is, so a request made while the row is empty is served once it has cells.
  if (row->count() == 0 || isClosing()) return;
  const bool covered = Screens().isShowingPopup() && !ScreenTraits::Of(Screens().GetCurrentPopupName()).lightDismiss;
  if (covered != covered_) {
    covered_ = covered;
    stale_ = true;
    if (!covered) OnUncovered();
  }
  // While no cell is centred (-1), the last one stays on show.
  if (const int cell = row->centered(); cell >= 0 && cell != shownCell_) {
    shownCell_ = cell;
    ShowCentered(cell);
  }
  // Cleared before the refresh, so a request made during Refresh survives for the next Step.
  if (!std::exchange(stale_, false)) return;
  Refresh();
  RefreshMarks();
}

void SelectionScreen::CenterOn(int index) {
  row->CenterOn(index);
  // Step now finds no change for this cell, so the caller has to show its details itself.
  shownCell_ = index;
}

void SelectionScreen::FitTicket(int skillLines) {
  constexpr int baseHeight = 368, lineHeight = 76;
  // With two skill lines, the height is 368 + 2 * 76 = 520.
  ticket->SetHeight(baseHeight + lineHeight * skillLines);
}

void SelectionScreen::ShowName(LanguageKey name, Quality quality) {
  nameLabel->SetKey(ToString(name));
  qualityIcon->SetSprite(quality == Quality::None ? "" : ToString(quality));
  if (quality != Quality::None) ApplyStyle(*nameLabel, ToString(quality));
}

}  // namespace play

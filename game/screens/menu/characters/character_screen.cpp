/*
 * Runs the screen on which characters are browsed, dressed and chosen. Show subscribes to the
 * manager's events, builds the row and centres it on the requested character. From then on,
 * changes go through ChangeCurrentCharacterShow, which writes Manager::shown, and Refresh redraws
 * texts and buttons from that value. The row's figures get their outfits later, from the Dress
 * routine. Other screens steer this one through globals that Show and Step use up, and teaches_
 * tells whether the introduction's finger is in play.
 */
#include "game/screens/menu/characters/character_screen.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/models/character_model_sample.h"
#include "game/presentation/models/character_model_sample_factory.h"
#include "game/profile/player_info.h"
#include "game/progression/notifications_observer.h"
#include "game/run/run_context.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/bonds/unlock_bond_system_button.h"
#include "game/screens/menu/characters/character_screen_select_button.h"
#include "game/screens/menu/characters/ui_character_theme_shifter.h"
#include "game/screens/menu/selection/model_carousel.h"
#include "game/startup/addressable_action_dispatcher.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/overlay_index.h"

namespace play {

DEFINE(CharacterScreen)

namespace {

using Manager = CharacterScreenManager;

PlayerInfo& Player() { return PlayerInfo::Instance(); }
UIScreenController& Screens() { return UIScreenController::Instance(); }

CharacterType CharacterAt(int index) { return Characters::characterOrder()[static_cast<std::size_t>(index)]; }
int IndexOf(CharacterType type) {  // for a character without a cell: the number of cells
  const std::vector<CharacterType>& all = Characters::characterOrder();
  return static_cast<int>(std::ranges::find(all, type) - all.begin());
}
DressedCharacter AsLastWorn(CharacterType type) { return {type, Manager::GetLastSelectedThemeForCharacterType(type)}; }

// Requests are ranked: bondtype beats the character of the day, which beats the current character.
// Reading clears both, even when the featured index is out of range or bondtype wins, so nothing
// is left over for the next opening. A requested character appears in outfit 0.
DressedCharacter TakeRequestedCharacter() {
  DressedCharacter first = DressedCharacter::Current();
  // A negative index would become a huge unsigned number, which the size check below rejects as
  // well.
  const auto featured = static_cast<std::size_t>(Player().characterOrHelmetIndex());
  if (std::exchange(*CharacterScreen::forceCenterOnCurrentlyActivityCharacter, false) &&
      featured < RunContext::characterTypes.size())
    first = {RunContext::characterTypes[featured], 0};
  if (const std::optional<CharacterType> wanted = std::exchange(*CharacterScreen::bondtype, {})) first = {*wanted, 0};
  return first;
}

}  // namespace

// ---- coming and going

void CharacterScreen::Init() {
  SelectionScreen::Init();
  characterThemeShifter->onThemeButtonPressed.Add(this, &CharacterScreen::ThemeButtonClicked);
}

void CharacterScreen::Show() {
  SelectionScreen::Show();
  StopListening();  // it may be shown again without having been hidden
  Manager::onCharacterUnlocked->Add(this, &CharacterScreen::OnCharacterUnlocked);
  Manager::onCharacterSelected->Add(this, &CharacterScreen::UpdateSelectedCharacter);
  // The row must exist before the scroll, since CenterScrollOn compares the index with the number
  // of cells.
  BuildRow();
  CenterScrollOn(TakeRequestedCharacter());
  bondButton->freshButton();
  NotificationsObserver::FirstUnlockCharType.Set(0);
}

// After a hide, teaches_ is false while Show runs, so the PointAtNextStep reached from there
// returns early and the finger waits for this call.
void CharacterScreen::AfterShow() {
  teaches_ = Player().tutorialStep() == TutorialStep::EndTutorial;
  PointAtNextStep();
}

void CharacterScreen::OnLooseFocus() {
  SelectionScreen::OnLooseFocus();
  if (teaches_) Screens().HideTutorial();
}

void CharacterScreen::OnGainFocus() {
  SelectionScreen::OnGainFocus();
  PointAtNextStep();
}

void CharacterScreen::PrepareHide() {
  // Hide calls this again; clearing the flag on the first call keeps the tutorial from being
  // hidden twice.
  if (std::exchange(teaches_, false)) Screens().HideTutorial();
}

void CharacterScreen::Hide() {
  PrepareHide();
  StopListening();
  if (row->count() > 0)
    if (CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance()) factory->Clear();
  SelectionScreen::Hide();
}

void CharacterScreen::StopListening() {
  Manager::onCharacterUnlocked->Remove(this, &CharacterScreen::OnCharacterUnlocked);
  Manager::onCharacterSelected->Remove(this, &CharacterScreen::UpdateSelectedCharacter);
}

void CharacterScreen::Step() {
  SelectionScreen::Step();
  if (!isActive() || isClosing() || covered()) return;
  // A tap in the bonds popup sets bondtype while this screen lies open beneath it. The return
  // above leaves the request in place while the screen is covered, and the row moves once it is
  // free.
  if (*bondtype) CenterScrollOn(TakeRequestedCharacter());
  if (std::exchange(*forceRefreshOnCharacterScreen, false)) {  // the row always has all characters
    Refresh();
    RefreshMarks();
  }
}

// ---- the row

void CharacterScreen::BuildRow() {
  std::vector<std::string> names;
  for (const CharacterType type : Characters::characterOrder()) names.push_back(ToString(type));
  // Each cell first receives a plain figure in outfit 0; the outfit last worn follows when Dress
  // gets its turn. Without a factory the cell stays empty.
  row->Build(names, [this](int index, Object& root) {
    CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance();
    if (!factory) return;
    Object& figure = factory->BuildCharacter(ToString(CharacterAt(index)), 0);
    figure.SetParent(&root);
    figure.SetLayerBelow(root.layer);
    figure.Get<CharacterModelSample>()->Start(Dress(index, &figure));
  });
  RefreshMarks();
}

/// The dispatcher loads each model within one frame, so the file is fetched before that. A figure joins the
/// dispatcher's queue only while the queue is empty, so that it never waits for cells that have been scrolled past.
Routine CharacterScreen::Dress(int index, Ref<Object> figure) {
  const CharacterType type = CharacterAt(index);
  const std::string& model = Characters::characterData().at(type).modelName;
  const int outfit = AsLastWorn(type).outfit;
  // Outfit 0 uses the bare model name, others add their number: outfit 2 of a model "runner" is
  // the file "runner_2".
  const AssetRequest<Template> file(outfit == 0 ? model : model + "_" + ToString(outfit));
  co_await file;
  co_await Until([] { return AddressableActionDispatcher::I().IsFinished(); });
  OverlayIndex& cell = row->cell(index);
  // The outfit is looked up again after the waits, so one chosen in the meantime is put on. The
  // callback holds its own copy of `file`, so the request lasts at least until the skin has
  // arrived.
  CharacterModelSampleFactory::Instance()->SelectCustom(
      *figure, ToString(type), AsLastWorn(type).outfit, true,
      WeakCallback(&cell, [&cell, file](Object&) { cell.HideLoading(); }));
}

void CharacterScreen::RefreshMarks() {
  for (int i = 0; i < row->count(); ++i) {
    const CharacterType type = CharacterAt(i);
    const Characters::Model& character = Characters::characterData().at(type);
    // The mark for use goes by character alone, whichever outfit is worn.
    row->cell(i).Refresh({.owned = Player().IsCollectionComplete(type),
                          .inUse = type == DressedCharacter::Current().type,
                          .timeLimited = character.hasOnlineSettings,
                          .score = character.ScoreMultiple(type)});
  }
}

// A character without a cell is replaced by the last one in the row: with 30 cells IndexOf returns
// 30, a warning is logged, and the character at index 29 is shown as last worn. The row must
// already have cells.
void CharacterScreen::CenterScrollOn(DressedCharacter dressed) {
  if (const int index = IndexOf(dressed.type); index >= row->count()) {
    LogWarning(Format("CharacterScreen: Index of character: {0} - is bigger or equal than character indices count: {1}",
                      index, row->count()));
    dressed = AsLastWorn(CharacterAt(row->count() - 1));
  }
  CenterOn(IndexOf(dressed.type));
  // ShowCentered would put on the outfit last worn, so the requested one is set here, after the
  // centring.
  ChangeCurrentCharacterShow(dressed);
}

void CharacterScreen::ShowCentered(int index) { ChangeCurrentCharacterShow(AsLastWorn(CharacterAt(index))); }

void CharacterScreen::OnCenteredTapped() {
  const DressedCharacter shown = *Manager::shown;
  // A tap chooses only an owned character in the outfit last worn; while another outfit is being
  // tried on, it does nothing.
  if (!shown.IsOwned() || shown != AsLastWorn(shown.type)) return;
  Manager::SelectCharacter(shown.type, shown.outfit);
  Button::PlayTapSound(selectSound);
}

// ---- the character that is shown

void CharacterScreen::ThemeButtonClicked(int outfit) { ChangeCurrentCharacterShow({Manager::shown->type, outfit}); }

// The order matters: Refresh and PointAtNextStep both read Manager::shown, and PointAtNextStep
// also needs the button state that Refresh has just reloaded.
void CharacterScreen::ChangeCurrentCharacterShow(DressedCharacter dressed) {
  *Manager::shown = dressed;
  if (UIModelController* models = UIModelController::Instance())
    models->ShowMenuCharacterModel(dressed.type, dressed.outfit);
  Refresh();
  PointAtNextStep();
}

void CharacterScreen::Refresh() {
  const auto [type, outfit] = *Manager::shown;
  const Characters::Model& character = Characters::characterData().at(type);
  const CharacterTheme* theme = CharacterThemes::GetThemeForCharacter(type, outfit);
  // An outfit without a theme entry goes by the character's own name.
  ShowName(theme ? theme->title : character.name, character.qualityType);
  saveMeSkillGo->SetActive(character.freeReviveCount > 0);
  skillContentLbl->SetText(
      Format(Strings::Get(LanguageKey::UI_POPUP_TRY_HOVERBOARD_SKILL1_R), character.freeReviveCount));
  scoreSkillGo->SetActive(character.ScoreMultiple(type) > 0);
  skill2ContentLbl->SetText(Format("+{0}", character.ScoreMultiple(type)));
  const int scoreLines = scoreSkillGo->active() ? 1 : 0;  // none for a season's runner after that season
  // The revive line sits below the score line, or takes its place when that is hidden: with the
  // score line at y = 100 and 30 high, it goes to 70, otherwise to 100.
  saveMeSkillGo->Get<Anchor>()->offset.y =
      scoreSkillGo->Get<Anchor>()->offset.y - static_cast<float>(scoreLines * scoreSkillGo->Get<Widget>()->height());
  // The ticket is fitted to the number of visible skill lines, from 0 to 2.
  FitTicket(scoreLines + (saveMeSkillGo->active() ? 1 : 0));
  characterThemeShifter->Show(*Manager::shown);
  characterSelectButton->ReloadButton();
}

// The choice may have changed the outfit last worn, so the figure in the row is dressed again. If
// the character has no cell, or its cell holds no figure, only the texts and buttons are redrawn.
void CharacterScreen::UpdateSelectedCharacter() {
  Refresh();
  const int index = IndexOf(DressedCharacter::Current().type);
  const Object* root = index < row->count() ? row->root(index) : nullptr;
  if (CharacterModelSample* sample = root ? root->GetBelow<CharacterModelSample>() : nullptr)
    sample->Start(Dress(index, &sample->object()));
}

// Shows the outfit that was just unlocked, rather than the one last worn.
void CharacterScreen::OnCharacterUnlocked(CharacterType type, int outfit) { CenterScrollOn({type, outfit}); }

// ---- the introduction

/// Points at the price if an outfit is shown that can be bought, otherwise at an outfit to try on.
void CharacterScreen::PointAtNextStep() {
  // Refreshing and regaining focus also lead here, so the step is checked each time: once the
  // player has moved past EndTutorial, no new finger appears even though teaches_ is still true.
  if (!teaches_ || !onFocus() || Player().tutorialStep() != TutorialStep::EndTutorial) return;
  Screens().ReadyTutorial();
  const auto point = [this](Object& copy, const FingerPose& finger) {
    Screens().ShowTutorial(copy, finger.OffsetOn(object()), finger.angle);
  };
  const UIPosScalesAndAtlas& poses = UIPosScalesAndAtlas::Instance();
  // Neither branch applies to a character in outfit 0 that the player doesn't own, so no finger is
  // shown then.
  if (Manager::shown->outfit != 0 && characterSelectButton->activeState() == ButtonStates::buy) {
    // The tutorial is given a copy, so the real button keeps its place on the screen.
    CharacterScreenSelectButton& copy = Copy(*characterSelectButton, characterSelectButton->object().parent());
    copy.ReloadButton();
    point(copy.object(), poses.characterScreenSelectFinger);
  } else if (characterThemeShifter->object().active() && Player().IsCollectionComplete(Manager::shown->type)) {
    point(characterThemeShifter->Instantiate(), poses.characterScreenShifterFinger);
  }
}

}  // namespace play

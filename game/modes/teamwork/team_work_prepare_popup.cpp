/*
 * Lets the player choose the runner and the outfit for the next run. The choice lives in the
 * globals of TeamWorkData, which the row of runners, the outfit buttons and this popup share. A
 * click on a runner arrives through OnPointClick and refreshes the whole row, and a click on an
 * outfit goes straight to ShowOutfit; both end there, where the figure, the name, the quality and
 * the score bonus are brought up to date.
 */
#include "engine/content/styles.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/language_key.h"
#include "game/modes/teamwork/team_character_item.h"
#include "game/modes/teamwork/team_work_character_button.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/screens/menu/characters/ui_character_theme_shifter.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "TeamWorkPreparePopup" opens before each run of Teamwork. The player chooses a runner there.
class TeamWorkPreparePopup : public UIBaseScreen {
 public:
  COMPONENT(TeamWorkPreparePopup, teamWorkCharacterButton, characterNameLbl, characterQualityIcon, scoreSkillGo,
            skill2ContentLbl, characterThemeShifter, characterAnchor, dummyObject)
  Ref<TeamWorkCharacterButton> teamWorkCharacterButton;
  Ref<Label> characterNameLbl;
  Ref<Sprite> characterQualityIcon;
  Ref<Object> scoreSkillGo;
  Ref<Label> skill2ContentLbl;
  Ref<UICharacterThemeShifter> characterThemeShifter;
  Ref<Object> characterAnchor;  // holds the row of runners
  Ref<Widget> dummyObject;      // is copied for each runner

  void Init() override {
    UIBaseScreen::Init();
    // These two listeners stay connected through Hide, unlike onCharacterUnlocked, which Show adds
    // and Hide removes.
    characterThemeShifter->onThemeButtonPressed.Add(this, &TeamWorkPreparePopup::ShowOutfit);
    TeamWorkData::OnPointClick->Add(this, &TeamWorkPreparePopup::AfterPointClick);
  }

  void Show() override {
    UIBaseScreen::Show();
    AdStrategy::CloseBanner();
    CharacterScreenManager::onCharacterUnlocked->Add(this, &TeamWorkPreparePopup::OnCharacterUnlocked);
    TeamWorkData::RenewCycle();
    ShowFigures(true);
    // The row is built at the first opening and reused later. It has to come before Highlight,
    // because initCharacters also sets the runner to highlight. At later openings the last
    // selection stands, or the runner that OnCharacterUnlocked has put there.
    if (items_.empty()) initCharacters();
    TeamWorkData::Highlight(*TeamWorkData::selectCharacterType);
    // Called directly, so that the row and the details are filled even if nobody clicks.
    AfterPointClick();
  }

  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    // Brings back what OnLooseFocus has hidden while another screen was in front. The items and
    // the button are refreshed as well, but the outfit and the figure stay as they were.
    ShowFigures(true);
    for (const Ref<TeamCharacterItem>& item : items_) item->AfterPointClick();
    teamWorkCharacterButton->freshButton();
  }
  void OnLooseFocus() override {
    ShowFigures(false);
    UIBaseScreen::OnLooseFocus();
  }

  void Hide() override {
    characterAnchor->SetActive(false);
    if (UIModelController* models = UIModelController::Instance()) models->ClearModelsTeamWork();
    CharacterScreenManager::onCharacterUnlocked->Remove(this, &TeamWorkPreparePopup::OnCharacterUnlocked);
    UIBaseScreen::Hide();
  }

 private:
  /// Puts the first runner in the middle, and the others to the left and right in turn.
  void initCharacters() {
    for (const CharacterType type : TeamWorkData::team()) {
      // The index is the number of items so far, so each runner gets the next place: indices 0, 1,
      // 2, 3, 4 give the columns 0, -1, 1, -2, 2. Negative columns lie to the left.
      const int index = static_cast<int>(items_.size()), column = index % 2 == 0 ? index / 2 : -(index + 1) / 2;
      Object& holder = Copy(dummyObject->object(), characterAnchor.get());
      holder.name = Format("{0:000}{1}", index, ToString(type));
      holder.SetLocalPosition({static_cast<float>(column * dummyObject->width()), 0, 0});
      holder.SetActive(true);
      items_.emplace_back(holder.Get<TeamCharacterItem>())->Build(type);
    }
    *TeamWorkData::selectCharacterType = TeamWorkData::runner();
  }

  void AfterPointClick() {
    // The event can still arrive while the popup closes, when the figures shouldn't be touched any
    // more.
    if (isClosing()) return;
    for (const Ref<TeamCharacterItem>& item : items_) item->AfterPointClick();
    ShowOutfit(*TeamWorkData::selectCharacterSkin);
  }

  // Makes an outfit of the highlighted runner the current choice and shows it. The choice is
  // stored first, so that everything refreshed below finds the new value in the global.
  void ShowOutfit(int outfit) {
    const CharacterType type = *TeamWorkData::selectCharacterType;
    *TeamWorkData::selectCharacterSkin = outfit;
    if (UIModelController* models = UIModelController::Instance()) models->ChangeTeamCharacterModel(type, outfit);
    characterThemeShifter->Show({type, outfit});
    teamWorkCharacterButton->freshButton();

    const Characters::Model& character = Characters::characterData().at(type);
    // Null if the outfit has no theme; then the label shows the runner's own name instead of a
    // title.
    const CharacterTheme* theme = CharacterThemes::GetThemeForCharacter(type, outfit);
    characterNameLbl->SetKey(ToString(theme ? theme->title : character.name));
    const bool hasQuality = character.qualityType != Quality::None;
    characterQualityIcon->SetSprite(hasQuality ? ToString(character.qualityType) : "");
    if (hasQuality) ApplyStyle(*characterNameLbl, ToString(character.qualityType));
    const int bonus = character.ScoreMultiple(type);
    scoreSkillGo->SetActive(bonus > 0);
    skill2ContentLbl->SetText(Format("+{0}", bonus));
  }

  /// The buy button has closed the popup. The new runner is highlighted when the popup opens again.
  void OnCharacterUnlocked(CharacterType type, int) { *TeamWorkData::selectCharacterType = type; }

  // The row and the 3D figures are separate, so they are switched together here. The controller of
  // the figures may be absent.
  void ShowFigures(bool shown) {
    characterAnchor->SetActive(shown);
    if (UIModelController* models = UIModelController::Instance()) models->ActivateTeamWorkPopup(shown);
  }

  // In the order of the team. Being empty means that the row hasn't been built yet.
  std::vector<Ref<TeamCharacterItem>> items_;
};
DEFINE(TeamWorkPreparePopup)

}  // namespace play

/*
 * Presents a newly reached level: the runner's text and the award row are filled in at once, then
 * a timed routine brings in the 3D figure, the padlock and the map. One LevelRunner is looked up
 * on opening and handed through these steps, which compare its level with the player's. A lower
 * level means that the runner was unlocked earlier, an equal one that this level unlocks it, and a
 * higher one that it is still locked. PlayerInfo::leveluping is set while opening and cleared in
 * Hide, so the two have to stay paired.
 */
#include "game/progression/levels/level_up_pop_up.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/models/character_model.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/level_head.h"
#include "game/progression/levels/level_up_award_ui.h"
#include "game/progression/levels/map.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/order_ani_controller.h"

namespace play {

DEFINE(LevelUpPopUp)

namespace {

int Level() { return PlayerInfo::Instance().amountOfLevel(); }

// Looks the figure up at each call and does nothing if the controller, its anchor or a figure
// below the anchor is missing. A runner that isn't lit gets half the light, not none.
void LightFigure(bool lit) {
  const UIModelController* models = UIModelController::Instance();
  if (!models || !models->LevelUpAnchor) return;
  if (CharacterModel* figure = models->LevelUpAnchor->GetBelow<CharacterModel>(true)) figure->SetLight(lit ? 1 : 0.5f);
}

// An amount of zero or less hides the whole line, so a runner without the skill has no entry that
// reads 0.
void ShowSkill(Label& label, LanguageKey text, int amount) {
  label.object().SetActive(amount > 0);
  label.SetText(Format(Strings::Get(text), amount));
}

}  // namespace

void LevelUpPopUp::Show() {
  UIBaseScreen::Show();
  AudioPlayer::Instance().PlaySound("UI_LevelUp", true);
  const LevelRunner runner = LevelRunner::Of(Level());
  Describe(runner);
  ShowAwards(runner);
  head->UpLevelSlider();
  // A refreshed map shows a city of exactly this level as open. The padlock goes back on here, so
  // that Reveal can take it off at its end.
  Mapobj->KeepNewCityLocked();
  Start(Reveal(runner));
  PlayerInfo::Instance().leveluping = true;
  (*LevelupPopShow)();
}

void LevelUpPopUp::Describe(LevelRunner runner) {
  const Characters::Model& row = Characters::characterData().at(runner.type);
  // An equal level counts as unlocked, so the text is in its final form before the padlock opens.
  // At level 5, runners of levels 3 and 5 pass, and one of level 7 gets the text that names the
  // level it needs.
  const bool unlocked = runner.level <= Level();
  unlockBg->SetActive(unlocked);
  levelunlock->SetText(
      unlocked ? Strings::Get(LanguageKey::UI_TOP_TIP_YOU_UNLOCK)
               : Format(Strings::Get(LanguageKey::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), runner.level));
  // The line depends on the runner's own unlock state in PlayerInfo, not on the comparison of
  // levels above.
  levelunlock->object().SetActive(!PlayerInfo::Instance().IsUnlockCharacterType(runner.type));
  characterNameLbl->SetKey(ToString(row.name));
  ShowSkill(*skillContentLbl, LanguageKey::UI_POPUP_TRY_HOVERBOARD_SKILL1_R, row.freeReviveCount);
  ShowSkill(*skill2ContentLbl, LanguageKey::UI_POPUP_TRY_HOVERBOARD_SKILL1_H, row.ScoreMultiple(runner.type));
  for (const Ref<Label>& label : {characterNameLbl, skillContentLbl, skill2ContentLbl})
    label->color = unlocked ? colorUnlocked : colorLocked;
}

/// Shows the awards in one row, centred.
void LevelUpPopUp::ShowAwards(LevelRunner runner) {
  const TrackController* track = TrackController::Instance();
  const City* city = track ? track->GetCityWithLockedTaskSet(Level()) : nullptr;
  // The multiplier is part of every level, so the list is never empty and the unsigned
  // types.size() - 1 below can't wrap round.
  std::vector<LevelUpAwardType> types{LevelUpAwardType::scoreMultiple};
  if (runner.level == Level()) types.push_back(LevelUpAwardType::newChar);
  if (city) types.push_back(LevelUpAwardType::newScreen);

  constexpr float pitch = 220;
  for (std::size_t i = 0; i < award.size(); ++i) {
    // Slots without an award are switched off, because they may still be on from an earlier level
    // that brought more.
    award[i]->object().SetActive(i < types.size());
    if (i >= types.size()) continue;
    award[i]->InitInfo(types[i], runner.type, city);
    // Positions are counted from the middle of the row: one award lies at 0, two at -110 and 110,
    // three at -220, 0 and 220.
    award[i]->object().SetLocalPosition(
        {pitch * (static_cast<float>(i) - static_cast<float>(types.size() - 1) / 2), 0, 0});
  }
}

Routine LevelUpPopUp::Reveal(LevelRunner runner) {
  // Strictly lower, unlike the test in Describe: a runner of exactly this level starts locked and
  // dim, and is unlocked before the player's eyes after the first wait.
  const bool wasUnlocked = runner.level < Level();
  OrderAniController::PlayFromStart(*MainAni, "LevelUpPopup_Open");
  OrderAniController::PlayFromStart(*lockRoleAni, wasUnlocked ? "Role_unlockState" : "Role_lock");
  if (UIModelController* models = UIModelController::Instance()) {
    models->ActivateLevelupPopup(true);
    models->ActivateLevelUpRoleModel(runner.type, 0, runner.level <= Level());
  }
  // Comes after the model's activation, since the figure is searched for at the moment of the
  // call.
  LightFigure(wasUnlocked);
  co_await RealSeconds(1.8);
  if (runner.level == Level()) {
    AudioPlayer::Instance().PlaySound("vesko_Hr_unlock", true);
    lockRoleAni->Play("Role_unlock");
    LightFigure(true);
  }
  // Both waits run for every runner, so the map has its turn after 3 seconds even if no padlock
  // was opened.
  co_await RealSeconds(1.2);
  co_await Mapobj->UnlockNewCity();
}

void LevelUpPopUp::Hide() {
  UIBaseScreen::Hide();
  PlayerInfo& player = PlayerInfo::Instance();
  player.leveluping = false;
  if (UIModelController* models = UIModelController::Instance()) models->ClearLevelUpPopup();
  LogInfo("UP===========" + ToString(Level()));

  // The rating is tied to these four levels alone. The check of the queue below keeps a second
  // rating popup from joining one that already waits.
  const bool goodMoment = Level() == 4 || Level() == 6 || Level() == 8 || Level() == 10;
  UIScreenController& screens = UIScreenController::Instance();
  if (goodMoment && player.IsCanshowRate() && !screens.IsPopupAlreadyQueued("RatingPopup"))
    screens.QueuePopup("RatingPopup");
}

}  // namespace play

/*
 * Builds the 3D figures that stand on menu screens and popups, and removes them again.
 * ActivateModel does the building: it finds the screen's row in a table, clears older figures,
 * copies ModelPrefab below the row's anchor, poses it and starts its animation. The public methods
 * differ mainly in the screen they pass and in what they remember first. The selection screens
 * change the look of the figure in activeModel_ if there is one. The shadow alpha is shared by all
 * of them: building sets it to 0, clearing sets it back to 0.5.
 */
#include "game/ui/figures/ui_model_controller.h"

#include <algorithm>

#include "engine/core/announcement.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/maths.h"
#include "engine/core/my_tween.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/root.h"
#include "game/data/characters.h"
#include "game/presentation/menu/top_menu_animations.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/startup/init_assets.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UIModelController)

namespace {

Global<Ref<UIModelController>> models;

// WaitForBoard starts no animation; ShowHelmetMenuModel gives that figure its board in a later
// call.
enum class Act { Idle, IdleOnShadow, IdleInRealTime, WaitForBoard, RideCelebratedBoard, CheerHighScore };
enum class StoredIn { Nothing, ActiveModel, PopupModel };  // the member that refers to the figure
enum class Fit { None, Shrink, ShrinkAndRaise };           // what happens on screens that are higher than the design

// Tells how ActivateModel shows a figure on one screen. The anchor and the pose are pointers to
// members, so the table can be constant, and the objects are looked up when a figure is built.
// ActivateModel builds nothing for a screen without a row.
struct Placement {
  ModelScreen screen;
  OptionalRef<Object> UIModelController::* anchor;
  ModelPose UIPosScalesAndAtlas::* pose;
  Act act;
  StoredIn storedIn;
  Fit fit = Fit::None;
};

using Screen = ModelScreen;
using Anchors = UIModelController;
using Poses = UIPosScalesAndAtlas;
// clang-format off
constexpr Placement placements[] = {
    {Screen::Character,                        &Anchors::CharacterAnchor,        &Poses::characterScreenCharacterModelLocal,            Act::IdleOnShadow,        StoredIn::ActiveModel},
    {Screen::Helms,                            &Anchors::CharacterAnchor,        &Poses::helmetScreenCharacterModelLocal,               Act::WaitForBoard,        StoredIn::ActiveModel},
    {Screen::TeamWorkPos,                      &Anchors::TeamWorkAnchor,         &Poses::teamworkCharacterModelLocal,                   Act::IdleOnShadow,        StoredIn::ActiveModel},
    {Screen::GameOver,                         &Anchors::GameOverAnchor,         &Poses::gameoverCharacterUnlockCharacterModelLocal,    Act::Idle,                StoredIn::Nothing},
    {Screen::CelebrationCharacterUnlock,       &Anchors::CelebrationPopupAnchor, &Poses::celebrationCharacterUnlockCharacterModelLocal, Act::Idle,                StoredIn::Nothing},
    {Screen::CelebrationHelmUnlock,            &Anchors::CelebrationPopupAnchor, &Poses::celebrationHelmUnlockCharacterModelLocal,      Act::RideCelebratedBoard, StoredIn::Nothing},
    {Screen::CelebrationCharacterHelmetUnlock, &Anchors::CelebrationPopupAnchor, &Poses::celebrationHelmUnlockCharacterModelLocal,      Act::RideCelebratedBoard, StoredIn::Nothing},
    {Screen::CelebrationHighScore,             &Anchors::CelebrationPopupAnchor, &Poses::celebrationHighScoreCharacterModelLocal,       Act::CheerHighScore,      StoredIn::Nothing},
    {Screen::LevelUpPopup,                     &Anchors::LevelUpAnchor,          &Poses::levelupCharacterModelLocal,                    Act::IdleInRealTime,      StoredIn::PopupModel},
    {Screen::DailyTipPopup,                    &Anchors::TutorialPopupAnchor,    &Poses::dailyCharacterModelLocal,                      Act::Idle,                StoredIn::PopupModel},
    {Screen::TrialRolePopup,                   &Anchors::TutorialPopupAnchor,    &Poses::dayCharacterModelLocal,                        Act::Idle,                StoredIn::PopupModel, Fit::ShrinkAndRaise},
    {Screen::LimitRolePopup,                   &Anchors::TutorialPopupAnchor,    &Poses::tryCharacterModelLocal,                        Act::Idle,                StoredIn::PopupModel, Fit::Shrink},
    {Screen::SeasonRolePopup,                  &Anchors::TutorialPopupAnchor,    &Poses::dayCharacterModelLocal,                        Act::Idle,                StoredIn::PopupModel, Fit::Shrink},
};
// clang-format on

const Placement* PlacementOf(ModelScreen screen) {
  const auto found = std::ranges::find(placements, screen, &Placement::screen);
  return found == std::end(placements) ? nullptr : found;
}

PlayerInfo& Player() { return PlayerInfo::Instance(); }
CharacterType PlayersCharacter() { return static_cast<CharacterType>(Player().currentCharacter()); }
const std::string& ModelNameOf(CharacterType type) { return Characters::characterData().at(type).modelName; }

void SetShadowAlpha(float alpha) {
  // InitAssets is asked only while there is a Game; otherwise the alpha stays as it is.
  if (InitAssets* atmosphere = Game::Instance() ? InitAssets::Instance() : nullptr)
    atmosphere->SetCharacterShadowColor(alpha);
}

void DestroyChildren(const OptionalRef<Object>& anchor) {
  if (!anchor) return;
  // Loops over a copy of the list, so that destroying a child can't disturb the loop.
  for (Object* model : std::vector(anchor->children().begin(), anchor->children().end())) Destroy(model);
}

void Clear(const OptionalRef<Object>& anchor) {
  // Happens even if the anchor is null, so a Clear always brings the shadow back.
  SetShadowAlpha(0.5f);
  DestroyChildren(anchor);
}

// Keeps the figures and only hides them or shows them again, with their idle animations stopped or
// restarted to match. The Clear methods are the ones that destroy them.
void ShowAndAnimate(const OptionalRef<Object>& anchor, bool active) {
  if (!anchor) return;
  anchor->SetActive(active);
  for (CharacterModel* model : anchor->GetAllBelow<CharacterModel>(true)) {
    if (active) model->StartIdleAnimations();
    else model->StopIdleAnimations();
  }
}

/// Keeps an anchor active for as long as this exists, because a figure begins to load only on an active object. If a
/// popup has hidden the anchor, the loading continues when the anchor is shown again.
class ScopedActivation {
 public:
  // The member is set before the body runs, so it holds the state from before the activation.
  explicit ScopedActivation(Object& anchor) : anchor_(anchor), wasActive_(anchor.active()) { anchor.SetActive(true); }
  ~ScopedActivation() { anchor_.SetActive(wasActive_); }

 private:
  // A plain reference: the anchor has to outlive this object.
  Object& anchor_;
  bool wasActive_;
};

void ApplyPose(Object& figure, const Placement& placement) {
  // Works on a fresh copy of the pose, so that repeated calls after a resize don't add up.
  ModelPose pose = Poses::Instance().*placement.pose;
  if (const Root* root = Root::Of(figure); root && placement.fit != Fit::None) {
    // On a screen 1.25 times as high as the design, the factor is 0.8. The scale shrinks to 80 %,
    // and ShrinkAndRaise adds (1 − 0.8) × 300 = 60 to y.
    const float factor = static_cast<float>(Root::designHeight) / static_cast<float>(root->height());
    pose.scale *= factor;
    if (placement.fit == Fit::ShrinkAndRaise && factor < 1) pose.position.y += (1 - factor) * 300;
  }
  figure.SetLocalPosition(pose.position);
  figure.SetLocalScale(pose.scale);
  figure.SetLocalAngles(pose.rotation);
}

/// Turns a figure on its new board, to show the board from three sides in turn.
Routine ShowBoardFromThreeSides(Ref<Object> figure) {
  constexpr struct {
    glm::vec3 angles, position;
  } views[] = {{{27, 205, 16}, {45, 0, 130}}, {{350, 90, 350}, {0, -10, 170}}, {{10, 210, 0}, {0, 0, 120}}};
  constexpr float viewSeconds = 2.5f, turnSeconds = 0.4f;
  // Replaces the position and the angles that ApplyPose has set; the scale stays.
  figure->SetLocalAngles(views[0].angles);
  figure->SetLocalPosition(views[0].position);
  co_await Seconds(viewSeconds);
  // Runs through the views 0, 1, 2, 0 and so on, and ends when the figure is gone.
  for (std::size_t i = 0; figure; i = (i + 1) % std::size(views)) {
    const auto &from = views[i], &to = views[(i + 1) % std::size(views)];
    co_await myTween::To(turnSeconds, [&](float progress) {
      // The figure can be destroyed in the middle of a turn, while this callback is still being
      // called.
      if (!figure) return;
      const float turned = SmoothStep(0, 1, progress);
      // Interpolates rotations and not angles: from 27° to 350° the plain numbers would swing
      // through 323°, while slerp takes the short way.
      figure->SetLocalRotation(glm::slerp(Euler(from.angles), Euler(to.angles), turned));
      figure->SetLocalPosition(Lerp(from.position, to.position, turned));
    });
    // The turn is part of the interval, so a new view begins every 2.5 seconds: 0.4 turning and
    // 2.1 standing still.
    co_await Seconds(viewSeconds - turnSeconds);
  }
}

}  // namespace

// Null until Created has run, so callers have to check it.
UIModelController* UIModelController::Instance() { return models->get(); }
void UIModelController::Created() { *models = this; }

namespace {

/// Popups hide the figure of "LevelUpPopup" at once. The figures on screens fade, because their anchors have a
/// FadeUnderPopups.
const Subscription anchorsActivated(UIScreenController::anchorsActivated, [](bool active, bool isLevelupPopup) {
  // The figure of the level-up popup stays visible if the popup that changes the anchors is the
  // level-up popup itself.
  if (UIModelController* models = UIModelController::Instance()) models->ActivateLevelupPopup(active || isLevelupPopup);
});

}  // namespace

// ---- building a figure

Object* UIModelController::ActivateModel(CharacterType type, int themeIndex, ModelScreen screen, OnLoaded onLoaded,
                                         bool isUnlock) {
  const Placement* placement = PlacementOf(screen);
  // Reads and resets the flag in one step, so it holds for a single call, even one that returns
  // null below.
  const bool replaces = !std::exchange(nextKeepsOthers_, false);
  // A popup's figure replaces only the one on the tutorial anchor, and the figure on the screen
  // behind stays. SeasonRolePopup is the exception: although it is stored as a popup's figure, it
  // clears the screens' figures like a screen does.
  if (placement && placement->storedIn == StoredIn::PopupModel && screen != ModelScreen::SeasonRolePopup) {
    if (replaces && popupModel_) ClearTutorialPopup();
  } else if (replaces && activeModel_) {
    ClearModels();
  }
  // Has to come after the clearing above, which sets the alpha to 0.5.
  SetShadowAlpha(0);
  // Older figures are gone by now even if nothing new is built. Callers must expect null.
  if (!placement || !(this->*placement->anchor) || !ModelPrefab) return nullptr;

  Object& anchor = *(this->*placement->anchor);
  if (&anchor != CelebrationPopupAnchor.get()) DestroyChildren(this->*placement->anchor);  // one figure at a time
  // Lasts until the method returns, so ChangeCharacterModel below begins to load on an active
  // object.
  const ScopedActivation activation(anchor);
  Object& figure = Copy(*ModelPrefab->root, &anchor);
  figure.SetLayerBelow(anchor.layer);
  ApplyPose(figure, *placement);
  if (Root* root = Root::Of(figure); root && placement->fit != Fit::None)
    root->resized.Add(&figure, [&figure, placement] { ApplyPose(figure, *placement); });

  CharacterModel& model = *figure.Get<CharacterModel>();
  model.ChangeCharacterModel(ModelNameOf(type), themeIndex, false, std::move(onLoaded));
  model.HideAllPowerups();
  switch (placement->act) {
    case Act::IdleOnShadow: model.ShowBlobShadow(); [[fallthrough]];
    case Act::Idle: model.StartIdleAnimations(); break;
    case Act::IdleInRealTime: model.StartUnscaleIdle(isUnlock); break;
    case Act::CheerHighScore: model.StartHighScoreAnimations(); break;
    case Act::WaitForBoard: break;
    case Act::RideCelebratedBoard:
      // Reads the board that ShowCharacterAndHelmetInCelebration has stored just before.
      HelmetModelPreviewFactory::ChangeHelmet(celebratedBoard_, model, true);
      // Ends the routine of an earlier figure, because turning_ can hold only one and the older
      // could no longer be stopped.
      Stop(turning_);
      turning_ = Start(ShowBoardFromThreeSides(&figure));
      break;
  }
  // Figures stored in Nothing, such as those of GameOver and the celebrations, can be reached only
  // through their anchor or the returned pointer.
  if (placement->storedIn == StoredIn::ActiveModel) activeModel_ = model;
  if (placement->storedIn == StoredIn::PopupModel) popupModel_ = model;
  return &figure;
}

Object* UIModelController::ShowFigure(CharacterType type, int themeIndex, ModelScreen screen, OnLoaded onLoaded,
                                      bool isUnlock) {
  // Remembers what is on show. ShowMenuCharacterModel compares with it to skip equal requests, and
  // SelectThemeForCurrentCharacterModel takes the character from it.
  shownCharacter_ = type;
  shownTheme_ = themeIndex;
  return ActivateModel(type, themeIndex, screen, std::move(onLoaded), isUnlock);
}

// Changes the look of the existing figure, which keeps its object, anchor and pose. Callers check
// activeModel_ first, as it is used here without a test.
void UIModelController::Reskin(CharacterType type, int themeIndex, OnLoaded onLoaded) {
  // The figure's parent is its anchor, which a popup may have hidden.
  const ScopedActivation activation(*activeModel_->object().parent());
  activeModel_->ChangeCharacterModel(ModelNameOf(type), themeIndex, false, std::move(onLoaded));
  activeModel_->HideAllPowerups();
  activeModel_->ShowBlobShadow();
  activeModel_->StartIdleAnimations();
}

// ---- the selection screens

void UIModelController::ShowMenuCharacterModel(CharacterType type, int themeIndex, OnLoaded onLoaded) {
  // The figure is already there, so nothing is loaded and onLoaded isn't called.
  if (activeModel_ && type == shownCharacter_ && themeIndex == shownTheme_) return;
  shownCharacter_ = type;
  shownTheme_ = themeIndex;
  // The choice above is remembered even when another screen is on top; only the figure is left
  // alone.
  if (UIScreenController::Instance().GetTopScreenName() != "CharacterScreen") return;
  if (activeModel_) Reskin(type, themeIndex, std::move(onLoaded));
  else ActivateModel(type, themeIndex, ModelScreen::Character, std::move(onLoaded));
}

void UIModelController::ActivateHelmetModel() {
  ShowFigure(PlayersCharacter(), Player().currentThemeIndex(), ModelScreen::Helms);
}

void UIModelController::ShowHelmetMenuModel(HelmType board, bool updateAnimation) {
  // Stored even if there is no figure yet to carry the board.
  shownBoard_ = board;
  if (activeModel_) HelmetModelPreviewFactory::ChangeHelmet(board, *activeModel_, updateAnimation);
}

void UIModelController::ChangeTeamCharacterModel(CharacterType type, int themeIndex) {
  // Leaves shownCharacter_ and shownTheme_ as they are, unlike ShowMenuCharacterModel.
  if (activeModel_) Reskin(type, themeIndex, {});
  else ActivateModel(type, themeIndex, ModelScreen::TeamWorkPos);
}

// ---- the result and popups

void UIModelController::ActivateGameOverModel() {
  ActivateModel(PlayersCharacter(), Player().currentThemeIndex(), ModelScreen::GameOver);
}
void UIModelController::ActivateTrialRoleModel(CharacterType type, int themeIndex) {
  ShowFigure(type, themeIndex, ModelScreen::TrialRolePopup);
}
void UIModelController::ActivateLimitRoleModel(CharacterType type, int themeIndex) {
  ShowFigure(type, themeIndex, ModelScreen::LimitRolePopup);
}
void UIModelController::SeasonRoleModel(CharacterType type, int themeIndex) {
  ShowFigure(type, themeIndex, ModelScreen::SeasonRolePopup);
}
void UIModelController::ActivateDailyRoleModel(CharacterType type, int themeIndex) {
  ShowFigure(type, themeIndex, ModelScreen::DailyTipPopup);
}
void UIModelController::ActivateLevelUpRoleModel(CharacterType type, int themeIndex, bool isUnlock) {
  ShowFigure(type, themeIndex, ModelScreen::LevelUpPopup, {}, isUnlock);
}

// ---- celebrations

void UIModelController::ActivateCelebrationHelmWithStripes(HelmType board, ModelScreen screen) {
  ShowCharacterAndHelmetInCelebration(PlayersCharacter(), Player().currentThemeIndex(), board, screen);
}

Object* UIModelController::ShowCharacterAndHelmetInCelebration(CharacterType type, int themeIndex, HelmType board,
                                                               ModelScreen screen) {
  // Has to be set before the figure is built, since ActivateModel takes the board from this member
  // and not from a parameter.
  celebratedBoard_ = board;
  return ShowCharacterInCelebration(type, themeIndex, screen);
}

Object* UIModelController::ShowCharacterInCelebration(CharacterType type, int themeIndex, ModelScreen screen) {
  // Makes the next ActivateModel call leave the other figures in place, so those on the screen
  // behind the celebration are still there when it ends.
  nextKeepsOthers_ = true;
  return ActivateModel(type, themeIndex, screen);
}

// ---- showing, hiding, removing

void UIModelController::ActivateTutorialPopup(bool active) { ShowAndAnimate(TutorialPopupAnchor, active); }
void UIModelController::ActivateGameOverPopup(bool active) { ShowAndAnimate(GameOverAnchor, active); }
void UIModelController::ActivateTeamWorkPopup(bool active) { ShowAndAnimate(TeamWorkAnchor, active); }
void UIModelController::ActivateLevelupPopup(bool active) {
  if (LevelUpAnchor) LevelUpAnchor->SetActive(active);
}

// Empties the three anchors of the screens. Those of the popups and celebrations have their own
// methods.
void UIModelController::ClearModels() {
  Clear(CharacterAnchor);
  Clear(GameOverAnchor);
  Clear(TeamWorkAnchor);
}

void UIModelController::ClearModelsTeamWork() {
  // Forgets the figure at once, so that the next ShowMenuCharacterModel or
  // ChangeTeamCharacterModel builds a new one and doesn't reskin one that is being removed.
  activeModel_ = nullptr;
  Clear(TeamWorkAnchor);
}

void UIModelController::ClearTutorialPopup() { Clear(TutorialPopupAnchor); }
void UIModelController::ClearLevelUpPopup() { Clear(LevelUpAnchor); }
void UIModelController::ClearGameOverPopup() { Clear(GameOverAnchor); }

// Celebration figures pile up until this call, because ActivateModel doesn't empty their anchor.
// The turning is stopped first, as its figure is about to go.
void UIModelController::DeactivateCelebrationPopupModels() {
  Stop(turning_);
  DestroyChildren(CelebrationPopupAnchor);
  SetShadowAlpha(0.5f);
}

// ---- who runs next

void UIModelController::SelectCharacterForPlay(CharacterType type, int themeIndex) {
  // The profile is written first, because both the listeners of onLevelChanged and the runner
  // below are to find the new character and theme there.
  Player().currentCharacter.Set(static_cast<int>(type));
  Player().SetCurrentThemeIndex(themeIndex);
  Player().onLevelChanged();
  // Without a Game there is no runner to change, and the choice stays in the profile alone.
  if (!Game::Instance()) return;
  CharacterModel& runner = *Character::Instance()->characterModel;
  runner.ChangeCharacterOfPlayByPlayerInfo();
  runner.StartIdleAnimations();
  if (TopMenuAnimations* stage = Game::Instance()->topMenu.get()) stage->RecastBackground();
}

void UIModelController::SelectThemeForCurrentCharacterModel(int themeIndex) {
  shownTheme_ = themeIndex;
  // Selects the character on show, which may differ from the player's current one: choosing a
  // theme here also chooses that character.
  SelectCharacterForPlay(shownCharacter_, themeIndex);
}

void UIModelController::SelectCurrentHelmShown(HelmType board) { Player().currentHelmet.Set(board); }

}  // namespace play

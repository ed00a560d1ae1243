/*
 * Builds the row of boards, keeps the centred one in shown_, and fills in its name, ability and
 * select button. InitHelms has to run before a board is centred, because helmList_ turns a type
 * into its index in the row. ShowCentered records the new board and sets resetHelmAnimation;
 * MountShownBoard then puts the runner on it, directly in Show or during a later Step. Other
 * screens steer this one through static flags, which are cleared as they are used.
 */
#include "game/screens/menu/boards/helm_screen.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/boards/helmet_select_button.h"
#include "game/screens/menu/selection/model_carousel.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/widgets/lists/overlay_index.h"

namespace play {

DEFINE(HelmScreen)

namespace {

/// The ticket shows the first of these abilities that a board has.
constexpr struct Ability {
  // A pointer to a member lets the table name a field once and read it from whichever board is
  // being looked at.
  bool Helmets::Helm::* flag;
  LanguageKey text;
  const char* icon;
} abilities[] = {
    {&Helmets::Helm::useSuperShoes, LanguageKey::UI_SCREEN_HELM_BOARD_SKILL_SUPER_JUMP, "board_skill_icon_jump"},
    {&Helmets::Helm::speed, LanguageKey::UI_SCREEN_HELM_BOARD_SKILL_SUPER_SPEED, "board_skill_icon_speed"},
    {&Helmets::Helm::sleep, LanguageKey::UI_SCREEN_HELM_BOARD_SKILL_STAY_LOW, "board_skill_icon_roll"},
    {&Helmets::Helm::effect, LanguageKey::UI_SCREEN_HELM_BOARD_SKILL_EFFECT_TRAIL, "board_skill_icon_effect"},
};

const Helmets::Helm& RowOf(HelmType type) { return Helmets::helmData().at(type); }

}  // namespace

const char* HelmScreen::AbilityIcon(HelmType type) {
  for (const Ability& each : abilities)
    if (RowOf(type).*each.flag) return each.icon;
  return nullptr;
}

// ---- coming and going

void HelmScreen::Init() {
  SelectionScreen::Init();
  HelmetManager::OnDisplayedHelmetChange->Add(this, &HelmScreen::RequestRefresh);
}

void HelmScreen::Show() {
  SelectionScreen::Show();
  InitHelms();
  if (UIModelController* models = UIModelController::Instance()) models->ActivateHelmetModel();
  *forceCenterOnCurrentlySelectedHelmet = false;
  // Reading and clearing in one go limits the request to this opening. The other flag is just
  // dropped above, because the current board is the default here anyway.
  const bool forTrial = std::exchange(*forceCenterOnForceSelectedHelmet, false);
  CenterScrollOn(forTrial ? HelmetManager::TrialBoard() : PlayerInfo::Instance().currentHelmet());
  MountShownBoard();
}

void HelmScreen::Hide() {
  HelmetModelPreviewFactory::UnLoadPrefab();
  SelectionScreen::Hide();
}

void HelmScreen::Step() {
  SelectionScreen::Step();
  // While the screen is closing or covered, the flags below stay set and take effect in the first
  // Step after that.
  if (!isActive() || isClosing() || covered()) return;
  if (*forceRefreshOnHelmetScreen) {
    InitHelms();
    // The rebuilt list may no longer contain the shown board; the current one then takes its
    // place.
    CenterScrollOn(std::ranges::count(helmList_, shown_) > 0 ? shown_ : PlayerInfo::Instance().currentHelmet());
  }
  // This comes after the rebuild, so that the board is looked up in the new list and this request
  // decides the final position.
  if (std::exchange(*forceCenterOnCurrentlySelectedHelmet, false))
    CenterScrollOn(PlayerInfo::Instance().currentHelmet());
  MountShownBoard();
  RotateBoards();
}

void HelmScreen::MountShownBoard() {
  UIModelController* models = UIModelController::Instance();
  // The order of the tests matters: without a model controller the flag stays set, and mounting is
  // tried again in a later Step.
  if (models && std::exchange(resetHelmAnimation, false)) models->ShowHelmetMenuModel(shown_, true);
}

// ---- the row

void HelmScreen::InitHelms() {
  *forceRefreshOnHelmetScreen = false;
  helmList_.clear();
  std::vector<std::string> names;
  for (const HelmType type : Helmets::helmOrder()) {
    // An unlocked board stays in the row even when it is not active; a locked one appears only
    // while it is active.
    if (!HelmetManager::isHelmetUnlocked(type) && !HelmetManager::isHelmActive(type)) continue;
    helmList_.push_back(type);
    names.push_back(ToString(type));
  }
  // The row asks for models by index, so helmList_ has to be filled before this call and keep the
  // row's order.
  row->Build(names, [this](int index, Object& root) {
    OverlayIndex& cell = row->cell(index);
    // The loading sign goes when the model has arrived. The callback is tied to the cell, which
    // may be gone by then.
    HelmetModelPreviewFactory::GetHelmetModelForScroll(RowOf(helmList_[static_cast<std::size_t>(index)]).helmModelName,
                                                       root,
                                                       WeakCallback(&cell, [&cell](Object*) { cell.HideLoading(); }));
  });
  RefreshMarks();
}

void HelmScreen::RefreshMarks() {
  for (int i = 0; i < row->count(); ++i) {
    const HelmType type = helmList_[static_cast<std::size_t>(i)];
    row->cell(i).Refresh({.owned = HelmetManager::isHelmetUnlocked(type),
                          .inUse = type == HelmetManager::CurrentlyEquippedHelmet(),
                          .timeLimited = RowOf(type).hasOnlineSettings,
                          .score = RowOf(type).useMutiplier()});
  }
}

void HelmScreen::CenterScrollOn(HelmType type) {
  // A type that is not in the list gives the list's size as its index. With 12 boards that is 12,
  // which the check below turns into 11, the last board.
  int index = static_cast<int>(std::ranges::find(helmList_, type) - helmList_.begin());
  if (index >= row->count()) {
    LogWarning(Format("HelmScreen: Index of helmet: {0} - is bigger or equal than helmet indices count: {1}", index,
                      row->count()));
    index = row->count() - 1;
  }
  CenterOn(index);
  ShowCentered(index);
}

/// The centred board spins, and the others rotate back.
void HelmScreen::RotateBoards() {
  constexpr float degreesPerSecond = 30, returnRate = 10;
  // At 30 degrees per second a full turn takes 12 seconds; a frame of 0.02 seconds adds 0.6
  // degrees.
  const glm::quat spin = glm::angleAxis(glm::radians(degreesPerSecond * clock.frameTime), glm::vec3(0, 1, 0));
  const glm::quat defaultRotation = HelmetModelPreviewFactory::GetHelmetDefaultRotation();
  for (int i = 0; i < row->count(); ++i) {
    const Object* root = row->root(i);
    // A cell has no child until its model is there, so there is nothing to turn yet.
    if (!root || root->children().empty()) continue;
    Object& board = *root->children().front();
    // Normalizing keeps rounding errors from building up over many frames. The way back covers a
    // share of the remaining angle: 0.02 * 10 = a fifth in a frame of 0.02 seconds. The limit of 1
    // prevents an overshoot in frames longer than 0.1 seconds.
    board.SetLocalRotation(glm::normalize(
        i == row->centered()
            ? board.localRotation() * spin
            : glm::slerp(board.localRotation(), defaultRotation, std::min(clock.frameTime * returnRate, 1.0f))));
  }
}

// ---- the board that is shown

void HelmScreen::ShowCentered(int index) {
  shown_ = helmList_[static_cast<std::size_t>(index)];
  resetHelmAnimation = true;
  Refresh();
  RequestRefresh();  // showing the trial board starts its trial, which changes the marks
}

void HelmScreen::OnCenteredTapped() {
  // Tapping a locked board in the row does nothing; only an unlocked one can be chosen this way.
  if (!HelmetManager::isHelmetUnlocked(shown_)) return;
  selectBtn->OnSelected(shown_);
  Button::PlayTapSound(selectSound);
}

void HelmScreen::Refresh() {
  const Helmets::Helm& board = RowOf(shown_);
  ShowName(board.name, board.qualityType);
  // Takes the first match in table order, as AbilityIcon does, so both agree on a board with
  // several abilities. Without a match the result is the end of the table, which must not be read;
  // the active test below guards that.
  const auto ability = std::ranges::find_if(abilities, [&](const Ability& each) { return board.*each.flag; });
  skill1Go->SetActive(ability != std::end(abilities));
  FitTicket(skill1Go->active() ? 1 : 0);
  if (skill1Go->active()) {
    skill1Label->SetKey(ToString(ability->text));
    skill1Icon->SetSprite(ability->icon);
  }
  selectBtn->UpdateSelectState(shown_);
}

}  // namespace play

/*
 * Turns the state of the highlighted runner into one of several buttons and carries out the tap on
 * it. The button keeps no runner of its own: Shown() reads the selection from TeamWorkData at each
 * use, so freshButton has to run after the selection or the runner's state has changed. Skipping a
 * rest, by keys or by a video, ends in OnRested, which fires OnPointClick to bring the listeners
 * up to date.
 */
#include "game/modes/teamwork/team_work_character_button.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/modes/worlds/special_mode.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(TeamWorkCharacterButton)

namespace {

// Used for both the price tag and the charge, so the two can't differ.
constexpr int keysToSkip = 4;

DressedCharacter Shown() { return {*TeamWorkData::selectCharacterType, *TeamWorkData::selectCharacterSkin}; }
const Characters::Model& ModelData() { return Characters::characterData().at(Shown().type); }

std::string OutfitIsLocked(std::string_view name) {
  return Format(Strings::Get(LanguageKey::THEME_UNLOCK_DESCRIPTION), name);
}

}  // namespace

void TeamWorkCharacterButton::freshButton() {
  const PlayerInfo& player = PlayerInfo::Instance();
  const auto [type, outfit] = Shown();
  const bool owned = Shown().IsOwned(), rested = TeamWorkData::IsRested(type);
  // The level matters just for the plain runner, outfit 0; another outfit needs the runner's
  // collection instead. A player at level 5 sees the level lock for an unowned runner of level 8,
  // but the outfit lock for outfit 2 of a runner whose collection is incomplete.
  const bool levelIsLow = !owned && outfit == 0 && player.amountOfLevel() < ModelData().Level;
  const bool lacksCharacter = outfit > 0 && !player.IsCollectionComplete(type);
  playobj->SetActive(owned && rested);
  cdobj->SetActive(owned && !rested);
  buyobj->object().SetActive(!owned && !levelIsLow && !lacksCharacter);
  lockLvobj->SetActive(levelIsLow);
  lockSkinobj->SetActive(lacksCharacter);

  ready->SetActive(playobj->active());
  cdtime->object().SetActive(!rested);
  if (!rested) cdtime->RunUntil(TeamWorkData::EndOfRest(type));
  skipPrice->Show(Currency::Keys, keysToSkip);
  if (cdobj->ActiveInScene()) freeViewGo->RefreshvideoBtn();
  buyobj->Show(PriceOf(type, outfit));
  lockedLvFeedback->SetText(
      Format(Strings::Get(LanguageKey::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), ModelData().Level));
  lockedThemeFeedback->SetText(OutfitIsLocked("[FFD700]" + Strings::Get(ModelData().name) + "[-]"));
}

void TeamWorkCharacterButton::OnClickPlay() {
  if (SpecialMode::Of(World::TeamWork).LeaveIfEnded()) return;
  // The choice is stored before the world loads, because TeamWorkData::runner() later reads it
  // from LastSelectCharacter.
  PlayerInfo::Instance().SetLastSelectedTheme(Shown().type, Shown().outfit);
  TeamWorkData::LastSelectCharacter.Set(static_cast<int>(Shown().type));
  if (!InSpecialMode()) OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,teamplay");
  CrazyRunnerLoading::GoTo(World::TeamWork);
}

// ---- skipping a runner's rest

/// Whether the shown runner still has to rest. A new cycle ends every rest, and may have begun while the popup was
/// open.
bool TeamWorkCharacterButton::IsResting() {
  // Renewing comes first, because it may end the very rest that is asked about.
  TeamWorkData::RenewCycle();
  if (!TeamWorkData::IsRested(Shown().type)) return true;
  OnRested();
  return false;
}

void TeamWorkCharacterButton::OnSkipCdUseKeys() {
  // The rest is checked before the charge, so nobody pays for a rest that has already ended.
  if (SpecialMode::Of(World::TeamWork).LeaveIfEnded() || !IsResting()) return;
  // If the charge fails, the runner goes on resting.
  if (PurchaseHandler::Charge(Currency::Keys, keysToSkip, "team_cd")) SkipRest();
}

void TeamWorkCharacterButton::OnFreeViewClick() {
  if (SpecialMode::Of(World::TeamWork).LeaveIfEnded() || !IsResting()) return;
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,teamcd");
  freeViewGo->Watch({.owner = this, .rewardId = 18, .allowInterstitial = true, .onWatched = [this] { SkipRest(); }});
}

void TeamWorkCharacterButton::SkipRest() {
  // The new end of the rest must be stored before the event, or the listeners would still find the
  // runner resting.
  TeamWorkData::EndRest(Shown().type);
  OnRested();
}

void TeamWorkCharacterButton::OnRested() { (*TeamWorkData::OnPointClick)(); }

// ---- runners and outfits that the player doesn't own

void TeamWorkCharacterButton::OnClickBuy() {
  // The open popups make way before the purchase begins.
  UIScreenController::Instance().CloseAllPopups();
  CharacterScreenManager::PurchaseCharacter(Shown().type, Shown().outfit);
}

void TeamWorkCharacterButton::OnCLickLV() { UISliderInController::OnNeedEnoughLevel(ModelData().Level); }

void TeamWorkCharacterButton::OnClickLockSkin() {
  UISliderInController::OnErrorMessage(OutfitIsLocked(Strings::Get(ModelData().name)));
}

}  // namespace play

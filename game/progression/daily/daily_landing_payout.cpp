/*
 * Sends a calendar reward down one of two paths. Boards and characters are unlocked, shown and
 * selected right here, and then the callback runs. Chests and amounts are handed to code that
 * takes over the callback, so those branches return early; falling through to the end would call
 * it a second time.
 */
#include "game/progression/daily/daily_landing_payout.h"

#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/run/game.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

void GiveBoard(HelmType type) {
  PlayerInfo& player = PlayerInfo::Instance();
  player.UnlockHelmet(type);
  UIScreenController::Instance().ShowUnlockAnimationForHelmet(type);
  player.currentHelmet.Set(type);
}

void GiveCharacter(CharacterType type, int outfit) {
  PlayerInfo& player = PlayerInfo::Instance();
  // Outfit 0 means the character itself; any other number unlocks that outfit.
  if (outfit == 0) FreeRewardManager::MakeCharacterOwned(type);
  else player.UnlockTheme(type, outfit);
  UIScreenController::Instance().ShowUnlockAnimationForCharacter(type, outfit, true, false);
  Game::ChooseCharacter(type, outfit);
  player.StatisticsRoles(type, outfit);
}

}  // namespace

void GiveDailyLandingAward(DailyLandingAward award, int multiple, std::function<void()> callback) {
  if (award.type == DailyLandingRewardType::Helmet) {
    GiveBoard(award.helmetType);
  } else if (award.type == DailyLandingRewardType::Character) {
    GiveCharacter(award.characterType, award.characterThemeIndex);
  } else if (award.type == DailyLandingRewardType::Chest) {
    return OpenBoxPopup::Open(award.chestType, std::move(callback));
  } else {
    // The award is a copy, so the calendar's table keeps its amount. An amount of 100 with a
    // multiple of 2 pays 200.
    award.Amount *= multiple;
    return FreeRewardManager::SetDailyLandingAward(award, "daily", std::move(callback));
  }
  if (callback) callback();
}

}  // namespace play

#include "game/screens/hud/gameover/chest_chain.h"

#include <algorithm>
#include <array>

#include "engine/core/date_time.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chest_prizes.h"
#include "game/run/game_stats.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/words/daily_words_data.h"
#include "game/shop/packs/value_role.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

void Open(ChestType chest) {
  ShopManager::Instance().chestType = chest;
  UIScreenController::Instance().QueuePopup("Box_Open");
}

void CountUp() {
  if (auto* result = UIScreenController::Instance().GetScreen<GameOverScreen>("GameoverUI")) result->SetupAfterChest();
}

}  // namespace

bool ChestChain::OpenRunChests() {
  if (GameStats::Instance().chestPickups() <= 0) return false;
  Open(RunChestsAreSuper() ? ChestType::Gold : ChestType::Game);
  return true;
}

bool ChestChain::OpenWordChest() {
  const auto chest = DailyWordsData::TakeChest();
  if (!chest) return false;
  GameStats::Instance().SetChestPickups(chest->num);
  ShopManager::Instance().LetterGoldChest = chest->reward == ChestType::Gold;
  Open(chest->reward);
  return true;
}

bool ChestChain::OpenWeeklyChest() {
  if (!GameStats::WeeklyCollectTaskAllCompeleted()) return false;
  GameStats::Instance().SetChestPickups(1);
  GameStats::ResetWeeklyCollectTask();
  Open(ChestType::Free);
  return true;
}

// ---- offers

namespace {

/// A campaign of the server, the popup that sells it, and for whom that makes sense.
struct Offer {
  std::string_view pack, popup;
  bool (*useful)();
};

bool Owns(CharacterType type) { return PlayerInfo::Instance().IsUnlockCharacterType(type); }

constexpr std::array offers{
    Offer{"003", "SuperComboPopup",
          [] { return !Owns(CharacterType::astronaut) && !HelmetManager::isHelmetUnlocked(HelmType::baguette); }},
    Offer{"004", "SuperCorvessaPeacockPopup",
          [] { return !Owns(CharacterType::pirate) && !HelmetManager::isHelmetUnlocked(HelmType::keyhole); }},
    Offer{"005", "SuperDiamondPopup", [] { return true; }},
    Offer{"012", "LimitArabianPrinceGiftPopup", [] { return !Owns(CharacterType::carpetseller); }},
    Offer{"002", "ValueRolePopup", ValueRole::IsOpen}};

bool MakeOffer() {
  for (const Offer& offer : offers) {
    if (!CollectUpgradeManager::Instance().GetLivePack(offer.pack) || !offer.useful()) continue;
    UIScreenController::Instance().QueuePopup(offer.popup);
    return true;
  }
  return false;
}

bool EndsAnOffer(std::string_view popup) { return std::ranges::find(offers, popup, &Offer::popup) != offers.end(); }

}  // namespace

void ChestChain::GoOnAfter(std::string_view closedPopup) {
  UIScreenController& screens = UIScreenController::Instance();
  if (closedPopup == "CelebrationPopup") {
    if (!OpenRunChests() && !OpenWordChest() && !OpenWeeklyChest()) CountUp();
    return;
  }
  if (screens.GetTopScreenName() != "GameoverUI") return;
  if (closedPopup == "Box_Open") {
    if (OpenWeeklyChest() || OpenWordChest()) return;
    constexpr int offeringTime = 2;
    if (++screens.gameOverBoxOpenCount != offeringTime || !MakeOffer()) CountUp();
  } else if (EndsAnOffer(closedPopup)) {
    CountUp();
  }
}

}  // namespace play

/*
 * Turns the chest type and flags left in the ShopManager into prizes, and pays them. Open rolls
 * the chest, cuts the prizes down to those earned, and calls Pay, which sends each to PayoutReward
 * and then saves once. Open consumes the pickups and flags it reads, so they must be set anew
 * before each opening that needs them.
 */
#include "game/progression/chests/chest_prizes.h"

#include <algorithm>

#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/run/run_context.h"
#include "game/shop/purchases/shop_manager.h"

namespace play {

namespace {

std::string_view ReportedAs(ChestType chest) {
  switch (chest) {
    case ChestType::Normal: return "shop_normalchest";
    case ChestType::Sliver: return "shop_silverchest";
    case ChestType::Gold:
    case ChestType::Game: return "gamebox";
    default: return "shop_adchest";
  }
}

// Expects a rolled prize, whose `min` is the final amount. Keys and coins are handled before the
// template is asked, and a type without a template pays nothing.
void PayoutReward(const PrizeEntry& prize, ChestType chest) {
  PlayerInfo& player = PlayerInfo::Instance();
  const int amount = prize.min;
  if (prize.itemType == PrizeEntryType::Key) {
    const bool isReported = chest != ChestType::View && chest != ChestType::Free;
    player.Add(Currency::Keys, amount, isReported ? ReportedAs(chest) : "");
  } else if (prize.itemType == PrizeEntryType::Coin) {
    player.EarnCoins(amount, ReportedAs(chest));
  } else if (const PrizeEntryTemplate* entry = ChestsData::GetPrizeEntryTemplate(prize.itemType)) {
    entry->PayoutReward(amount);
  }
}

/// Returns the prizes of the chests that were found in a run. The chest with index k on the track has prize k, and bit
/// k of `pickups`.
std::vector<PrizeEntry> PrizesOfRun(const std::vector<PrizeEntry>& prizes, int pickups) {
  std::vector<PrizeEntry> found;
  // With `pickups` = 5, bits 0 and 2 are set, so prizes 0 and 2 are returned. Bits beyond the last
  // prize bring nothing.
  for (std::size_t k = 0; k < prizes.size(); ++k)
    if ((pickups >> k & 1) != 0) found.push_back(prizes[k]);
  return found;
}

}  // namespace

ChestPrizes ChestPrizes::Open() {
  ShopManager& shop = ShopManager::Instance();
  const ChestType type = shop.chestType;
  const Chest* chest = ChestsData::GetChest(type);
  std::vector<PrizeEntry> prizes = chest ? chest->Roll() : std::vector<PrizeEntry>();
  // A bit for each chest found in the run; but for the day's word, the number of prizes
  const int pickups = GameStats::Instance().chestPickups();
  // Cleared only after being read, and before Pay saves, so that the same chests can't bring
  // prizes again.
  GameStats::Instance().SetChestPickups(0);

  // Both flags are reset here even if only the first is used; otherwise the next chest would be
  // cut down too.
  const bool isOfRun = std::exchange(shop.chestsOfRun, false), isForWord = std::exchange(shop.LetterGoldChest, false);
  // For the day's word, `pickups` is a count: 5 prizes and a count of 2 leave the first 2. A
  // negative count leaves none, and a larger one keeps all 5.
  if (isOfRun) prizes = PrizesOfRun(prizes, pickups);
  else if (isForWord) prizes.resize(std::min(prizes.size(), static_cast<std::size_t>(std::max(pickups, 0))));
  if (type != ChestType::Gold && type != ChestType::Game)
    TasksManager::Instance().PlayerDidThis(TaskTarget::OpenAnyChestCount, 1);

  ChestPrizes opened{type, std::move(prizes)};
  opened.Pay();
  return opened;
}

// Doesn't change the entries, so a second call pays the same amounts again: 300 coins become 600
// in total.
void ChestPrizes::Pay() const {
  for (const PrizeEntry& prize : entries) PayoutReward(prize, chestType);
  SaveTogether();
}

// Needs at least two prizes and none that is huge: 19 keys still allow doubling, 20 don't. `min`
// can be compared because it is the rolled amount.
bool ChestPrizes::CanBeDoubled() const {
  const auto isHuge = [](const PrizeEntry& prize) {
    return (prize.itemType == PrizeEntryType::Key && prize.min >= 20) ||
           (prize.itemType == PrizeEntryType::Coin && prize.min >= 50000);
  };
  return (chestType == ChestType::Normal || chestType == ChestType::Gold || chestType == ChestType::Game) &&
         entries.size() >= 2 && std::ranges::none_of(entries, isHuge);
}

bool RunChestsAreSuper() {
  return runContext->DayBrings(DayActivity::SuperChests) && PlayerInfo::HadShowActivityPopup.IsSet();
}

}  // namespace play

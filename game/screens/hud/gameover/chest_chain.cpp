/*
 * Decides which popup follows the one that has just closed on a run's result. Each Open function
 * checks whether its chest is due, queues the box popup with a function that selects the chest
 * later, and returns whether it did so. GoOnAfter, subscribed to closing popups, takes the next
 * step, and CountUp ends the chain by starting the count on the result screen.
 */
#include "game/screens/hud/gameover/chest_chain.h"

#include <algorithm>
#include <array>

#include "engine/core/announcement.h"
#include "engine/core/date_time.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/chests/run_chests.h"
#include "game/run/game_stats.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/season/words/daily_words_data.h"
#include "game/shop/packs/pack_offer.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

/// Other popups may open first, so a chest stays stored where it was won until its turn comes.
void QueueChest(OpenBoxPopup::SelectChest selectChest) {
  UIScreenController::Instance().QueuePopup("Box_Open", std::move(selectChest));
}

/// If a chest's popup is queued, the chain continues when that popup has closed.
bool ChestIsQueued() { return UIScreenController::Instance().IsPopupAlreadyQueued("Box_Open"); }

bool OpenRunChests() {
  if (GameStats::Instance().chestPickups() <= 0) return false;
  QueueChest(RunChests::TakeLast);
  return true;
}

bool OpenWordChest() {
  if (PlayerInfo::Instance().owedWordChests().empty()) return false;
  // This runs when the popup's turn comes, not now. TakeChest must still find a chest then,
  // because value() needs one.
  QueueChest([] {
    const WordTable::OnedailywordsReward chest = DailyWordsData::TakeChest().value();
    GameStats::Instance().SetChestPickups(chest.num);
    ShopManager::Instance().LetterGoldChest = chest.reward == ChestType::Gold;
    ShopManager::Instance().chestType = chest.reward;
  });
  return true;
}

bool OpenWeeklyChest() {
  if (!GameStats::WeeklyCollectTaskAllCompeleted()) return false;
  // The collection stays complete until this runs, so OpenWeeklyChest would queue a second popup
  // if it were called before then. The callers check ChestIsQueued first.
  QueueChest([] {
    GameStats::ResetWeeklyCollectTask();
    ShopManager::Instance().chestType = ChestType::Free;
  });
  return true;
}

void CountUp() {
  if (auto* result = UIScreenController::Instance().GetScreen<GameOverScreen>("GameoverUI")) result->SetupAfterChest();
}

}  // namespace

void ChestChain::OpenFirstChest() {
  // The first function that returns true stops the evaluation, so at most one chest is queued
  // here. If one was queued already, nothing happens now, and its closing continues the chain.
  if (!ChestIsQueued() && !OpenRunChests() && !OpenWordChest() && !OpenWeeklyChest()) CountUp();
}

void ChestChain::OpenOwedRunChests() {
  if (ChestIsQueued()) return;
  // The number of runs only sets how many popups are queued. With two earlier runs and chests in
  // the last one, three are queued, and the last run's comes at the end.
  for (std::size_t run = RunChests::EarlierRunCount(); run > 0; --run) QueueChest(RunChests::TakeEarlier);
  if (RunChests::LastRunHasChests()) QueueChest(RunChests::TakeLast);
}

// ---- offers

namespace {

constexpr std::array<std::string_view, 5> offers{"SuperComboPopup", "SuperCorvessaPeacockPopup", "SuperDiamondPopup",
                                                 "LimitArabianPrinceGiftPopup", "ValueRolePopup"};

bool MakeOffer() {
  // The order of the array is the priority: the first offer that is due wins.
  const auto offer = std::ranges::find_if(offers, [](auto popup) { return PackOffer::Of(popup).IsOnResult(); });
  if (offer == offers.end()) return false;
  UIScreenController::Instance().QueuePopup(*offer);
  return true;
}

bool IsOffer(std::string_view popup) { return std::ranges::find(offers, popup) != offers.end(); }

}  // namespace

void ChestChain::GoOnAfter(std::string_view closedPopup) {
  UIScreenController& screens = UIScreenController::Instance();
  if (closedPopup == "CelebrationPopup") return OpenFirstChest();
  if (screens.GetTopScreenName() != "GameoverUI") return;
  if (closedPopup == "Box_Open") {
    if (ChestIsQueued() || OpenWeeklyChest() || OpenWordChest()) return;
    constexpr int resultWithOffer = 2;
    // The counter rises only when no further chest follows, so it counts finished chains, not
    // boxes. At 1 the result counts up at once. At 2 an offer is tried first, and if one opens,
    // the count waits for the branch below.
    if (++screens.gameOverBoxOpenCount != resultWithOffer || !MakeOffer()) CountUp();
  } else if (IsOffer(closedPopup)) {
    CountUp();
  }
}

namespace {

const Subscription popupClosing(UIScreenController::popupClosing, ChestChain::GoOnAfter);

}  // namespace

}  // namespace play

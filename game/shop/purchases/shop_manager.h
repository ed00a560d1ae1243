#pragma once

#include <functional>
#include <string>

#include "game/profile/timers.h"
#include "game/progression/chests/chests_data.h"

namespace play {

/// An item for sale, with which "BuyPopup" is opened.
struct ShopPopupData {
  static constexpr int money = 0, coins = 1, keys = 2;
  int type = 0;  // coins or keys, if it is a pack of them
  std::string title = {}, icon = {};
  int num = 0;
  std::string price = {};
  int unlockType = money;  // the currency of the price
  bool score = false;      // shows what a score booster adds to the multiplier
  std::function<void()> buyCallback = {};
};

/// The shop's cool-downs, and values that its screens pass to each other. SetNewTime_… starts a cool-down again, and
/// GetCoolingDownTime_… returns its remaining time as a text.
class ShopManager {
 public:
  static ShopManager& Instance();

  // ---- the free chest
  bool IsCoolingDownOver_Free() const { return freeCoolDown_.IsCoolingDownOver(); }
  std::string GetCoolingDownTime_Free() const { return freeCoolDown_.GetCoolingDownTime3(); }
  void SetNewTime_Free() { freeCoolDown_.SetFreeTime(); }
  void ForceCoolingDownOver_Free() { freeCoolDown_.ForceCoolingDownOver(); }

  // ---- the chest for a video
  bool IsCoolingDownOver_FreeView() const { return viewCoolDown_.IsCoolingDownOver(); }
  std::string GetCoolingDownTime_FreeView() const { return viewCoolDown_.GetCoolingDownTime2(); }
  void SetNewTime_FreeView() { viewCoolDown_.SetFreeTime(); }
  void ForceCoolingDownOver_FreeView() { viewCoolDown_.ForceCoolingDownOver(); }

  // ---- the special offer that is shown
  bool IsCoolingDownOver_Pay() const { return payCoolDown_.IsCoolingDownOver(); }
  std::string GetCoolingDownTime_Pay() const { return payCoolDown_.GetCoolingDownTime1(); }
  DateTime EndOfCoolingDown_Pay() const { return payCoolDown_.NextFreeDTime(); }
  void SetNewTime_Pay() { payCoolDown_.SetFreeTime(); }
  void ForceCoolingDownOver_Pay() { payCoolDown_.ForceCoolingDownOver(); }

  static void SetShopType(const ShopPopupData& item);  // opens "BuyPopup"

  ChestType chestType = ChestType::Normal;  // the chest that "Box_Open" opens next
  bool chestsOfRun = false;                 // this chest stands for all that were found in a run
  bool LetterGoldChest = false;             // this chest is the golden one for the word of the day
  int barIndex = 0;                         // the section at which the shop opens, as UIShopScreen counts them
  bool forceShowFreeVideoChest = false;     // the shop opens with the preview of the video chest
  bool haveLevelup = false;                 // a level-up was waiting when a chest was doubled

 private:
  static constexpr int hour = 3600;
  TimeCoolDown freeCoolDown_{"FreeChestCoolingDown", 3 * hour, false};
  TimeCoolDown viewCoolDown_{"FreeViewChestCoolingDown", 180, false};
  TimeCoolDown payCoolDown_{"PayCollingDown", 72 * hour, true};
};

}  // namespace play

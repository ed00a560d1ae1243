#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/core/ordered_map.h"
#include "game/data/character_type.h"
#include "game/data/prop_type.h"
#include "game/profile/price.h"

namespace play {

enum class LanguageKey : int;

/// Kinds of chests.
ENUMERATION(ChestType,
  Normal = 0, Sliver, Gold,            // Normal and Sliver are sold, Gold rewards the day's word
  View, Free,                          // for a video, for nothing
  Game,                                // found in a run
  None)

/// How a chest is paid for.
ENUMERATION(UnlockType, coin = 0, key, view, free)

/// What a chest can hold. Symbols are tokens of a character, the boxes SEB, MEB and LEB hold experience.
ENUMERATION(PrizeEntryType,
  Coin = 0, Key, WembrastSymbol, KenzoSymbol, Headspirnt, Scorebooster, Helmet, SEB, MEB, LEB, VampireSymbol,
  WorkerSymbol, None)

struct PrizeEntry {
  PrizeEntryType itemType = PrizeEntryType::Coin;
  float weight = 0;      // against the others of its pool
  int min = 0, max = 0;  // the amount lies below max; once drawn, both are the amount
  RECORD(PrizeEntry, itemType, weight, min, max)
};

struct PrizeEntryPool {
  std::vector<PrizeEntry> prizeEntries;
  RECORD(PrizeEntryPool, prizeEntries)

  /// By weight. What the player can't use any more turns into keys or coins. Nothing (no coins) from an empty pool.
  PrizeEntry Roll() const;
};

struct Chest {
  ChestType type = ChestType::Normal;
  UnlockType unlockType = UnlockType::coin;
  int price = 0;
  int entryCount = 0;                         // how many prizes are drawn, at most one from each pool
  std::vector<PrizeEntryPool> PrizeEntryses;  // prize i comes from pool i
  RECORD(Chest, type, unlockType, price, entryCount, PrizeEntryses)

  Price cost() const;  // without a currency it comes for a video or for nothing
  std::vector<PrizeEntry> Roll() const;
};

/// How a kind of chest is shown.
struct ChestTemplate {
  struct XY {
    std::string icon;
    int min = 0, max = 0;
    RECORD(XY, icon, min, max)
  };
  struct Feature {
    PrizeEntryType type = PrizeEntryType::Coin;
    int min = 0, max = 0;
    RECORD(Feature, type, min, max)
  };
  LanguageKey description{};
  XY one, two;
  std::vector<Feature> features;  // what it may hold

  static ChestTemplate Parse(std::string_view json);
  static std::string ToJson(const ChestTemplate& look);
};

/// How a kind of prize is shown and paid. Coins and keys are paid by whoever opens the chest.
struct PrizeEntryTemplate {
  LanguageKey description{};
  std::string bg_small, bg_large, icon;
  // The first of these that is set says what it is.
  bool isSymbol = false;
  CharacterType characterType{};
  bool isProp = false;
  PropType propType = PropType::_notset;
  bool isExp = false;
  int ExpPoint = 0;  // of one box

  void PayoutReward(int amount) const;
  bool IsNeedless() const;                     // tokens for a runner who has everything: keys come in their place
  bool UseSlider() const { return isSymbol; }  // it shows how many tokens are still missing
  int Total() const;                           // tokens that the next goal costs; -1: there is none
  int Have() const;                            // tokens that the player has, or -1

  static PrizeEntryTemplate Parse(std::string_view json);
  static std::string ToJson(const PrizeEntryTemplate& look);
};

/// The chests: content/Text/Chest.
struct ChestsData {
  static OrderedMap<ChestType, Chest>& chests();
  static OrderedMap<ChestType, ChestTemplate>& chestTemplates();
  static OrderedMap<PrizeEntryType, PrizeEntryTemplate>& prizeEntryTemplates();

  // Null for what the tables don't have.
  static const Chest* GetChest(ChestType type);
  static const ChestTemplate* GetChestTemplate(ChestType type);
  static const PrizeEntryTemplate* GetPrizeEntryTemplate(PrizeEntryType type);

  /// False without a table, which is logged and leaves chests with nothing in them; JsonError for a faulty one.
  static bool LoadFile();
  static bool SaveFile();  // for the tables' authors
};

}  // namespace play

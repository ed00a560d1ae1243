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
  Normal = 0, Sliver, Gold,            // Normal and Sliver are sold; Gold is for the day's word, or found in a run
  View, Free,                          // for a video; for free
  Game,                                // found in a run
  None)

/// How a chest is paid for.
ENUMERATION(UnlockType, coin = 0, key, view, free)

/// What a chest can contain. Symbols are tokens of a character; SEB, MEB and LEB are boxes of experience.
ENUMERATION(PrizeEntryType,
  Coin = 0, Key, WembrastSymbol, KenzoSymbol, Headspirnt, Scorebooster, Helmet, SEB, MEB, LEB, VampireSymbol,
  WorkerSymbol, None)

struct PrizeEntry {
  PrizeEntryType itemType = PrizeEntryType::Coin;
  float weight = 0;      // relative to the other entries of the pool
  int min = 0, max = 0;  // the amount is at least `min` and less than `max`; after Roll(), both are the amount
  RECORD(PrizeEntry, itemType, weight, min, max)
};

struct PrizeEntryPool {
  std::vector<PrizeEntry> prizeEntries;
  RECORD(PrizeEntryPool, prizeEntries)

  /// Picks a prize by weight. Tokens that the player no longer needs become keys, and experience at the top level
  /// becomes coins. From an empty pool, the prize is 0 coins.
  PrizeEntry Roll() const;
};

struct Chest {
  ChestType type = ChestType::Normal;
  UnlockType unlockType = UnlockType::coin;
  int price = 0;
  int entryCount = 0;                         // how many prizes the chest has, at most one from each pool
  std::vector<PrizeEntryPool> PrizeEntryses;  // prize i comes from pool i
  RECORD(Chest, type, unlockType, price, entryCount, PrizeEntryses)

  Price cost() const;  // without a currency, the chest costs a video or nothing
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
  XY one, two;                    // in the table, but not used
  std::vector<Feature> features;  // what the chest may contain

  static ChestTemplate Parse(std::string_view json);
  static std::string ToJson(const ChestTemplate& chest);
};

/// How a kind of prize is shown and paid. Only coins and keys are paid elsewhere, by ChestPrizes.
struct PrizeEntryTemplate {
  LanguageKey description{};
  std::string bg_small, bg_large, icon;
  // The first flag that is true says what kind of prize this is. The field after each flag has the details.
  bool isSymbol = false;
  CharacterType characterType{};
  bool isProp = false;
  PropType propType = PropType::_notset;
  bool isExp = false;
  int ExpPoint = 0;  // the experience in one box

  void PayoutReward(int amount) const;
  bool IsRedundant() const;                    // tokens that the player no longer needs, and gets keys for
  bool UseSlider() const { return isSymbol; }  // the prize has a bar of collected tokens
  int Total() const;  // tokens that the runner or the next outfit costs; -1: nothing is left to unlock
  int Have() const;   // tokens that the player has; -1: the prize isn't tokens

  static PrizeEntryTemplate Parse(std::string_view json);
  static std::string ToJson(const PrizeEntryTemplate& prize);
};

/// The tables of the chests and their prizes, from content/Text/Chest.
struct ChestsData {
  static OrderedMap<ChestType, Chest>& chests();
  static OrderedMap<ChestType, ChestTemplate>& chestTemplates();
  static OrderedMap<PrizeEntryType, PrizeEntryTemplate>& prizeEntryTemplates();

  // These return null if the tables have no such row.
  static const Chest* GetChest(ChestType type);
  static const ChestTemplate* GetChestTemplate(ChestType type);
  static const PrizeEntryTemplate* GetPrizeEntryTemplate(PrizeEntryType type);

  /// If a table is missing, logs an error, uses empty rows and returns false. Throws JsonError if a table is faulty.
  static bool LoadFile();
  static bool SaveFile();  // for people who edit the tables
};

}  // namespace play

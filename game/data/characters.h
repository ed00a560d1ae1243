#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/ordered_map.h"
#include "game/data/character_type.h"
#include "game/data/quality.h"
#include "game/data/task_target.h"

namespace play {

enum class LanguageKey : int;

/// How the player gets a character or an outfit. The price is in the currency that the name says, or else in the
/// character's own tokens.
ENUMERATION(CharacterUnlockType,
  free = 0,                            // everybody has it
  symbols,                             // its own tokens buy it, and its outfits after that
  coins, keys,
  all,                                 // everybody has it with all outfits
  collect,                             // a campaign's tokens buy it
  pay, firstCharge, sign, battlepass, superRunner,
  charge)  // event tokens

/// The table of the playable characters, from content/Characters/data.
struct Characters {
  using UnlockType = CharacterUnlockType;

  /// A row of the table, not a 3D model.
  struct Model {
    LanguageKey name{};
    std::string modelName;
    int Price = 0;
    UnlockType unlockType = UnlockType::free;
    int Level = 0;             // the player needs this level to buy it
    LanguageKey symbolName{};  // the name of its tokens
    std::string symbolSprite2dName;
    TaskTarget taskTargetKey = TaskTarget::none;
    std::string buttonBgSpriteName, buttonIconSpriteName;
    int freeReviveCount = 0;         // in each run
    int scoreMultiple = 0;           // from the table; use ScoreMultiple() instead
    bool hasOnlineSettings = false;  // only available during its season
    DateTime defaultExpirationDate, defaultStartDate;
    int order = 0;                 // its index in characterOrder()
    std::string BattlePassSeason;  // empty: it belongs to no season
    Quality qualityType = Quality::None;

    /// What the character adds to the score multiplier today: nothing outside its season, more on days that feature it.
    int ScoreMultiple(CharacterType type) const;  // season_multipliers.cpp

    static std::optional<Model> Parse(std::string_view json);  // nullopt unless `json` is an object with members
    static std::string ToJson(const Model& row);
  };

  static const OrderedMap<CharacterType, Model>& characterData();
  static const std::vector<CharacterType>& characterOrder();

  /// Returns false if there is no table. Throws JsonError if the table is faulty.
  static bool LoadFile();
  static bool SaveFile();  // for the table's authors
};

}  // namespace play

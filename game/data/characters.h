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

/// How a character or an outfit is obtained. The price is in the currency named, else in tokens of the character.
ENUMERATION(CharacterUnlockType,
  free = 0,                            // everybody has it
  symbols,                             // collected tokens buy it, and its outfits after that
  coins, keys,
  all,                                 // everybody has it with all outfits
  collect,                             // tokens of a campaign
  pay, firstCharge, sign, battlepass, superRunner,
  charge)  // event tokens

/// The playable characters: content/Characters/data.
struct Characters {
  using UnlockType = CharacterUnlockType;

  struct Model {
    LanguageKey name{};
    std::string modelName;
    int Price = 0;
    UnlockType unlockType = UnlockType::free;
    int Level = 0;             // of the player, to buy it
    LanguageKey symbolName{};  // its tokens
    std::string symbolSprite2dName;
    TaskTarget taskTargetKey = TaskTarget::none;
    std::string buttonBgSpriteName, buttonIconSpriteName;
    int freeReviveCount = 0;         // in each run
    int scoreMultiple = 0;           // as the table has it; in a run ScoreMultiple counts
    bool hasOnlineSettings = false;  // on offer only during its season
    DateTime defaultExpirationDate, defaultStartDate;
    int order = 0;                 // among those shown
    std::string BattlePassSeason;  // empty: none
    Quality qualityType = Quality::None;

    /// What it adds to the score multiplier today: nothing outside its season, more on its day of honour.
    int ScoreMultiple(CharacterType type) const;  // season_multipliers.cpp

    static std::optional<Model> Parse(std::string_view json);  // none for what is no object with members
    static std::string ToJson(const Model& row);
  };

  static const OrderedMap<CharacterType, Model>& characterData();
  static const std::vector<CharacterType>& characterOrder();

  /// False without a table; a faulty one throws JsonError.
  static bool LoadFile();
  static bool SaveFile();  // for the table's authors
};

}  // namespace play

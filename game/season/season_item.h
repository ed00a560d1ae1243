#pragma once

#include <optional>
#include <string>

#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/price.h"

namespace play {

/// The great rewards of a season, which GlobalInit names: the season's ticket and Rush hour each have a board and a
/// runner.
ENUMERATION(SeasonReward, none, ticketBoard, ticketRunner, rushBoard, rushRunner)

/// A runner or a board of the season, as shown in a cell of the offers or in "SeasoRoleOrBoardPopup".
struct SeasonItem {
  CharacterType characterType = CharacterType::none;  // none: the item is a board
  HelmType helmType = HelmType::notset;
  static SeasonItem Of(SeasonReward reward);

  /// What the player can do with the item.
  enum class State { DaibiBuy, BattlePassView, SuperRunnerView, Select, Selected, CoinBuy, NotOffered };
  State state() const;
  bool isOwned() const { return state() == State::Select || state() == State::Selected; }
  bool isEarnable() const { return state() == State::BattlePassView || state() == State::SuperRunnerView; }

  std::optional<Price> price() const;  // nullopt unless it is for sale

  bool isBoard() const { return characterType == CharacterType::none; }
  const std::string& name() const;
  std::string sprite() const;
  int scoreBonus() const;  // 0 for a board
};

}  // namespace play

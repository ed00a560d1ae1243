#pragma once

#include <optional>
#include <string>

#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/price.h"

namespace play {

/// What the season gives to whoever gets to its end, as GlobalInit names it: on the last stops of the ticket, and in
/// Rush hour.
ENUMERATION(SeasonReward, none, ticketBoard, ticketRunner, rushBoard, rushRunner)

/// A runner or a board of the season, as a cell of the offers shows it and "SeasoRoleOrBoardPopup" is opened with it.
struct SeasonItem {
  CharacterType characterType = CharacterType::none;  // none: it is the board
  HelmType helmType = HelmType::notset;
  static SeasonItem Of(SeasonReward reward);

  /// The one thing that the player can do about it.
  enum class State { DaibiBuy, BattlePassView, SuperRunnerView, Select, Selected, CoinBuy, NotOffered };
  State state() const;
  bool isOwned() const { return state() == State::Select || state() == State::Selected; }
  bool isEarned() const { return state() == State::BattlePassView || state() == State::SuperRunnerView; }

  std::optional<Price> price() const;  // while it is for sale

  bool isBoard() const { return characterType == CharacterType::none; }
  const std::string& name() const;
  std::string sprite() const;
  int scoreBonus() const;  // of a runner
};

}  // namespace play

#include "game/season/season_item.h"

#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/season/reward_looks.h"
#include "game/startup/global_init.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

using State = SeasonItem::State;

const Characters::Model& RowOf(CharacterType type) { return Characters::characterData().at(type); }

State StateOf(CharacterType type) {
  if (PlayerInfo::Instance().IsUnlockCharacterType(type))
    return Game::ChosenCharacter() == type ? State::Selected : State::Select;
  switch (RowOf(type).unlockType) {
    case CharacterUnlockType::coins: return State::CoinBuy;
    case CharacterUnlockType::charge: return State::DaibiBuy;
    case CharacterUnlockType::battlepass: return State::BattlePassView;
    case CharacterUnlockType::superRunner: return State::SuperRunnerView;
    default: return State::NotOffered;
  }
}

State StateOf(HelmType type) {
  if (HelmetManager::isHelmetUnlocked(type))
    return PlayerInfo::Instance().currentHelmet() == type ? State::Selected : State::Select;
  switch (Helmets::helmData().at(type).unlockType) {
    case HelmUnlockType::battlepass: return State::BattlePassView;
    case HelmUnlockType::superRunner: return State::SuperRunnerView;
    default: return State::NotOffered;
  }
}

}  // namespace

SeasonItem SeasonItem::Of(SeasonReward reward) {
  switch (reward) {
    case SeasonReward::none: break;
    case SeasonReward::ticketBoard: return {.helmType = GlobalInit::BattlePassHelmReward};
    case SeasonReward::ticketRunner: return {GlobalInit::BattlePassCharReward};
    case SeasonReward::rushBoard: return {.helmType = GlobalInit::SuperRunHelmReward};
    case SeasonReward::rushRunner: return {GlobalInit::SuperRunCharReward};
  }
  return {};
}

State SeasonItem::state() const { return isBoard() ? StateOf(helmType) : StateOf(characterType); }

std::optional<Price> SeasonItem::price() const {
  if (state() != State::CoinBuy && state() != State::DaibiBuy) return {};
  return PriceOf(characterType);
}

const std::string& SeasonItem::name() const {
  return Strings::Get(isBoard() ? Helmets::helmData().at(helmType).name : RowOf(characterType).name);
}

std::string SeasonItem::sprite() const {
  return isBoard() ? BoardSprite(helmType) : RowOf(characterType).buttonIconSpriteName;
}

int SeasonItem::scoreBonus() const { return isBoard() ? 0 : RowOf(characterType).ScoreMultiple(characterType); }

}  // namespace play

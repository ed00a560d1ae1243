#include "game/season/reward_looks.h"

#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

const Characters::Model& PassRunner() { return Characters::characterData().at(GlobalInit::BattlePassCharReward); }

/// That of the score booster has a slot for what it adds.
std::string NameOf(PropType type) {
  return Format(Strings::Get(Upgrades::upgrades().at(type).name),
                static_cast<int>(PlayerInfo::Instance().GetPowerupDuration(type)));
}

std::string NameOf(ChestType type) {
  const ChestTemplate* look = ChestsData::GetChestTemplate(type);
  return look ? Strings::Get(look->description) : "";
}

}  // namespace

std::string BoardSprite(HelmType type) { return "board_" + Text(type); }

std::string PassRewardSprite(RewardType reward) {
  if (reward == RewardType::bp_helmet) return BoardSprite(GlobalInit::BattlePassHelmReward);
  if (reward == RewardType::bp_role) return PassRunner().buttonIconSpriteName;
  return std::string(RewardIcon::SpriteOf(reward));
}

std::string PassRewardName(RewardType reward) {
  switch (reward) {
    case RewardType::coins: return Strings::Get(LanguageKey::ListTitle_label_03);
    case RewardType::keys: return Strings::Get(LanguageKey::ListTitle_label_04);
    case RewardType::daibi: return Strings::Get(LanguageKey::NEW_SEASON_TITLE02);
    case RewardType::headstart2000: return NameOf(PropType::headstart2000);
    case RewardType::scorebooster: return NameOf(PropType::scorebooster);
    case RewardType::helmet: return NameOf(PropType::helmet);
    case RewardType::NormalChest: return NameOf(ChestType::Normal);
    case RewardType::SliverChest: return NameOf(ChestType::Sliver);
    case RewardType::bp_helmet: return Strings::Get(Helmets::helmData().at(GlobalInit::BattlePassHelmReward).name);
    case RewardType::bp_role: return Strings::Get(PassRunner().name);
    default: return {};
  }
}

}  // namespace play

#include "game/season/reward_looks.h"

#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

const Characters::Model& PassRunner() { return Characters::characterData().at(GlobalInit::BattlePassCharReward); }

}  // namespace

std::string BoardSprite(HelmType type) { return "board_" + Text(type); }

std::string PassRewardSprite(RewardType reward) {
  if (reward == RewardType::bp_helmet) return BoardSprite(GlobalInit::BattlePassHelmReward);
  if (reward == RewardType::bp_role) return PassRunner().buttonIconSpriteName;
  return std::string(RewardIcon::SpriteOf(reward));
}

std::string PassRewardName(RewardType reward) {
  if (reward == RewardType::bp_helmet)
    return Strings::Get(Helmets::helmData().at(GlobalInit::BattlePassHelmReward).name);
  if (reward == RewardType::bp_role) return Strings::Get(PassRunner().name);
  return NameOf(reward);
}

}  // namespace play

/*
 * Shows a reward as a picture with an amount. The form that takes a type looks up the sprite's
 * name with SpriteOf and passes it to the form that takes a name, which sets both widgets.
 */
#include "game/progression/rewards/reward_icon.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(RewardIcon)

std::string_view RewardIcon::SpriteOf(RewardType type) {
  // The result is a view and copies nothing, so names that come from a campaign or character row
  // are valid only as long as that row's text is.
  switch (type) {
    case RewardType::notset: break;
    case RewardType::coins: return "coin";
    case RewardType::keys: return "key";
    case RewardType::headstart2000: return "headstart";
    case RewardType::scorebooster: return "scorebooster";
    case RewardType::helmet:
    case RewardType::bp_helmet: return "board";
    case RewardType::bp_role: return "character";
    case RewardType::bp_icon: return "season_token";
    case RewardType::seb: return "exp_small";
    case RewardType::meb: return "exp_medium";
    case RewardType::leb: return "exp_large";
    case RewardType::NormalChest: return "chest_wood";
    case RewardType::SliverChest: return "chest_silver";
    case RewardType::collect: {
      const auto* pack = CollectUpgradeManager::Instance().GetShownRolePack();
      // The picture belongs to the campaign being shown. Without one, the general token stands in.
      return pack ? CollectUpgradeManager::GetCollect(pack->title)->bigicon : "token";
    }
    case RewardType::daibi: return "token";
    case RewardType::kenzoSymbol:
    case RewardType::wembrastSymbol:
    case RewardType::vampireSymbol:
    case RewardType::workerSymbol: return Characters::characterData().at(CharacterOf(type)).symbolSprite2dName;
  }
  return {};
}

void RewardIcon::Show(RewardType type, int count) {
  Show(SpriteOf(type), count);
  // This has to follow the call above, which has just written the count into the label.
  if (type == RewardType::notset || type == RewardType::bp_helmet || type == RewardType::bp_role) amount->SetText("");
}

void RewardIcon::Show(std::string_view sprite, int count) {
  icon->SetSprite(sprite);
  amount->SetText(AmountText(count));
}

}  // namespace play

/*
 * Translates between the chests' prize types and the general reward types, and derives experience,
 * captions and names from the chests' templates. One array serves both directions: its index is
 * the prize type, its value the reward type. The other functions find a reward's template through
 * it.
 */
#include "game/progression/rewards/prizes.h"

#include <algorithm>
#include <array>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/season/campaigns/collect_upgrade_manager.h"

namespace play {

namespace {

using enum RewardType;
// The order must follow the numeric values of PrizeEntryType. A misplaced entry would give one
// prize the name and experience of another.
constexpr std::array byPrize{coins, keys, wembrastSymbol, kenzoSymbol,  headstart2000, scorebooster, helmet, seb,
                             meb,   leb,  vampireSymbol,  workerSymbol, notset};

std::string NameOf(ChestType type) {
  const ChestTemplate* chest = ChestsData::GetChestTemplate(type);
  return chest ? Strings::Get(chest->description) : "";
}

/// The name of the tokens of the current collection, or of the last one.
std::string NameOfTokens() {
  const CollectUpgradeManager::Pack* pack = CollectUpgradeManager::Instance().GetShownRolePack();
  return pack ? Strings::Get(CollectUpgradeManager::GetCollect(pack->title)->key) : "";
}

}  // namespace

RewardType RewardTypeOf(PrizeEntryType prize) {
  const auto index = static_cast<std::size_t>(prize);
  // A prize beyond the table becomes notset. So does a negative value, which the cast turns into a
  // huge index.
  return index < byPrize.size() ? byPrize[index] : notset;
}

const PrizeEntryTemplate* PrizeTemplateOf(RewardType type) {
  const auto found = std::ranges::find(byPrize, type);
  if (found == byPrize.end()) return nullptr;
  // The position found is the prize type itself: helmet stands at index 6, so the template of
  // prize 6 is returned.
  return ChestsData::GetPrizeEntryTemplate(static_cast<PrizeEntryType>(found - byPrize.begin()));
}

int ExperienceIn(RewardType type, int amount) {
  const PrizeEntryTemplate* prize = PrizeTemplateOf(type);
  // Two boxes with an ExpPoint of 100 give 200.
  return prize && prize->isExp ? amount * prize->ExpPoint : 0;
}

int ScoreBoosterValue() { return Truncate(PlayerInfo::Instance().GetPowerupDuration(PrizeEntryType::Scorebooster)); }

std::string RewardCaption(RewardType type) { return type == scorebooster ? Format("+{0}", ScoreBoosterValue()) : ""; }

std::string NameOf(RewardType type) {
  if (const PrizeEntryTemplate* prize = PrizeTemplateOf(type))
    return Format(Strings::Get(prize->description), ScoreBoosterValue());
  // Only types without a prize template get this far.
  switch (type) {
    case daibi: return Strings::Get(LanguageKey::NEW_SEASON_TITLE02);
    case collect: return NameOfTokens();
    case NormalChest: return NameOf(ChestType::Normal);
    case SliverChest: return NameOf(ChestType::Sliver);
    default: return {};
  }
}

}  // namespace play

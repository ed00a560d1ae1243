#include "game/progression/rewards/prizes.h"

#include <algorithm>
#include <array>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/profile/player_info.h"

namespace play {

namespace {

using enum RewardType;
constexpr std::array byPrize{coins, keys, wembrastSymbol, kenzoSymbol,  headstart2000, scorebooster, helmet, seb,
                             meb,   leb,  vampireSymbol,  workerSymbol, notset};

}  // namespace

RewardType RewardTypeOf(PrizeEntryType prize) {
  const auto index = static_cast<std::size_t>(prize);
  return index < byPrize.size() ? byPrize[index] : notset;
}

const PrizeEntryTemplate* PrizeTemplateOf(RewardType type) {
  const auto found = std::ranges::find(byPrize, type);
  if (found == byPrize.end()) return nullptr;
  return ChestsData::GetPrizeEntryTemplate(static_cast<PrizeEntryType>(found - byPrize.begin()));
}

int ExperienceIn(RewardType type, int amount) {
  const PrizeEntryTemplate* prize = PrizeTemplateOf(type);
  return prize && prize->isExp ? amount * prize->ExpPoint : 0;
}

int ScoreBoosterValue() { return Truncate(PlayerInfo::Instance().GetPowerupDuration(PrizeEntryType::Scorebooster)); }

std::string NoteOn(RewardType type) { return type == scorebooster ? Format("+{0}", ScoreBoosterValue()) : ""; }

}  // namespace play

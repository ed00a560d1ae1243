#include "game/social/honour/hornor_rank_info.h"

#include <nlohmann/json.hpp>

#include "engine/content/json.h"

namespace play {

std::string HornorRankInfo::ToJson() const {
  return Written({{"playerName", playerName},
                  {"hornorlevel", hornorlevel},
                  {"playerLvl", playerLvl},
                  {"subscription", subscription},
                  {"headiconID", headiconID},
                  {"country", country}});
}

std::string HornorRankInfo::ToJsonScoringChallenge() const {
  return Written(
      {{"playerName", playerName}, {"headiconID", headiconID}, {"country", country}, {"pictureUrl", pictureUrl}});
}

}  // namespace play

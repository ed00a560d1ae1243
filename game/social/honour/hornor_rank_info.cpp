/*
 * Converts ranking rows from and to JSON. Read takes the player's details from the nested "uinfo"
 * and the scores from the row itself, while ToJson writes the details under the same keys that
 * Read looks for.
 */
#include "game/social/honour/hornor_rank_info.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "game/net/facebook_manger.h"
#include "game/profile/vip.h"
#include "game/social/lists/row_fields.h"

namespace play {

HornorRankInfo HornorRankInfo::Read(const Json& row) {
  HornorRankInfo info;
  // Without "uinfo", the defaults of the struct stay, such as the name "player" and the id "000".
  // If only a field in it is missing, the name becomes "-".
  if (const Json* record = Member(row, "uinfo")) {
    info.userId = TextIn(row, "uuid").value_or("-");
    info.playerName = TextIn(*record, "playerName").value_or("-");
    info.hornorlevel = TextIn(*record, "hornorlevel").value_or("6");
    info.playerLvl = TextIn(*record, "playerLvl").value_or("1");
    info.subscription = TextIn(*record, "subscription").value_or("no");
    info.headiconID = TextIn(*record, "headiconID").value_or("1");
    info.country = TextIn(*record, "country").value_or("US");
  }
  info.score = NumberIn(row, "score").value_or(0);
  info.last_season_score = NumberIn(row, "last_season_score").value_or(0);
  info.last_season_rank = NumberIn(row, "last_season_rank").value_or(0);
  // A missing field compares unequal to 1, so it means no champion.
  info.IsChampion = NumberIn(row, "is_last_champion") == 1;
  return info;
}

bool HornorRankInfo::ReadFacebook(const Json& row) {
  const std::optional<std::string> id = TextIn(row, "facebookID");
  if (!id) return false;
  FacebookID = *id;
  // Name and picture come from FacebookManger, since the row brings only the id.
  facebookName = FacebookManger::Instance().GetNameAccrodingID(*id);
  pictureUrl = FacebookManger::Instance().GetPictureAccrodingID(*id);
  return true;
}

// The pointer leads into `rows`, so it is valid only until the vector grows or is reordered.
HornorRankInfo* RefreshOwnRow(std::vector<HornorRankInfo>& rows) {
  const auto own = std::ranges::find_if(rows, &HornorRankInfo::IsME);
  if (own == rows.end()) return nullptr;
  own->subscription = Vip::Mark();
  return &*own;
}

std::string HornorRankInfo::ToJson() const {
  return ToJsonText({{"playerName", playerName},
                     {"hornorlevel", hornorlevel},
                     {"playerLvl", playerLvl},
                     {"subscription", subscription},
                     {"headiconID", headiconID},
                     {"country", country}});
}

// Read would complete this shorter record with level "1", hornorlevel "6" and subscription "no".
std::string HornorRankInfo::ToJsonScoringChallenge() const {
  return ToJsonText(
      {{"playerName", playerName}, {"headiconID", headiconID}, {"country", country}, {"pictureUrl", pictureUrl}});
}

}  // namespace play

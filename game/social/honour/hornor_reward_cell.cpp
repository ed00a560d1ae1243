/*
 * Fills a player's row for two kinds of list. Refresh and RefreshScoringChallengeCell both start
 * with ShowPlayer, and then use HornorSpr for last season's medal or for the rank in the
 * challenge. ShowPlayer also writes into the row that it is given, so the caller's data keeps the
 * corrected country and the player's current profile. RefreshBand and RefreshIndex add what
 * depends on the place in the list.
 */
#include "game/social/honour/hornor_reward_cell.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/name_tools.h"
#include "game/data/strings.h"
#include "game/net/facebook_manger.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/social/honour/honour_table.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/lists/portrait.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(HornorRewardCell)

void HornorRewardCell::Refresh(HornorRankInfo& info) {
  ShowPlayer(info);
  LastSeasonHornor = HornorScore::Instance().LastSeasonHornorOf(info);
  HornorSpr->object().SetActive(LastSeasonHornor != -1);
  // With -1 the medal is hidden, and HonourMedal clamps the level to 1, so the sprite's name is
  // still a valid one.
  HornorSpr->SetSprite(HonourMedal(LastSeasonHornor));
}

void HornorRewardCell::RefreshScoringChallengeCell(HornorRankInfo& info, int index) {
  constexpr int medals = 3, boxes = 10;
  ShowPlayer(info);
  RefreshIndex(index);
  Index->object().SetActive(index > medals);
  // A row without a box also keeps its medal sprite as it is.
  if (!BoxSpr) return;
  HornorSpr->object().SetActive(index <= medals);
  HornorSpr->SetSprite("score_" + ToString(std::min(index, medals)));
  BoxSpr->object().SetActive(index <= boxes);
  // Ranks 1 to 3 have boxes of their own, and 4 to 10 share "score_reward_4". Rank 12 has no
  // visible box.
  BoxSpr->SetSprite("score_reward_" + ToString(std::min(index, medals + 1)));
}

void HornorRewardCell::ShowPlayer(HornorRankInfo& info) {
  IsMe = info.IsME;
  const std::optional<FaceBookPerson>& profile = FacebookManger::Instance().me;
  // The profile is used only while the connection is by Facebook. Its name then takes precedence
  // over the stored one below.
  if (IsMe && profile && SecondManager::Instance().facebook()) {
    info.facebookName = profile->name;
    info.pictureUrl = profile->picture;
  }
  // The list has the level that the player had when the score was uploaded.
  if (IsMe && !info.playerLvl.empty()) info.playerLvl = ToString(PlayerInfo::Instance().amountOfLevel());
  // The player's own name comes from this device, so it doesn't depend on the list's copy.
  const std::string name = IsMe ? ServerManager::storedName.For(ServerManager::UserID())() : info.playerName;
  const bool isVip = info.subscription != "no";
  playerName->SetText(
      Label::EscapeMarkup(NameTools::DisplayName(info.facebookName.empty() ? name : info.facebookName)));
  playerName->color = isVip ? vipColor : nameColor;
  VIPtip->SetActive(isVip);
  head->Show(IsMe ? ToString(NameTools::GetHeadID()) : info.headiconID, info.pictureUrl);
  score->SetText(AmountText(info.score));
  if (level)
    level->SetText(info.playerLvl.empty()
                       ? ""
                       : Format(Strings::Get(LanguageKey::RANK_SCREEN_LV_LABEL), Label::EscapeMarkup(info.playerLvl)));

  // This comes before the flag is chosen, and applies even in rows that have no flag.
  if (info.country == "HK") info.country = "CN";
  if (info.country.empty()) info.country = "US";
  if (CountrySpr) CountrySpr->SetSprite(FlagSprite(info.country));
}

void HornorRewardCell::RefreshIndex(int index) {
  TheCellIndex = index;
  Index->SetText(AmountText(index));
}

void HornorRewardCell::RefreshBand(const glm::vec4& background, const glm::vec4& line, bool isLastInBand) {
  if (!Bg) return;  // the player's own row always has the same colours
  // A row that has Bg must have Bg_End and Line as well. Just one of the two backgrounds is active
  // at a time.
  Bg->color = Bg_End->color = background;
  Line->color = line;
  Bg->object().SetActive(!isLastInBand);
  Bg_End->object().SetActive(isLastInBand);
}

void HornorRewardCell::onClickHornorIcon() {
  // In a list that isn't inside an HonourTable, the tap does nothing.
  if (HonourTable* table = GetAbove<HonourTable>())
    table->onClickHornorTipShow(HornorSpr->object().position(), IsMe, LastSeasonHornor);
}

}  // namespace play

/*
 * Draws the rows and headers of the rank lists. TopRunCell combines the rank and score of its
 * TopRun with a TopRunInfo about the user, which comes from local data for the player and from
 * ServerManager for others, and ShowUser displays it. TopRunTipCell draws a header, whose kind is
 * coded in the rank as a negative number.
 */
#include "game/social/ranks/top_run_cell.h"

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
#include "game/profile/vip.h"
#include "game/social/lists/portrait.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(TopRunCell)
DEFINE(TopRunTipCell)
DEFINE(RankCellScrollView)

namespace {

// Gathers the player's details from the device's own state, so the own row doesn't depend on what
// a list has delivered. Fields without a value keep the defaults of TopRunInfo.
TopRunInfo OwnInfo() {
  const ServerManager& server = ServerManager::Instance();
  TopRunInfo info{.playerName = server.OwnName(),
                  .isVip = Vip::Mark(),
                  .playerLevel = ToString(PlayerInfo::Instance().amountOfLevel())};
  if (server.PictureUrl()) info.pictureUrl = server.PictureUrl()->Value();
  // Right after signing in, the new user's values are still being set up.
  const std::optional<FaceBookPerson>& profile = FacebookManger::Instance().me;
  if (info.pictureUrl.empty() && profile && SecondManager::Instance().facebook()) info.pictureUrl = profile->picture;
  if (server.CountryCode()) info.countryCode = server.CountryCode()->Value();
  return info;
}

/// The server doesn't send the avatars of these lists. So the avatar of a user without a picture depends on the user's
/// id.
int DefaultAvatar(std::string_view userId) {
  // The same id gives the same avatar each time, from 1 to 24. For "ab" the sum is 97 * 31 + 98 =
  // 3105, and 3105 % 24 + 1 = 10. Being unsigned, the sum may wrap round on long ids without harm.
  unsigned sum = 0;
  for (const char each : userId) sum = sum * 31 + static_cast<unsigned char>(each);
  return static_cast<int>(sum % 24) + 1;
}

}  // namespace

void TopRunCell::RefreshUI(const std::any& row) {
  constexpr const char* medals[] = {"Rank_icon_place_first", "Rank_icon_place_second", "Rank_icon_place_third"};
  const auto& run = std::any_cast<const TopRun&>(row);
  const bool isOwn = SecondManager::Instance().IsPlayer(run.userId);
  const bool hasMedal = run.rank >= 1 && run.rank <= std::ssize(medals);
  // The own row keeps its look even among the first three; it still gets the medal.
  fillSpr->SetSprite(isOwn ? "row_own" : hasMedal ? "card" : "inset");
  rankSpr->object().SetActive(hasMedal);
  // Ranks count from 1 and the array from 0; hasMedal has checked both ends.
  if (hasMedal) rankSpr->SetSprite(medals[run.rank - 1]);
  rankLbl->object().SetActive(!hasMedal);
  rankLbl->SetText(AmountText(run.rank));
  scroeLbl->SetText(AmountText(run.highestScore));

  const TopRunInfo info = isOwn ? OwnInfo() : ServerManager::Instance().GetTopRunInfo(run);
  head->Show(ToString(isOwn ? NameTools::GetHeadID() : DefaultAvatar(run.userId)), info.pictureUrl);
  ShowUser(info, isOwn);
}

void TopRunCell::ShowUser(const TopRunInfo& info, bool isOwn) {
  // Only lists marked `facebook` use the Facebook names. The player's own row keeps the name
  // chosen in the game, and so does a friend whose Facebook name is empty.
  const bool isFriend = facebook && !isOwn && !info.facebookName.empty();
  playerNamelbl->SetText(Label::EscapeMarkup(NameTools::DisplayName(isFriend ? info.facebookName : info.playerName)));
  // In a list marked `vip` each row bears the mark, whatever the user's info says.
  vipTip->SetActive(vip || info.isVip == "yes");
  // Flag and level are optional parts, so a cell's template may do without them.
  if (countrySpr) countrySpr->SetSprite(FlagSprite(info.countryCode));
  if (playerLevelLbl)
    playerLevelLbl->SetText(
        Format(Strings::Get(LanguageKey::RANK_SCREEN_LV_LABEL), Label::EscapeMarkup(info.playerLevel)));
}

void TopRunTipCell::RefreshUI(const std::any& row) {
  struct Look {
    LanguageKey key;
    const char* cup;
    glm::vec4 color;
  };
  const Look looks[] = {{LanguageKey::TOPRUN_RANK0_TITLE, "AX_cup_Gold", goldColor},
                        {LanguageKey::TOPRUN_RANK1_TITLE, "AX_cup_Silver", silveryColor},
                        {LanguageKey::TOPRUN_RANK2_TITLE, "AX_cup_Copper", copperColor}};
  const int rank = std::any_cast<const TopRun&>(row).rank;
  // A rank outside -1 to -3 gets the first title, while its colour and cups stay as they are.
  if (rank > -1 || rank < -3) return title->SetKey(ToString(looks[0].key));
  // Maps -1, -2 and -3 to 0, 1 and 2.
  const Look& look = looks[-1 - rank];
  title->SetKey(ToString(look.key));
  title->color = look.color;
  for (const Ref<Sprite>& cup : cupIcons) cup->SetSprite(look.cup);
}

}  // namespace play

/*
 * Works out where the player stands in the login calendar, and draws the cell of a single day.
 * OfPlayer() computes the position anew at each call, from the player's count of days in a row and
 * the length of the repeating table. Init() stores the cell's day and fills in its reward.
 * Refresh() only restyles the cell by comparing that stored day with the position, so Init() has
 * to come first.
 */
#include "game/progression/daily/daily_landing_help.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(DailyLandingHelp)

namespace {

std::string SpriteOf(ChestType chest) {
  if (chest == ChestType::Gold) return "chest_gold";
  return chest == ChestType::Sliver ? "chest_silver" : "chest_wood";
}

std::string SpriteOf(const DailyLandingAward& award) {
  switch (award.type) {
    case DailyLandingRewardType::Helmet: return "board_" + ToString(award.helmetType);
    case DailyLandingRewardType::Character:
      // Outfit 2 of a character gives "face_<character>_2". Outfit 0 is the character itself and
      // adds no suffix.
      return "face_" + ToString(award.characterType) +
             (award.characterThemeIndex > 0 ? "_" + ToString(award.characterThemeIndex) : "");
    case DailyLandingRewardType::Chest: return SpriteOf(award.chestType);
    default: return std::string(RewardIcon::SpriteOf(award.rewardType()));
  }
}

std::string CaptionOf(const DailyLandingAward& award) {
  switch (award.type) {
    case DailyLandingRewardType::Helmet: return Strings::Get(Helmets::helmData().at(award.helmetType).name);
    case DailyLandingRewardType::Character: return Strings::Get(award.characterName());
    case DailyLandingRewardType::Chest: return "";
    default: return AmountText(award.Amount);
  }
}

}  // namespace

DailyLandingHelp::Today DailyLandingHelp::Today::OfPlayer() {
  PlayerInfo& player = PlayerInfo::Instance();
  bool nothingToClaim = false;
  const int next = player.GetDailyLandingDaysInRow(nothingToClaim);
  const int days = static_cast<int>(DailyLandingAwards::awards().size());
  // An empty table gives day 1 with nothing to claim, and keeps the modulo below from dividing by
  // zero.
  if (days == 0) return {};
  if (!nothingToClaim) return {.day = next + 1, .claimable = true};
  if (next == 0 && player.isFirst7DaysQuest()) return {};  // nothing was ever claimed, and the server hasn't answered
  // After a claim, the count already points past the claimed day, so this steps back by one and
  // wraps. With 7 days, a count of 3 gives day 3, and a count of 0 gives day 7.
  return {.day = (next + days - 1) % days + 1, .claimed = true};
}

void DailyLandingHelp::Init(int dayId, bool first7Day) {
  // The day is stored even if the table has no award for it, because Refresh() needs it for the
  // label and the colours.
  dayIndex_ = dayId;
  if (const DailyLandingAward* award = DailyLandingAwards::GetDailyLandingAwardByID(dayId, first7Day))
    ShowAward(*award);
}

void DailyLandingHelp::ShowAward(const DailyLandingAward& award) {
  icon->SetSprite(SpriteOf(award));
  rewardLbl->SetText(CaptionOf(award));
  scoreLbl->SetText(RewardCaption(award.rewardType()));
}

void DailyLandingHelp::Refresh(const Today& today) {
  const bool isToday = dayIndex_ == today.day, reached = dayIndex_ <= today.day;
  const UIPosScalesAndAtlas& colors = UIPosScalesAndAtlas::Instance();
  dayLbl->SetText(isToday ? Strings::Get(LanguageKey::DAILY_CHALLENGE_TODAY_2)
                          : Format(Strings::Get(LanguageKey::DAILY_CHALLENGE_DAY), dayIndex_));
  dayLbl->color = reached ? colors.dayLblActive : colors.dayLblInactive;
  rewardLbl->color = reached ? colors.rewardLblActive : colors.rewardLblInactive;
  // Earlier days are always ticked and later ones never. If day 3 can be claimed, cells 1 and 2
  // have the tick, and cell 3 gets it only after the claim.
  checkMskSpr->SetActive(isToday ? today.claimed : reached);
  backgroundActive->SetActive(isToday);
  backgroundInactive->SetActive(!isToday);
}

}  // namespace play

/*
 * Fills the two rows of the week's goals, for the HUD's panel in a run and for the weekend's page.
 * Rows follow the ids: the odd id of a pair has the first row, the even id the second. Counts and
 * goals come from GameStats.
 */
#include "game/season/weekly/weekly_goals.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/season/weekly/weekly_pickup.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(WeeklyGoals)

void WeeklyGoals::Show(int id, bool inFlight) {
  const auto fill = [&](const Object& row, int rowId, int count, int goal) {
    // WeeklyPickup raises the count before the flight starts, so a stored 5 reads 4 until the
    // panel is filled again on arrival.
    if (inFlight && rowId == id) --count;
    IconOf(rowId).Get<Sprite>()->SetSprite(WeeklyPickup::SpriteOf(rowId));
    row.Child("count")->Get<Label>()->SetText(AmountText(count) + "/" + AmountText(goal));
    row.Child("bar")->Get<Bar>()->SetValue(static_cast<float>(count) / static_cast<float>(goal));
  };
  // Either id of a pair leads to the same theme: 3 and 4 both give 3.
  const int firstId = id % 2 == 1 ? id : id - 1;
  fill(*kind.at(0), firstId, GameStats::WeeklyCollectNum1(), GameStats::WeeklyCollectTaskMaxNum1());
  fill(*kind.at(1), firstId + 1, GameStats::WeeklyCollectNum2(), GameStats::WeeklyCollectTaskMaxNum2());
}

Object& WeeklyGoals::IconOf(int id) const { return *kind.at(id % 2 == 1 ? 0 : 1)->Child("icon"); }

/// The week's goals, as ActivityHelper shows them on weekends.
class WeekendActivityInof : public WeeklyGoals {
 public:
  COMPONENT(WeekendActivityInof, levelLock)
  Ref<Label> levelLock;  // shown until the player's level brings collectibles to the track

  void Enabled() override {
    // FirstIdOfWeek may reset the counts and goals for a new week, so it has to run before Show
    // reads them.
    Show(WeeklyPickup::FirstIdOfWeek());
    levelLock->object().SetActive(PlayerInfo::Instance().amountOfLevel() < WeeklyPickup::minLevel);
    levelLock->SetText(
        Format(Strings::Get(LanguageKey::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), WeeklyPickup::minLevel));
  }
};
DEFINE(WeekendActivityInof)

}  // namespace play

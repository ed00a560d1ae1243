/*
 * Counts the kinds of news that wait for the player and tells whether one belongs to the dock.
 * Both answers come from one table, in which each row pairs a tutorial step with a test. Nothing
 * is cached, so every call asks the profile and the managers again.
 */
#include "game/screens/menu/main/menu_news.h"

#include <algorithm>

#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/season/events/event_help.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/words/daily_words_data.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/mail/email_manager.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

const PlayerInfo& Player() { return PlayerInfo::Instance(); }

// Lives as long as the program. Each new day clears the flag, so the news of a missing season
// character can return.
const Subscription newDay(NewDay::local, [] { BattlePassManager::gotoBPcharacter.Set(0); });

// One character still locked is enough, but a flag other than 0 silences the news.
bool SeasonCharacterIsMissing() {
  return BattlePassManager::Instance().IsInBattlePass() && BattlePassManager::gotoBPcharacter() == 0 &&
         !std::ranges::all_of(GlobalInit::CharBtuGotype,
                              [](CharacterType type) { return Player().IsUnlockCharacterType(type); });
}

/// Each kind of news counts as one. It counts only from its step of the introduction on, which is never before the menu
/// shows its button.
struct News {
  int fromStep;
  bool (*waits)();
  bool onDock = false;  // its button is on the menu's dock

  // The step is compared first, so a test isn't run before its step is reached.
  bool IsDue() const { return Player().tutorialStep() >= fromStep && waits(); }
};
// A new row takes part in Count at once, but in HasDockNews only if its last field is true.
constexpr News all[] = {
    {TutorialStep::AfterLookOverTheTaskScreen, [] { return Player().GetAllAchievementAward(); }, true},
    {TutorialStep::AfterLookOverTheTaskScreen, SeasonCharacterIsMissing},
    {TutorialStep::AfterShopClick, [] { return ShopManager::Instance().IsCoolingDownOver_Free(); }, true},
    {TutorialStep::AfterShopClick, [] { return BattlePassBtn::CheckState() == EventButtonState::GetReward; }},
    {TutorialStep::AfterLookOverTheTaskScreen, EventHelp::CrazyStepWaits},
    {TutorialStep::AfterLookOverTheTaskScreen, EventHelp::ChallengeWaits},
    {TutorialStep::AfterLookOverTheTaskScreen, EventHelp::TeamRewardWaits},
    {TutorialStep::AfterShopClick, HornorScore::IsHasHornorRankReward},
    {TutorialStep::AfterShopClick, [] { return DailyWordsData::dailylettersShowYellowBtn() != 1; }},
    {TutorialStep::Begin, [] { return EmailManager::Check(); }},
};

}  // namespace

// The result lies between 0 and the number of rows, however many rewards a single row stands for.
int MenuNews::Count() { return static_cast<int>(std::ranges::count_if(all, &News::IsDue)); }

// Stops at the first row that is due, and skips the tests of rows that aren't on the dock.
bool MenuNews::HasDockNews() {
  return std::ranges::any_of(all, [](const News& news) { return news.onDock && news.IsDue(); });
}

}  // namespace play

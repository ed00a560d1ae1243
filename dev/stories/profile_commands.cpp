#include <utility>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/core/enumeration.h"
#include "engine/stories/story_player.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/worlds/special_mode.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/run/run_context.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/main/menu_popups.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/words/daily_words_data.h"

// Commands and conditions for the player's profile, so that a story can begin with an experienced player.

namespace play {

namespace {

PlayerInfoKey ReadKey(Words& words) {
  const std::string name = words.Text("a KEY of the profile");
  const std::optional<PlayerInfoKey> key = FromName<PlayerInfoKey>(name);
  if (!key) throw StoryError("the profile has no " + name);
  return *key;
}

/// The save file has numbers for the characters, but a story can use their names.
std::string ReadValue(Words& words, PlayerInfoKey key) {
  const std::string value = words.Text("a VALUE as in the save file");
  const std::optional<CharacterType> character = FromName<CharacterType>(value);
  return key == PlayerInfoKey::CurrentCharacter && character ? ToString(static_cast<int>(*character)) : value;
}

ProfileValueBase& Find(PlayerInfoKey key) {
  if (ProfileValueBase* value = FindProfileValue(key)) return *value;
  throw StoryError("no profile keeps " + ToString(key) + " any more");
}

/// Marks today's login reward as collected, so that the login calendar doesn't open.
void ClaimTodaysLogin() {
  PlayerInfo& player = PlayerInfo::Instance();
  player.dailyLandingPayedOut.Set(true);
  player.dailyLandingLastPayoutDayOfYear.Set(clock.utc().dayOfYear());
  player.dailyLandingLastPayoutYear.Set(clock.utc().year());
}

/// Marks the popup about today's activity as seen. The new day has to begin here: if the menu began it, the popup would
/// be due again.
void MarkActivityAsSeen() {
  const int dayOfLastRun = std::exchange(runContext->dayOfWeek, clock.utc().weekDay());
  NewDay::Check();
  runContext->dayOfWeek = dayOfLastRun;
  MenuPopups::ShowActivityDailyPopup.Set(2);
  preferences->Save();  // a restart may follow at once
}

/// Marks the invitations to the special modes as seen.
void MarkSpecialModesAsSeen() {
  if (SpecialMode::LevelIsTooLow()) return;
  NewDay::Check();
  TeamWorkData::RenewCycle();
  CrazyRunner::AutoShowStartPopup.Set(1);
  TeamWorkData::AutoShowStartPopup.Set(1);
  preferences->Save();
}

/// Marks the invitations now, and again when the season becomes known.
void MarkSpecialModesAsSeenInAnySeason() {
  MarkSpecialModesAsSeen();
  BattlePassManager::Instance().OnStateChange.Add(&MarkSpecialModesAsSeen);
}

/// Treats the player as someone who has already been here today, so that none of these popups opens by itself.
void SuppressDailyPopups() {
  ClaimTodaysLogin();
  MarkActivityAsSeen();
  MarkSpecialModesAsSeenInAnySeason();
}

const StoryCommand introduced("introduced", [](Words&) -> StoryCommand::Effect {
  return {StoryCommand::Once([] {
    PlayerInfo& player = PlayerInfo::Instance();
    player.tutorialStep.Set(TutorialStep::AfterLookOverTheRankPop);
    player.tutorialCompleted.Set(true);
    SuppressDailyPopups();
    player.Save();
  })};
});

const StoryCommand setValue("profile", [](Words& words) -> StoryCommand::Effect {
  const PlayerInfoKey key = ReadKey(words);
  const std::string value = ReadValue(words, key);
  return {StoryCommand::Once([key, value] {
    if (key == PlayerInfoKey::current_wordGet) DailyWordsData::Instance();  // begins the day, which clears the letters
    if (!Find(key).FromText(value)) throw StoryError("this isn't a value for " + ToString(key) + ": " + value);
    if (key == PlayerInfoKey::TutorialStep) SuppressDailyPopups();
    if (key == PlayerInfoKey::AmountOfLevel) {
      MenuPopups::levelOfLastVideoShop.Set(PlayerInfo::Instance().amountOfLevel());
      MarkSpecialModesAsSeenInAnySeason();
    }
    PlayerInfo::Instance().Save();
  })};
});

const StoryCondition hasValue("profile", [](Words& words) -> StoryCondition::Check {
  const PlayerInfoKey key = ReadKey(words);
  const std::string value = ReadValue(words, key);
  return [key, value] {
    const std::string current = Find(key).ToText();
    return StoryCondition::Finding{current == value, "it is " + current};
  };
});

}  // namespace

}  // namespace play

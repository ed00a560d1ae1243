/*
 * Starts the game repeatedly for one player and checks what each start makes of the stored state.
 * Adding a GlobalInit runs the start-up, which picks the language, loads the tables, brings the
 * profile up to date and counts days, starts and events. Between two starts a test changes the
 * preferences, the profile or the clock to create a situation, so such a change has to come before
 * the next Start. Recorded SDK calls pile up over the starts of a test, which shows whether an
 * event was sent twice.
 */
#include "game/startup/global_init.h"

#include <gtest/gtest.h>

#include "engine/content/folder.h"
#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/device/system_info.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Several starts of the game by the same player. The preferences stay, as on a device.
class StartUp : public testing::Test {
 protected:
  // The start-up runs while the component is added, so its results can be read at once, without a
  // frame in between.
  GlobalInit& Start() { return MakeObject("GlobalInit").Add<GlobalInit>(); }
  PlayerInfo& player() { return PlayerInfo::Instance(); }
  // Counts since the stage began, not since the last start. The whole recorded call has to match,
  // including its empty parameter.
  int Sent(std::string_view event) {
    return static_cast<int>(std::ranges::count(stage.sdk.calls, "trackEvent " + std::string(event) + " \"\""));
  }

  Stage stage;
};

TEST_F(StartUp, ReceivesANewPlayer) {
  Start();
  // In this scene the object outlives the change from one scene to another.
  EXPECT_EQ(GlobalInit::Instance()->object().scene(), &Scene::Persistent());
  EXPECT_EQ(player().currentCharacter(), 0);
  EXPECT_TRUE(player().isNewPlayer());
  EXPECT_EQ(player().version(), 1);
  EXPECT_EQ(player().firstInstallDate(), clock.utc());
  EXPECT_EQ(player().openAppCountDaily(), 1);
  EXPECT_EQ(player().openGameAppAmount(), 1);
  // -1 means that no runner waits to be selected.
  EXPECT_EQ(preferences->ReadInt("preCharacter"), -1);
  EXPECT_EQ(preferences->ReadInt("app_open_3_in_1_day"), 1);
  EXPECT_EQ(preferences->ReadText("Is_InThreeDay"), "01/02/2030 12:00:00");
  EXPECT_EQ(stage.Errors(), 0);
}

TEST_F(StartUp, ChoosesTheLanguage) {
  // A stored choice beats the device's language, as the last case shows. Otherwise the device
  // decides and the result is stored. A language that isn't known gives English without storing
  // it, so the device is asked again at the next start.
  const struct {
    const char *device, *chosen, *language, *chosenAfter;
  } cases[] = {{"pt-PT", "", "Portuguese_Brasil", "Portuguese_Brasil"},
               {"zh-Hant-TW", "", "chinese_traditional", "chinese_traditional"},
               {"zh-CN", "", "Chinese", "Chinese"},
               {"de", "", "German", "German"},
               {"tlh", "", "English", ""},
               {"", "", "English", ""},
               {"fr-FR", "Japanese", "Japanese", "Japanese"}};
  GlobalInit& init = Start();
  for (const auto& [device, chosen, language, chosenAfter] : cases) {
    systemInfo->language = device;
    preferences->Write("InitLanguage", chosen);
    EXPECT_EQ(init.SelectLanguage(), language) << device;
    EXPECT_EQ(preferences->ReadText("InitLanguage"), chosenAfter) << device;
  }
  // Guards the whole table: a language added to it must also be found by its code.
  for (const auto& [code, name] : allLanguages) {
    if (code == "pt") continue;  // it gets Brazilian Portuguese
    systemInfo->language = code;
    preferences->Write("InitLanguage", "");
    EXPECT_EQ(init.SelectLanguage(), name) << "on a device that speaks " << code;
  }
}

TEST_F(StartUp, ShowsEnglishWhenTheChosenLanguageHasNoFile) {
  preferences->Write("InitLanguage", "Klingon");
  Start();
  // A missing file is reported but must not end the start-up, since the tables that come after the
  // texts are needed for play.
  EXPECT_TRUE(stage.Logged("the texts can't be shown in Klingon"));
  EXPECT_EQ((*Label::translate)("TAP_TO_PLAY"), "Tap to run");
  // An unknown key gives no text at all, so the caller can tell it from a translated one.
  EXPECT_EQ((*Label::translate)("NO_SUCH_KEY"), std::nullopt);
  EXPECT_FALSE(Characters::characterData().empty()) << "the steps after it didn't run";
}

TEST_F(StartUp, BringsAnOldProfileUpToDateOnce) {
  Start();
  // Task set 7 is what the level is worked out from: the update turns it into level 8.
  player().InitCurrentTaskSet(7, 3, true);
  // Version 0 marks the profile as old, and the deleted keys are those that the update has to
  // write.
  player().version.Set(0);
  for (const char* key : {"PlayerHasLevel", "LastPayedoutRewardLevel"}) preferences->Delete(key);
  player().tutorialCompleted.Set(true);
  player().tutorialStep.Set(0);
  Start();
  EXPECT_EQ(player().amountOfLevel(), 8);
  EXPECT_EQ(preferences->ReadInt("PlayerHasLevel"), 2);
  EXPECT_EQ(preferences->ReadInt("LastPayedoutRewardLevel"), 8);
  // A finished tutorial that still stands at step 0 is moved to step 3.
  EXPECT_EQ(player().tutorialStep(), 3);
  EXPECT_FALSE(preferences->Has("newplayercanshowAD"));

  // The profile is up to date now. Working the level out again would turn this 5 back into 8.
  player().SetAmountOfLevel(5);
  player().tutorialStep.Set(9);
  Start();
  EXPECT_EQ(player().amountOfLevel(), 5);
  // Step 9 is brought back to 6, by a start that no longer updates the version.
  EXPECT_EQ(player().tutorialStep(), 6);
  EXPECT_EQ(preferences->ReadInt("newplayercanshowAD"), 1);
}

TEST_F(StartUp, LostPreferencesTakeAndGiveNothing) {
  Start();
  // Task set 7 would give level 8 if the old update ran again, which the 30 below makes visible.
  player().InitCurrentTaskSet(7, 3, true);
  player().SetAmountOfLevel(30);
  player().CollectSymbol(CharacterType::fox, 60);
  player().dailyLandingInRow.Set(4);
  player().dailyLandingPayedOut.Set(true);
  // Remembered before the preferences go, because tokens handed out a second time would only show
  // as a difference.
  const auto tokens = player().collectedCharacterTokens();
  // These keys note which one-time steps are done. Without them a step must judge by the profile
  // whether it has work left.
  for (const char* key :
       {"PlayerHasLevel", "InitAchivementProgress", "CheckCollectedCharacterTokens", "First7DaysQuest"})
    preferences->Delete(key);
  Start();
  EXPECT_EQ(player().amountOfLevel(), 30);
  EXPECT_EQ(player().collectedCharacterTokens(), tokens);
  EXPECT_EQ(player().dailyLandingInRow(), 4);
  EXPECT_TRUE(player().dailyLandingPayedOut());
}

TEST_F(StartUp, SelectsTheRunnerOfPreCharacterOnce) {
  Start();
  preferences->Write("preCharacter", 5);
  preferences->Write("preCharacterSkin", 0);
  Start();
  EXPECT_EQ(player().currentCharacter(), 5);
  // The wish for runner 5 was used up by the start before, so it must not override what the player
  // chooses later.
  player().currentCharacter.Set(7);
  Start();
  EXPECT_EQ(player().currentCharacter(), 7);
  // A missing key has to mean "no wish" and not runner 0.
  preferences->DeleteAll();
  Start();
  EXPECT_EQ(player().currentCharacter(), 7) << "lost preferences took the character away";
}

TEST_F(StartUp, ReportsSeveralStartsADayOnce) {
  for (int day = 0; day < 2; ++day) {
    for (int start = 1; start <= 4; ++start) {
      Start();
      // The comparison gives 0 or 1: nothing before the third start, then one event, which is
      // still the only one after the second day's starts.
      EXPECT_EQ(Sent("app_open_3_in_1_day"), day > 0 || start >= 3) << start;
      EXPECT_EQ(Sent("app_open_4_in_1_day"), day > 0 || start >= 4) << start;
    }
    clock.SetUtc(clock.utc() + Duration::Days(1));
  }
}

TEST_F(StartUp, CountsAdvertisementsUntilTheLastDayOfThree) {
  GlobalInit& init = Start();
  // Six advertisements on the first day send the event for one day just once. The one for three
  // days is held back although 5 is already passed.
  for (int i = 0; i < 6; ++i) init.Checkinter();
  EXPECT_EQ(Sent("interstitial_shown_5_in_3_days"), 0);
  EXPECT_EQ(Sent("interstitial_shown_2_in_1_day"), 1);
  // Two and a half days later the third day is running, and the next advertisement releases the
  // event.
  clock.SetUtc(clock.utc() + Duration::Days(2.5));
  init.Checkinter();
  EXPECT_EQ(Sent("interstitial_shown_5_in_3_days"), 1);
  clock.SetUtc(clock.utc() + Duration::Days(3));  // three new days begin, but the event isn't sent again
  Start();
  EXPECT_EQ(preferences->ReadInt("interstitial_shown_8_in_3_days"), 0);
  preferences->Write("Is_InThreeDay", "yesterday");
  Start();
  EXPECT_EQ(preferences->ReadText("Is_InThreeDay"), ToString(clock.local())) << "an unreadable date starts a new count";
}

TEST_F(StartUp, ReportsALevelReachedInThreeDaysEvenInAGameThatIsNeverClosed) {
  Start();
  player().SetAmountOfLevel(6);
  // These are totals, not new events: nothing after one day, one after two, and still one after
  // three.
  for (const int due : {0, 1, 1}) {
    clock.SetUtc(clock.utc() + Duration::Days(1));
    // Only the check for a new day runs here, without a start, as in a game that is left open.
    NewDay::Check();
    EXPECT_EQ(Sent("level_up_6_in_3_days"), due);
  }
}

TEST_F(StartUp, FindsTheSegmentsOnTheDayAfterADayOfPlay) {
  // The segment follows from the starts and the play time of the day that ended. From 0, one start
  // with 100 s gives 2, while two starts with 1000 s or four starts with 10 s give 3. A player in
  // 3 stays there even without playing.
  const struct {
    int starts, seconds, before, after;
  } cases[] = {{1, 100, 0, 2}, {2, 1000, 0, 3}, {1, 300, 1, 2}, {3, 400, 1, 3},
               {4, 10, 0, 3},  {1, 5000, 2, 3}, {1, 0, 3, 3}};
  Start();
  for (const auto& [starts, seconds, before, after] : cases) {
    player().openAppCountDaily.Set(starts);
    // The play time is kept in milliseconds.
    player().playDailyTimes.Set(seconds * 1000);
    player().SetPlayerLevel(before);
    clock.SetUtc(clock.utc() + Duration::Days(1));
    Start();
    EXPECT_EQ(player().playerLevel(), after) << starts << " starts, " << seconds << " s, from " << before;
    // The day's start count is left as it was, while the play time begins again at 0. Only the
    // longer absence below sets the count back to 1.
    EXPECT_EQ(player().openAppCountDaily(), starts);
    EXPECT_EQ(player().playDailyTimes(), 0);
  }
  clock.SetUtc(clock.utc() + Duration::Days(3));
  Start();
  EXPECT_EQ(player().openAppCountDaily(), 1);
}

/// Short absences must not count the same second twice.
TEST_F(StartUp, CreditsThePlayTimeOnce) {
  Start();
  // Four stretches of 0.8 s make 3200 ms. Up to 900 ms may be missing, but hardly anything may be
  // added, because a second counted twice would show as an excess.
  for (int i = 0; i < 4; ++i) {
    stage.Seconds(0.8);
    application->Suspend();
    stage.Frames();
    application->Resume();
    stage.Frames();
  }
  EXPECT_NEAR(player().playOnceTimes(), 3200, 900);
  EXPECT_LE(player().playOnceTimes(), 3300);
}

TEST_F(StartUp, EndsAtADamagedTableAndLeavesTheProfileAlone) {
  // A table is damaged as a whole or by losing the lines with the given text. The name reported
  // can be that of the group: the order of the helms is reported as Text/Helm, and the chest
  // template as Text/Chest.
  const struct {
    const char *file, *missingLines, *named;
  } cases[] = {{"Characters/data", "", "Characters/data"},
               {"Characters/data", "\"fox\":", "Characters/data"},
               {"Characters/levelExp", "", "Characters/levelExp"},
               {"Text/Upgrades", "\"letters\":", "Text/Upgrades"},
               {"Text/Helm", "\"comet\":", "Text/Helm"},
               {"Text/HelmOrder", "", "Text/Helm"},
               {"Text/CharacterThemes", "", "Text/CharacterThemes"},
               {"Text/dailyLanding", "", "Text/dailyLanding"},
               {"Text/Chest/chestTemplate", "", "Text/Chest"},
               {"Text/Task/storylineTasks", "", "Text/Task"},
               {"Text/Task/Achievements", "", "Text/Task/Achievements"}};
  const std::string folder = files->folder();
  Start();
  // Gives the saved profile something that a start without tables could ruin.
  player().currentCharacter.Set(static_cast<int>(CharacterType::fox));
  player().Save();
  for (const auto& [file, missingLines, named] : cases) {
    // Drops the tables of the start before; otherwise the damaged file would not be read at all.
    GlobalBase::ResetAll();
    files->Open(folder);
    DamageContent(file, missingLines);
    // Stands for the other objects of the scene. They must be switched off, because their own
    // start would use the profile.
    const Ref<Object> neighbour = MakeObject("would open the profile");
    EXPECT_EQ(Start().damagedTable(), named) << file;
    // The file is restored before the checks, so that the next case has only its own damage.
    DamageContent(file, std::nullopt);
    EXPECT_FALSE(neighbour->active()) << file;
    // Coming back from a pause must not open the profile either, which the missing "Load:" in the
    // log confirms.
    application->pauseChanged(false);
    EXPECT_GT(stage.Errors(), 0) << file;
    EXPECT_FALSE(stage.Logged("Load:")) << file;
  }
}

TEST_F(StartUp, KnowsTheNetwork) {
  GlobalInit& init = Start();
  systemInfo->network = false;
  EXPECT_FALSE(GlobalInit::CheckNetwork());
  // The flag can't overrule a system that reports no network.
  init.internetReachability = true;
  EXPECT_FALSE(GlobalInit::CheckNetwork());
  systemInfo->network.reset();  // whatever this machine has
  EXPECT_TRUE(GlobalInit::CheckNetwork());
  // This flag does overrule the system, even when it reports a network.
  init.noNetWork = true;
  systemInfo->network = true;
  EXPECT_FALSE(GlobalInit::CheckNetwork());
}

}  // namespace
}  // namespace play

/*
 * Brings the game up in a fixed list of steps, then keeps running across scenes to count play time
 * and answer questions about the network. Created runs the steps; a damaged table stops them, and
 * Started then opens the "FailedStart" scene instead of the usual preparations. Most of the other
 * functions are steps: they choose the language and the character, and bring the profile and the
 * tutorial up to date. The order of the list matters, since later steps read what earlier ones
 * have loaded or stored.
 */
#include "game/startup/global_init.h"

#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/device/frame_pacer.h"
#include "engine/device/system_info.h"
#include "engine/draw/material.h"
#include "engine/sound/sound_listener.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/net/country_code_update.h"
#include "game/net/hosts.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/clock_memory.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/missions/tasks_data.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/layers.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/purchases/billing.h"
#include "game/startup/language_init.h"
#include "game/ui/language.h"

namespace play {

DEFINE(GlobalInit)

namespace {

Global<Ref<GlobalInit>> instance;

// Reads as "Season14" until SetLastBattlePassSeasonName stores another name.
constexpr Preference lastSeasonName{"LastBattlePassSeasonName", "Season14"};
// Each of these is set once the profile has had a certain update that only old profiles need.
constexpr Preference achievementsCounted{"InitAchivementProgress"};
constexpr Preference tokensChecked{"CheckCollectedCharacterTokens"};
constexpr Preference firstWeekBegun{"First7DaysQuest"};

// Turns a failed load into an exception, so that RunSteps handles a missing file and a missing row
// in the same way.
void Require(bool loaded) {
  if (!loaded) throw std::runtime_error("the table is missing or can't be read");
}

/// Throws if a row is missing, because the game looks these rows up without checking.
template <class Rows, class Keys> void RequireRows(const Rows& rows, const Keys& keys) {
  for (const auto key : keys)
    if (!rows.contains(key)) throw std::runtime_error("the table has no row for " + ToString(key));
}

void LoadUpgrades() {
  Upgrades::LoadFile();
  std::vector<PropType> all(EnumValues<PropType>().begin(), EnumValues<PropType>().end());
  // This value stands for no power-up, so the table needs no row for it.
  std::erase(all, PropType::_notset);
  RequireRows(Upgrades::upgrades(), all);
}

void LoadCharacters() {
  Require(Characters::LoadFile());
  std::vector<CharacterType> all(EnumValues<CharacterType>().begin(), EnumValues<CharacterType>().end());
  std::erase(all, CharacterType::none);
  RequireRows(Characters::characterData(), all);
}

void LoadBoards() {
  Require(Helmets::Load());
  // Unlike the two tables above, this one needs a row for every value of its enumeration.
  RequireRows(Helmets::helmData(), EnumValues<HelmType>());
}

void CountStart() {
  ProfileValue<int>& starts = PlayerInfo::Instance().openGameAppAmount;
  starts.Set(starts() + 1);
}

}  // namespace

// Null until a GlobalInit has been created, so callers have to test the result.
GlobalInit* GlobalInit::Instance() { return instance.exists() ? instance->get() : nullptr; }

std::span<const GlobalInit::StartUpStep> GlobalInit::startUpSteps() {
  // A step with a table is essential: its failure ends the start. A failure in one without a table
  // is only logged. The tables come before "character" and "profile", so a damaged one stops the
  // start before those two change the profile. "character" must come before "profile", because it
  // asks isNewPlayer, which "profile" sets.
  static constexpr StartUpStep steps[] = {
      {"clock", [](GlobalInit&) { ClockMemory::Load(); }},
      {"SDK", [](GlobalInit&) { TavroSdk::Instance().Init(); }},
      {"drawing",
       [](GlobalInit&) {
         globalShaderValues->SetNumber(ShaderValueId("_CharColor"), 1);
         framePacer->framesPerSecond = 60;
       }},
      {"texts", [](GlobalInit& self) { self.LoadTexts(); }},
      {"missions", [](GlobalInit&) { Require(TasksData::LoadFiles()); }, "Text/Task"},
      {"power-ups", [](GlobalInit&) { LoadUpgrades(); }, "Text/Upgrades"},
      {"characters", [](GlobalInit&) { LoadCharacters(); }, "Characters/data"},
      {"chests", [](GlobalInit&) { Require(ChestsData::LoadFile()); }, "Text/Chest"},
      {"outfits", [](GlobalInit&) { Require(CharacterThemes::LoadFile()); }, "Text/CharacterThemes"},
      {"login calendar", [](GlobalInit&) { Require(DailyLandingAwards::LoadFile()); }, "Text/dailyLanding"},
      {"achievements", [](GlobalInit&) { Require(Achievements::LoadFile()); }, "Text/Task/Achievements"},
      {"boards", [](GlobalInit&) { LoadBoards(); }, "Text/Helm"},
      {"levels", [](GlobalInit&) { Require(LevelExpManager::LoadFile()); }, "Characters/levelExp"},
      {"sound", [](GlobalInit&) { SoundListener::SetVolume(0); }},  // until the music begins
      {"shop", [](GlobalInit&) { Billing::Init(); }},
      {"layers", [](GlobalInit&) { Layers::Init(); }},
      {"character", [](GlobalInit& self) { self.SelectCharacter(); }},
      {"profile", [](GlobalInit& self) { self.UpdateProfile(); }},
      {"tutorial", [](GlobalInit& self) { self.RepairTutorial(); }},
      {"starts", [](GlobalInit&) { CountStart(); }},
      {"advertisements", [](GlobalInit&) { AdStrategy::Init(); }},
      {"attributes", [](GlobalInit& self) { self.CheckAttributes(); }},
      {"grey look", [](GlobalInit& self) { self.Start(self.LoadGreyMaterial()); }},
      {"day", [](GlobalInit& self) { self.UpdateSegments(); }},
      {"hosts", [](GlobalInit&) { Hosts::CheckSettings(); }},
      {"server time", [](GlobalInit&) { ServeTimeUpdate::Instance(); }},
      {"login", [](GlobalInit&) { SecondManager::Instance(); }},
      {"country", [](GlobalInit&) { CountryCodeUpdate::Instance(); }},
  };
  return steps;
}

void GlobalInit::Created() {
  if (!Instance()) *instance = this;
  // Taken before KeepAcrossScenes, after which this object may no longer belong to the scene whose
  // other objects are switched off below.
  const Scene& first = *object().scene();
  object().KeepAcrossScenes();
  // With unreadable files no step runs at all. After a successful start the function returns here,
  // and the other objects stay active.
  if (files->trouble) LoadTexts();  // FailedStartNotice needs them
  else if (RunSteps()) return application->pauseChanged.Add(this, &GlobalInit::CountPlayTime);

  // The other objects of this scene are created after this one, and many of them would open the profile.
  for (Object* other : first.roots())
    if (other != &object()) other->SetActive(false);
}

bool GlobalInit::RunSteps() {
  for (const StartUpStep& step : startUpSteps()) try {
      step.run(*this);
    } catch (...) {
      LogCurrentException(this, Format("start-up, {0}", step.name));
      // Without a table the game can do without this step, so the next one runs.
      if (!step.table) continue;
      // Started reads this to open the failure scene, and the notice there shows it.
      damagedTable_ = step.table;
      LogError(
          Format("The game can't start: repair the table content/{0}. The saved profile is untouched.", step.table));
      return false;
    }
  return true;
}

// ---- texts

void GlobalInit::LoadTexts() {
  *Label::translate = [](const std::string& key) -> std::optional<std::string> {
    // An unknown key gives no translation, while a known key with an empty text gives the key
    // itself, so the gap is visible on the label.
    if (!Strings::Exists(key)) return {};
    const std::string& text = Strings::Get(key);
    return text.empty() ? key : text;
  };
  const std::string language = SelectLanguage();
  try {
    Language::Set(language);
  } catch (const std::exception& error) {
    LogError(error.what(), this);
    // English is the fallback only if no language has been loaded yet. If one is in place, it
    // stays.
    if (Strings::Language().empty()) Language::Set(*Description(languageInit::English));
  }
}

std::string GlobalInit::SelectLanguage() {
  const std::string& system = systemInfo->language;
  LogInfo("The device speaks " + (system.empty() ? "no language that it names" : system), this);
  Strings::SetDocumentFormat(documentFormat);
  // A stored choice wins over the device's language.
  if (const std::string chosen = InitLanguage(); !chosen.empty()) return chosen;

  // The first match counts, so the longer Chinese codes must come before "zh". "zh-HK" stops at
  // its own row, while "zh-CN" passes the first four and ends at "zh".
  static constexpr std::pair<std::string_view, languageInit> known[] = {{"zh-Hant", languageInit::Chinese_Traditional},
                                                                        {"zh-TW", languageInit::Chinese_Traditional},
                                                                        {"zh-HK", languageInit::Chinese_Traditional},
                                                                        {"zh-MO", languageInit::Chinese_Traditional},
                                                                        {"zh", languageInit::Chinese},
                                                                        {"ja", languageInit::Japanese},
                                                                        {"es", languageInit::Spanish},
                                                                        {"tr", languageInit::Turkish},
                                                                        {"ru", languageInit::Russian},
                                                                        {"id", languageInit::Indonesian},
                                                                        {"fr", languageInit::French},
                                                                        {"de", languageInit::German},
                                                                        {"pt", languageInit::Portuguese_Brasil}};
  for (const auto& [begin, language] : known) {
    // The code must end after the match or go on with a hyphen: "fr" and "fr-CA" are French, but a
    // longer code that merely starts with "fr" is not.
    if (!system.starts_with(begin) || (system.size() > begin.size() && system[begin.size()] != '-')) continue;
    InitLanguage.Set(*Description(language));
    return *Description(language);
  }
  return *Description(languageInit::English);  // not stored: the next start asks the device again
}

// ---- the profile

/// Selects the character of `preCharacter`, once. This has nothing to do with special modes: after those,
/// Game::RestoreAfterSpecialMode gives the player's own runner back.
void GlobalInit::SelectCharacter() {
  PlayerInfo& player = PlayerInfo::Instance();
  // The first start selects character 0. Later, a missing key only means that the preferences were lost, so the
  // player keeps the current character.
  const int defaultValue = player.isNewPlayer() ? -1 : 0;
  // On the very first start both are 0. If preCharacter holds 3 and the outfit's key is missing in
  // a profile already set up, the character is 3 and the outfit -1, which becomes 0 below.
  const int character = preCharacter.Or(defaultValue), outfit = preCharacterSkin.Or(defaultValue);
  // With -1 stored, the next start returns early and leaves the current character alone.
  preCharacter.Set(-1);
  preCharacterSkin.Set(-1);
  if (character == -1) return;
  player.currentCharacter.Set(character);
  player.SetCurrentThemeIndex(std::max(outfit, 0));
  if (player.isNewPlayer()) SaveTogether();
}

void GlobalInit::UpdateProfile() {
  PlayerInfo& player = PlayerInfo::Instance();
  // The value is false until this branch has run once, and true from then on, so the branch sets
  // up a fresh profile.
  if (!player.isNewPlayer()) {
    // Setting the marks now keeps the updates for old profiles from running on this one.
    for (const auto& each : {PlayerHasLevel, achievementsCounted, tokensChecked, firstWeekBegun, NewPlayer})
      each.Set(1);
    player.firstInstallDate.Set(clock.utc());
    player.isNewPlayer.Set(true);
    TasksManager::Instance().PlayerDidThis(TaskTarget::HaveCharacters, 1);
    TasksManager::Instance().PlayerDidThis(TaskTarget::GetHelmetAmount, 1);
    TasksManager::Instance().PlayerDidThis(TaskTarget::PlayerLevel, player.amountOfLevel());
    // Any version but 0 means that the profile isn't old. If the preferences are lost later, the
    // marks are set again without changing the profile.
    player.version.Set(1);
    player.UpdateGoogleAchievement_UnlockedCharacterCount();
    return;
  }

  // A profile from an older version of the game is updated once. The preferences can be lost while the profile stays (a
  // new phone, a backup), so only the profile's own version says whether it is old.
  const bool isOld = player.version() == 0;
  // Runs a change at most once. The mark is set even if the profile isn't old, but only after the
  // change: if that throws, the mark stays unset.
  const auto once = [&](const Preference<int>& mark, int done, auto change) {
    if (mark.IsSet()) return;
    if (isOld) change();
    mark.Set(done);
  };
  // The level never falls: level 3 with task set 7 becomes 8, while level 10 stays 10.
  once(PlayerHasLevel, 2,
       [&] { player.SetAmountOfLevel(std::max(player.amountOfLevel(), player.currentTaskSet() + 1)); });
  // Follows the step above, so that it starts from the raised level.
  if (!LastPayedoutRewardLevel.IsSet()) LastPayedoutRewardLevel.Set(player.amountOfLevel());
  if (player.tutorialCompleted() && player.tutorialStep() == TutorialStep::Begin)
    player.tutorialStep.Set(TutorialStep::AfterShopClick);
  once(achievementsCounted, 1, [&] {
    player.ResetCharacter();
    player.GetOldAchivementProgress();
  });
  once(tokensChecked, 1, [&] { player.ResetCollectedCharacterTokens(); });
  once(firstWeekBegun, 1, [&] { player.ResetDailyLanding(); });
  constexpr int updatedProfile = 2;  // 1: the profile never needed an update
  if (!isOld) return;
  // Written after all the changes. If one of them throws, the version stays 0, and the next start
  // can take up those that have no mark yet.
  player.version.Set(updatedProfile);
  SaveTogether();
}

void GlobalInit::RepairTutorial() {
  ProfileValue<int>& step = PlayerInfo::Instance().tutorialStep;
  // This test must see the stored step, so it comes before the one below, which may replace it.
  if (step() < TutorialStep::Begin || step() > TutorialStep::AfterShopClick)
    TutorialController::newplayercanshowAD.Set(1);
  if (step() < TutorialStep::Begin || step() > TutorialStep::AfterLookOverTheRankPop)
    step.Set(TutorialStep::AfterLookOverTheRankPop);
}

Routine GlobalInit::LoadGreyMaterial() {
  const AssetRequest<Material> request("Charactergray");
  co_await request;
  // Without the material, shaderGray keeps its value and the start goes on.
  if (!request.succeeded()) co_return;
  LogInfo("The grey look is there", this);
  shaderGray = request.result();
}

// ---- play time

void GlobalInit::Started() {
  // Either kind of failure leads to the same scene, and the profile isn't touched on this path.
  if (!damagedTable_.empty() || files->trouble) {
    LoadSceneNow("FailedStart");
    return;
  }
  PlayerInfo::Instance().UpdateGameOverDoubleCoinsShowCount();
  // The play time starts from 0 with each start of the program.
  PlayerInfo::Instance().playOnceTimes.Set(0);
}

/// Adds to the play time whenever the player comes back from a pause, in whole milliseconds.
void GlobalInit::CountPlayTime(bool paused) {
  // The call at the beginning of a pause is ignored; only the one at its end counts.
  if (paused) return;
  uncountedMilliseconds_ += (clock.gameTime - std::exchange(lastCountTime_, clock.gameTime)) * 1000;
  // Small amounts are collected instead of being written to the profile: 800 milliseconds stay in
  // uncountedMilliseconds_ until the next call.
  if (uncountedMilliseconds_ <= 1000) return;
  const int milliseconds = Truncate(uncountedMilliseconds_);
  ProfileValue<int>& played = PlayerInfo::Instance().playOnceTimes;
  played.Set(played() + milliseconds);
  // The fraction is kept for the next time: of 2500.6 milliseconds, 2500 are added and 0.6
  // remains.
  uncountedMilliseconds_ -= milliseconds;
}

// ---- the network

bool GlobalInit::CheckNetwork() {
  // This may be null, and then only systemInfo decides. A refusal outweighs any sign of a
  // connection: with noNetWork set, the answer is false even if internetReachability is true.
  const GlobalInit* self = Instance();
  // If the network is switched off, it doesn't matter that a server has answered before.
  if (systemInfo->network == false || (self && self->noNetWork)) return false;
  return systemInfo->NetworkReachable() || (self && self->internetReachability);
}

// ---- the season

std::string GlobalInit::LastBattlePassSeasonName() { return lastSeasonName(); }
void GlobalInit::SetLastBattlePassSeasonName(std::string_view name) { lastSeasonName.Set(name); }

}  // namespace play

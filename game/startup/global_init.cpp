#include "game/startup/global_init.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/facts.h"
#include "engine/device/pace.h"
#include "engine/device/preferences.h"
#include "engine/draw/material.h"
#include "engine/sound/sound_listener.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/missions/tasks_data.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/layers.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/startup/language_init.h"
#include "game/ui/language.h"

namespace play {

DEFINE(GlobalInit)

namespace {

Global<Ref<GlobalInit>> instance;

}  // namespace

GlobalInit* GlobalInit::Instance() { return instance.made() ? instance->get() : nullptr; }

std::span<const GlobalInit::StartUpStep> GlobalInit::startUpSteps() {
  static constexpr StartUpStep steps[] = {
      {"SDK", [](GlobalInit&) { TavroSdk::Instance().Init(); }},
      {"drawing",
       [](GlobalInit&) {
         commonValues->SetNumber(ShaderValue("_CharColor"), 1);
         pace->framesPerSecond = 60;
       }},
      {"texts", [](GlobalInit& self) { self.LoadTexts(); }},
      {"missions", [](GlobalInit&) { TasksData::LoadFiles(); }},
      {"power-ups", [](GlobalInit&) { Upgrades::LoadFile(); }},
      {"characters", [](GlobalInit&) { Characters::LoadFile(); }},
      {"chests", [](GlobalInit&) { ChestsData::LoadFile(); }},
      {"outfits", [](GlobalInit&) { CharacterThemes::LoadFile(); }},
      {"login calendar", [](GlobalInit&) { DailyLandingAwards::LoadFile(); }},
      {"achievements", [](GlobalInit&) { Achievements::LoadFile(); }},
      {"boards", [](GlobalInit&) { Helmets::Load(); }},
      {"levels", [](GlobalInit&) { LevelExpManager::LoadFile(); }},
      {"sound", [](GlobalInit&) { SoundListener::SetVolume(0); }},  // until the music begins
      {"shop", [](GlobalInit&) { InAppManager::Init(); }},
      {"layers", [](GlobalInit&) { Layers::Init(); }},
      {"character", [](GlobalInit& self) { self.RestoreCharacter(); }},
      {"profile", [](GlobalInit& self) { self.ReceiveProfile(); }},
      {"tutorial", [](GlobalInit& self) { self.RepairTutorial(); }},
      {"starts", [](GlobalInit&) { Player().openGameAppAmount.Set(Player().openGameAppAmount() + 1); }},
      {"attributes", [](GlobalInit& self) { self.resetcutomattributedata(); }},
      {"grey look", [](GlobalInit& self) { self.Start(self.SH()); }},
      {"day", [](GlobalInit& self) { self.ChangeDay(); }},
  };
  return steps;
}

void GlobalInit::Created() {
  if (!Instance()) *instance = this;
  object().KeepAcrossScenes();
  application->pauseChanged.Add(this, &GlobalInit::CreditPlayTime);
  for (const StartUpStep& step : startUpSteps()) try {
      step.run(*this);
    } catch (...) {
      LogCaught(this, Format("start-up, {0}", step.name));
    }
}

// ---- texts

void GlobalInit::LoadTexts() {
  *Label::translate = [](const std::string& key) -> std::optional<std::string> {
    if (!Strings::Exists(key)) return {};
    const std::string& text = Strings::Get(key);
    return text.empty() ? key : text;
  };
  const std::string language = SelectLanguage();
  try {
    Language::Set(language);
  } catch (const std::exception& reason) {
    LogError(reason.what(), this);
    if (Strings::Language().empty()) Language::Set(*Description(languageInit::English));
  }
}

std::string GlobalInit::SelectLanguage() {
  const std::string& system = facts->language;
  LogInfo("The device speaks " + (system.empty() ? "no language that it names" : system), this);
  Strings::SetDocumentFormat(documentFormat);
  if (const std::string chosen = preferences->ReadText("InitLanguage"); !chosen.empty()) return chosen;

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
    if (!system.starts_with(begin) || (system.size() > begin.size() && system[begin.size()] != '-')) continue;
    preferences->Write("InitLanguage", *Description(language));
    return *Description(language);
  }
  return *Description(languageInit::English);  // not stored: the next start asks the device again
}

// ---- the profile

/// It takes the sizes of its lists from the tables: without them it would lose what they hold.
PlayerInfo& GlobalInit::Player() {
  if (Characters::characterData().empty() || Achievements::achievementArray().empty())
    throw std::runtime_error("the profile can't be opened without the tables of characters and achievements");
  return PlayerInfo::Instance();
}

/// A special mode plays with another character; who was closed in one gets the own character back.
void GlobalInit::RestoreCharacter() {
  const int character = preferences->ReadInt("preCharacter"), outfit = preferences->ReadInt("preCharacterSkin");
  if (character == -1 && outfit == -1) return;
  Player().currentCharacter.Set(character);
  Player().SetCurrentThemeIndex(outfit);
  preferences->Write("preCharacter", -1);
  preferences->Write("preCharacterSkin", -1);
}

void GlobalInit::ReceiveProfile() {
  PlayerInfo& player = Player();
  if (!player.isNewPlayer()) {
    for (const char* key :
         {"PlayerHasLevel", "InitAchivementProgress", "CheckCollectedCharacterTokens", "First7DaysQuest", "NewPlayer"})
      preferences->Write(key, 1);
    player.firstInstallDate.Set(clock.utc());
    player.isNewPlayer.Set(true);
    TasksManager::Instance().PlayerDidThis(TaskTarget::HaveCharacters, 1);
    TasksManager::Instance().PlayerDidThis(TaskTarget::GetHelmetAmount, 1);
    player.version.Set(1);
    player.UpdateGoogleAchievement_UnlockedCharacterCount();
    return;
  }

  // What older versions of the game have left is brought up to date once. Preferences can be lost while the profile
  // stays (a new phone, a backup), so the profile's version says whether it is an old one.
  const bool isOld = player.version() == 0;
  const auto once = [&](const char* key, int done, auto change) {
    if (preferences->Has(key)) return;
    if (isOld) change();
    preferences->Write(key, done);
  };
  once("PlayerHasLevel", 2,
       [&] { player.SetAmountOfLevel(std::max(player.amountOfLevel(), player.currentTaskSet() + 1)); });
  if (!preferences->Has("LastPayedoutRewardLevel"))
    preferences->Write("LastPayedoutRewardLevel", player.amountOfLevel());
  if (player.tutorialCompleted() && player.tutorialStep() == 0) player.tutorialStep.Set(3);
  once("InitAchivementProgress", 1, [&] {
    player.ResetCharacter();
    player.GetOldAchivementProgress();
  });
  once("CheckCollectedCharacterTokens", 1, [&] { player.ResetCollectedCharacterTokens(); });
  once("First7DaysQuest", 1, [&] { player.ResetDailyLanding(); });
  constexpr int broughtUpToDate = 2;  // 1 is a profile that never needed it
  if (isOld) player.version.Set(broughtUpToDate);
}

void GlobalInit::RepairTutorial() {
  Kept<int>& step = Player().tutorialStep;
  if (step() < 0 || step() > 3) preferences->Write("newplayercanshowAD", 1);
  if (step() < 0 || step() > 6) step.Set(6);
}

Routine GlobalInit::SH() {
  const Request<Material> request("Charactergray");
  co_await request;
  if (!request.succeeded()) co_return;
  LogInfo("The grey look is there", this);
  shaderGray = request.result();
}

// ---- play time

void GlobalInit::Started() {
  Player().UpdateGameOverDoubleCoinsShowCount();
  Player().playOnceTimes.Set(0);
}

/// Counted when the player comes back, in whole milliseconds.
void GlobalInit::CreditPlayTime(bool paused) {
  if (paused) return;
  delta += (clock.gameTime - std::exchange(lastTime, clock.gameTime)) * 1000;
  if (delta <= 1000) return;
  const int whole = Truncate(delta);
  Player().playOnceTimes.Set(Player().playOnceTimes() + whole);
  delta -= whole;
}

// ---- the network

bool GlobalInit::CheckNetwork() {
  const GlobalInit* self = Instance();
  if (self && self->noNetWork) return false;
  return facts->NetworkReachable() || (self && self->internetReachability);
}

// ---- the season

std::string GlobalInit::LastBattlePassSeasonName() {
  return preferences->ReadText("LastBattlePassSeasonName", "Season14");
}
void GlobalInit::SetLastBattlePassSeasonName(std::string_view name) {
  preferences->Write("LastBattlePassSeasonName", name);
}

}  // namespace play

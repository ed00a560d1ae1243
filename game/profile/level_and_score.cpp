/*
 * Turns earned points into levels, and adds up the score multipliers. AddExp stores the points and
 * hands each level-up to SetAmountOfLevel, which tells missions, server, achievements and
 * statistics before it raises onLevelChanged. The level is also the base of both multiplier sums,
 * one for menus and one for the current run.
 */
#include "engine/core/numbers.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/net/server_manager.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/levels/level_runner.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notifications_observer.h"
#include "game/run/run_context.h"

namespace play {

// ---- level and experience

void PlayerInfo::SetAmountOfLevel(int level) {
  level = std::clamp(level, 1, Experience::topLevel);
  level_.Set(level);
  TasksManager::Instance().RemoveProgressForThis(TaskTarget::PlayerLevel);
  TasksManager::Instance().PlayerDidThis(TaskTarget::PlayerLevel, level);
  ServerManager::Instance().UploadPlayerLevel(ToString(level));
  // Tests with >=, so a milestone is reported again at later levels: level 7 reports 5, level 16
  // reports both.
  for (const int milestone : {5, 15})
    if (level >= milestone) TavroSdk::Instance().UpdateGoogleAchievement("level " + ToString(milestone), milestone);
  if (level == 5 || level == 10 || level == 15) OrvelApp::Statistics3("user_level_" + ToString(level));
  onLevelChanged();
}

void PlayerInfo::AddExp(std::int64_t points) {
  // The sum is made in 64 bits before it is clamped to int. A negative award counts as 0.
  exp_.Set(ClampToInt(amountOfExp() + std::max<std::int64_t>(points, 0)));
  for (Experience now = Experience::OfPlayer(); now.TryLevelUp();) {
    SetAmountOfLevel(now.level);
    exp_.Set(now.points);
    hadLevelup = true;
    // `continue` goes straight to the next TryLevelUp, so only a level with a runner of its own
    // sets off the notification.
    if (LevelRunner::Of(amountOfLevel()).level != amountOfLevel()) continue;
    NotificationsObserver::FirstUnlockCharType.Set(1);
    NotificationsObserver::NotifyNotificationDataChange(NotificationType::CharacterCanUnlock);
  }
  onExpChanged();
}

float PlayerInfo::GetExpCoefficient(int level) const { return LevelExpManager::GetExpCoefficient(level); }

std::string PlayerInfo::GetLeValue() const { return ToString(amountOfLevel()); }

void PlayerInfo::SetHighestScore(int score) {
  if (score > highestScore()) highestScore_.Set(score);
}

void PlayerInfo::SetPlayerLevel(int segment) {
  if (segment != playerLevel()) playerLevel_.Set(std::min(segment, 3));
}

// ---- score multipliers

namespace {

constexpr int boughtBonus = 5;  // what the shop's score pack adds

}  // namespace

int PlayerInfo::multiplier() const {
  const auto character = static_cast<CharacterType>(currentCharacter());
  return amountOfLevel() + Characters::characterData().at(character).ScoreMultiple(character) +
         Helmets::helmData().at(currentHelmet()).useMutiplier() + (hasScoreAdd() ? boughtBonus : 0);
}

int PlayerInfo::scoreMultiplier() const {
  const RunContext& run = *runContext;
  int total = amountOfLevel();
  if (run.scoreBooster5Activated) total += Truncate(GetPowerupDuration(PropType::scorebooster));
  total += std::max(run.scoreBoosterActivated, 0);
  if (hasScoreAdd()) total += boughtBonus;
  total += std::max(run.scoreMultiple, 0);
  // Doubling comes last and covers every part: level 10, a booster of 3 and the bought 5 make 18,
  // doubled 36. A negative part counts as 0.
  return doubleScore() ? 2 * total : total;
}

void PlayerInfo::SetDoubleScore(bool on) {
  if (doubleScore_ == on) return;
  doubleScore_ = on;
  onScoreMultiplierChanged();
}

void PlayerInfo::SetHasScoreAdd(bool has) {
  if (hasScoreAdd() == has) return;
  hasScoreAdd_.Set(has);
  // The bought bonus is announced as a level change, so a display of the multiplier must listen to
  // onLevelChanged, too.
  onLevelChanged();
}

}  // namespace play

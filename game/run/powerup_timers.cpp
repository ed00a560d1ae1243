#include <algorithm>
#include <map>

#include "engine/core/clock.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/helmet.h"

namespace play {

namespace {

Global<std::map<PropType, std::shared_ptr<ActiveProp>>> timers;  // reused, so that a pickup allocates no memory

/// Whether this timer stops while the runner is off the track. A board's timer does, even during the cool-down, when
/// the board is no longer attached.
bool WaitsForTheTrack(const ActiveProp& timer) {
  const ICharacterAttachment* powerup = CharacterAttachmentCollection::Instance().Find(timer);
  return timer.type == PropType::helmet || (powerup && powerup->ShouldPauseInFlypack());
}

}  // namespace

std::shared_ptr<ActiveProp> GameStats::RegisterPowerup(PropType type) {
  const float seconds = type == PropType::headstart2000 ? 0 : PlayerInfo::Instance().GetPowerupDuration(type);
  std::erase_if(listOfActivePowerups_, [type](const auto& each) { return each->type == type; });
  AddScoreForPickup(type);
  std::shared_ptr<ActiveProp>& timer = (*timers)[type];
  if (!timer) timer = std::make_shared<ActiveProp>();
  *timer = {type, seconds, clock.gameTime};
  listOfActivePowerups_.push_back(timer);
  ReportActivePowerups();
  return listOfActivePowerups_.back();
}

void GameStats::UpdatePowerupTimes(float frameTime) {
  if (pausePowerups) return;
  const Game& game = *Game::Instance();
  const bool flies = game.IsInFlypackMode(), offTheTrack = game.IsOffTheTrack();
  for (std::size_t i = listOfActivePowerups_.size(); i-- > 0;) {
    ActiveProp& each = *listOfActivePowerups_[i];
    if (offTheTrack && WaitsForTheTrack(each)) continue;
    each.timeLeft -= frameTime;
    if (each.timeLeft >= 0 || (flies && each.type == PropType::flypack)) continue;
    if (each.type == PropType::helmet) {
      const float coolDown = Helmet::Instance().WaitForParticlesDelay + PlayerInfo::Instance().GetHelmCoolDown();
      if (each.timeLeft > -coolDown) {
        OnHelmetInCooling(1 + each.timeLeft / coolDown);
        continue;
      }
      Helmet::Instance().HardReset();
    }
    listOfActivePowerups_.erase(listOfActivePowerups_.begin() + static_cast<std::ptrdiff_t>(i));
    ReportActivePowerups();
  }
}

void GameStats::ClearPowerups() {
  listOfActivePowerups_.clear();
  TasksManager::Instance().RemoveProgressForThis(TaskTarget::ActivePowerups);
}

/// Removes the timers of power-ups that have just ended because the runner got into a mine car. Those are no longer
/// attached. The score booster never was: it has only a timer, which stays.
void GameStats::MineCarClearPowerups() {
  const CharacterAttachmentCollection& running = CharacterAttachmentCollection::Instance();
  std::erase_if(listOfActivePowerups_,
                [&](const auto& each) { return each->type != PropType::scorebooster && !running.Find(*each); });
  TasksManager::Instance().RemoveProgressForThis(TaskTarget::ActivePowerups);
}

void GameStats::RemoveHoverHelmPowerup() {
  for (const auto& each : listOfActivePowerups_)
    if (each->type == PropType::helmet) each->timeLeft = 0;
}

void GameStats::ReportActivePowerups() const {
  TasksManager& tasks = TasksManager::Instance();
  tasks.RemoveProgressForThis(TaskTarget::ActivePowerups);
  tasks.PlayerDidThis(TaskTarget::ActivePowerups, static_cast<int>(listOfActivePowerups_.size()));
}

}  // namespace play

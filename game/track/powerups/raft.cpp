/*
 * Carries out a raft ride with one model that is copied once and then switched on and off. Begain
 * shows it, waits until Stop is set, and ends the ride with a leap. Pause and Resume drop the
 * board and let it catch up.
 */
#include "game/track/powerups/raft.h"

#include "engine/content/assets.h"
#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/runner/character.h"

namespace play {

Raft& Raft::Instance() {
  static Global<Raft> raft;
  return *raft;
}

void Raft::PrepareModel() {
  if (raft_) return;
  const Asset<Template> model = Load<Template>("figures/Raft");
  // raft_ stays empty after a failed load, so the next call tries again.
  if (!model) return;
  raft_ = Copy(*model->root);
  raft_->SetActive(false);
}

Routine Raft::Begain() {
  constexpr float leap = 10;  // units high
  PrepareModel();
  // Leaves before anything has changed, so there is nothing to undo without a model.
  if (!raft_) co_return;
  Character& runner = *Character::Instance();
  TasksManager::Instance().PlayerDidThis(TaskTarget::Raft, 1);
  runner.StopStumble();
  IsActive = true;
  runner.characterModel->DroppableBoard().Show();
  runner.characterModel->SetRaft(raft_.get());
  raft_->SetActive(true);
  OnSwitchToRoft(raft_.get());

  while (Lasts()) co_await NextFrame();

  IsActive = false;
  raft_->SetActive(false);
  runner.characterModel->RemoveRaft();
  _OnEndRaft();
  // The runner leaves the raft in a jump. Both flags are set so that the movement counts as
  // rising, not falling.
  runner.isJumping = true;
  runner.isFalling = false;
  runner.verticalSpeed = runner.CalculateJumpVerticalSpeed(leap);
}

void Raft::Reset() {
  Character& runner = *Character::Instance();
  runner.characterController()->SetEnabled(true);
  runner.characterCollider->SetEnabled(true);
  // A raft that was paused must not stay dropped when it is started again.
  Resume();
}

void Raft::Pause() {
  Paused = true;
  Character::Instance()->characterModel->DroppableBoard().Drop();
}

void Raft::Resume() {
  Paused = false;
  Character::Instance()->characterModel->DroppableBoard().CatchUp();
}

}  // namespace play

/*
 * Runs the active power-ups as routines: Add starts one with Begain, and Update steps those that
 * aren't paused once a frame until they finish. A stop only sets a flag on the power-up, so its
 * routine can still do its own ending, while Reset drops them all at once. The list holds plain
 * pointers and owns nothing, so a power-up has to outlive its time in it.
 */
#include "game/track/powerups/character_attachment_collection.h"

#include <algorithm>

#include "engine/core/global.h"

namespace play {

CharacterAttachmentCollection& CharacterAttachmentCollection::Instance() {
  static Global<CharacterAttachmentCollection> attachments;
  return *attachments;
}

void CharacterAttachmentCollection::Add(ICharacterAttachment& powerup) {
  // A running power-up keeps its place in the list. Its old routine is replaced below and doesn't
  // reach its end, so Reset is the place to undo its effect.
  if (IsActive(powerup)) powerup.Reset();
  else powerups_.push_back(&powerup);
  // Reset `Stop` here, not in the first step: otherwise a stop that comes before that step would be lost.
  powerup.Stop = StopFlag::DONT_STOP;
  powerup.Paused = false;
  powerup.Current = powerup.Begain();
}

bool CharacterAttachmentCollection::IsActive(const ICharacterAttachment& powerup) const {
  return std::ranges::find(powerups_, &powerup) != powerups_.end();
}

const ICharacterAttachment* CharacterAttachmentCollection::Find(const ActiveProp& timer) const {
  // Compares addresses: the timer has to be the power-up's own object, not an equal one.
  const auto found = std::ranges::find_if(powerups_, [&](const auto* each) { return each->Powerup.get() == &timer; });
  return found == powerups_.end() ? nullptr : *found;
}

/// A power-up that is added during this loop has its first step in the next frame.
void CharacterAttachmentCollection::Update() {
  endedPowerups_.clear();
  // The count is taken beforehand and the loop uses an index, because a step may call Add, and a
  // growing vector would invalidate iterators.
  for (std::size_t i = 0, count = powerups_.size(); i < count; ++i) {
    ICharacterAttachment* powerup = powerups_[i];
    if (!powerup->Paused && !powerup->Current.Step()) endedPowerups_.push_back(powerup);
  }
  // Erased only after the loop, so that no power-up moves to another index and misses its step.
  for (ICharacterAttachment* ended : endedPowerups_) std::erase(powerups_, ended);
}

void CharacterAttachmentCollection::Pause() {
  for (ICharacterAttachment* powerup : powerups_) powerup->Pause();
}
void CharacterAttachmentCollection::PauseInFlypackMode() {
  for (ICharacterAttachment* powerup : powerups_)
    if (powerup->ShouldPauseInFlypack()) powerup->Pause();
}
void CharacterAttachmentCollection::Resume() {
  for (ICharacterAttachment* powerup : powerups_) powerup->Resume();
}
void CharacterAttachmentCollection::Reset() {
  for (ICharacterAttachment* powerup : powerups_) powerup->Reset();
  powerups_.clear();
}

void CharacterAttachmentCollection::End(StopFlag how) {
  for (ICharacterAttachment* powerup : powerups_) powerup->Stop = how;
}
void CharacterAttachmentCollection::StopWithNoEndinginMineCar() {
  // Uses the same test as PauseInFlypackMode. CoinMagnet, for example, answers false and goes on.
  for (ICharacterAttachment* powerup : powerups_)
    if (powerup->ShouldPauseInFlypack()) powerup->Stop = StopFlag::STOP_NO_ENDING;
}

}  // namespace play

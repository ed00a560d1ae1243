#include "game/track/powerups/character_attachment_collection.h"

#include <algorithm>

#include "engine/core/global.h"

namespace play {

CharacterAttachmentCollection& CharacterAttachmentCollection::Instance() {
  static Global<CharacterAttachmentCollection> attachments;
  return *attachments;
}

void CharacterAttachmentCollection::Add(ICharacterAttachment& modifier) {
  if (IsActive(modifier)) modifier.Reset();
  else modifiers_.push_back(&modifier);
  // Reset `Stop` here, not in the first step: otherwise a stop that comes before that step would be lost.
  modifier.Stop = StopFlag::DONT_STOP;
  modifier.Paused = false;
  modifier.Current = modifier.Begain();
}

bool CharacterAttachmentCollection::IsActive(const ICharacterAttachment& modifier) const {
  return std::ranges::find(modifiers_, &modifier) != modifiers_.end();
}

const ICharacterAttachment* CharacterAttachmentCollection::Find(const ActiveProp& timer) const {
  const auto found = std::ranges::find_if(modifiers_, [&](const auto* each) { return each->Powerup.get() == &timer; });
  return found == modifiers_.end() ? nullptr : *found;
}

/// A power-up that is added during this loop has its first step in the next frame.
void CharacterAttachmentCollection::Update() {
  deadModifiers_.clear();
  for (std::size_t i = 0, count = modifiers_.size(); i < count; ++i) {
    ICharacterAttachment* modifier = modifiers_[i];
    if (!modifier->Paused && !modifier->Current.Step()) deadModifiers_.push_back(modifier);
  }
  for (ICharacterAttachment* dead : deadModifiers_) std::erase(modifiers_, dead);
}

void CharacterAttachmentCollection::Pause() {
  for (ICharacterAttachment* modifier : modifiers_) modifier->Pause();
}
void CharacterAttachmentCollection::PauseInFlypackMode() {
  for (ICharacterAttachment* modifier : modifiers_)
    if (modifier->ShouldPauseInFlypack()) modifier->Pause();
}
void CharacterAttachmentCollection::Resume() {
  for (ICharacterAttachment* modifier : modifiers_) modifier->Resume();
}
void CharacterAttachmentCollection::Reset() {
  for (ICharacterAttachment* modifier : modifiers_) modifier->Reset();
  modifiers_.clear();
}

void CharacterAttachmentCollection::End(StopFlag how) {
  for (ICharacterAttachment* modifier : modifiers_) modifier->Stop = how;
}
void CharacterAttachmentCollection::StopWithNoEndinginMineCar() {
  for (ICharacterAttachment* modifier : modifiers_)
    if (modifier->ShouldPauseInFlypack()) modifier->Stop = StopFlag::STOP_NO_ENDING;
}

}  // namespace play

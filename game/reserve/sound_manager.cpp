/*
 * Runs a pool of players for single sounds, and passes play and stop on to one selected loop. For
 * a single sound, Choose() picks a player, and the player's routine marks it as busy until the
 * clip is over. The name of a player's object records its last clip, which is how Choose()
 * recognises it. Loops are components below the manager, looked up at each use.
 */
#include "game/reserve/sound_manager.h"

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "game/reserve/chest_sounds.h"

namespace play {

DEFINE(SoundManager)

namespace {

Global<Ref<SoundManager>> manager;

}  // namespace

SoundManager* SoundManager::Instance() { return manager->get(); }

void SoundManager::Created() {
  // A further manager removes itself before it creates any players.
  if (*manager) return Destroy(this);
  *manager = this;
  for (int i = 0; i < initialCapacity; ++i) soundList_.push_back(std::make_unique<SoundInfo>(*this));
}

// ---- single sounds

SoundInfo::SoundInfo(SoundManager& manager) { source_ = MakeObject("empty", &manager.object()).Add<SoundSource>(); }

const std::string& SoundInfo::name() const { return source_->object().name; }

Routine SoundInfo::Play(AudioClipInfo info, glm::vec3 position) {
  isPlaying_ = true;
  source_->object().SetPosition(position);
  source_->object().name = info.Clip->name;
  info.SetUp(*source_);
  source_->Play();
  // A clip of 2 seconds keeps its player busy for 2.1 seconds.
  co_await Seconds(source_->length() + 0.1f);
  source_->Stop();
  isPlaying_ = false;
}

SoundInfo* SoundManager::PlayAudioClip(const AudioClipInfo& info) {
  // The other overload reads the clip's name without a check, so a missing clip has to be caught
  // here.
  return info.Clip ? &PlayAudioClip(info, object().position()) : nullptr;
}

SoundInfo& SoundManager::PlayAudioClip(const AudioClipInfo& info, const glm::vec3& position) {
  SoundInfo& chosen = Choose(info.Clip->name);
  // With a full pool, the chosen player may still be busy. Its old routine would later stop the
  // new sound and mark the player as free.
  Stop(chosen.routine_);
  chosen.routine_ = Start(chosen.Play(info, position));
  return chosen;
}

/// Returns a free player: the one that has this clip, or else an unused one, or else any. If none is free, adds one, or
/// takes the first if there are already `maxCapacity`.
SoundInfo& SoundManager::Choose(const std::string& clip) {
  SoundInfo* free = nullptr;
  for (const auto& each : soundList_) {
    if (!each->available()) continue;
    if (each->name() == clip) return *each;
    // An unused player, once found, is kept; otherwise the last free one wins. With free players
    // "a", "empty", "b" and the clip "c", the choice is "empty".
    if (!free || free->name() != "empty") free = each.get();
  }
  if (free) return *free;
  if (static_cast<int>(soundList_.size()) >= maxCapacity) return *soundList_.front();
  return *soundList_.emplace_back(std::make_unique<SoundInfo>(*this));
}

// ---- loops

void SoundManager::SetLoopState(LoopType loop) {
  // currentSound() reads loop_, so the new value is tried out first. If no such loop exists below,
  // the earlier selection comes back; this also happens for `none`.
  const LoopType before = std::exchange(loop_, loop);
  if (!currentSound()) loop_ = before;
}

SoundLoop* SoundManager::currentSound() const {
  switch (loop_) {
    case LoopType::flypack: return Find<FlybackLoop>();
    case LoopType::magnet: return Find<MagnetLoop>();
    case LoopType::revive: return Find<ReviveLoop>();
    case LoopType::unlock: return Find<UnlockSound>();
    case LoopType::start: return Find<StartSound>();
    case LoopType::chestopen: return Find<ChestOpenSound>();
    case LoopType::chestshow: return Find<ChestShowSound>();
    case LoopType::ingame: return Find<IngameLoop>();
    case LoopType::topmenu: return Find<TopMenuLoop>();
    default: return nullptr;
  }
}

void SoundManager::BackgroundSoundChange(bool stop) {
  SoundLoop* current = currentSound();
  // Without a selected loop, neither branch runs.
  if (current && stop) current->Stop();
  else if (current) current->Play();
}

}  // namespace play

#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/presentation/audio/audio_clip_info.h"
#include "game/reserve/sound_loops.h"

namespace play {

class SoundManager;

/// One of the manager's players. It keeps its last clip.
class SoundInfo {
 public:
  explicit SoundInfo(SoundManager& manager);
  const std::string& name() const;  // of the clip; "empty" at first
  bool available() const { return !plays_; }
  SoundSource& audioSource() const { return *source_; }

 private:
  friend class SoundManager;
  Routine Play(AudioClipInfo info, glm::vec3 position);
  Ref<SoundSource> source_;
  bool plays_ = false;
  RoutineHandle playing_;
};

ENUMERATION(LoopType, flypack = 0, magnet, revive, unlock, start, chestopen, chestshow, ingame, topmenu, none)

/// Plays single sounds that scenes bring along, and switches between the loops below it. The game's own sounds and
/// music go through the AudioPlayer.
class SoundManager : public Component {
 public:
  COMPONENT(SoundManager, initialCapacity, maxCapacity)
  ACTIONS(SoundManager, BackgroundSoundChange)
  int initialCapacity = 5, maxCapacity = 50;  // players

  static SoundManager* Instance();                      // the first one
  SoundInfo* PlayAudioClip(const AudioClipInfo& info);  // none without a clip
  SoundInfo& PlayAudioClip(const AudioClipInfo& info, const glm::vec3& position);
  void SetLoopState(LoopType loop);
  SoundLoop* currentSound() const;
  void BackgroundSoundChange(bool stop);
  template <class Loop> Loop* Find() const { return GetBelow<Loop>(true); }

  void Created() override;

 private:
  SoundInfo& Choose(const std::string& clip);
  std::vector<std::unique_ptr<SoundInfo>> soundList_;
  LoopType loop_ = LoopType::none;
};

}  // namespace play

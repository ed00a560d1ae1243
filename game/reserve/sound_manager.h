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

/// One of the manager's sound players. It keeps its last clip.
class SoundInfo {
 public:
  explicit SoundInfo(SoundManager& manager);
  const std::string& name() const;  // of its last clip; "empty" at first
  bool available() const { return !isPlaying_; }
  SoundSource& audioSource() const { return *source_; }

 private:
  friend class SoundManager;
  Routine Play(AudioClipInfo info, glm::vec3 position);
  Ref<SoundSource> source_;
  bool isPlaying_ = false;
  RoutineHandle routine_;
};

ENUMERATION(LoopType, flypack = 0, magnet, revive, unlock, start, chestopen, chestshow, ingame, topmenu, none)

/// Plays single sounds of a scene, and switches between the loops on the objects below. The game's own sounds and music
/// don't use this class, but AudioPlayer.
class SoundManager : public Component {
 public:
  COMPONENT(SoundManager, initialCapacity, maxCapacity)
  ACTIONS(SoundManager, BackgroundSoundChange)
  int initialCapacity = 5, maxCapacity = 50;  // sounds that can play at once: at first, at most

  static SoundManager* Instance();                      // the first one that was created
  SoundInfo* PlayAudioClip(const AudioClipInfo& info);  // null if `info` has no clip
  SoundInfo& PlayAudioClip(const AudioClipInfo& info, const glm::vec3& position);
  void SetLoopState(LoopType loop);       // selects a loop, without playing it
  SoundLoop* currentSound() const;        // the selected loop
  void BackgroundSoundChange(bool stop);  // stops or plays the selected loop
  template <class Loop> Loop* Find() const { return GetBelow<Loop>(true); }

  void Created() override;

 private:
  SoundInfo& Choose(const std::string& clip);
  std::vector<std::unique_ptr<SoundInfo>> soundList_;
  LoopType loop_ = LoopType::none;
};

}  // namespace play

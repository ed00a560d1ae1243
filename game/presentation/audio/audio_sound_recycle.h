#pragma once

#include "game/data/abs_recycle.h"

namespace play {

class SoundSource;

/// A copy of a sound, for one that may be heard several times at once.
class AudioRecycleItem : public AbsRecycleItem {
 public:
  explicit AudioRecycleItem(SoundSource* audio) : audio(audio) {}
  Ref<SoundSource> audio;

  bool IsUsing() const override { return isUsing_; }
  void Release() override;
  void Retain() override;  // plays from its start

 private:
  bool isUsing_ = false;
};

class AudioSoundRecycle : public AbsRecycle {
 public:
  COMPONENT(AudioSoundRecycle)
  void WarmUp();  // all copies at once
  void Pause();
  void Stop();

 protected:
  std::unique_ptr<AbsRecycleItem> NewRecycleItem(Object& copy) override;
};

}  // namespace play

#pragma once

#include "game/data/abs_recycle.h"

namespace play {

class SoundSource;

/// One copy of a sound that can play several times at once.
class AudioRecycleItem : public AbsRecycleItem {
 public:
  explicit AudioRecycleItem(SoundSource* audio) : audio(audio) {}
  Ref<SoundSource> audio;

  bool IsUsing() const override { return isUsing_; }
  void Release() override;
  void Retain() override;  // plays it from the start

 private:
  bool isUsing_ = false;
};

/// The pool of copies of one sound.
class AudioSoundRecycle : public AbsRecycle {
 public:
  COMPONENT(AudioSoundRecycle)
  void WarmUp();  // makes all copies now
  void Pause();
  void Stop();

 protected:
  std::unique_ptr<AbsRecycleItem> NewRecycleItem(Object& copy) override;
};

}  // namespace play

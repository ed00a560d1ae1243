#pragma once

#include <vector>

#include "engine/core/enumeration.h"
#include "game/track/laying/track_object.h"

namespace play {

class ClipPlayer;
class Renderer;
class SoundSource;

// ---- what is to be seen or heard only while its piece of track is laid

class AudioSourceActivator : public BaseO {
 public:
  COMPONENT(AudioSourceActivator, audioSource)
  OptionalRef<SoundSource> audioSource;  // else the first on it or below it
  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
};

class RendererActivator : public BaseO {
 public:
  COMPONENT(RendererActivator)
  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
};

/// All on it and below it.
class RenderersActivator : public BaseO {
 public:
  COMPONENT(RenderersActivator)
  void Created() override;
  void OnActivate() override { Show(true); }
  void OnDeactivate() override { Show(false); }

 private:
  void Show(bool visible);
  std::vector<Ref<Renderer>> renderers_;
};

class AnimationActivator : public BaseO {
 public:
  COMPONENT(AnimationActivator)
  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
};

/// All on it and below it.
class AnimationsActivator : public BaseO {
 public:
  COMPONENT(AnimationsActivator)
  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  std::vector<Ref<ClipPlayer>> animations_;
};

/// Swaps left and right of its children by chance, each time that the piece is laid.
class Mirror : public BaseO {
 public:
  COMPONENT(Mirror)
  void OnActivate() override;
};

}  // namespace play

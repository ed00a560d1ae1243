#pragma once

#include <vector>

#include "engine/core/enumeration.h"
#include "game/track/laying/track_object.h"

namespace play {

class ClipPlayer;
class Renderer;
class SoundSource;

// ---- things that are only seen or heard while their piece of track is laid

class AudioSourceActivator : public BaseO {
 public:
  COMPONENT(AudioSourceActivator, audioSource)
  OptionalRef<SoundSource> audioSource;  // null: the first one on this object or below it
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

/// Switches all renderers on this object and below it.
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

/// Switches all clip players on this object and below it.
class AnimationsActivator : public BaseO {
 public:
  COMPONENT(AnimationsActivator)
  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  std::vector<Ref<ClipPlayer>> animations_;
};

/// Each time that its piece of track is laid, this may swap the left and right positions of its children.
class Mirror : public BaseO {
 public:
  COMPONENT(Mirror)
  void OnActivate() override;
};

}  // namespace play

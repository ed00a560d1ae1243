#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/draw/particles.h"

namespace play {

/// The sparks and the glow around the super chest on the celebration popup.
class SuperChestEffect : public Component {
 public:
  COMPONENT(SuperChestEffect, particleSystems, glowRenderers)
  std::vector<Ref<Particles>> particleSystems;
  std::vector<Ref<Renderer>> glowRenderers;  // they fade in and out over 2 seconds

  void StartEffect();
  void StopEffect();
  void FastForwardEffect(int seconds);
  void SetVisible(bool visible) { object().SetActive(visible); }
  bool isRendering() const { return isRendering_; }

  void Created() override;
  void Step() override;

 private:
  void ApplyGlow();

  std::vector<glm::vec4> glowBaseColors_;
  float glowAniFactor_ = 0;
  bool isRendering_ = false;
};

}  // namespace play

#pragma once

#include "engine/core/enumeration.h"
#include "engine/widgets/widget.h"

namespace play {

class ModelView;

/// The anchors of UIModelController.
ENUMERATION(ModelAnchor, Character, GameOver, CelebrationPopup, TutorialPopup, LevelUp, TeamWork)

/// Marks the place in a layout where a figure of UIModelController stands: "ModelSpot": "CelebrationPopup". While the
/// spot is active, the anchor of this name moves, scales and fades with it, and widgets in front of the spot cover the
/// figure, too.
class ModelSpot : public Widget {
 public:
  COMPONENT(ModelSpot, anchor)
  ModelAnchor anchor = ModelAnchor::Character;

  void Enabled() override;
  void LateStep() override;
  void Disabled() override;

 private:
  Ref<ModelView> view_;  // the view of the anchor
};

}  // namespace play

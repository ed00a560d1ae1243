#pragma once

#include "engine/core/enumeration.h"
#include "engine/widgets/widget.h"

namespace play {

class ModelView;

/// The anchors of UIModelController.
ENUMERATION(ModelAnchor, Character, GameOver, CelebrationPopup, TutorialPopup, LevelUp, TeamWork)

/// The place in a layout where a figure of UIModelController stands: "ModelSpot": "CelebrationPopup". While the spot is
/// on, the anchor moves, scales and fades with it, and is drawn at its place between the widgets.
class ModelSpot : public Widget {
 public:
  COMPONENT(ModelSpot, anchor)
  ModelAnchor anchor = ModelAnchor::Character;

  void Enabled() override;
  void LateStep() override;
  void Disabled() override;

 private:
  Ref<ModelView> view_;  // of the anchor
};

}  // namespace play

#include "game/ui/figures/model_spot.h"

#include "engine/core/enum_array.h"
#include "engine/core/fields.h"
#include "engine/widgets/model_view.h"
#include "engine/widgets/panel.h"
#include "game/ui/figures/ui_model_controller.h"

namespace play {

DEFINE(ModelSpot)

namespace {

ModelView* ViewOf(ModelAnchor anchor) {
  using Models = UIModelController;
  static const EnumArray<ModelAnchor, OptionalRef<Object> Models::*> anchors{
      &Models::CharacterAnchor,     &Models::GameOverAnchor, &Models::CelebrationPopupAnchor,
      &Models::TutorialPopupAnchor, &Models::LevelUpAnchor,  &Models::TeamWorkAnchor};
  const Models* models = Models::Instance();
  const Object* object = models ? (models->*anchors[anchor]).get() : nullptr;
  return object ? object->Get<ModelView>() : nullptr;
}

float AlphaOf(const Object& object) {
  float alpha = 1;
  for (const Object* above = &object; above; above = above->parent()) {
    if (const Widget* widget = above->Get<Widget>()) alpha *= widget->color.a;
    if (const Panel* panel = above->Get<Panel>()) alpha *= panel->alpha;
  }
  return alpha;
}

}  // namespace

void ModelSpot::Enabled() {
  Widget::Enabled();
  view_ = ViewOf(anchor);
  if (!view_) return;
  view_->beside = this;
  view_->SetAlpha(0);  // until LateStep has moved it here
}

/// If two spots have the same anchor, the one that was enabled last gets it. When that spot is disabled, the other one
/// gets the anchor back.
void ModelSpot::LateStep() {
  if (!view_ || (view_->beside && view_->beside.get() != this)) return;
  view_->beside = this;
  view_->SetAlpha(AlphaOf(object()));
  Object& moved = view_->object();
  moved.SetPosition(object().position());
  moved.SetLocalScale(object().scale().y / moved.parent()->scale().y);
}

void ModelSpot::Disabled() {
  Widget::Disabled();
  if (!view_ || view_->beside.get() != this) return;
  view_->beside = nullptr;
  view_->SetAlpha(1);
  view_->object().SetLocalPosition({0, 0, 0});
  view_->object().SetLocalScale(1);
}

}  // namespace play

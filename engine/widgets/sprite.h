#pragma once

#include "engine/widgets/content_name.h"
#include "engine/widgets/sprite_info.h"
#include "engine/widgets/widget.h"

namespace play {

/// From which side a part grows, or how a clock's hand goes round from the top.
ENUMERATION(FillFrom, Left, Right, Bottom, Top, Clockwise, Counterclockwise)
/// Which side of a sprite follows the other, so that it keeps its shape.
ENUMERATION(Aspect, Free, ByWidth, ByHeight)

/// Shows a named sprite: in its natural size unless one is written, in nine slices where it has borders.
class Sprite : public Widget {
 public:
  COMPONENT(Sprite, sprite, fillAmount, fillFrom, aspect)
  SpriteName sprite;     // one that doesn't exist shows nothing
  float fillAmount = 1;  // the part that is shown
  FillFrom fillFrom = FillFrom::Left;
  Aspect aspect = Aspect::Free;

  void SetSprite(std::string_view name) { sprite = name; }
  const SpriteInfo* info() const;     // null when there is none of that name
  void FitToSprite(float ratio = 1);  // its natural size × ratio, to whole units

  /// Draws it as if it were that much shorter, from the side that `fillFrom` names, with its ends whole. For bars.
  void Shorten(float share) { length_ = share; }
  /// Shows its "_down" form, if it has one. Returns how far its face lies lower now.
  float SetPressed(bool pressed);

  bool Notice() override;
  void Build(WidgetShape& shape) override;
  glm::ivec2 NaturalSize(glm::ivec2 written) const override;
  glm::ivec2 Shaped(glm::ivec2 extent) const override;

 private:
  float length_ = 1;
  bool pressed_ = false;
  std::tuple<std::string, float, FillFrom, Aspect, float, bool> seen_;
};

}  // namespace play

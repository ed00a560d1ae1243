#pragma once

#include "engine/widgets/content_name.h"
#include "engine/widgets/sprite_info.h"
#include "engine/widgets/widget.h"

namespace play {

/// Which part of a sprite is shown: it begins at one side, or is a slice of a clock's face that begins at the top.
ENUMERATION(FillFrom, Left, Right, Bottom, Top, Clockwise, Counterclockwise)
/// How a sprite keeps its proportions. ByWidth: the height follows from the width; ByHeight: the other way round.
ENUMERATION(Aspect, Free, ByWidth, ByHeight)

/// Shows a sprite, in its natural size unless `size` is set. A sprite with borders is drawn in nine slices.
class Sprite : public Widget {
 public:
  COMPONENT(Sprite, sprite, fillAmount, fillFrom, aspect)
  SpriteName sprite;     // a name that doesn't exist shows nothing
  float fillAmount = 1;  // the part that is shown, 0..1
  FillFrom fillFrom = FillFrom::Left;
  Aspect aspect = Aspect::Free;

  void SetSprite(std::string_view name) { sprite = name; }
  const SpriteInfo* info() const;     // null if there is no sprite of this name
  void FitToSprite(float ratio = 1);  // sets `size` to the natural size × ratio, in whole units

  /// Draws only this fraction of the sprite's length, beginning at the side `fillFrom`, but with both ends whole. For
  /// bars.
  void ShortenTo(float fraction) { length_ = fraction; }
  /// While it is pressed, shows the sprite's "_down" variant, if there is one.
  void SetPressed(bool pressed) { pressed_ = pressed; }
  float pressDepth() const;  // how many units lower a button's face is in the "_down" variant; 0 if there is none

  bool CheckForChanges() override;
  void Build(WidgetShape& shape) override;
  glm::ivec2 SizeOrNatural(glm::ivec2 requested) const override;
  glm::ivec2 ApplyAspect(glm::ivec2 extent) const override;

 private:
  float length_ = 1;  // set by ShortenTo
  bool pressed_ = false;
  std::tuple<std::string, float, FillFrom, Aspect, float, bool> lastFields_;
};

}  // namespace play

#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

class Badge;
class Sprite;
class TouchArea;

ENUMERATION(ScrollDirection, Up = 0, Down, Left, Right, Stationary)

/// A column of buttons that an arrow folds and unfolds. The profile remembers whether it is open.
class MenuSlider : public Component {
 public:
  COMPONENT(MenuSlider, direction, menuBg, menuArrow, _menuMask, menuTip, tweens, menuBgHideValue, duration)
  ACTIONS(MenuSlider, Show)
  ScrollDirection direction = ScrollDirection::Down;
  Ref<Sprite> menuBg, menuArrow;
  Ref<TouchArea> _menuMask;         // blocks touches while the column moves
  OptionalRef<Badge> menuTip;       // while it is folded, lit if one of its buttons has news
  std::vector<Ref<Object>> tweens;  // the buttons, placed as in the open column
  float menuBgHideValue = 2;        // the length of the folded background
  float duration = 2;

  void Show();  // folds or opens it

  void Created() override;
  void Started() override { Snap(); }
  void Disabled() override { Snap(); }
  void LateStep() override;

 private:
  void Snap();
  void Fold(float t);  // t goes from 0 to 1
  void Unfold(float t);
  void Pose(float open);
  bool IsVertical() const { return direction == ScrollDirection::Up || direction == ScrollDirection::Down; }

  std::vector<glm::vec3> openPositions_;  // of each of `tweens`
  int openLength_ = 0;                    // of the background
};

}  // namespace play

#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/widgets/around.h"

namespace play {

/// Places its object beside a side or corner of the rectangle around: of the nearest widget above, else of the screen.
/// It does so when it is switched on and when that rectangle's size or a field changes; in between, code, tweens and
/// lists may move the object. Layouts write it as "position": ["bottom", 140, 74].
class Anchor : public Component {
 public:
  COMPONENT(Anchor, side, offset)
  Side side = Side::Middle;
  glm::vec2 offset{0};  // to the right and up

  void Place();  // now

  void Created() override { Place(); }  // before anything is told that it is on
  void Enabled() override { Place(); }

 private:
  friend class Order;
  void PlaceBeside(const Around& around);
  void Follow(const Around& around);  // places it if something has changed
  Rectangle seenAround_;
  Side seenSide_ = Side::Middle;
  glm::vec2 seenOffset_{0};
};

}  // namespace play

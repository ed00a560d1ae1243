#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// A card that slides in from the nearer edge, can be read and slides out again. The run's own messages go before it.
class UISlideIn : public Component {
 public:
  COMPONENT(UISlideIn, icon, line1, line2, star, aroundText, posOff, posOn)
  Ref<Sprite> icon;
  OptionalRef<Label> line1;       // says what has happened
  Ref<Label> line2;               // the notification's own text, of any length …
  int aroundText = 0;             // … and how much higher than that the card is
  std::vector<Ref<Object>> star;  // one for each tier of an achievement
  glm::vec3 posOff{0, 250, 0}, posOn{0};

  void SetUp(std::string_view sprite, std::string_view title, std::string_view text, int stars);
  /// From coming in to being gone, early if it `givesWay`; for whoever has set it up, on an object of his own.
  static Routine Pass(Ref<UISlideIn> card, std::function<bool()> givesWay = {});
  bool wasRead() const;  // it was in view long enough

  void Created() override;

 private:
  glm::vec3 Outside() const;

  double inView_ = 0;  // seconds
};

}  // namespace play

#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// A card that slides in from the nearer edge of the screen, and out again after a while. During a run, it waits while
/// one of the run's own messages is in its place.
class UISlideIn : public Component {
 public:
  COMPONENT(UISlideIn, icon, line1, line2, star, aroundText, posOff, posOn)
  Ref<Sprite> icon;
  OptionalRef<Label> line1;       // says what has happened
  Ref<Label> line2;               // the notice's text, of any length
  int aroundText = 0;             // how much taller than the text of `line2` the card is
  std::vector<Ref<Object>> star;  // one for each tier of an achievement
  glm::vec3 posOff{0, 250, 0}, posOn{0};

  void SetUp(std::string_view sprite, std::string_view title, std::string_view text, int stars);
  /// Lets the card slide in and out again. It leaves early if `shouldLeave` returns true. Start this routine on another
  /// object, because the card's own object is switched off at the end.
  static Routine ShowAndWait(Ref<UISlideIn> card, std::function<bool()> shouldLeave = {});
  bool wasRead() const;  // the card was in view for long enough

  void Created() override;

 private:
  glm::vec3 Outside() const;

  double secondsInView_ = 0;
};

}  // namespace play

/*
 * Declares a button that hands its stored index to the subscribers of OnPress when it is clicked,
 * so one handler can tell several buttons apart.
 */
#pragma once

#include <glm/vec4.hpp>
#include <string_view>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

class Sprite;

/// A small button for one variant of a board.
class HelmetThemeButton : public Component {
 public:
  COMPONENT(HelmetThemeButton, background, icon, selectedSprite, ownedSprite)
  Ref<Sprite> background, icon;
  Ref<Object> selectedSprite, ownedSprite;

  enum class State { Locked = 0, Owned, Selected };
  void InitButton(std::string_view iconName, const glm::vec4& bgColor, const glm::vec4& iconColor, int index);
  void SetButtonState(State state);
  int ThemeIndex() const { return index_; }
  Event<int> OnPress;

  void Clicked() override { OnPress(ThemeIndex()); }

 private:
  // Until InitButton sets it, a click reports index 0.
  int index_ = 0;
};

}  // namespace play

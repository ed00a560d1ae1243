/*
 * Sets the look and index of one button, and shows at most one of its two state marks.
 */
#include "game/reserve/helmet_theme_button.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"

namespace play {

DEFINE(HelmetThemeButton)

void HelmetThemeButton::InitButton(std::string_view iconName, const glm::vec4& bgColor, const glm::vec4& iconColor,
                                   int index) {
  // An empty name keeps the sprite that the icon already has.
  if (!iconName.empty()) icon->SetSprite(iconName);
  icon->color = iconColor;
  background->color = bgColor;
  index_ = index;
}

void HelmetThemeButton::SetButtonState(State state) {
  // Locked matches neither line, so it hides both marks.
  ownedSprite->SetActive(state == State::Owned);
  selectedSprite->SetActive(state == State::Selected);
}

}  // namespace play

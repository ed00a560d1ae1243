#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

enum class LanguageKey : int;
class Label;
class TouchArea;
class Widget;
class WidgetTween;

/// A bubble above a tapped tier that says what the tier needs (template modes/TierTip). It takes no touches. Only one
/// tip is open at a time.
class TierTip : public Component {
 public:
  COMPONENT(TierTip, bubble, body, text, rewards, numberColor, closedBy)
  Ref<WidgetTween> bubble;
  Ref<Widget> body;  // moves sideways so that it doesn't leave the popup's card
  Ref<Label> text;
  RewardSlots rewards;  // in a row, centred on their parent
  glm::vec4 numberColor{1};
  std::vector<Ref<TouchArea>> closedBy;  // a tap on one of these areas closes the tip

  /// `number` replaces a "{0}" in `words`. Does nothing if the tip is already open at this position.
  void Open(const Object& touched, LanguageKey words, int number, const TierRewards& shown = {});
  static void Close();

  void Created() override;
  void Disabled() override;
};

}  // namespace play

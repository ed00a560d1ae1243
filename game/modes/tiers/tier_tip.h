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

/// Says what a touched tier needs, in a bubble above it: modes/TierTip. It takes no touches, and one is open at a time.
class TierTip : public Component {
 public:
  COMPONENT(TierTip, bubble, body, text, rewards, numberColor, closedBy)
  Ref<WidgetTween> bubble;
  Ref<Widget> body;  // moves aside to stay on the ticket
  Ref<Label> text;
  RewardSlots rewards;  // stand side by side around their parent
  glm::vec4 numberColor{1};
  std::vector<Ref<TouchArea>> closedBy;  // what lies behind the tiers

  /// `words` may have a place for `number`. It stays as it is when it is open at that place already.
  void Open(const Object& touched, LanguageKey words, int number, const TierRewards& shown = {});
  static void Close();

  void Created() override;
  void Disabled() override;
};

}  // namespace play

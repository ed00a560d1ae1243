#pragma once

#include "engine/core/component.h"
#include "game/progression/chests/chests_data.h"

namespace play {

class Bar;
class Label;
class Particles;
class PrizeCard;
class WidgetTween;

/// A prize of a chest: the kit's card with its name, and for tokens how far their runner is collected.
class UIChestReward : public Component {
 public:
  COMPONENT(UIChestReward, card, slider, progress, doubled, swell, targetColor)
  Ref<PrizeCard> card;
  Ref<Bar> slider;
  Ref<Label> progress;
  Ref<Particles> doubled;
  Ref<WidgetTween> swell;
  glm::vec4 targetColor{1};  // of a doubled amount

  void Show(PrizeEntryType type, int amount);  // which the player has been paid
  /// Shows the tokens' bar, if they are tokens: filling by the amount, or as it is now.
  bool InitProgress(bool counting, int amount);
  void Double(PrizeEntryType type, int amount);  // amount: both halves together

  void Created() override;

 private:
  void RefreshProgress(int gained);
  Routine CountingUP(int amount);

  const PrizeEntryTemplate* template_ = nullptr;
  int have_ = 0, total_ = -1;  // tokens before this prize, and for the next goal
  glm::vec4 originColor_{1};
};

}  // namespace play

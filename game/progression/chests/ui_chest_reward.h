#pragma once

#include "engine/core/component.h"
#include "game/progression/chests/chests_data.h"

namespace play {

class Bar;
class Label;
class Particles;
class PrizeCard;
class WidgetTween;

/// A prize of a chest: the kit's prize card with the prize's name. Tokens also have a bar that shows their number.
class UIChestReward : public Component {
 public:
  COMPONENT(UIChestReward, card, slider, progress, doubled, swell, targetColor)
  Ref<PrizeCard> card;
  Ref<Bar> slider;
  Ref<Label> progress;
  Ref<Particles> doubled;  // this and `swell` play when the prize is doubled
  Ref<WidgetTween> swell;
  glm::vec4 targetColor{1};  // the colour of a doubled amount

  void Show(PrizeEntryType type, int amount);  // call it after the prize has been paid
  /// If the prize is tokens, shows their bar and returns true. With `counting`, the bar fills up by `amount`; otherwise
  /// it shows the current number at once.
  bool InitProgress(bool counting, int amount);
  void Double(PrizeEntryType type, int amount);  // `amount` is already the doubled amount

  void Created() override;

 private:
  void RefreshProgress(int gained);
  Routine CountingUP(int amount);

  const PrizeEntryTemplate* template_ = nullptr;
  int have_ = 0, total_ = -1;  // the tokens before this prize, and the tokens that the next goal costs
  glm::vec4 originColor_{1};
};

}  // namespace play

/*
 * Keeps a label in step with the stock of boards: a drop shows at once, while a rise is counted
 * up, each step with a blink and a floating "+1". The field shown_ holds the number on the label
 * and trails the stock while CountUp runs. Enabled takes over the current stock without counting.
 */
#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/my_tween.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/widgets/scrolling_text_label.h"

namespace play {

/// Shows how many boards the player has, and counts new ones one by one. It counts in real time, because a run below it
/// is paused.
class UIHelmetUpdateLabel : public Component {
 public:
  COMPONENT(UIHelmetUpdateLabel, amountLabel, blinkSprite, scrollingLabelPrefab)
  Ref<Label> amountLabel;
  Ref<Widget> blinkSprite;
  Asset<Template> scrollingLabelPrefab;  // the "+1"

  void Enabled() override {
    PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &UIHelmetUpdateLabel::UpdateLabels);
    blinkSprite->SetAlpha(0);
    Show(Stock());
  }
  void Disabled() override {
    PlayerInfo::Instance().onPowerupAmountChanged.Remove(this, &UIHelmetUpdateLabel::UpdateLabels);
  }

 private:
  static int Stock() { return PlayerInfo::Instance().GetUpgradeAmount(PropType::helmet); }

  void Show(int amount) {
    shown_ = amount;
    amountLabel->SetText(AmountText(amount));
  }

  // A rise during the count needs no second routine, because CountUp reads the stock again before
  // each step. With 3 shown and 5 in stock it shows 4, then 5, and goes on to 6 if another board
  // arrives meanwhile.
  void UpdateLabels() {
    if (Stock() <= shown_) Show(Stock());
    else if (!countUp_.Running()) countUp_ = Start(CountUp());
  }

  Routine CountUp() {
    while (shown_ < Stock()) {
      Show(shown_ + 1);
      SpawnPlusOne();
      // The blink fades from 1 to 0 in 0.25 seconds; with the pause after it, each board takes
      // about 0.35 seconds.
      co_await myTween::RealtimeTo(0.25f, 1, 0, [this](float alpha) { blinkSprite->SetAlpha(alpha); });
      co_await RealSeconds(0.1);
    }
  }

  void SpawnPlusOne() {
    constexpr glm::vec3 from{72, -20, 0}, to{72, 50, 0};
    if (plusOne_) Destroy(&plusOne_->object());  // otherwise the next one would be drawn over it
    plusOne_ = Copy(*scrollingLabelPrefab->root, &object()).Get<ScrollingTextLabel>();
    if (plusOne_) plusOne_->StartScrolling("+1", from, to, 1, 0.5f, true);
    else LogError("No ScrollingTextLabel component on scrollingLabelPrefab", this);
  }

  int shown_ = 0;
  RoutineHandle countUp_;
  Ref<ScrollingTextLabel> plusOne_;
};
DEFINE(UIHelmetUpdateLabel)

}  // namespace play

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/text/label.h"

namespace play {

/// The fields for coins and keys are side by side, and share a fixed width. When one number is too long for its field,
/// the border between the fields moves, so that neither number shrinks more than necessary.
class PurseRoom : public Component {
 public:
  COMPONENT(PurseRoom, coins, keys)
  Ref<Widget> coins, keys;

  void LateStep() override {
    const int keysWidth = keys->width() - borderOffset_, room = coins->width() + keys->width();
    const float margins = static_cast<float>(keys->width() - Amount(*keys).width());
    const float coinsText = TextWidth(Amount(*coins)), keysText = TextWidth(Amount(*keys));
    const float remaining = static_cast<float>(room) - 2 * margins - coinsText - keysText;
    const float wanted =
        remaining >= 0 ? std::clamp(static_cast<float>(keysWidth), margins + keysText, margins + keysText + remaining)
                       : margins + (static_cast<float>(room) - 2 * margins) * keysText / (coinsText + keysText);
    MoveBorder(static_cast<int>(std::lround(wanted)) - keysWidth);
  }

 private:
  static const Label& Amount(const Widget& field) { return *field.object().Child("amount")->Get<Label>(); }
  static float TextWidth(const Label& amount) {
    return std::ceil(amount.contentRectangle().size().x / amount.shrunkTo());
  }

  void MoveBorder(int offset) {
    const int delta = offset - std::exchange(borderOffset_, offset);
    if (delta == 0) return;
    coins->SetWidth(coins->width() - delta);
    keys->SetWidth(keys->width() + delta);
    for (const Ref<Widget>& field : {coins, keys}) field->Get<Anchor>()->offset.x -= static_cast<float>(delta) / 2;
  }

  int borderOffset_ = 0;  // how far the border is to the left of its position in the layout, in units
};
DEFINE(PurseRoom)

}  // namespace play

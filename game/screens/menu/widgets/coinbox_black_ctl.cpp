#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "game/platform/tavro_sdk.h"

namespace play {

/// Hides the notch of a display in a dark bar above the coin box.
class CoinboxBlackCtl : public Component {
 public:
  COMPONENT(CoinboxBlackCtl, black)
  Ref<Sprite> black;

  void Enabled() override { black->SetEnabled(TavroSdk::Instance().HasNotch()); }
};
DEFINE(CoinboxBlackCtl)

}  // namespace play

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// A popup that offers a character on trial. It only shows its texts.
class TryCharacterPopup : public UIBaseScreen {
 public:
  COMPONENT(TryCharacterPopup, titleLbl, descripeLbl, freeLbl)
  Ref<Label> titleLbl, descripeLbl, freeLbl;
};
DEFINE(TryCharacterPopup)

}  // namespace play

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Stands in for a screen or popup that is still to be built: content/Prefabs/PlainScreen.json and PlainPopup.json.
class PlainScreen : public UIBaseScreen {
 public:
  COMPONENT(PlainScreen, Title)
  Ref<Label> Title;

  void Init() override {
    UIBaseScreen::Init();
    Title->SetText(object().name);
  }
};
DEFINE(PlainScreen)

}  // namespace play

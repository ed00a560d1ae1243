#include "engine/core/fields.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/widget.h"

namespace play {

/// Makes the settings' card with the languages as high as its rows need.
class LanguageCard : public Component {
 public:
  COMPONENT(LanguageCard, languages)
  Ref<Grid> languages;

  void Enabled() override {
    constexpr int aroundRows = 200;  // the title above them, and the edge below
    const int count = static_cast<int>(languages->object().children().size()), columns = languages->columns;
    const int rows = (count + columns - 1) / columns;
    Get<Widget>()->SetHeight(aroundRows + rows * static_cast<int>(languages->cell.y));
  }
};
DEFINE(LanguageCard)

}  // namespace play

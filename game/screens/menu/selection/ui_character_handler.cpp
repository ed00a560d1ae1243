#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/ui/widgets/i_foot_handler.h"

namespace play {

/// The two tabs that switch between the character screen and the board screen (Prefabs/SelectionFooter).
class UICharacterHandler : public IFootHandler {
 public:
  COMPONENT(UICharacterHandler, characterFill, characterUnfill, helmetFill, helmetUnfill, characterCollider,
            helmetCollider)
  Ref<Object> characterFill, characterUnfill, helmetFill, helmetUnfill;  // Fill: for the tab of the open screen
  Ref<TouchArea> characterCollider, helmetCollider;

  void OnButtonClick(int selected) override {
    const bool characters = selected == 1, boards = selected == 2;
    if (!characters && !boards) return LogWarning("No button was selected in the footer?", this);
    characterFill->SetActive(characters);
    characterUnfill->SetActive(boards);
    characterCollider->SetEnabled(boards);
    helmetFill->SetActive(boards);
    helmetUnfill->SetActive(characters);
    helmetCollider->SetEnabled(characters);
  }
};
DEFINE(UICharacterHandler)

}  // namespace play

/*
 * Sets a button's icon colour, padlock, badge and touch areas together from one flag.
 */
#include "game/ui/kit/padlock.h"

#include "engine/core/object.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"

namespace play {

void SetPadlock(const Object& button, bool locked) {
  constexpr glm::vec4 dull{0.66f, 0.6f, 0.69f, 0.5f};
  button.Child("icon")->Get<Sprite>()->color = locked ? dull : glm::vec4(1);
  button.Child("lock")->SetActive(locked);
  // A button may lack "news", but "icon" and "lock" are used unchecked and must exist.
  if (Object* news = button.Child("news")) news->SetActive(!locked);
  for (TouchArea* area : button.GetAllBelow<TouchArea>(true)) area->SetEnabled(!locked);
}

}  // namespace play

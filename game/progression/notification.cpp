/*
 * Switches each dot of a badge by testing its own bits against those of the kinds that have news.
 */
#include "game/progression/notification.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"

namespace play {

DEFINE(Notification)

void Notification::Show(int news, int changed) {
  // A surplus entry in the longer of the two lists is ignored.
  for (std::size_t i = 0; i < std::min(dots.size(), ids.size()); ++i)
    if (changed == -1 || (ids[i] & changed) != 0) dots[i]->SetActive((ids[i] & news) != 0);
}

}  // namespace play

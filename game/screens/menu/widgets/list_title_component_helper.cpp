/*
 * Writes a section's title and remark, skipping absent labels; without a remark, the small label
 * is emptied.
 */
#include "game/screens/menu/widgets/list_title_component_helper.h"

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(ListTitleComponentHelper)

void ListTitleComponentHelper::Setup(std::string_view text, std::string_view descripe) {
  if (bigLabel) bigLabel->SetText(text);
  if (smallLabel) smallLabel->SetText(descripe);
}

}  // namespace play

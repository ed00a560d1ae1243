/*
 * Fills a prize card with its background, icon and range of amounts, and shows the bonus label for
 * score boosters alone.
 */
#include "game/reserve/ui_card.h"

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"

namespace play {

DEFINE(UICard)

void UICard::Set(std::string_view bgSprite, std::string_view iconSprite, int min, int max, bool isScoreBooster) {
  bg->SetSprite(bgSprite);
  icon->SetSprite(iconSprite);
  amount->SetText(Format("{0}-{1}", min, max));
  score->object().SetActive(isScoreBooster);
  // For this type, the card presents the result of GetPowerupDuration as a bonus, not as a time.
  if (isScoreBooster)
    score->SetText(Format("+{0}", Truncate(PlayerInfo::Instance().GetPowerupDuration(PropType::scorebooster))));
}

}  // namespace play

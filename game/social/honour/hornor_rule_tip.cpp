/*
 * Fills the labels of the medal rules with the lower limits of the score bands that HornorScore
 * holds, leaving out the champion's band.
 */
#include "game/social/honour/hornor_rule_tip.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/social/honour/hornor_score.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(HornorRuleTip)

void HornorRuleTip::Show() {
  const std::vector<HornorScore::RankReward>& bands = HornorScore::Instance().topreward;
  // Label i reads band i + 1, so four labels need at least five bands.
  if (bands.size() <= scores.size()) return;
  object().SetActive(true);
  for (std::size_t i = 0; i < scores.size(); ++i)
    scores[i]->SetText(
        Format(Strings::Get(LanguageKey::RANK_HORNOR_SCORE), "[FFDF00]" + AmountText(bands[i + 1].min) + "[-]"));
}

}  // namespace play

/*
 * Fills in the title and the best score once on enabling, so a later change of the score isn't
 * followed.
 */
#include "game/social/ranks/new_high_score_handler.h"

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(NewHighScoreHandler)

void NewHighScoreHandler::Enabled() {
  _Title->SetKey("BRAG_CELEBRATION_NEW_HIGHSCORE");
  _highScoreLbl->SetText(AmountText(PlayerInfo::Instance().highestScore()));
}

}  // namespace play

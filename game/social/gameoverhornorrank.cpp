/*
 * Shows the player's best score, and a bar with the run's score as a share of it.
 */
#include "game/social/gameoverhornorrank.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/bar.h"
#include "engine/widgets/label.h"
#include "game/profile/playerinfo.h"
#include "game/run/gamestats.h"

namespace play {

DEFINE(GameoverHornorRank)

void GameoverHornorRank::Show() {
  const int best = PlayerInfo::Instance().highestScore();
  scoreLbl->SetText(Format("{0:#,##0}", best));
  // The divisor is at least 1, so a best score of 0 doesn't divide by zero.
  progress->SetValue(static_cast<float>(GameStats::Instance().score()) / static_cast<float>(std::max(best, 1)));
}

}  // namespace play

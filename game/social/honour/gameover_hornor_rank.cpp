#include "game/social/honour/gameover_hornor_rank.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(GameoverHornorRank)

void GameoverHornorRank::Show() {
  const int best = PlayerInfo::Instance().highestScore();
  scoreLbl->SetText(AmountText(best));
  progress->SetValue(static_cast<float>(GameStats::Instance().score()) / static_cast<float>(std::max(best, 1)));
}

}  // namespace play

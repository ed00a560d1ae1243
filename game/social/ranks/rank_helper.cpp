/*
 * Keeps the figures on the ranking button current while it is enabled, by listening to changes of
 * level, score and language. Disabled removes all three listeners.
 */
#include "game/social/ranks/rank_helper.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/social/honour/hornor_score.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"

namespace play {

DEFINE(RankHelper)

void RankHelper::Enabled() {
  PlayerInfo::Instance().onLevelChanged.Add(this, &RankHelper::RefreshScoreMultiplier);
  ServerManager::Instance().RegisterOnScoreChange(this, &RankHelper::RefreshScoreUI);
  Language::OnChanged->Add(this, &RankHelper::RefreshScoreUI);
  // Changes that happened while the component was disabled reached no listener, so both parts are
  // drawn once here.
  RefreshScoreUI();
  RefreshScoreMultiplier();
}

void RankHelper::Disabled() {
  PlayerInfo::Instance().onLevelChanged.Remove(this);
  Language::OnChanged->Remove(this);
  ServerManager::Instance().UnregisterOnScoreChange(this, &RankHelper::RefreshScoreUI);
}

void RankHelper::RefreshScoreUI() {
  scoreLbl->SetText(AmountText(PlayerInfo::Instance().highestScore()));
  // The gift is checked only along with the score, so it changes on enabling, a new score or
  // another language.
  RankTip->SetActive(HornorScore::IsHasHornorRankReward());
}

void RankHelper::RefreshScoreMultiplier() { scoreMultiplier->SetText(FactorText(PlayerInfo::Instance().multiplier())); }

}  // namespace play

/*
 * Fills the display of a new high score. When enabled, it shows the score, and if the run has
 * passed a rival, it also sets the player beside the last one beaten and animates the rows. That
 * rival comes from HighestScoreSystem, so its result must be settled before this object is
 * enabled.
 */
#include "game/social/rivals/new_high_score_handler.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/name_tools.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/social/lists/portrait.h"
#include "game/social/rivals/highest_score_system.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(NewHighScoreHandler)

void NewHighScoreHandler::Enabled() { Start(SetUI()); }

Routine NewHighScoreHandler::SetUI() {
  _Title->SetKey("BRAG_CELEBRATION_NEW_HIGHSCORE");
  _highScoreLbl->SetText(AmountText(PlayerInfo::Instance().highestScore()));
  const TopRun* beaten = HighestScoreSystem::Instance().lastBeatenTopRun;
  TopRank->SetActive(beaten != nullptr);
  // Set in both cases, so a height left from an earlier showing is undone.
  scorePlace->SetLocalPosition({0, beaten ? scoreRise : 0, 0});
  if (!beaten) co_return;

  RefreshUI(*beaten);
  // The rows go to their start before the wait, so they don't stand elsewhere during that second.
  for (const Ref<PositionTween>& row : upAnim) {
    row->Stop();
    row->ToStart();
  }
  co_await Seconds(1);
  for (const Ref<PositionTween>& row : upAnim) row->PlayForward();
}

void NewHighScoreHandler::RefreshUI(const TopRun& beaten) {
  ServerManager& server = ServerManager::Instance();
  _myNameLbl->SetText(Label::EscapeMarkup(NameTools::DisplayName(server.OwnName())));
  _myScoreLbl->SetText(AmountText(PlayerInfo::Instance().highestScore()));
  _myHead->ShowPlayer();

  const TopRunInfo& info = server.GetTopRunInfo(beaten);
  // A made-up rival doesn't count as a friend. For others, a facebookName that differs from that
  // of a new TopRunInfo decides.
  const bool isFriend = !HighestScoreSystem::Instance().isAI() && info.facebookName != TopRunInfo().facebookName;
  _otherNameLbl->SetText(Label::EscapeMarkup(NameTools::DisplayName(isFriend ? info.facebookName : beaten.playerName)));
  _otherScoreLbl->SetText(AmountText(beaten.highestScore));
  _otherHead->Show(beaten.headId, isFriend ? info.pictureUrl : "");
}

}  // namespace play

/*
 * Shows the friends tab once the season is known, and asks the server for friends when the last
 * pull is no longer fresh. Show leads to Pull, which starts the wait in pull_ and sends the
 * request. The reply only stores its rows and sets hasFriends_, which is the condition that the
 * wait tests. The wait ends in EndPull, which fills the list whatever the result. isShown_ keeps
 * repeated calls of Show from starting again until Hide resets it.
 */
#include "game/social/honour/hornor_friends_scroll_view.h"

#include <nlohmann/json.hpp>

#include "engine/core/fields.h"
#include "engine/core/weak_callback.h"
#include "game/net/facebook_manger.h"
#include "game/net/fetch_pictures.h"
#include "game/net/score_rank_request.h"
#include "game/net/second_manager.h"
#include "game/profile/player_info.h"
#include "game/profile/vip.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/social/honour/honour_table.h"
#include "game/social/lists/row_fields.h"
#include "game/social/lists/sort_best_first.h"
#include "game/social/rivals/highest_score_system.h"

namespace play {

DEFINE(HornorFriendsScrollView)

void HornorFriendsScrollView::Show() {
  list->object().SetActive(*HornorScore::GetServerData);
  No_oline->SetActive(!*HornorScore::GetServerData);
  // isShown_ is set only if the season is known, because the first condition ends the test.
  // Otherwise, the later call from Step would return here without filling the list.
  if (!*HornorScore::GetServerData || std::exchange(isShown_, true)) return;
  list->table->Clear();
  if (pull_.IsFresh()) FillTable();
  else Pull();
}

void HornorFriendsScrollView::Step() {
  if (No_oline->active() && *HornorScore::GetServerData) Show();
}

void HornorFriendsScrollView::Pull() {
  FacebookManger::Instance().GetFriends();
  const std::string ids = FacebookManger::Instance().FriendsIds();
  constexpr float timeout = 3;
  // The wait begins before anything can fail, since PullFriendsListListener may be called directly
  // below and reports to pull_. Without ids, nothing is sent, and `hasRequested` keeps the timeout
  // from raising an error notice.
  pull_.Begin(
      timeout, [this] { return hasFriends_; },
      [this, hasRequested = !ids.empty()](PullListResult result) { EndPull(result, hasRequested); });
  if (ids.empty()) return;
  if (!SecondManager::Instance().facebook()) return PullFriendsListListener(ReplyStatus::Refused, {});
  ScoreRankRequest::RequestFriendRankList_groupcompete(
      PlatFormType::facebook, ids, WeakCallback(this, &HornorFriendsScrollView::PullFriendsListListener));
}

void HornorFriendsScrollView::PullFriendsListListener(ReplyStatus status, const Json& data) {
  if (status == ReplyStatus::Success && !data.is_array())
    LogMissing(NetworkConnect::Path(RequestCommand::GetFriendsFromGroup), "list", "data");
  // An empty list counts as a failure too, so the friends of an earlier reply stay in toprun. A
  // refusal, or a tab that has been left, passes false to Fail.
  if (status != ReplyStatus::Success || !data.is_array() || data.empty())
    return pull_.Fail(status, isShown_ && status != ReplyStatus::Refused);
  toprun->clear();
  std::vector<std::string> pictures;
  for (const Json& each : data) {
    HornorRankInfo row = HornorRankInfo::Read(each);
    // The picture's address is copied before the row is moved away. The player's own picture is
    // collected too, although the next line leaves out the player's row.
    if (row.ReadFacebook(each)) pictures.push_back(row.pictureUrl);
    if (TextIn(each, "uuid") != SecondManager::localuserid()) toprun->push_back(std::move(row));
  }
  FetchMissingPictures(pictures);
  hasFriends_ = true;
}

void HornorFriendsScrollView::EndPull(PullListResult result, bool hasRequested) {
  constexpr double forHours = 10000;  // the friends aren't requested again before this real time
  if (result == PullListResult::Success) pull_.pullListTime = forHours;
  if (isShown_ && result == PullListResult::Success) ListPull::ShowSuccess();
  if (isShown_ && hasRequested && result == PullListResult::TimeOut) UISliderInController::OnDataErrorPickedUp();
  // This also runs after a failure or a timeout, and when the tab was hidden in the meantime.
  FillTable();
}

void HornorFriendsScrollView::FillTable() {
  toprun->clear();
  for (const TopRun& rival : HighestScoreSystem::Instance().topRuns_AI)
    toprun->push_back({.playerName = rival.playerName, .headiconID = rival.headId, .score = rival.highestScore});
  // The row has no name or level, because HornorRewardCell takes the name of the player's own row
  // from the profile and leaves an empty level blank.
  toprun->push_back({.subscription = Vip::Mark(),
                     .headiconID = HornorScore::Instance().GetCurHornorHeadid(),
                     .IsME = true,
                     .score = PlayerInfo::Instance().highestScore()});
  SortBestFirst(*toprun, &HornorRankInfo::score);
  // The table gets a copy, so what the cells change in their rows doesn't reach toprun.
  list->ShowFriends(*toprun);
}

}  // namespace play

/*
 * Fills the scoring challenge's page on each visit, from the rows and prizes that
 * ScoringChallengeData keeps in static members. Show stops at the level lock, opens the rules if
 * the season is over, and otherwise calls ShowList, which draws the known rows at once and
 * requests newer ones if they are due. A reply comes back through pull_ to FillTable, which first
 * offers last season's prize and then draws the rows. Hide clears isRequested_ and hasShownList_,
 * so a reply that comes after it is dropped and the next visit scrolls to the player's row again.
 */
#include "game/modes/scoring/scoring_challenge_popup.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/run/game.h"
#include "game/social/honour/hornor_reward_cell.h"
#include "game/social/honour/hornor_reward_popup.h"
#include "game/social/lists/rank_table.h"
#include "game/social/lists/tip_bubble.h"
#include "game/ui/kit/sheet.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/scroll_view_recyclel.h"

namespace play {

DEFINE(ScoringChallengePopup)

namespace {

using Challenge = ScoringChallengeData;

/// The time left of the activity phase, which is shown before the list arrives. Empty after that phase, and while the
/// server's time is unknown.
std::string TimeLeftBeforeList() {
  if (!ServeTimeUpdate::Instance().ServerTimeValid() || Challenge::current_season() == 0 ||
      Challenge::ActivityLeft() <= 0)
    return "";
  // Whole hours, but at least one, so the last minutes don't read as zero: 93600 seconds give 1
  // day and 2 hours, and 600 seconds give 0 days and 1 hour.
  const std::int64_t hours = std::max<std::int64_t>(Challenge::ActivityLeft() / 3600, 1);
  return Format(Strings::Get(LanguageKey::RANK_TIME_LAB), hours / 24, hours % 24);
}

// The best rank is the smallest number, so a band with max 4 and min 10 holds rank 7. A rank
// outside the bands gets an empty list, for which ToggleTip opens no tip.
std::vector<FreeRewardManager::Award> AwardsShownFor(int rank) {
  std::vector<FreeRewardManager::Award> awards;
  for (const Challenge::RankReward2& band : *Challenge::topreward)
    if (band.max <= rank && rank <= band.min) awards = band.Awards();
  return awards;
}

}  // namespace

// The tip is placed once, at the tapped box, so it closes when a drag moves the rows away from it.
void ScoringChallengePopup::Created() { list->view->dragStarted.Add(this, &ScoringChallengePopup::TipAreaClick); }

void ScoringChallengePopup::Show() {
  const bool locked = PlayerInfo::Instance().amountOfLevel() < Challenge::minLevel;
  LockObj->SetActive(locked);
  LockObj->GetBelow<Label>(true)->SetText(
      Format(Strings::Get(LanguageKey::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), Challenge::minLevel));
  NonetTip->SetActive(false);
  RulesTip->object().SetActive(false);
  TipSpr->Hide();
  ShowTime(locked ? "" : TimeLeftBeforeList());
  // Below the minimum level nothing is requested, and the empty time has already hidden the plate.
  if (locked) return;
  PlayerInfo::Instance().canshowfinger = true;
  PlayerInfo::istodayshowchallenge.Set(1);
  ServeTimeUpdate::Instance().RequestServerTime();
  if (Challenge::IsOver()) ShowRules();
  else ShowList();
}

void ScoringChallengePopup::Hide() { isRequested_ = hasShownList_ = false; }

// ---- the list

void ScoringChallengePopup::ShowList() {
  NonetTip->SetActive(isRequested_ && !*Challenge::GetServerData);
  // Without a request in this visit or an accepted reply there is nothing to reuse, so the age of
  // the list isn't even asked for.
  if ((isRequested_ || *Challenge::GetServerData) && !Challenge::NeedPullData()) return FillTable();
  ShowRows();  // the known rows, until newer ones arrive
  Pull();
}

void ScoringChallengePopup::Pull() {
  constexpr float timeout = 5;
  isRequested_ = true;
  // An earlier routine may still wait to open the rules; FillTable starts a new one if there is
  // still a prize to show.
  Stop(rulesAfterReward_);
  const auto ended = [this](PullListResult result) {
    // Hide has cleared the flag if the player left before the reply or the timeout.
    if (!isRequested_) return;
    // After a failure the older rows stay in view, and the tip appears only if there are none.
    if (result != PullListResult::Success) return NonetTip->SetActive(Challenge::toprun->empty());
    FillTable();
    ListPull::ShowSuccess();
  };
  pull_.Begin(timeout, [] { return *Challenge::GetServerData; }, ended, Challenge::Pull);
}

void ScoringChallengePopup::FillTable() {
  if (!*Challenge::GetServerData) return;
  ShowReward();
  ShowRows();
}

void ScoringChallengePopup::ShowRows() {
  constexpr int maxRows = 50;
  const int count = static_cast<int>(Challenge::toprun->size());
  if (count == 0) return;
  NonetTip->SetActive(count > maxRows);
  if (count > maxRows) return list->Clear();
  ShowTime(Challenge::GetRemainTime());
  TipSpr->Hide();
  // Sorts before the copy is taken, because a row's place in the copy becomes the rank that
  // FillRow shows.
  Challenge::OrderTopRun();

  // A copy of the rows, because a late reply may change them while the list is scrolled
  std::vector<HornorRankInfo> rows = *Challenge::toprun;
  // The pointer leads into `rows`, which therefore mustn't change its size until the loop has
  // compared the addresses.
  const HornorRankInfo* own = RefreshOwnRow(rows);
  std::vector<RankTable::Line> lines;
  for (int index = 0; HornorRankInfo & row : rows) {
    if (&row == own) row.country = ServerManager::Instance().OwnCountry();
    lines.push_back({&row == own ? RankTable::Own : RankTable::Row, index++});
  }
  // Captures its own copy of the rows, so it has to be made after the loop has set the player's
  // country.
  const auto fill = [this, rows](RankCell& cell, RankTable::Line line) mutable {
    FillRow(line.index, rows[static_cast<std::size_t>(line.index)], static_cast<HornorRewardCell&>(cell));
  };
  constexpr float rowsBelow = 2;
  // Only the first drawing of a visit scrolls to the player's row; later ones would pull the list
  // away from where the player is reading.
  if (std::exchange(hasShownList_, true)) return list->Refresh(std::move(lines), fill);
  list->Show(std::move(lines), fill);
  list->ScrollToOwnRow(rowsBelow);
}

void ScoringChallengePopup::FillRow(int idx, HornorRankInfo& info, HornorRewardCell& cell) {
  cell.RefreshScoringChallengeCell(info, idx + 1);
  cell.boxTapped.Set(this, &ScoringChallengePopup::ToggleTip);
}

Routine ScoringChallengePopup::Generate() {
  co_await list->MakeRows(Challenge::toprun->size());
  FillTable();
}

void ScoringChallengePopup::ShowTime(const std::string& text) {
  // "-" means that the activity phase is over, so the label changes to the time until the prizes.
  // If that time is "-" too, the plate is hidden.
  const bool runsAreOver = text == "-";
  const std::string time = runsAreOver ? Challenge::TimeToPrizes() : text;
  untilLbl->SetKey(ToString(runsAreOver ? LanguageKey::RANK_PRIZES_TIME : LanguageKey::UI_SCREEN_RANK_TIME));
  timeLbl->SetText(time);
  timeLbl->object().parent()->SetActive(!time.empty() && time != "-");
}

void ScoringChallengePopup::Step() {
  if (minute_.HasBegun() && timeLbl->object().ActiveInScene())
    ShowTime(hasShownList_ ? Challenge::GetRemainTime() : TimeLeftBeforeList());
}

void ScoringChallengePopup::TipAreaClick() { TipSpr->Close(); }

void ScoringChallengePopup::ToggleTip(HornorRewardCell& cell) {
  // Stores the new rank and compares the old one: a second tap on the same box closes the tip, but
  // opens it again if it was closed in between.
  if (std::exchange(tipRank_, cell.TheCellIndex) == cell.TheCellIndex && TipSpr->object().active())
    return TipSpr->Close();
  const std::vector<FreeRewardManager::Award> awards = AwardsShownFor(tipRank_);
  const std::size_t count = std::min(awards.size(), rewardTable.size());
  if (count == 0) return TipSpr->Close();
  for (std::size_t i = 0; i < rewardTable.size(); ++i) {
    rewardTable[i]->object().SetActive(i < count);
    // The slots run from right to left, so the awards are put in backwards: of three, the last
    // goes to slot 0 and the first to slot 2, and they read in order from the left.
    if (i < count) rewardTable[i]->FreshReward(awards[count - 1 - i].type, awards[count - 1 - i].amount);
  }
  constexpr int margins = 24;
  // Slot 0 lies to the right of slot 1, which makes the difference positive. With a pitch of 60,
  // three prizes need a width of 204. The table must have at least two slots.
  const float pitch = rewardTable[0]->object().localPosition().x - rewardTable[1]->object().localPosition().x;
  TipSpr->object().FindBelow("body")->Get<Widget>()->SetWidth(static_cast<int>(pitch * static_cast<float>(count)) +
                                                              margins);
  TipSpr->Open(cell.BoxSpr->object().position());
}

// ---- last season's prize, and the rules

void ScoringChallengePopup::ShowReward() {
  UIScreenController& screens = UIScreenController::Instance();
  const bool hasNews = !Challenge::prizes.IsEmpty() || Challenge::RewardIsUnsettled();
  if (!hasNews || screens.IsPopupAlreadyQueued("HornorRewardPopup")) return;
  *HornorRewardPopup::closePop = false;
  screens.PushPopup("HornorRewardPopup", HornorRewardPopup::ShowWhat::ScoringChallenge);
  // closePop was cleared before the push; a value left from an earlier popup would end the wait at
  // once.
  rulesAfterReward_ = Start(ShowRulesAfterReward());
}

Routine ScoringChallengePopup::ShowRulesAfterReward() {
  co_await Until([] { return *HornorRewardPopup::closePop; });
  // The rules invite the player to a run, and no run counts after the activity phase.
  if (Challenge::ActivityLeft() > 0) ShowRules();
}

void ScoringChallengePopup::ShowRules() {
  using enum LanguageKey;
  const bool isFirstVisit = Challenge::current_season() == 0;  // it may be on any day of a round
  rulesTitle->SetKey(ToString(isFirstVisit ? UI_POPUP_HOW_TO_PLAY_TITLE : RANK_NEW_ROUND));
  RulesTip->object().SetActive(true);
}

void ScoringChallengePopup::CloseRules(std::function<void()> then) {
  RulesTip->CloseThen([then = std::move(then)] {
    *Challenge::pullDataInGameOver = true;
    // The flag is already set here, because `then` may start the run that it describes.
    then();
  });
}

void ScoringChallengePopup::onClickPlay() {
  CloseRules([this] {
    GetAbove<UIBaseScreen>()->Close();
    if (InSpecialMode()) CrazyRunnerLoading::GoTo(World::Cities);  // only runs in the cities count
    else if (Game* game = Game::Instance()) game->StartGame();
  });
}

void ScoringChallengePopup::onclickCloseRulesTip() {
  CloseRules([this] { ShowList(); });
}

}  // namespace play

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/daily/coin_challenge_cell.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/daily/rank_challenge_cell.h"
#include "game/modes/tiers/tier_list.h"
#include "game/modes/tiers/tier_tip.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/profile/timers.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/run/game.h"
#include "game/social/heads/friends_head_slider_up_controller.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/list.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/center_on_child.h"
#include "game/ui/widgets/text_color.h"

namespace play {

namespace {

using Daily = DailyChallengeDatas;
using DayState = Daily::DayState;

}  // namespace

/// "DailyTaskPopup" has a page for each state of the day: the running challenges, the uncollected rewards of a finished
/// day, and the result of the rank challenge. A page stays as long as there is something to collect or join on it, even
/// past midnight.
class DailyTaskPopup : public UIBaseScreen {
 public:
  COMPONENT(DailyTaskPopup, running, XX_Normal, XX_Rank_rewad, numberColor, chan_HighScore, chan_timeset, chan_self,
            friendsHeadSliderUpController, coinChallengeCells, coin_center, coin_upArrow, coin_downArrow, coin_ArrowNum,
            coin_NowNum, coin_BoxTip, frank_self, frank_RankChallengeCells, frank_notInLabel, frank_InLabel,
            frank_joinButton, frank_nonetButton, frank_tip, leftPrizes, GetTwoDayRewardButton, srank_enddes,
            srank_RankChallengeCells, srank_left, leftRewards)
  ACTIONS(DailyTaskPopup, GoOn, Go, showHowToPlay1, ArrowClickdDown, ArrowClickdUp, clickJoin, clickJoinnonet)
  Ref<Object> running, XX_Normal, XX_Rank_rewad;  // a page for each DayState, in this order
  glm::vec4 numberColor{1};                       // of numbers within a sentence

  // The score
  Ref<Label> chan_HighScore;
  Ref<Countdown> chan_timeset;
  Ref<TierList> chan_self;
  Ref<FriendsHeadSliderUpController> friendsHeadSliderUpController;
  // The coins
  std::vector<Ref<CoinChallengeCell>> coinChallengeCells;
  Ref<CenterOnChild> coin_center;
  Ref<Object> coin_upArrow, coin_downArrow;
  Ref<Label> coin_ArrowNum, coin_NowNum;
  Ref<TierTip> coin_BoxTip;
  // The rank
  Ref<Widget> frank_self;  // the rank bands; after joining, they take the upper part of the tiers' space
  std::vector<Ref<RankChallengeCell>> frank_RankChallengeCells;
  Ref<Label> frank_notInLabel;  // the banner shows this label or one of the next three objects
  Ref<Object> frank_InLabel, frank_joinButton, frank_nonetButton, frank_tip;
  // The day after
  std::vector<Ref<PrizeCard>> leftPrizes;
  Ref<ClaimButton> GetTwoDayRewardButton;
  Ref<Label> srank_enddes;
  std::vector<Ref<RankChallengeCell>> srank_RankChallengeCells;
  Ref<Object> srank_left;  // the uncollected rewards for score and coins, if there are any
  RewardSlots leftRewards;

  void Init() override {
    UIBaseScreen::Init();
    InitializeCoinbox(false, true, true, true);
    tiersRoom_ = chan_self->Get<Widget>()->stretch.distances;
  }

  void Show() override {
    const DayState state = Daily::FreshUnlockTime();  // before Show(), because an open popup keeps its day
    UIBaseScreen::Show();
    ShowPage(state);
    if (Daily::firstShowHowToPlay() == 1) Start(ExplainOnce());
  }

  /// After midnight, shows the next day once nothing is left to take here. Midnight may have passed while another popup
  /// was in front, and the hub's card may already have begun the next day.
  void GoOn() {
    if (!running->active() || !onFocus() || clock.utc() <= end_) return;
    const bool isReplaced = Daily::freshTime().NextFreeDTime() != end_;
    if (isReplaced || !Daily::HasSomethingToTake()) ShowPage(Daily::FreshUnlockTime());
    else chan_timeset->object().SetActive(false);
  }
  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    GoOn();
  }

  void Step() override {
    if (!running->active()) return;
    if (frank_nonetButton->active() && GlobalInit::CheckNetwork()) RefreshRank();
    frank_tip->SetActive(frank_joinButton->active() && !chan_self->isinAni());
    if (const int page = CenteredCoinPage(); page != coinPage_) ShowCoinPage(page);
  }

  void Go() {
    OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,dailyplay");
    Close();
    Game::Instance()->StartGame();
  }

  void showHowToPlay1() {
    *Daily::HowToPlayState = 1;
    UIScreenController::Instance().PushPopup("HowToPlaypopup");
  }

  void ArrowClickdDown() { GoToCoinPage(coinPage_ - 1, false); }
  void ArrowClickdUp() { GoToCoinPage(coinPage_ + 1, false); }

  void clickJoin() {
    if (chan_self->isinAni() || !Daily::Has_rank_ToJoin_InTask()) return;
    Daily::InHighestScoreChallenge.Set(1);
    SaveTogether();
    TierTip::Close();
    RefreshRank();
    Start(SlideBandsIn());
  }
  void clickJoinnonet() { UISliderInController::OnErrorMessage(Strings::Get(LanguageKey::UI_TOP_TIP_NET_ERROR)); }

 private:
  void ShowPage(DayState state) {
    running->SetActive(state == DayState::Running);
    XX_Normal->SetActive(state == DayState::RewardsLeft);
    XX_Rank_rewad->SetActive(state == DayState::RankResult);
    if (state == DayState::Running) ShowRunningDay();
    else if (state == DayState::RewardsLeft) ShowLeftRewards();
    else ShowRankResult();
  }

  // ---- the running day

  void ShowRunningDay() {
    chan_HighScore->SetText(AmountText(Daily::tiers.score()));
    chan_timeset->object().SetActive(true);
    end_ = Daily::freshTime().NextFreeDTime();
    chan_timeset->RunUntil(end_);
    RefreshRank();
    PlaceBands(Daily::HasJoined() ? 1 : 0);
    chan_self->Show(Daily::tiers);
    ShowCoins();
    int showCount = Daily::clickdaily();
    friendsHeadSliderUpController->Show(showCount, PlayerInfo::Instance().dailytaskFriendItems);
    Daily::clickdaily.Set(showCount);
  }

  /// Opens the rules, and then scrolls to the rewards of the top tier, unless the player has already reached a tier.
  Routine ExplainOnce() {
    co_await RealSeconds(0.5);
    if (isClosing()) co_return;
    showHowToPlay1();
    co_await Until([] { return Daily::firstShowHowToPlay() == 0; });
    if (running->active() && Daily::tiers.GetHighestLevel() == 0) chan_self->list->ScrollTo(Daily::scoreTierCount - 1);
  }

  std::string WithNumber(LanguageKey words, int number) const {
    return Format(Strings::Get(words), TextColor::InColor(AmountText(number), numberColor));
  }

  // ---- coins

  void ShowCoins() {
    coin_NowNum->SetText(AmountText(std::min(Daily::ChallengeCoinNum(), Daily::NeedCoin(Daily::coinBoxCount - 1))));
    for (const Ref<CoinChallengeCell>& page : coinChallengeCells) page->freshRewardState(*coin_BoxTip);
    const std::vector<Tier> boxes = Daily::CoinBoxes();
    const auto open = std::ranges::find_if(boxes, [](const Tier& box) { return !box.isVideo && !box.IsClaimed(); });
    const int box = open == boxes.end() ? 0 : open->bit;
    const auto before = [box](const Ref<CoinChallengeCell>& page) { return page->lastBox() < box; };
    GoToCoinPage(static_cast<int>(std::ranges::count_if(coinChallengeCells, before)), true);
  }

  int lastCoinPage() const { return static_cast<int>(coinChallengeCells.size()) - 1; }
  CoinChallengeCell& CoinPage(int page) const { return *coinChallengeCells.at(static_cast<std::size_t>(page)); }

  /// The player may have dragged another page into the middle.
  int CenteredCoinPage() const {
    for (int page = 0; page <= lastCoinPage(); ++page)
      if (&CoinPage(page).object() == coin_center->centeredObject()) return page;
    return coinPage_;
  }

  void GoToCoinPage(int page, bool atOnce) {
    page = std::clamp(page, 0, lastCoinPage());
    coin_center->CenterOnTransform(CoinPage(page).object(), atOnce);
    ShowCoinPage(page);
  }

  void ShowCoinPage(int page) {
    coinPage_ = page;
    coin_downArrow->SetActive(page > 0);
    coin_upArrow->SetActive(page < lastCoinPage());
    coin_ArrowNum->SetText(Format("{0} / {1}", page + 1, lastCoinPage() + 1));
    CoinPage(page).freshCell();
    TierTip::Close();
  }

  // ---- rank

  void RefreshRank() {
    const bool joined = Daily::HasJoined(), mayJoin = Daily::Has_rank_ToJoin_InTask();
    const bool online = GlobalInit::CheckNetwork();
    frank_notInLabel->object().SetActive(!joined && !mayJoin);
    frank_notInLabel->SetText(
        WithNumber(LanguageKey::DAILY_TASK_RANK_BANNER_LOCK, Daily::tiers.Threshold(Daily::scoreTierCount - 1)));
    frank_joinButton->SetActive(mayJoin && online);
    frank_nonetButton->SetActive(mayJoin && !online);
    frank_InLabel->SetActive(joined);
    friendsHeadSliderUpController->object().SetActive(!joined);
    for (const Ref<RankChallengeCell>& band : frank_RankChallengeCells) band->FreshOneDay();
  }

  /// At 0, the tiers have all the space, with the column of heads next to them. At 1, the bands are above the tiers.
  void PlaceBands(float progress) {
    const auto height = static_cast<float>(frank_self->height());
    frank_self->object().SetActive(progress > 0);
    frank_self->object().SetLocalPosition({0, (1 - progress) * height, 0});
    const float toMiddle = progress * (tiersRoom_.z - tiersRoom_.x) / 2;
    chan_self->Get<Widget>()->stretch.distances = tiersRoom_ + glm::vec4(toMiddle, progress * height, -toMiddle, 0);
  }

  Routine SlideBandsIn() {
    constexpr float seconds = 0.5f;
    for (float progress = 0; progress < 1; progress += clock.realFrameTime / seconds) {
      PlaceBands(Lerp(progress, 1.0f, progress));
      co_await NextFrame();
    }
    PlaceBands(1);
    co_await NextFrame();  // by now the list has its new size
    chan_self->list->ScrollTo(Daily::tiers.getcurrentPayed());
  }

  // ---- the day after

  void ShowLeftRewards() {
    constexpr glm::vec2 pitch{196, 240};
    constexpr float firstFlip = 0.3f, betweenFlips = 0.12f;
    const TierRewards ready = Daily::ReadyRewards();
    const int count = static_cast<int>(ready.size());
    for (int index = 0; const Ref<PrizeCard>& card : leftPrizes) {
      card->object().SetActive(index < count);
      if (index >= count) continue;
      const auto [type, amount] = ready[static_cast<std::size_t>(index)];
      card->Show(type, amount);
      card->object().SetLocalPosition({PrizeCard::PositionOf(index, count, pitch), 0});
      card->Appear(firstFlip + betweenFlips * static_cast<float>(index++));
    }
    GetTwoDayRewardButton->Show(ClaimState::Ready, [this, ready] {
      for (std::size_t i = 0; i < std::min(ready.size(), leftPrizes.size()); ++i)
        FlyRewardsInTurn({ready[i]}, leftPrizes[i]->object());
      CollectAndClose();
    });
  }

  void ShowRankResult() {
    const TierRewards ready = Daily::ReadyRewards();
    srank_enddes->SetText(WithNumber(LanguageKey::DAILY_TASK_RANK_END_DES, Daily::tiers.score()));
    srank_left->SetActive(!ready.empty());
    ShowRewards(ready, leftRewards);
    for (const Ref<RankChallengeCell>& band : srank_RankChallengeCells)
      band->FreshTwoDay([this, ready] {
        FlyRewards(ready, leftRewards);
        CollectAndClose();
      });
  }

  void CollectAndClose() {
    Daily::CollectFinishedDay();
    Close();
  }

  DateTime end_;            // when the running day ends that the popup shows
  int coinPage_ = 0;        // the page of coin boxes that is shown
  glm::vec4 tiersRoom_{0};  // the distances from the card's edges when the tiers have all the space
};
DEFINE(DailyTaskPopup)

}  // namespace play

/*
 * Shows the tiers of the season's pass as a list, with a lock bar between open and closed rows,
 * and sells the skipping of a tier. LastGetLevel is the stored level up to which the player has
 * seen tiers open, while GetLockLevelALL gives the level that is really open now. Step compares
 * the two about once a second and calls Refresh when they differ. Refresh then either stores a
 * lower level at once or starts ShowUnlockAni, which moves the bar and stores the higher one at
 * its end.
 */
#include "game/season/pass/battle_pass_popup.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_cell.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/pass/battle_pass_rewards.h"
#include "game/season/pass/milestone_tip.h"
#include "game/season/pass/play_through.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/offers/offers_datas.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/list.h"
#include "game/ui/kit/sheet.h"

namespace play {

DEFINE(BattlePassPopup)

namespace {

const BattlePassDatas& Tiers() { return BattlePassDatas::Instance(); }

/// Closed before the season begins, too. The clock must be wrong then, and each tier would wait for its day again.
bool IsClosed() { return BattlePassManager::Instance().state() != SeasonState::Running; }

}  // namespace

void BattlePassPopup::Init() {
  UIBaseScreen::Init();
  InitializeCoinbox(true, true, true, true);
}

void BattlePassPopup::Show() {
  UIBaseScreen::Show();
  *GameStats::inBattlePassPop = true;
  if (!PlayerInfo::Instance().lastScreenIsGameOver) OrvelApp::Statistics3("into_game_battlepass");
  AdStrategy::CloseBanner();
  if (GameStats::BattlePassNewSeaon() && !BattlePassBtn::IsBattlePassOver()) *SpShowIdx = BattlePassDatas::runnerTier;
  UnlockPopup->object().SetActive(false);
  milestone->Collapse();
  // Rows 0 to 30 are the fixed tiers; the extra row 31 stands for the tiers after them.
  list->Show(BattlePassDatas::fixedTierCount + 1, [this](Object& row, int index) { FillRow(row, index); });
  Refresh();
}

/// A chest that was opened on top may have brought points or keys.
void BattlePassPopup::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  list->Refresh();
}

void BattlePassPopup::Hide() {
  *GameStats::inBattlePassPop = false;
  // A requested tier counts for one opening only; the next one must not scroll there again.
  SpShowIdx->reset();
  UIBaseScreen::Hide();
}

void BattlePassPopup::CloseByPlayer() {
  // The unlock animation has to finish first, because it stores the new level only near its end.
  if (unlocking_.Running()) return;
  Close();
  if (!PlayerInfo::Instance().lastScreenIsGameOver) AdStrategy::NewShow20sAd(false);
}

void BattlePassPopup::GetApp() {
  constexpr int ownPackage = 10;
  TavroSdk::Instance().GetApp(TavroSdk::Instance().GetConfig(ownPackage));
}

/// While the popup is open, a tier's day may come, or the season may become known. The season's end changes nothing
/// here.
void BattlePassPopup::Step() {
  if (!TimeOver->active()) milestone->Follow(scrollValue());
  // Waits while the animation runs, since LastGetLevel is still the old level then and a Refresh
  // would start a second animation.
  if (clock.realTime < nextCheck_ || unlocking_.Running() || !onFocus()) return;
  nextCheck_ = clock.realTime + 1;
  BPX2time->object().SetActive(BattlePassBtn::ShowsDoubleDay());
  if (IsClosed()) return;
  // Differs in both directions: the tip is still shown though the day has come, or it is missing
  // though the current tier waits.
  const bool dayHasCome = unlockTip->active() != Tiers().WaitsForItsDay();
  if (TimeOver->active() || Tiers().GetLockLevelALL() != LastGetLevel() || dayHasCome) Refresh();
}

// ---- the header, the lock bar and the rows

void BattlePassPopup::Refresh() {
  SkipTipPopup->Close();
  const bool isOver = IsClosed();
  // Has to be set before the calls below, because ShowLockBar and FillRow read the season's state
  // from TimeOver.
  TimeOver->SetActive(isOver);
  updateBtn->SetActive(BattlePassManager::Instance().NeedsUpdate());
  if (isOver) milestone->Collapse();  // the button to the store takes the tip's place
  const bool unlocks = !isOver && UnlockIsDue();
  // Can only keep or lower the level. With 7 stored and 5 open, it stores 5; with 5 stored and 8
  // open, the 5 stays, so that the bar and the rows start the animation from there. A closed
  // season leaves the level alone.
  if (!isOver && !unlocks) LastGetLevel.Set(Tiers().GetLockLevelALL());
  ShowHeader();
  ShowLockBar();
  list->Refresh();
  if (unlocks) unlocking_ = Start(ShowUnlockAni());
  else if (!isOver || BattlePassBtn::HasLoopRewardToGet()) SetFirstScrollValue();
}

void BattlePassPopup::ShowHeader() {
  // While the season runs, the counter stops at a tier that waits for its day; afterwards it shows
  // the position that the points really reach.
  const PassPosition position = IsClosed() ? Tiers().GetRewardLevelByCollectNum() : Tiers().ShownPosition();
  RewardLevel->SetText(ToString(position.tier));
  CollectNum->SetText(position.text());
  CollectNumSlider->SetValue(position.progress());
  BPX2time->object().SetActive(BattlePassBtn::ShowsDoubleDay());
  BPX2time->RunUntil(OffersDatas::freshTimeBPX2().NextFreeDTime());
}

void BattlePassPopup::ShowLockBar() {
  lockBar->SetActive(!TimeOver->active() && LastGetLevel() < BattlePassDatas::fixedTierCount);
  PlaceLockBar(static_cast<float>(LastGetLevel()));
  const bool waits = LastGetLevel() >= Tiers().GetLockRewardLevel();
  Skip_tip->SetActive(!waits);
  unlockTip->SetActive(waits);
  // The day is looked up once, but the clock is read again at each call, so the countdown keeps
  // running.
  if (waits) unlockTimelab->Run([day = Tiers().NextLevelLockTime()] { return day - clock.local(); });
}

/// A row opens only after the lock bar has moved past it.
void BattlePassPopup::FillRow(Object& row, int index) const {
  BattlePassCell& cell = *row.Get<BattlePassCell>();
  // Once all fixed tiers are open, the mark stays on row 31, unless that row has a reward to
  // collect.
  const int nextRow = std::min(LastGetLevel(), BattlePassDatas::fixedTierCount);
  const bool isReady = index == BattlePassDatas::fixedTierCount && BattlePassBtn::HasLoopRewardToGet();
  cell.next->SetActive(!TimeOver->active() && index == nextRow && !isReady);
  const std::optional<BattlePassItemData> item = Tiers().GetBattlePassItemData(index);
  if (!item) return cell.ShowLoopTier();
  // Takes the smaller level, as either can be ahead: the stored one after the device's clock was
  // set back, the real one until the animation has ended. With 4 stored and 6 really open, the
  // rows open up to 4.
  const int open = std::min(LastGetLevel(), Tiers().GetLockLevelALL());
  cell.InitFreshUI(*item, TimeOver->active() || BattlePassBtn::IsLockedByID(index, open));
}

// ---- more tiers have opened

/// If fewer tiers are open than before, the device's clock was ahead. The lock bar then moves back unannounced.
bool BattlePassPopup::UnlockIsDue() { return Tiers().GetLockLevelALL() > LastGetLevel(); }

Routine BattlePassPopup::ShowUnlockAni() {
  const int from = LastGetLevel();
  // An earlier glide would pull the list away from the positions set here.
  Stop(scrolling_);
  SetScrollValue(ScrollValueOf(from));
  Skip_tip->SetActive(false);
  unlockTip->SetActive(false);
  UnlockPopup->object().SetActive(true);
  co_await PlayThrough(UnlockPopup, "BattlePass_reward_unlocked");
  UnlockPopup->object().SetActive(false);
  co_await PlayThrough(unlocklevelAni, "BattlePass_unlock");

  // Read only now, because more tiers may have opened while the two animations played.
  const int to = Tiers().GetLockLevelALL();
  const float seconds = unlocklevelAni->State("BattlePass_unlock")->length();
  // Bar and list move together in real time: from level 3 to 5, the bar stands at 4 after half the
  // time. The loop ends before the exact target is drawn, so ShowLockBar and SetScrollValue set it
  // below.
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    PlaceLockBar(Lerp(static_cast<float>(from), static_cast<float>(to), elapsed / seconds));
    SetScrollValue(Lerp(ScrollValueOf(from), ScrollValueOf(to), elapsed / seconds));
    co_await NextFrame();
  }
  unlocklevelAni->Play("BattlePass_lock");
  // From here on FillRow treats the new tiers as open, so this has to come before ShowLockBar and
  // the list's refresh.
  LastGetLevel.Set(to);
  ShowHeader();
  ShowLockBar();
  SetScrollValue(ScrollValueOf(to));
  list->Refresh();

  // The first reward to collect may be out of view now.
  if (*SpShowIdx) ScrollToRequestedTier(1.2f);
  else if (BattlePassBtn::CheckState() == EventButtonState::GetReward)
    scrolling_ = Start(Glide(ScrollValueOf(BattlePassBtn::ShowIdx() + 1), 0.4f));
}

// ---- skipping a tier

void BattlePassPopup::OpenSkipTipPop() {
  if (BattlePassBtn::IsBattlePassOver()) return BattlePassManager::Instance().ShowWhyClosed();
  if (!BattlePassRewards::CanSkip()) return;
  SetScrollValue(ScrollValueOf(LastGetLevel()));
  SkipTipPopup->object().SetActive(true);
  skipPrice->Show(Currency::Keys, BattlePassRewards::keysForSkip);
}

void BattlePassPopup::SkipTipPop() {
  // Checked again, because the season can end while the player is still deciding.
  if (BattlePassBtn::IsBattlePassOver()) {
    SkipTipPopup->Close();
    return BattlePassManager::Instance().ShowWhyClosed();
  }
  // A tap that arrives after the sheet has closed must not pay for another tier. Refresh closes
  // the sheet and starts the unlock animation if more tiers are open now.
  if (SkipTipPopup->isOpen() && BattlePassRewards::Skip()) Refresh();
}

}  // namespace play

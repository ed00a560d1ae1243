/*
 * Queues chests as popups and plays the opening of one chest, from its landing to the finish
 * panel. A chest stays counted in the preferences until its popup is shown; Show then runs the
 * popup's argument, which lowers the count and sets the chest type, and draws the prizes. From
 * there stage_ decides which input counts: InitChestBox leads to Ready, a press and a release
 * bring out one prize through ShowReward, and FinishOpen goes back to Ready or on to Finished.
 * remainingPrizes_ picks the next prize and tells FinishOpen when to end.
 */
#include "game/progression/chests/open_box_popup.h"

#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/text.h"
#include "engine/device/back_key.h"
#include "engine/draw/particles.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/platform/tavro_sdk.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/progression/chests/chest_model_factory.h"
#include "game/progression/chests/ui_chest_reward.h"
#include "game/progression/chests/ui_finish_panel.h"
#include "game/progression/rewards/prizes.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/flights/fly.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(OpenBoxPopup)

namespace {

constexpr Preference owedChests{"OwedChests_"};  // how many chests of each type the player is still owed

void Push(ChestType type, std::function<void()> onClosed = {}) {
  // The type is captured by value because this runs only when the popup's turn comes. The count
  // drops at that moment and not here, so a chest still waiting in the queue remains owed.
  const OpenBoxPopup::SelectChest selectChest = [type] {
    owedChests.For(ToString(type)).Add(-1);
    ShopManager::Instance().chestType = type;
  };
  UIScreenController::Instance().PushPopup("Box_Open", selectChest, std::move(onClosed));
}

}  // namespace

void OpenBoxPopup::Open(ChestType type, std::function<void()> onClosed) {
  // The debt is raised before the push, because showing the popup lowers it again.
  Owe(type);
  Push(type, std::move(onClosed));
}

void OpenBoxPopup::Owe(ChestType type) {
  owedChests.For(ToString(type)).Add(1);
  SaveTogether();
}

void OpenBoxPopup::OpenOwed() {
  if (UIScreenController::Instance().IsPopupAlreadyQueued("Box_Open")) return;  // or a chest would be shown twice
  // A type with a count of 2 gets two popups, and each lowers the count by one when it is shown.
  for (const ChestType type : EnumValues<ChestType>())
    for (int owed = owedChests.For(ToString(type))(); owed > 0; --owed) Push(type);
}

void OpenBoxPopup::Init() {
  UIBaseScreen::Init();
  coinBox_ = InitializeCoinbox(false, true, true, false);
  fly->target = coinBox_->TargetOf(RewardType::seb);
  // FinishOpen may move the chest to chestAtFinish, so Show needs this position to put it back for
  // the next chest.
  chestAtRest_ = chest->object().localPosition();
}

void OpenBoxPopup::Show() {
  UIBaseScreen::Show();  // the coin box now has the balances from before the prizes
  // This has to come before the prizes are drawn, since it sets the type of chest to open. Without
  // an argument, the type that ShopManager already holds is used.
  if (const SelectChest& selectChest = Arguments<SelectChest>()) selectChest();
  prizes_ = ChestPrizes::Open();
  remainingPrizes_ = prizes_.entries.size();

  if (UIScreenController::Instance().GetTopScreenName() == "GameoverUI" && !PlayerInfo::Instance().hasRemoveAd())
    AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
  if (const ChestTemplate* chestTemplate = ChestsData::GetChestTemplate(prizes_.chestType))
    Title->SetKey(ToString(chestTemplate->description));
  finishPanel->Hide();
  opening->SetActive(true);
  // HideOpening leaves this group at alpha 0, so activating it again would not be enough to make
  // it visible.
  AlphaTween::Begin(*opening, 0, 1);
  for (Object* later : {number.get(), skipBtn.get(), &card->object()}) later->SetActive(false);
  AlphaTween::Begin(tapLbl->object(), 0, 0);
  PositionTween::Begin(chest->object(), 0, chestAtRest_);
  quanPs->Play();
  stage_ = Stage::Appearing;
  Start(InitChestBox());
}

void OpenBoxPopup::Hide() {
  chest->Clear();
  if (FlyUIControl* icons = FlyUIControl::Instance()) icons->Clear();
  UIBaseScreen::Hide();
}

// The landing effects and the controls wait for fractions of the clip, not for fixed times, so
// they stay in step with it if its length changes. A chest without prizes goes straight from here
// to the finish panel.
Routine OpenBoxPopup::InitChestBox() {
  AudioPlayer::Instance().PlaySound("vesko_Hr_ChestOpen", 0.5f, 0.5f, 1.0f);
  co_await RealSeconds(0.1);
  chest->Show(ChestModelFactory::GetChestForOpen(prizes_.chestType));
  chest->Play("Appear");
  constexpr float touchdown = 0.35f;  // as a fraction of the clip
  co_await chest->WaitForProgress("Appear", touchdown);
  appearPs->Play();
  AudioPlayer::Instance().PlaySound("prop_box_fall_sfx", true);
  ShowNumber();
  co_await chest->WaitForProgress("Appear", 0.9f);
  // Nothing is awaited between this and FinishOpen, so the stage has left Appearing before a tap
  // on the button can reach Skip.
  skipBtn->SetActive(true);
  AlphaTween::Begin(tapLbl->object(), 0.5f, 1);
  FinishOpen();
}

void OpenBoxPopup::ShowNumber() {
  number->SetActive(remainingPrizes_ > 0);
  numberLbl->SetText(ToString(static_cast<int>(remainingPrizes_)));
}

// ---- one prize

void OpenBoxPopup::OnPressed() {
  // Outside Ready a press does nothing. That is why OnReleased can call this again without
  // restarting the clip and the particles.
  if (stage_ != Stage::Ready) return;
  stage_ = Stage::Pressed;
  chest->Play("Open");
  endPs->Play();
}

void OpenBoxPopup::OnReleased() {
  OnPressed();  // if the finger came down before the chest was ready
  if (stage_ != Stage::Pressed) return;
  stage_ = Stage::Revealing;
  // Prizes come out in list order: with 3 entries, remainingPrizes_ runs 3, 2, 1 and the index 0,
  // 1, 2. The entry must be read before the count goes down. Ready is only entered with prizes
  // left, so the index stays in range.
  const PrizeEntry prize = prizes_.entries[prizes_.entries.size() - remainingPrizes_];
  --remainingPrizes_;
  ShowNumber();
  Start(ShowReward(prize));
}

// The prize is passed by value because the routine outlives the local variable in OnReleased.
Routine OpenBoxPopup::ShowReward(PrizeEntry prize) {
  card->object().SetActive(false);
  co_await NextFrame();
  AudioPlayer::Instance().PlaySound("kapai_open", true);
  co_await RealSeconds(0.07);
  card->object().SetActive(true);
  card->Show(prize.itemType, prize.min);
  openPs->Play();
  co_await RealSeconds(card->card->Appear());

  // Needs the values that card->Show has just stored for this prize.
  card->InitProgress(true, prize.min);
  AnimatePayout(prize);
  if (ExperienceIn(RewardTypeOf(prize.itemType), prize.min) > 0) {
    const RoutineHandle flight = Start(fly->Begain());
    // Only the last prize waits for the flight, because FinishOpen then fades out the opening.
    // Earlier ones let the player go on while the experience is still flying.
    if (remainingPrizes_ == 0) co_await flight;
  }
  co_await RealSeconds(0.17);
  FinishOpen();
}

/// The balances may still be counting up when the next prize appears.
void OpenBoxPopup::AnimatePayout(const PrizeEntry& prize) {
  const RewardType type = RewardTypeOf(prize.itemType);
  const int counted = std::max(ExperienceIn(type, prize.min), prize.min);
  // Larger prizes count up for longer: 500 gives 1.5 + 0.5 * 1.5 = 2.25 seconds, and 1000 gives 3.
  coinBox_->CountUp(type, prize.min, Lerp(1.5f, 3.0f, static_cast<float>(counted) / 1000));
  FlyUIControl* icons = FlyUIControl::Instance();
  if (icons && (type == RewardType::coins || type == RewardType::keys))
    icons->Fly_Normal(type, card->object().position(), coinBox_->TargetOf(type).position(), prize.min, 0.9f);
}

// ---- the end

void OpenBoxPopup::FinishOpen() {
  stage_ = remainingPrizes_ > 0 ? Stage::Ready : Stage::Finished;
  if (stage_ == Stage::Ready) return;
  Start(HideOpening());
  quanPs->Stop();
  // The panel must get the prizes first, because leavesRoomForChest counts the ones it has stored.
  // With 3 prizes the chest moves aside; with 4 it is removed.
  finishPanel->Show(prizes_, *coinBox_);
  if (finishPanel->leavesRoomForChest()) PositionTween::Begin(chest->object(), 0.15f, chestAtFinish);
  else chest->Clear();
}

Routine OpenBoxPopup::HideOpening() {
  constexpr float fadeSeconds = 0.12f;
  AlphaTween::Begin(*opening, fadeSeconds, 0);
  co_await RealSeconds(fadeSeconds);
  opening->SetActive(false);
}

void OpenBoxPopup::Skip() {
  // Leaving in Finished keeps the finish panel from being opened a second time.
  if (stage_ == Stage::Appearing || stage_ == Stage::Finished) return;
  // A running ShowReward would otherwise reach its own FinishOpen after this one.
  StopRoutines();
  fly->Clear();
  // The prizes skipped here never get to AnimatePayout, but they are already paid, so the balances
  // have to be brought up to date in one go.
  coinBox_->Refresh();
  // If no prize has come out yet, the lid is opened now. Later on, OnPressed has already played
  // this clip.
  if (remainingPrizes_ == prizes_.entries.size()) chest->Play("Open");
  remainingPrizes_ = 0;
  FinishOpen();
}

// ---- the back key, handled before the game's own step can take it

void OpenBoxPopup::Enabled() { frame->input.Add(this, &OpenBoxPopup::HandleBackKey); }
void OpenBoxPopup::Disabled() { frame->input.Remove(this, &OpenBoxPopup::HandleBackKey); }

void OpenBoxPopup::HandleBackKey() {
  // Focus is tested first, so that a popup without it does not use up the key. With focus, the key
  // is consumed even while the chest is still appearing. It acts like a tap and closes the popup
  // only at the end.
  if (!onFocus() || !ConsumeBack()) return;
  if (stage_ == Stage::Finished) Close();
  else OnReleased();
}

}  // namespace play

/*
 * Presents the queued rewards one after the other. Show starts Celebrate, which takes each reward
 * through PrepareReward, the box if it has one, a figure or a growing prize, the payment and a
 * wait for the player. The routines and the input meet in stage_: a routine sets a stage and
 * waits, and OnReleased ends that wait. clock.timeScale is shared as well: Show saves it, SkipNow
 * raises it, WaitForPlayer resets it, and TryHide or Hide restores it.
 */
#include "game/screens/hud/celebration/celebration_popup.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/back_key.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/text/label.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chest_model_factory.h"
#include "game/progression/chests/super_chest_effect.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game.h"
#include "game/screens/hud/celebration/celebration_popup_label_template.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/startup/global_init.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/kit/count_up.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(CelebrationPopup)

namespace {

using Origin = CelebrationRewardOrigin;
using Type = CelebrationRewardType;

constexpr Preference firstShare{"FirstShareHighScoreGetReward"};

bool IsUnlock(const CelebrationReward& reward) {
  return reward.origin == Origin::CharacterUnlock || reward.origin == Origin::HelmetUnlock ||
         reward.origin == Origin::CharacterAndHelmetUnlock;
}
/// A figure is there at once, while any other reward takes time to grow.
bool HasFigure(const CelebrationReward& reward) { return IsUnlock(reward) || reward.origin == Origin::NewHighScore; }
bool HasBox(const CelebrationReward& reward) {
  return RewardManager::IsRewardChest(reward) || reward.origin == Origin::ChestMini;
}

// Counts only keys that came out of a box. It runs again when the reward is doubled, so that the
// bonus is reported as well.
void Report(const CelebrationReward& paid) {
  if (paid.rewardType == Type::keys && HasBox(paid)) OrvelApp::Statistics2("get_gems_game_mystery_box", paid.amount);
}

void Jingle(std::string_view sound) { AudioPlayer::Instance().PlaySound(sound, 0.5f, 0.5f, 1.0f); }

void Fade(Object& object, float seconds, float alpha) { AlphaTween::Begin(object, seconds, alpha); }

void ClearFigure() {
  if (UIModelController* models = UIModelController::Instance()) models->DeactivateCelebrationPopupModels();
}

// The last branch is for a new high score, which shows the helmet that the player uses now.
void ShowFigureOf(const CelebrationReward& reward) {
  UIModelController* models = UIModelController::Instance();
  if (!models) return;
  using enum ModelScreen;
  if (reward.origin == Origin::CharacterUnlock)
    models->ShowCharacterInCelebration(reward.characterType, reward.characterThemeIndex, CelebrationCharacterUnlock);
  else if (reward.origin == Origin::CharacterAndHelmetUnlock)
    models->ShowCharacterAndHelmetInCelebration(reward.characterType, reward.characterThemeIndex, reward.helmType,
                                                CelebrationCharacterHelmetUnlock);
  else if (reward.origin == Origin::HelmetUnlock)
    models->ActivateCelebrationHelmWithStripes(reward.helmType, CelebrationHelmUnlock);
  else models->ActivateCelebrationHelmWithStripes(PlayerInfo::Instance().currentHelmet(), CelebrationHighScore);
}

}  // namespace

bool CelebrationPopup::IsHaveReward() { return !RewardManager::GetNextCelebration().empty(); }

// ---- shown and hidden

void CelebrationPopup::OnComeToFront() {
  // Without this flag, Celebrate stops after one batch, even if more rewards are in the queue.
  if (UIScreenController::Instance().GetTopScreenName() == "GameoverUI")
    *RewardManager::canShowMultipleQueuedCelebrations = true;
}

void CelebrationPopup::Show() {
  UIBaseScreen::Show();
  // The popup runs at normal speed, whatever speed the game had. The old value is kept for TryHide
  // or Hide.
  timeScaleBefore_ = std::exchange(clock.timeScale, 1.0f);
  LogInfo("ShowCelebrationPopup:" + ToString(clock.frameCount));
  if (IsHaveReward()) return void(Start(Celebrate()));
  object().SetActive(false);  // so that the empty popup is never seen
  Close();
}

void CelebrationPopup::TryHide() {
  StopRoutines();
  // A release while the popup closes would otherwise still find Growing and speed up the clock
  // that the next line restores.
  stage_ = Stage::Busy;
  clock.timeScale = timeScaleBefore_;  // now, because the next popup opens while this one is still closing
  UIBaseScreen::TryHide();
}

void CelebrationPopup::Hide() {
  // After TryHide, the scale is already restored and may belong to the next popup by now, so it
  // must not be written again.
  if (!isClosing()) clock.timeScale = timeScaleBefore_;
  ClearFigure();
  box->Clear();
  UIBaseScreen::Hide();
}

/// Rewards that are queued meanwhile, such as a character unlocked by tokens, follow as another batch.
Routine CelebrationPopup::Celebrate() {
  // A reference to the shared flag, so clearing it below is seen outside this popup too. The first
  // batch is shown whatever the flag says.
  bool& showsAll = *RewardManager::canShowMultipleQueuedCelebrations;
  do {
    for (const CelebrationReward& reward : RewardManager::GetNextCelebration()) {
      // Kept in a member, because the buttons need the reward too, as in PayDouble and
      // OnClickShare.
      reward_ = reward;
      PrepareReward();
      if (HasBox(reward_)) co_await WaitAtBox();
      if (HasFigure(reward_)) ShowFigure();
      else co_await ShowPrize();
      co_await PayReward();
      co_await WaitForPlayer();
    }
    if (RewardManager::rewardsToUnlockCount() == 0) showsAll = false;
  } while (showsAll && IsHaveReward());
  Close();
}

// ---- one reward

void CelebrationPopup::PrepareReward() {
  stage_ = Stage::Busy;
  boxWasPressed_ = false;
  // The count of the last reward may still be running and would write its coins into the label of
  // this one.
  Stop(counting_);
  ClearFigure();
  box->Clear();
  for (Object* part : {ribbon.get(), &prize->object(), watchDoublePanel.get(), newHighScoreHandler.get(),
                       shareObj.get(), nextBtn.get()})
    part->SetActive(false);
  // These parts stay active and are only made transparent, in no time, so that later fades can
  // bring them back.
  for (Object* faded : {&label->object(), &tapToStartLabel->object(), GlowEffect.get()}) Fade(*faded, 0, 0);
  superChestEffect->StopEffect();
  superChestEffect->SetVisible(reward_.origin == Origin::SuperChest);
}

Routine CelebrationPopup::WaitAtBox() {
  const bool isSuper = reward_.origin == Origin::SuperChest;
  // Whatever is neither a super chest nor a chest gets the mini chest.
  box->Show(isSuper ? superChestTemplate : reward_.origin == Origin::Chest ? chestTemplate : miniChestTemplate);
  ClipPlayer& boxAnimation = *box->object().parent()->Get<ClipPlayer>();
  boxAnimation.Stop();
  boxAnimation.Play("come");
  boxAnimation.QueuePlay("bob");
  if (isSuper) {
    superChestEffect->StartEffect();
    superChestEffect->FastForwardEffect(3);
  }
  tapToStartLabel->SetKey("CELEBRATION_POPUP_OPEN");
  Fade(tapToStartLabel->object(), 0, 1);
  // Until the stage changes, presses and releases have no effect, so a tap cannot open the box
  // while it is still coming in.
  co_await Seconds(0.35);

  stage_ = Stage::Box;
  co_await Until([this] { return stage_ != Stage::Box; });
  // Only this origin counts as an opened chest in the statistics; super and mini chests do not.
  if (reward_.origin == Origin::Chest) PlayerInfo::Instance().stats.Add(Stat::ChestesOpened);
  superChestEffect->StopEffect();
  Fade(tapToStartLabel->object(), 0.5f, 0);
  // ShowPrize waits for this clip to be half done before the prize appears.
  box->Play("up");
  boxAnimation.CrossFade("sink", 0.1f);
}

void CelebrationPopup::ShowFigure() {
  ShowFigureOf(reward_);
  Jingle("vesko_Hr_unlock");
  confetti->Play();
  if (IsUnlock(reward_)) Title->SetText(CelebrationPopupLabelTemplate::NameOf(reward_));
  ribbon->SetActive(IsUnlock(reward_));
  // An unlock has the ribbon with its name, a new high score has a display of its own; just one of
  // them is on.
  newHighScoreHandler->SetActive(!IsUnlock(reward_));
}

Routine CelebrationPopup::ShowPrize() {
  Jingle("vesko_Hr_ChestOpen");
  co_await box->WaitForProgress("up", 0.5f);
  // Stays in force through the payment, until WaitForPlayer. A release in all that time speeds up
  // the clock instead of ending a wait.
  stage_ = Stage::Growing;
  // Leaves exactly one child visible, since PrizeObject returns one object for any reward.
  for (Object* each : prize->object().children()) each->SetActive(each == &PrizeObject());
  prize->object().SetActive(true);
  confetti->Play();
  co_await Seconds(0.5);
  Fade(*GlowEffect, 1.5f, 1);
  co_await Seconds(1.3);
}

// Falls through to the coins for whatever has no object of its own here, such as a trophy, a medal
// or the tokens of another character.
Object& CelebrationPopup::PrizeObject() const {
  if (reward_.rewardType == Type::keys) return *rewardKey;
  if (reward_.rewardType == Type::powerup) {
    if (reward_.powerupType == PropType::scorebooster) return *rewardPowerupScoreBooster;
    if (reward_.powerupType == PropType::headstart2000) return *rewardPowerupHeadstart2000;
  } else if (reward_.rewardType == Type::symbol) {
    const RewardType tokens = TokensOf(reward_.characterType);
    if (tokens == RewardType::kenzoSymbol) return *rewardSymbolKenzo;
    if (tokens == RewardType::wembrastSymbol) return *rewardSymbolWembrast;
    if (tokens == RewardType::vampireSymbol) return *rewardSymboVampire;
    if (tokens == RewardType::workerSymbol) return *rewardSymbolWorker;
  }
  return *rewardCoins;
}

/// Names the reward and pays it. The payment and the change of the queue are saved together.
Routine CelebrationPopup::PayReward() {
  label->Setup(reward_);
  Fade(label->object(), 0.2f, 1);
  co_await Seconds(0.5);
  const bool isCoins = reward_.rewardType == Type::coins;
  // Coins skip this pause, because their counting takes time after the payment. A figure has been
  // in view since ShowFigure and needs no pause.
  if (!isCoins && !HasFigure(reward_)) co_await Seconds(1);
  // Nothing is paid before this point, so stopping the routine earlier leaves the reward unpaid.
  RewardManager::PayoutCelebrationReward(reward_);
  Report(reward_);
  if (isCoins) {
    OrvelApp::Statistics2("get_coins_game_mystery_box", reward_.amount);
    // Runs beside this routine, which waits 3.5 seconds in all from here. Counting 100000 coins
    // takes 4.5, so it can go on while the popup already waits for the player.
    counting_ = Start(CountCoins(reward_.amount));
    co_await Seconds(2.5);
  }
  Fade(*GlowEffect, 0.5f, 0);
  // Comes after the payment, since PayDouble only adds the second share.
  OfferDouble();
  if (!HasFigure(reward_)) co_await Seconds(1);
}

Routine CelebrationPopup::CountCoins(int amount) {
  // More coins count for longer: 50000 take 2.75 seconds, 100000 take 4.
  const float seconds = Lerp(1.5f, 4.0f, static_cast<float>(amount) / 100000);
  co_await Seconds(0.5);
  for (float progress = 0; progress < 1;) {
    // Advances before the label is set, so the last update has a progress of at least 1.
    progress += clock.frameTime / seconds;
    label->UpdateCoins(CountedAt(amount, progress));
    co_await NextFrame();
  }
}

Routine CelebrationPopup::WaitForPlayer() {
  // Ends the fast forward of SkipNow, so that the wait and the next reward run at normal speed.
  clock.timeScale = 1;
  if (reward_.origin == Origin::NewHighScore) {
    Game* game = Game::Instance();
    // A value left from an earlier click would end the wait below at once.
    if (game) game->newHightNext = false;
    shareObj->SetActive(true);
    nextBtn->SetActive(true);
    // Only the button for the next reward ends this wait. stage_ stays Busy, so a tap elsewhere
    // does nothing. It also ends if the game goes away, as nothing could set the flag then.
    co_await Until([] { return !Game::Instance() || Game::Instance()->newHightNext; });
    co_return;
  }
  tapToStartLabel->SetKey("CELEBRATION_POPUP_CONTINUE");
  Fade(tapToStartLabel->object(), 0.5f, 1);
  stage_ = Stage::Waiting;
  co_await Until([this] { return stage_ != Stage::Waiting; });
}

// ---- doubling a reward for a video

void CelebrationPopup::OfferDouble() {
  constexpr Type doubled[] = {Type::coins, Type::powerup, Type::symbol, Type::trophy,
                              Type::medal, Type::keys,    Type::topRun};
  // The offer needs a type from the list, a network connection, and the game over screen on top.
  if (std::ranges::find(doubled, reward_.rewardType) == std::end(doubled) || !GlobalInit::CheckNetwork() ||
      UIScreenController::Instance().GetTopScreenName() != "GameoverUI")
    return;
  watchDoublePanel->SetActive(true);
  watchDoubleButton->RefreshvideoBtn();
}

/// The button owns the request, so an answer that arrives after the offer has gone pays nothing.
void CelebrationPopup::OnDoubleClick() {
  constexpr int rewardId = 20;
  watchDoubleButton->Watch(
      {.owner = watchDoubleButton.get(), .rewardId = rewardId, .onWatched = [this] { PayDouble(); }});
}

void CelebrationPopup::PayDouble() {
  // Takes the offer away, so that a reward is doubled once at most.
  watchDoublePanel->SetActive(false);
  // Otherwise, the count would go on and overwrite the doubled amount in the label.
  Stop(counting_);
  label->SetupDouble(reward_);
  confetti->Play();
  // Adds the same reward once more to what PayReward has paid: 500 coins become 1000.
  RewardManager::Credit(reward_);
  Report(reward_);
}

// ---- what the player does

void CelebrationPopup::OnPressed() {
  // The flag is touched only in the stage Box, and lets the clip play once for each box, however
  // often the player presses.
  if (stage_ == Stage::Box && !std::exchange(boxWasPressed_, true)) box->Play("down");
}

void CelebrationPopup::OnReleased() {
  if (stage_ == Stage::Growing) SkipNow();
  else stage_ = Stage::Busy;  // ends the wait at the box, or the wait before the next reward
}

void CelebrationPopup::SkipNow() {
  if (stage_ == Stage::Growing) clock.timeScale = 4;
}

void CelebrationPopup::OnClickShare() {
  // The figure is built anew on the first share only; the stored preference remembers that.
  if (!firstShare.IsSet()) {
    firstShare.Set(1);
    ClearFigure();
    ShowFigureOf(reward_);
  }
  TavroSdk::Instance().Share();
}

void CelebrationPopup::OnClickNext() {
  // Ends the wait for a new high score in WaitForPlayer.
  if (Game* game = Game::Instance()) game->newHightNext = true;
}

// Handles the back key in the input phase, before the game's own step can.
void CelebrationPopup::Enabled() { frame->input.Add(this, &CelebrationPopup::HandleBackKey); }
void CelebrationPopup::Disabled() { frame->input.Remove(this, &CelebrationPopup::HandleBackKey); }

void CelebrationPopup::HandleBackKey() {
  // The focus is checked first, so that a popup without it leaves the back key to others. With it,
  // the key acts like a tap: it opens the box, speeds up the prize, or goes on.
  if (onFocus() && ConsumeBack()) OnReleased();
}

}  // namespace play

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/net/serve_time_update.h"
#include "game/profile/player_info.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/new_minute.h"
#include "game/ui/language.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

/// The menu's button to the scoring challenge. It shows the time left and the player's rank, or that a prize waits. A
/// finger points to it while no running season is known.
class ScoringChallengeButton : public IChild {
 public:
  COMPONENT(ScoringChallengeButton, button, timeLbl, challengeSpr, tip, tipBox, rankLbl, runningSprite, rewardSprite,
            finger)
  ACTIONS(ScoringChallengeButton, Open)
  Ref<Object> button;
  Ref<Label> timeLbl;
  Ref<Sprite> challengeSpr;
  Ref<Object> tip;     // rays behind the icon while a prize waits
  Ref<Badge> tipBox;   // marks a running challenge or a waiting prize, until the player has opened the challenge today
  Ref<Label> rankLbl;  // its parent is the plate behind it
  std::string runningSprite, rewardSprite;
  FingerPose finger;  // points from the left, because the button is at the right edge

  bool Active() const override { return button && button->ActiveInScene(); }
  /// Doesn't depend on the finger, because the finger leaves whenever a popup opens.
  bool HasPriority() const override { return Challenge::KnownStatus() == Challenge::Status::Open; }

  void Open() {
    if (isPointing_) wasFollowed_ = true;
    Screens().PushPopup("ScoringChallengePopup");
  }

  void Enabled() override {
    Screens().OnPopupShown.Add(this, [this](const std::string&) { HideFinger(); });
    Screens().OnLastPopupClosed.Add(this, &ScoringChallengeButton::RequestTimeAndRefresh);
    Language::OnChanged->Add(this, &ScoringChallengeButton::Refresh);
    RequestTimeAndRefresh();
  }
  void Disabled() override {
    Language::OnChanged->Remove(this);
    if (!UIScreenController::isInstanced()) return;
    Screens().OnPopupShown.Remove(this);
    Screens().OnLastPopupClosed.Remove(this);
    HideFinger();
  }
  /// The server's time and its list arrive some time after the button has asked for them.
  void Step() override {
    if (shownState_ != ServerState()) Refresh();
    else if (minute_.HasBegun()) ShowTime();
  }

 private:
  using Challenge = ScoringChallengeData;
  using Status = Challenge::Status;

  static UIScreenController& Screens() { return UIScreenController::Instance(); }
  static std::pair<std::int64_t, bool> ServerState() {
    return {ServeTimeUpdate::Instance().ServerTime(), *Challenge::GetServerData};
  }

  void RequestTimeAndRefresh() {
    if (PlayerInfo::Instance().amountOfLevel() >= Challenge::minLevel) ServeTimeUpdate::Instance().RequestServerTime();
    Refresh();
  }

  static bool IsRunning() {
    const Status status = Challenge::KnownStatus();
    // The popup may still have to show the result of the last round while the next round is running.
    const bool resultWaits = status == Status::Reward && Challenge::ActivityLeft() > 0;
    return status == Status::Running || (resultWaits && !Challenge::PrizeWaits());
  }

  void Refresh() {
    shownState_ = ServerState();
    const Status status = Challenge::KnownStatus();
    const bool prizeWaits = Challenge::PrizeWaits(), isRunning = IsRunning();
    const int rank = isRunning ? Challenge::getMyRank() : 0;
    button->SetActive(status != Status::Hidden);
    challengeSpr->SetSprite(prizeWaits ? rewardSprite : runningSprite);
    tip->SetActive(prizeWaits);
    tipBox->Show((isRunning || prizeWaits) && !PlayerInfo::istodayshowchallenge());
    rankLbl->object().parent()->SetActive(rank != 0);
    rankLbl->SetText(AmountText(rank));
    ShowTime();
    if (status != Status::Open) HideFinger();
    else if (!wasFollowed_ && !isPointing_ && Screens().IsNoPop()) finger_ = Start(ShowFinger());
  }

  /// Shows the time left or, while no round is running, words. The time is "-" if the round has ended since the
  /// server's last answer.
  void ShowTime() {
    const LanguageKey words =
        Challenge::PrizeWaits() ? LanguageKey::UI_POPUP_DAILY_BUTTON_GET : LanguageKey::CHALLENGE_TITLE;
    const std::string time = IsRunning() ? Challenge::GetRemainTime() : "-";
    timeLbl->SetText(time == "-" ? Strings::Get(words) : time);
  }

  Routine ShowFinger() {
    isPointing_ = true;
    PlayerInfo::Instance().canshowfinger = false;
    Screens().ReadyTutorial();
    LogInfo("ShowTutorialInstantiate", this);
    co_await Seconds(0.75f);
    tip->SetActive(!PlayerInfo::istodayshowchallenge());  // set for the copy only
    Object& copy = Copy(*button, &object());
    tip->SetActive(false);
    Screens().ShowTutorial(copy, finger.OffsetOn(object()), finger.angle);
  }

  void HideFinger() {
    if (!std::exchange(isPointing_, false)) return;
    Stop(finger_);
    Screens().HideTutorial();
  }

  std::pair<std::int64_t, bool> shownState_;
  NewMinute minute_;
  RoutineHandle finger_;
  bool isPointing_ = false;
  bool wasFollowed_ = false;  // the player has followed the finger
};
DEFINE(ScoringChallengeButton)

}  // namespace play

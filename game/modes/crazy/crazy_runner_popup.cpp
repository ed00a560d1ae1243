#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/crazy/super_runner_cell.h"
#include "game/modes/tiers/tier_tip.h"
#include "game/modes/worlds/mode_popup.h"
#include "game/modes/worlds/special_mode.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/task_and_achievement_popup.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/list.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// "CrazyRunnerPopup" lists the six steps of the current stage, and leads to a run or to the next stage.
class CrazyRunnerPopup : public ModePopup {
 public:
  COMPONENT(CrazyRunnerPopup, list, tip, last, prize, description, ing, cd, end, locked, play, stage1, wait, stage2,
            info, timeLeft, stagePrice, free, openStage, endBtn, over)
  ACTIONS(CrazyRunnerPopup, OnStartClick, OnEndClick, OnCdClick, OnClickTask, Refresh)
  Ref<List> list;
  Ref<TierTip> tip;
  Ref<Object> last;  // shows the prize of the last stage, as long as it can be won
  Ref<Sprite> prize;
  Ref<Label> description;
  Ref<Object> ing, cd, end, locked;  // one is shown: stage running, waiting for the next one, all over, level too low
  Ref<Button> play;
  Ref<Label> stage1;
  Ref<Object> wait;  // in `cd`, until the day on which the next stage opens
  Ref<Label> stage2, info;
  Ref<Countdown> timeLeft;
  Ref<PriceTag> stagePrice;
  Ref<Object> free;  // covers the price from that day on
  Ref<Label> openStage;
  Ref<Object> endBtn, over;  // in `end`: everything is won, or no season is running

  void Enabled() override { BattlePassManager::Instance().OnStateChange.Add(this, &CrazyRunnerPopup::Refresh); }
  void Disabled() override { BattlePassManager::Instance().OnStateChange.Remove(this, &CrazyRunnerPopup::Refresh); }

  void Show() override {
    ModePopup::Show();
    ShowTime();
    if (SpecialMode::IsOpen()) CrazyRunner::OpenStageOnItsDay(CrazyRunner::popupCalendar);
    ShowStage();
    Start(ExplainOnce(CrazyRunner::firstShowHowToPlay));
  }

  /// Opens the next stage on its day, if every step is claimed. The step for a video may still be open, and would be
  /// lost with its stage. In that case, the next stage opens at the next visit.
  void Step() override {
    if (cd->active() && onFocus() && CrazyRunner::StageIsClaimed() &&
        CrazyRunner::OpenStageOnItsDay(CrazyRunner::popupCalendar))
      ShowStage();
  }

  void Refresh() {
    const bool open = SpecialMode::IsOpen(), won = CrazyRunner::IsComplete() && CrazyRunner::StageIsClaimed();
    locked->SetActive(SpecialMode::LevelIsTooLow());
    cd->SetActive(open && CrazyRunner::StageIsDone() && !CrazyRunner::IsComplete());
    ing->SetActive(open && !won && !cd->active());
    end->SetActive(!locked->active() && (won || !open));
    endBtn->SetActive(open);
    over->SetActive(!open);
    play->SetUsable(!CrazyRunner::C(CrazyRunner::stepCount - 1));

    using enum LanguageKey;
    score->SetText(AmountText(CrazyRunner::Score()));
    stage1->SetText(Format(Strings::Get(EVENT_CRAZY_RUNNER_POPUP_START_BTN), CrazyRunner::StageText(0)));
    info->SetText(Format(Strings::Get(EVENT_CRAZY_RUNNER_POPUP_CD_INFO), CrazyRunner::StageText(1)));
    stage2->SetText(Format(Strings::Get(EVENT_CRAZY_RUNNER_PREPARE_POPUP_TITLE), CrazyRunner::stage() + 2));
    const auto untilNextStage = [] { return CrazyRunner::TimeToNextStage(CrazyRunner::popupCalendar); };
    const bool hasCome = untilNextStage() <= Duration();
    wait->SetActive(!hasCome);
    if (!hasCome) timeLeft->Run(untilNextStage);
    free->SetActive(hasCome);
    openStage->SetText(Format(Strings::Get(EVENT_CRAZY_RUNNER_POPUP_START_BTN), CrazyRunner::StageText(1)));
    stagePrice->Show(Currency::Keys, CrazyRunner::stagePrice);
    prize->SetSprite(ScoringReward::GetIconByRewardType(CrazyRunner::LastPrize().i));
    description->SetText(CrazyRunner::PrizeText());
    last->SetActive((open || locked->active()) && !description->text.empty());
    list->Refresh();
  }

  void OnStartClick() {
    if (SpecialMode::IsOpen()) UIScreenController::Instance().PushPopup("CrazyRunnerPreparePopup");
  }
  void OnEndClick() {
    Close();
    UIScreenController::Instance().PushPopup("CrazyRunnerEndPopup");
  }
  /// Opens the next stage if its day has come, or else sells it. A button that says "Free" never takes a price.
  void OnCdClick() {
    if (!SpecialMode::IsOpen()) return;
    const bool opened =
        CrazyRunner::OpenStageOnItsDay(CrazyRunner::popupCalendar) || (!free->active() && CrazyRunner::BuyNextStage());
    if (opened) ShowStage();
    else Refresh();
  }
  void OnClickTask() {
    *TaskAndAchievementPopup::IsTask = true;
    UIScreenController::Instance().PushPopup("Task_popup");
  }

 private:
  void ShowStage() {
    TierTip::Close();
    list->Show<SuperRunnerCell>(CrazyRunner::stepCount, [this](SuperRunnerCell& cell, int step) { Fill(cell, step); });
    list->JumpTo(std::min(CrazyRunner::FirstUnclaimedStep(), CrazyRunner::stepCount - 1));
    ShowFriends(CrazyRunner::clickcrazy, PlayerInfo::Instance().crazyFriendItems);
    Refresh();
  }

  void Fill(SuperRunnerCell& cell, int step) {
    cell.Refresh(step, [this] { Refresh(); });
    const auto touch = [this, &cell, step](Object&, bool down) {
      if (!down) return;
      if (CrazyRunner::C(step) || !ing->active()) TierTip::Close();
      else tip->Open(cell.object(), LanguageKey::DAILY_TASK_SCORE_TIP_DES02, CrazyRunner::S(step));
    };
    for (TouchArea* area : cell.GetAllBelow<TouchArea>(true)) {
      area->pressed.Set(this, touch);
      area->dragStarted.Set(this, [](Object&) { TierTip::Close(); });
    }
  }
};
DEFINE(CrazyRunnerPopup)

}  // namespace play

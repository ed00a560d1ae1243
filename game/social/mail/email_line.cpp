/*
 * Takes a mail from its display to the delivery of its goods. The button hands the mail to
 * EmailManager, which pays the goods before it reports a paid claim through onClaimAnswered. So
 * the flying icons and the counting purse only display a payment that has already been made. Show
 * subscribes to the answers and Hide unsubscribes. The button's state is worked out again after a
 * click and after an answer about this mail.
 */
#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/social/mail/email.h"
#include "game/social/mail/email_manager.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

/// "Email_information_Popup" shows a mail. Its argument is the Email. The button claims the goods. A mail without
/// goods is claimed when the popup closes.
class EmailLine : public UIBaseScreen {
 public:
  COMPONENT(EmailLine, titleLbl, mailLbl, page, claimGo, reward, scoringRewards, pitch, pic)
  Ref<Label> titleLbl, mailLbl;
  Ref<ScrollView> page;  // scrolls `mailLbl`
  Ref<ClaimButton> claimGo;
  Ref<Object> reward;  // the parent of the slots
  std::vector<Ref<ScoringReward>> scoringRewards;
  float pitch = 112;  // from one slot to the next
  Ref<Object> pic;    // shown instead of the slots if there are no goods

  void Init() override {
    UIBaseScreen::Init();
    purse_ = InitializeCoinbox(false, true, true, false);
  }

  void Show() override {
    UIBaseScreen::Show();
    EmailManager::onClaimAnswered->Add(this, &EmailLine::OnClaimAnswered);
    purse_->Refresh();
    titleLbl->SetText(mail().title);
    ShowText();
    const bool hasGoods = !mail().goods.empty();
    pic->SetActive(!hasGoods);
    reward->SetActive(hasGoods);
    claimGo->object().SetActive(hasGoods);
    ShowGoods();
    ShowButton();
  }

  void PrepareHide() override {
    // Claim ignores a mail that is already claimed or waits for a reply, so closing such a mail
    // again sends nothing.
    if (mail().goods.empty()) EmailManager::Claim(mail());
  }

  void Hide() override {
    EmailManager::onClaimAnswered->Remove(this);
    UIBaseScreen::Hide();
  }

 private:
  static constexpr float flightSeconds = 1.5f;

  const Email& mail() { return Arguments<Email>(); }
  // Goods beyond the last slot aren't shown, but EmailManager still pays them.
  std::size_t slotsInUse() { return std::min(mail().goods.size(), scoringRewards.size()); }

  void ShowText() {
    mailLbl->SetText(mail().FilledContent());
    page->ResetPosition();
    const Panel& panel = page->panel();
    // With a view of 600 and softness 10, the bar appears once the content is higher than 580.
    page->bar->object().SetActive(page->bounds().size().y > panel.View().size().y - 2 * panel.softness.y);
  }

  void ShowGoods() {
    const std::size_t count = slotsInUse();
    for (std::size_t slot = 0; slot < scoringRewards.size(); ++slot) {
      ScoringReward& icon = *scoringRewards[slot];
      icon.object().SetActive(slot < count);
      // This also keeps `count - 1` below from wrapping round when count is 0.
      if (slot >= count) continue;
      const Good& good = mail().goods[slot];
      const std::optional<RewardType> kind = Email::GetRewardType(good);
      icon.FreshReward3(kind.value_or(RewardType::notset), good.amount().value_or(0));
      if (!kind) icon.rewardIcon->icon->SetSprite("gift");
      // Centres the slots: with a pitch of 112, three sit at -112, 0 and 112, and two at -56 and
      // 56.
      icon.object().SetLocalPosition({(static_cast<float>(slot) - static_cast<float>(count - 1) / 2) * pitch, 0, 0});
    }
  }

  void ShowButton() {
    if (EmailManager::IsDeleting(mail())) return claimGo->Show(ClaimState::Waiting);
    claimGo->Show(ClaimButton::StateOf(!mail().HasUnknownGoods(), mail().claimed()), [this] {
      // Claim lists the mail as deleting before it sends anything, so ShowButton then shows the
      // waiting state.
      EmailManager::Claim(mail());
      ShowButton();
    });
  }

  void OnClaimAnswered(const Email& answered, bool paid) {
    // Answers about other mails arrive here too, for example when a new list settles an open
    // claim. A mail without goods has nothing to deliver.
    if (!answered.SameAs(mail()) || answered.goods.empty()) return;
    ShowButton();
    if (paid) Start(DeliverAndClose());
    else UISliderInController::OnNetErrorPickedUp();
  }

  /// The popup stays open until the icons have arrived, because the purse that they fly to closes with it.
  Routine DeliverAndClose() {
    AudioPlayer::Instance().PlaySound("Get_reward_sfx", true);
    // Each slot has its own routine, so the icons fly at the same time.
    for (std::size_t slot = 0; slot < slotsInUse(); ++slot) Start(Deliver(slot));
    co_await RealSeconds(flightSeconds);
    purse_->Refresh();
    co_await RealSeconds(0.3);
    Close();
  }

  Routine Deliver(std::size_t slot) {
    const std::optional<RewardType> kind = Email::GetRewardType(mail().goods[slot]);
    const std::optional<int> amount = mail().goods[slot].amount();
    FlyUIControl* flights = FlyUIControl::Instance();
    // EmailManager also skips goods without a known kind or a readable amount, so no icon flies
    // for something unpaid.
    if (!kind || !amount || !flights) co_return;
    flights->Fly_Normal(*kind, scoringRewards[slot]->object().position(), purse_->TargetOf(*kind).position(), *amount,
                        flightSeconds);
    // The count starts after 1 of the 1.5 seconds and runs for the remaining 0.5.
    constexpr float firstArrives = flightSeconds * 2 / 3;
    co_await RealSeconds(firstArrives);
    // The amount is in points, but CountUp would take it for boxes of experience.
    if (kind != RewardType::seb) purse_->CountUp(*kind, *amount, flightSeconds - firstArrives);
  }

  Ref<CoinBoxSizer> purse_;
};
DEFINE(EmailLine)

}  // namespace play

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/social/mail/email.h"
#include "game/social/mail/email_manager.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/list.h"
#include "game/ui/kit/new_minute.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// One row of "EmailPopup". A tap opens its mail.
class EmailCell : public Component {
 public:
  COMPONENT(EmailCell, titleLbl, hasRewardSpr, noRewardSpr, tip, timelab)
  ACTIONS(EmailCell, OnClick)
  Ref<Label> titleLbl;
  Ref<Object> hasRewardSpr, noRewardSpr;  // a letter with and without a parcel
  Ref<Badge> tip;                         // the mail can be claimed
  Ref<Label> timelab;

  void Show(const Email& mail) {
    mail_ = mail;
    titleLbl->SetText(mail.title);
    hasRewardSpr->SetActive(!mail.goods.empty());
    noRewardSpr->SetActive(mail.goods.empty());
    tip->Show(mail.CanBeClaimed());
    ShowTime();
  }

  void Step() override {
    if (minute_.HasBegun()) ShowTime();
  }

  void OnClick() { UIScreenController::Instance().PushPopup("Email_information_Popup", mail_); }

 private:
  void ShowTime() { timelab->SetText(mail_.TimeLeft(ServeTimeUpdate::Instance().Now().unixSeconds())); }

  Email mail_;
  NewMinute minute_;
};
DEFINE(EmailCell)

/// "EmailPopup" lists the player's mails.
class EmailPopup : public UIBaseScreen {
 public:
  COMPONENT(EmailPopup, table)
  Ref<List> table;

  void Show() override {
    UIBaseScreen::Show();
    EmailManager::onChanged->Add(this, &EmailPopup::Refresh);
    ServeTimeUpdate::Instance().RequestServerTime();
    EmailManager::DeleteClaimed();
    mails_.clear();
    if (HaveArrived()) Refresh();  // the known mails, until newer ones arrive
    else table->ShowWaiting();
    Start(RequestMails());
    Start(AwaitMails());
  }

  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    Refresh();
  }

  void Hide() override {
    EmailManager::onChanged->Remove(this);
    UIBaseScreen::Hide();
  }

 private:
  static bool HaveArrived() {
    return EmailManager::emailResult() == EmailState::Success ||
           EmailManager::multiEmailResult() == EmailState::MultiSuccess;
  }

  /// The menu requests the mails only now and then, so this requests them at once.
  Routine RequestMails() {
    co_await Until([] { return SecondManager::Instance().hasInited(); });
    EmailManager::Request();
    EmailManager::MultiRequest();
  }

  Routine AwaitMails() {
    constexpr double timeout = 5;
    co_await RealSeconds(0.1);
    Refresh();
    if (HaveArrived()) co_return;
    co_await RealSeconds(timeout);
    if (!HaveArrived()) table->ShowFailed();
  }

  void Refresh() {
    const bool hadRows = !mails_.empty();
    mails_ = EmailManager::All();
    if (mails_.empty() && !GlobalInit::CheckNetwork()) table->ShowFailed();
    else if (!HaveArrived()) return;  // AwaitMails limits the wait
    else if (hadRows) table->Refresh(mails_.size());
    else table->Show<EmailCell>(mails_.size(), [this](EmailCell& row, int index) { row.Show(mails_[index]); });
  }

  std::vector<Email> mails_;  // the mails that the rows show
};
DEFINE(EmailPopup)

}  // namespace play

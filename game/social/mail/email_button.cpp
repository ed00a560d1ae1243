#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "game/net/second_manager.h"
#include "game/social/mail/email.h"
#include "game/social/mail/email_manager.h"
#include "game/ui/kit/badge.h"
#include "game/ui/language.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/i_child.h"

namespace play {

/// The menu's mailbox. It requests the mails until they have arrived. A dot shows that a mail can be claimed. A tap
/// hides the dot until a list changes or the player comes back to the menu.
class EmailButton : public IChild {
 public:
  COMPONENT(EmailButton, tip)
  ACTIONS(EmailButton, OnClick)
  Ref<Badge> tip;

  void Created() override {
    EmailManager::Init();
    // Listens even while this button is inactive: the language can be changed in the pause of a run, too.
    Language::OnChanged->Add(this, &EmailButton::RequestAgain);
  }

  void Enabled() override {
    EmailManager::onChanged->Add(this, &EmailButton::Refresh);
    Refresh();
  }
  void Disabled() override { EmailManager::onChanged->Remove(this); }

  void Step() override {
    sinceRequest_ += clock.frameTime;
    if (sinceRequest_ < (EmailManager::emails().empty() ? 20 : 100) || !SecondManager::Instance().hasInited()) return;
    sinceRequest_ = 0;
    EmailManager::Request();
    EmailManager::MultiRequest();
  }

  void OnClick() {
    tip->Show(false);
    UIScreenController::Instance().PushPopup("EmailPopup");
  }

 private:
  /// The server has different mails for each language.
  void RequestAgain() {
    EmailManager::Init();
    sinceRequest_ = 100;
  }
  void Refresh() { tip->Show(EmailManager::Check()); }

  float sinceRequest_ = 100;  // seconds; the first request is sent as soon as the player is logged in
};
DEFINE(EmailButton)

}  // namespace play

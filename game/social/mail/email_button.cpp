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

/// The menu's letter box. It requests the mail until that has come, and shows a dot while some is unclaimed.
class EmailButton : public IChild {
 public:
  COMPONENT(EmailButton, tip)
  ACTIONS(EmailButton, OnClick)
  Ref<Badge> tip;

  void Created() override {
    EmailManager::Init();
    // Even while this button is switched off: the pause of a run leads to the settings, too.
    Language::OnChanged->Add(this, &EmailButton::AskAnew);
  }

  void Enabled() override {
    EmailManager::onChanged->Add(this, &EmailButton::Refresh);
    Refresh();
  }
  void Disabled() override { EmailManager::onChanged->Remove(this); }

  void Step() override {
    mTime_ += clock.frameTime;
    if (mTime_ < (EmailManager::emails().empty() ? 20 : 100) || !SecondManager::Instance().hasInited()) return;
    mTime_ = 0;
    EmailManager::Request();
    EmailManager::MultiRequest();
  }

  void OnClick() {
    tip->Show(false);
    UIScreenController::Instance().PushPopup("EmailPopup");
  }

 private:
  /// Each language has its own letters.
  void AskAnew() {
    EmailManager::Init();
    mTime_ = 100;
  }
  void Refresh() { tip->Show(EmailManager::Check()); }

  float mTime_ = 100;  // seconds since the last request; the first one is sent as soon as the player is logged in
};
DEFINE(EmailButton)

}  // namespace play

#include "engine/core/component.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/daily/daily_landing_help.h"
#include "game/ui/kit/badge.h"

namespace play {

/// The menu's button for the login calendar. It shows the day, and has a badge while the day's reward can be claimed.
class DailyLandingButton : public Component {
 public:
  COMPONENT(DailyLandingButton, text, news)
  Ref<Label> text;
  Ref<Badge> news;

  void Enabled() override { Start(Follow()); }

 private:
  /// Keeps the button up to date: the server's time, and with it a new day, may arrive at any moment.
  Routine Follow() {
    while (true) {
      const auto today = DailyLandingHelp::Today::OfPlayer();
      text->SetText(Format(Strings::Get(LanguageKey::DAILY_CHALLENGE_DAY), today.day));
      news->Show(today.claimable);
      co_await RealSeconds(0.25);
    }
  }
};
DEFINE(DailyLandingButton)

}  // namespace play

#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/season/weekdays/activity_helper.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Shows once a day what the day brings: "ActivityDailyPopup". Golden chests and trial boards begin only after the
/// player has first seen this popup.
class ActivityDailyPopup : public UIBaseScreen {
 public:
  COMPONENT(ActivityDailyPopup, activity)
  Ref<ActivityHelper> activity;

  void Show() override {
    UIBaseScreen::Show();
    PlayerInfo::HadShowActivityPopup.Set(1);
    activity->Show();
    SaveTogether();
  }

  void Hide() override {
    UIBaseScreen::Hide();
    activity->Hide();
  }
};
DEFINE(ActivityDailyPopup)

}  // namespace play

#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/season/weekdays/activity_helper.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Tells once a day what it brings: "ActivityDailyPopup". Golden chests and borrowed boards begin with its first
/// showing.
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

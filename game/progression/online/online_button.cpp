#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/progression/online/online_reward_manager.h"
#include "game/screens/menu/main/menu_tutorial.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/countdown.h"

namespace play {

/// The menu's button for the rewards for time online. It counts down to the next reward, and has a badge while one can
/// be claimed. When all are claimed, it is hidden until the next day.
class OnlineButton : public Component {
 public:
  COMPONENT(OnlineButton, tip, ready, countdown, tutorial)
  Ref<Badge> tip;
  Ref<Object> ready;  // the caption that replaces the countdown
  Ref<Label> countdown;
  Ref<MenuTutorial> tutorial;

  void Step() override {
    const OnlineRewardManager* rewards = OnlineRewardManager::Instance();
    if (!rewards) return;
    const std::optional<std::size_t> next = rewards->FirstUnclaimed();
    if (!next) return object().SetActive(false);
    const int waiting = rewards->PayedOut();
    tip->ShowCount(waiting);
    ready->SetActive(waiting > 0);
    countdown->object().SetActive(waiting == 0);
    if (waiting > 0) return tutorial->RefreshOnlineTutorail();
    countdown->SetText(
        TimeText(Duration::Seconds(rewards->zones[*next].deadline - rewards->OnlineTime()), TimeFormat::Minutes));
  }
};
DEFINE(OnlineButton)

}  // namespace play

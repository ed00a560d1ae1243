#include "engine/core/component.h"
#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/badge.h"

namespace play {

/// Shows the badge on the menu's wheel button while a free spin is available.
class LotteryHelper : public Component {
 public:
  COMPONENT(LotteryHelper, tip, interval)
  Ref<Badge> tip;
  int interval = 15;  // frames between two checks

  void Enabled() override { frame_ = interval; }
  void Step() override {
    if (++frame_ <= interval) return;
    frame_ = 0;
    tip->Show(PlayerInfo::Instance().CheckIfLotteryCanFree());
  }

 private:
  int frame_ = 0;
};
DEFINE(LotteryHelper)

}  // namespace play

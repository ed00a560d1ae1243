#include "engine/core/component.h"
#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/badge.h"

namespace play {

/// Lights the badge of the menu's wheel button while a free spin waits.
class LotteryHelper : public Component {
 public:
  COMPONENT(LotteryHelper, tip, interval)
  Ref<Badge> tip;
  int interval = 15;  // frames between two looks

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

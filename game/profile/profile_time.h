#pragma once

#include "game/profile/profile_value.h"
#include "game/profile/timers.h"

namespace play {

/// A time in the profile that can't be later than `maxTime`. Reading it corrects a time that was stored while the clock
/// was ahead.
class ProfileTime : public ProfileValue<DateTime> {
 public:
  ProfileTime(ProfileValues& owner, PlayerInfoKey key, DateTime (*makeDefault)(), MarkDirty markDirty,
              MaxTime maxTime = MaxTimes::Now)
      : ProfileValue(owner, key, makeDefault, markDirty), maxTime_(maxTime) {}

  DateTime operator()() {
    if (const DateTime latest = maxTime_(); ProfileValue::operator()() > latest) raw() = latest;
    return ProfileValue::operator()();
  }

 private:
  MaxTime maxTime_;
};

}  // namespace play

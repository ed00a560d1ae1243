#pragma once

#include "game/profile/profile_value.h"
#include "game/profile/timers.h"

namespace play {

/// A time in the profile that can't be later than `latest`. Reading it corrects a time that was stored while the clock
/// was ahead.
class ProfileTime : public ProfileValue<DateTime> {
 public:
  ProfileTime(ProfileValues& owner, PlayerInfoKey key, DateTime (*start)(), MarkDirty markDirty,
              Latest latest = LatestMoment::Now)
      : ProfileValue(owner, key, start, markDirty), latest_(latest) {}

  DateTime operator()() {
    if (const DateTime latest = latest_(); ProfileValue::operator()() > latest) raw() = latest;
    return ProfileValue::operator()();
  }

 private:
  Latest latest_;
};

}  // namespace play

#pragma once

#include "game/profile/kept.h"
#include "game/profile/timers.h"

namespace play {

/// A time in the profile that can't be later than `latest`. Reading it corrects a time that was stored while the clock
/// was ahead.
class KeptMoment : public Kept<DateTime> {
 public:
  KeptMoment(KeptValues& owner, PlayerInfoKey key, DateTime (*start)(), Marks marks, Latest latest = LatestMoment::Now)
      : Kept(owner, key, start, marks), latest_(latest) {}

  DateTime operator()() {
    if (const DateTime latest = latest_(); Kept::operator()() > latest) quiet() = latest;
    return Kept::operator()();
  }

 private:
  Latest latest_;
};

}  // namespace play

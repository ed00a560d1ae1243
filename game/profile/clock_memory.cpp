#include "game/profile/clock_memory.h"

#include <optional>

#include "engine/core/clock.h"
#include "engine/device/preferences.h"
#include "game/profile/preference.h"

namespace play {

namespace {

constexpr Preference lastUtc{"ClockLastUtc", ""}, lastOfDevice{"ClockLastOfDevice", ""};

}  // namespace

void ClockMemory::Load() {
  clock.earliest = DateTime(2026, 1, 1);  // the game didn't exist before
  const std::optional<DateTime> utc = ParseDateTime(lastUtc()), device = ParseDateTime(lastOfDevice());
  if (utc && device) clock.ContinueFrom(*utc, *device);
  preferences->beforeSave.Add(+[] {  // at each pause, so that the time until the next start counts, too
    if (clock.deviceUtc() < clock.earliest) Save();
  });
}

void ClockMemory::Save() {
  lastUtc.Set(ToString(clock.utc()));
  lastOfDevice.Set(ToString(clock.deviceUtc()));
}

}  // namespace play

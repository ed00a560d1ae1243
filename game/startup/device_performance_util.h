#pragma once

#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(DevicePerformanceLevel, Low = 0, Mid, High)

/// How powerful the device is, judging by the maker of its graphics chip, its number of processors and its memory.
struct DevicePerformanceUtil {
  static DevicePerformanceLevel GetDevicePerformanceLevel();
};

}  // namespace play

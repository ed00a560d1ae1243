#pragma once

#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(DevicePerformanceLevel, Low = 0, Mid, High)

/// How strong the device is, by its processors and its memory.
struct DevicePerformanceUtil {
  static DevicePerformanceLevel GetDevicePerformanceLevel();
};

}  // namespace play

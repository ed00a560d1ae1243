#pragma once

#include <string>

#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(PerformanceLevel, Low = 0, Medium, High)
ENUMERATION(FormFactor, iPhone = 0, iPad, small, medium, large, iPhone5, iPhone6, iPhone6Plus)

/// How much effect the device gets.
struct DeviceInfo {
  static const DeviceInfo& Instance();  // as the device was at its first use

  DeviceInfo();
  PerformanceLevel performanceLevel = PerformanceLevel::High;
  std::string deviceModel;
  float dpi = 300;
  FormFactor formFactor = FormFactor::small;  // of every device so far
};

}  // namespace play

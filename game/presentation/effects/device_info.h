#pragma once

#include <string>

#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(PerformanceLevel, Low = 0, Medium, High)
ENUMERATION(FormFactor, iPhone = 0, iPad, small, medium, large, iPhone5, iPhone6, iPhone6Plus)

/// How powerful the device is. Weak devices get fewer effects.
struct DeviceInfo {
  static const DeviceInfo& Instance();  // made at the first call

  DeviceInfo();
  PerformanceLevel performanceLevel = PerformanceLevel::High;
  std::string deviceModel;
  float dpi = 300;
  FormFactor formFactor = FormFactor::small;  // nothing sets another value
};

}  // namespace play

#include "game/startup/device_performance_util.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/facts.h"

namespace play {

DevicePerformanceLevel DevicePerformanceUtil::GetDevicePerformanceLevel() {
  using enum DevicePerformanceLevel;
  constexpr int weakGraphicsMaker = 0x8086;
  if (facts->graphicsVendor == weakGraphicsMaker) return Low;
  LogInfo(Format("CPU核心数:{0}", facts->processorCount));
  if (facts->processorCount < 5) return Low;

  LogInfo(Format("显存:{0}", facts->graphicsMemory));  // megabytes, both
  LogInfo(Format("内存:{0}", facts->memory));
  if (facts->graphicsMemory < 2000 || facts->memory < 4000) return Low;
  return facts->graphicsMemory >= 6000 && facts->memory >= 8000 ? High : Mid;
}

}  // namespace play

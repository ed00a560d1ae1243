/*
 * Rates the device by ruling out weak hardware first: one graphics maker, fewer than five
 * processors or too little memory each mean Low.
 */
#include "game/startup/device_performance_util.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/system_info.h"

namespace play {

DevicePerformanceLevel DevicePerformanceUtil::GetDevicePerformanceLevel() {
  using enum DevicePerformanceLevel;
  constexpr int weakGraphicsMaker = 0x8086;
  if (systemInfo->graphicsVendor == weakGraphicsMaker) return Low;
  LogInfo(Format("CPU核心数:{0}", systemInfo->processorCount));
  if (systemInfo->processorCount < 5) return Low;

  LogInfo(Format("显存:{0}", systemInfo->graphicsMemory));  // megabytes, both
  LogInfo(Format("内存:{0}", systemInfo->memory));
  if (systemInfo->graphicsMemory < 2000 || systemInfo->memory < 4000) return Low;
  // High needs both amounts: 8000 of graphics memory with 6000 of main memory is still Mid.
  return systemInfo->graphicsMemory >= 6000 && systemInfo->memory >= 8000 ? High : Mid;
}

}  // namespace play

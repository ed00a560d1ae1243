#include "game/presentation/effects/device_info.h"

#include "engine/core/global.h"
#include "engine/core/text.h"
#include "engine/device/system_info.h"

namespace play {

namespace {

/// The number after "rev" in the name of a processor, such as 4 in "ARMv7 Processor rev 4 (v7l)". 0 if there is none.
int Revision(const std::string& processor) {
  const std::size_t at = processor.find("rev");
  if (at == std::string::npos) return 0;
  const std::string after = Trim(std::string_view(processor).substr(at + 3));
  const std::size_t end = after.find(' ');
  return end == std::string::npos ? 0 : ParseInt(after.substr(0, end)).value_or(0);
}

bool IsWeak(const SystemInfo& device) {
  if (device.processorCount > 3) return false;
  return device.processorCount < 2 || Revision(device.processor) < 6 || device.memory < 512 ||
         device.graphicsMemory < 250;
}

}  // namespace

const DeviceInfo& DeviceInfo::Instance() {
  static Global<DeviceInfo> info;
  return *info;
}

DeviceInfo::DeviceInfo() : deviceModel(systemInfo->model) {
  if (IsWeak(*systemInfo)) performanceLevel = PerformanceLevel::Low;
  if (systemInfo->density > 0) dpi = systemInfo->density;
}

}  // namespace play

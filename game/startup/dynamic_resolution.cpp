/*
 * Remembers the window's size at the start and, on a device rated Low, takes one step down at
 * once; further steps are left to callers of DownResolution.
 */
#include "game/startup/dynamic_resolution.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "game/startup/device_performance_util.h"

namespace play {

DEFINE(DynamicResolution)

namespace {

constexpr float scales[] = {0.75f, 0.5f};

}  // namespace

void DynamicResolution::Started() {
  screen_ = window->size();
  LogInfo(Format("屏幕分辨率为：{0}x{1}", screen_.x, screen_.y));
  if (DevicePerformanceUtil::GetDevicePerformanceLevel() == DevicePerformanceLevel::Low) DownResolution();
}

void DynamicResolution::DownResolution() {
  const auto step = static_cast<std::size_t>(downLevel_++);
  if (step >= std::size(scales)) return;
  // Each scale applies to the size from the start, not to the last step: 1080x1920 becomes
  // 810x1440, then 540x960.
  const glm::vec2 size = glm::vec2(screen_) * scales[step];
  window->SetDrawingSize({RoundHalfEven(size.x), RoundHalfEven(size.y)});
  LogInfo("下降分辨率");
  LogInfo(Format("当前屏幕分辨率为：{0}x{1}", window->size().x, window->size().y));
}

}  // namespace play

#include "engine/device/pace.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

namespace play {

namespace {

double MachineSeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

double Pace::Wait() {
  double now = MachineSeconds();
  if (last_ == 0) last_ = due_ = now;
  if (speed <= 0) {
    last_ = now;
    return 1.0 / framesPerSecond;
  }
  // A little more than asked for, so that a display of the same rate sets the pace and none of its pictures is missed.
  const bool asLived = speed == 1;
  const double period = 1 / (framesPerSecond * speed * (asLived ? 1.005 : 1));
  due_ = std::max(due_ + period, now - period);
  if (due_ > now) {
    std::this_thread::sleep_for(std::chrono::duration<double>(due_ - now));
    now = MachineSeconds();
  }
  const double passed = now - last_;
  last_ = now;
  return asLived ? passed : 1.0 / framesPerSecond;
}

DateTime SystemUtc() {
  using namespace std::chrono;
  const auto sinceEpoch = system_clock::now().time_since_epoch();
  return DateTime::FromUnixSeconds(0) +
         Span{duration_cast<duration<std::int64_t, std::ratio<1, Span::ticksPerSecond>>>(sinceEpoch).count()};
}

Span SystemZone() {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return Span::Seconds(static_cast<double>(local.tm_gmtoff));
}

}  // namespace play

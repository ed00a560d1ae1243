#include "engine/device/frame_pacer.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/device/application.h"

namespace play {

namespace {

/// Unlike std::chrono's steady clock, this also counts while the machine sleeps. So a wait in real time may be over
/// when the player opens the laptop again.
double MachineSeconds() {
  std::timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

}  // namespace

double FramePacer::Wait() {
  double now = MachineSeconds();
  if (last_ == 0) last_ = due_ = now;
  if (speed <= 0) {
    last_ = now;
    return 1.0 / framesPerSecond;
  }
  // Slightly more frames than asked for: then a display with the same rate sets the pace, and shows a new frame each
  // time.
  const bool inRealTime = speed == 1;
  const double period = 1 / (framesPerSecond * speed * (inRealTime ? 1.005 : 1));
  due_ = std::max(due_ + period, now - period);
  if (due_ > now) {
    std::this_thread::sleep_for(std::chrono::duration<double>(due_ - now));
    now = MachineSeconds();
  }
  const double elapsed = now - last_;
  last_ = now;
  return inRealTime ? elapsed : 1.0 / framesPerSecond;
}

DateTime SystemUtc() {
  using namespace std::chrono;
  const auto sinceEpoch = system_clock::now().time_since_epoch();
  return DateTime::FromUnixSeconds(0) +
         Duration{duration_cast<duration<std::int64_t, std::ratio<1, Duration::ticksPerSecond>>>(sinceEpoch).count()};
}

Duration SystemZone() {
  tzset();  // the time zone may have changed since the last call
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return Duration::Seconds(static_cast<double>(local.tm_gmtoff));
}

void FollowSystemClock() {
  frame->begin.Add(+[] { clock.SetUtc(SystemUtc()); });
  application->focusChanged.Add(+[](bool focus) {
    if (focus) clock.zone = SystemZone();
  });
}

}  // namespace play

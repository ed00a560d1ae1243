/*
 * Switches a button's news dot on or off and makes it nod while lit. If `news` lists any kinds,
 * Created registers them with the observer and sets the first state; otherwise the dot waits for
 * Show or ShowCount.
 */
#include "game/ui/kit/badge.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/progression/notification.h"

namespace play {

DEFINE(Badge)

void Badge::Created() {
  if (news.empty()) return;
  int bits = 0;
  // Each kind sets the bit of its enum value, so the kinds 0 and 3 give 9. The values must stay
  // below 32 to fit the int.
  for (const NotificationType kind : news) bits |= 1 << static_cast<int>(kind);
  notification->ids = {bits};
  NotificationsObserver::RegisterNotification(*notification);
  Show(std::ranges::any_of(news, NotificationsObserver::GetValueByNotificationType));
}

bool Badge::IsLitOn(const Object& button) {
  const Badge* badge = button.GetBelow<Badge>();
  return badge && badge->dot->active();
}

void Badge::Show(bool lit) {
  dot->SetActive(lit);
  text->SetText("!");
}

void Badge::ShowCount(int count) {
  constexpr int max = 99;
  dot->SetActive(count > 0);
  text->SetText(count > max ? ToString(max) + "+" : ToString(count));
}

/// Uses the clock, so that all badges on a screen nod together.
void Badge::LateStep() {
  if (!dot->active()) return;
  constexpr double period = 3, seconds = 0.4, degrees = 14;
  // The first 0.4 of every 3 seconds hold one full sine wave: at 0.1 s, progress is 0.25 and the
  // angle 14 degrees.
  const double progress = std::fmod(clock.realTime, period) / seconds;
  const double angle = progress < 1 ? degrees * std::sin(progress * 2 * std::numbers::pi) : 0;
  // Writes one last 0 to straighten the dot, then leaves it alone until the next nod.
  if (angle != 0 || dot->localRotation().z != 0) dot->SetLocalAngles({0, 0, static_cast<float>(angle)});
}

}  // namespace play

/*
 * Keeps one flag for each kind of news and sends the flags, packed into a bit mask, to the
 * registered badges. A notify call first stores the flag, either computed by HasNews or handed in,
 * and then updates the dots of that kind. GetValueByNotificationType reads the stored flag and
 * doesn't check again.
 */
#include "game/progression/notifications_observer.h"

#include <array>
#include <vector>

#include "engine/core/global.h"
#include "game/profile/player_info.h"
#include "game/progression/notification.h"

namespace play {

namespace {

// None is the last enumerator, so its value, 4, is the number of real kinds.
constexpr int kindCount = static_cast<int>(NotificationType::None);

struct State {
  std::array<bool, kindCount> news{};
  std::vector<Ref<Notification>> badges;
};
Global<State> state;

// Guards the index into the array: None and numbers outside the range must not reach News.
bool IsKind(NotificationType type) { return static_cast<int>(type) >= 0 && static_cast<int>(type) < kindCount; }
bool& News(NotificationType type) { return state->news[static_cast<std::size_t>(type)]; }

bool HasNews(NotificationType type) {
  switch (type) {
    case NotificationType::AchiementFinished: return PlayerInfo::Instance().GetAllAchievementAward();
    case NotificationType::CharacterCanUnlock: return NotificationsObserver::FirstUnlockCharType() == 1;
    case NotificationType::TopRunUp: return NotificationsObserver::IsHighScore() == 1;
    // A refresh of such a kind stores the flag's own value again, so it keeps what was last set.
    default: return News(type);  // known only to the code that sets it
  }
}

/// Updates the dots that show any of the kinds in `changed`, which has a bit for each kind.
void UpdateBadges(int changed) {
  // Kind k becomes bit k: if only TopRunUp (2) and CharacterCanUnlock (3) have news, the mask is 4
  // + 8 = 12.
  int news = 0;
  for (int kind = 0; kind < kindCount; ++kind) news |= state->news[static_cast<std::size_t>(kind)] ? 1 << kind : 0;
  for (const Ref<Notification>& badge : state->badges)
    if (badge) badge->Show(news, changed);
}

}  // namespace

// Registering doesn't update the badge; its dots stay as they are until the next notify call.
void NotificationsObserver::RegisterNotification(Notification& badge) { state->badges.emplace_back(&badge); }

// Refreshes all flags first, so that each badge is updated once, from a complete mask.
void NotificationsObserver::NotifyNotificationDataChange() {
  for (int kind = 0; kind < kindCount; ++kind) RefreshNotificationData(static_cast<NotificationType>(kind));
  constexpr int all = -1;
  UpdateBadges(all);
}

void NotificationsObserver::NotifyNotificationDataChange(NotificationType type) {
  RefreshNotificationData(type);
  RefreshNotificationListShow(type);
}

void NotificationsObserver::NotifyNotificationDataChange(NotificationType type, bool value) {
  // For a kind that HasNews can compute, this value lasts only until the next refresh.
  if (IsKind(type)) News(type) = value;
  RefreshNotificationListShow(type);
}

void NotificationsObserver::RefreshNotificationData(NotificationType type) {
  if (IsKind(type)) News(type) = HasNews(type);
}

void NotificationsObserver::RefreshNotificationListShow(NotificationType type) {
  if (IsKind(type)) UpdateBadges(1 << static_cast<int>(type));
}

bool NotificationsObserver::GetValueByNotificationType(NotificationType type) { return IsKind(type) && News(type); }

}  // namespace play

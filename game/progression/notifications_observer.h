#pragma once

#include "engine/core/enumeration.h"
#include "game/profile/remembered.h"

namespace play {

class Notification;

/// What a badge can tell of.
ENUMERATION(NotificationType,
  AchiementFinished = 0,               // a tier waits to be claimed
  DialyLandingReward, TopRunUp,        // a new high score that the rank screen hasn't shown
  CharacterCanUnlock,                  // a level-up made a character available
  None)

/// Whether there is news of each kind, and the badges that show it. News is looked for when somebody says that there
/// may be some, never by itself.
struct NotificationsObserver {
  static void RegisterNotification(Notification& badge);  // for good

  static void NotifyNotificationDataChange();  // of every kind
  static void NotifyNotificationDataChange(NotificationType type);
  static void NotifyNotificationDataChange(NotificationType type, bool value);

  // The two halves of it
  static void RefreshNotificationData(NotificationType type);
  static void RefreshNotificationListShow(NotificationType type);

  static bool GetValueByNotificationType(NotificationType type);

  static constexpr Remembered FirstUnlockCharType{"FirstUnlockCharType"};  // 1: the character screen has news
  static constexpr Remembered IsHighScore{"IsHighScore"};  // 1: a new best score that the ranking has not shown
};

}  // namespace play

#pragma once

#include "engine/core/enumeration.h"
#include "game/profile/preference.h"

namespace play {

class Notification;

/// The kinds of news that a badge can show.
ENUMERATION(NotificationType,
  AchiementFinished = 0,               // an achievement can be claimed
  DialyLandingReward,                  // nothing in the game reports this kind
  TopRunUp,                            // a new high score that the rank screen hasn't shown
  CharacterCanUnlock,                  // a level-up made a character available
  None)

/// Knows which kinds of news there are, and updates the badges that show them. It never checks on its own: code that
/// may have caused news has to call NotifyNotificationDataChange.
struct NotificationsObserver {
  static void RegisterNotification(Notification& badge);  // until the badge is destroyed

  static void NotifyNotificationDataChange();  // checks all kinds
  static void NotifyNotificationDataChange(NotificationType type);
  static void NotifyNotificationDataChange(NotificationType type, bool value);

  // The two steps of NotifyNotificationDataChange: to check for news, and to update the badges
  static void RefreshNotificationData(NotificationType type);
  static void RefreshNotificationListShow(NotificationType type);

  static bool GetValueByNotificationType(NotificationType type);

  static constexpr Preference FirstUnlockCharType{"FirstUnlockCharType"};  // 1: the character screen has news
  static constexpr Preference IsHighScore{"IsHighScore"};  // 1: there is a new best score that the ranking hasn't shown
};

}  // namespace play

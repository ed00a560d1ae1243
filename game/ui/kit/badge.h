#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/progression/notifications_observer.h"

namespace play {

class Label;

/// Tells of news on a button, as a dot or a count: kit/Badge. It is dark until code or its `news` light it.
class Badge : public Component {
 public:
  COMPONENT(Badge, news, dot, text, notification)
  std::vector<NotificationType> news;  // it is lit while NotificationsObserver has any of these kinds
  Ref<Object> dot;
  Ref<Label> text;
  Ref<Notification> notification;

  static bool IsLitOn(const Object& button);  // which may have none, or be switched off

  void Show(bool lit);
  void ShowCount(int count);  // dark at 0

  void Created() override;
  void LateStep() override;  // nods
};

}  // namespace play

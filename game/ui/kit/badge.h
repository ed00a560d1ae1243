#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/progression/notifications_observer.h"

namespace play {

class Label;

/// A dot that marks news on a button, with a "!" or a count (template kit/Badge). It is hidden until code
/// or its `news` switch it on.
class Badge : public Component {
 public:
  COMPONENT(Badge, news, dot, text, notification)
  std::vector<NotificationType> news;  // the badge is lit while there is news of any of these kinds
  Ref<Object> dot;
  Ref<Label> text;
  Ref<Notification> notification;  // keeps the dot up to date with `news`

  static bool IsLitOn(const Object& button);  // false if the button has no badge, or is inactive

  void Show(bool lit);
  void ShowCount(int count);  // hidden at 0

  void Created() override;
  void LateStep() override;  // makes the dot nod every few seconds
};

}  // namespace play

#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

/// A badge on a menu button: dots, each of which is lit by some kinds of news.
class Notification : public Component {
 public:
  COMPONENT(Notification, dots, ids)
  std::vector<Ref<Object>> dots;
  std::vector<int> ids;  // of each dot: bit k stands for NotificationType k

  /// `news` has the bits of the kinds that there is news of. Only dots with one of the kinds `changed` are touched; -1:
  /// all.
  void Show(int news, int changed);
};

}  // namespace play

#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

/// A badge on a menu button. It has dots, each of which shows that there is news of certain kinds.
class Notification : public Component {
 public:
  COMPONENT(Notification, dots, ids)
  std::vector<Ref<Object>> dots;
  std::vector<int> ids;  // for each dot, the kinds of news that it shows: bit k stands for NotificationType k

  /// `news`: the bits of the kinds that have news. Only dots that show a kind in `changed` are updated; -1: all dots.
  void Show(int news, int changed);
};

}  // namespace play

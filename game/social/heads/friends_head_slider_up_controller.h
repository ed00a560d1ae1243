#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/ordered_map.h"
#include "game/profile/profile_value.h"

namespace play {

class Portrait;

/// One head in a FriendsHeadSliderUpController.
class FriendHeadItem : public Component {
 public:
  COMPONENT(FriendHeadItem, Head)
  Ref<Portrait> Head;

  void changeItem(std::string_view headid, int y);
};

/// A column with the portraits of ten made-up players (template ranks/HeadColumn). The popups of challenges show it
/// next to the player's progress. Every second time that it is shown, about half of the heads climb.
///   column->Show(shows, PlayerInfo::Instance().crazyFriendItems);  // keep `shows` for the next time
class FriendsHeadSliderUpController : public Component {
 public:
  COMPONENT(FriendsHeadSliderUpController, pattern, minYvalue, maxYvalue)
  Ref<FriendHeadItem> pattern;
  float minYvalue = 0, maxYvalue = 0;

  using Heights = ProfileValue<OrderedMap<std::string, int>>;  // the key is the head's index and avatar: "3_17"

  void Show(int& clicknum, Heights& heights);  // `clicknum` counts how often the column was shown; 0 makes a new one
  void initNewFriendHeadItems(int& clicknum, Heights& heights);  // does nothing if there already are heads
  void freshFriendHeadItems(int& clicknum, Heights& heights);
  void clearFriendHeadItems(Heights& heights);

 private:
  void PlaceHeads(const Heights& heights);

  std::vector<Ref<FriendHeadItem>> friendHeadItems;
};

}  // namespace play

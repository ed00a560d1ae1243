#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/ordered_map.h"
#include "game/profile/kept.h"

namespace play {

class Portrait;

/// One head of such a column.
class FriendHeadItem : public Component {
 public:
  COMPONENT(FriendHeadItem, Head)
  Ref<Portrait> Head;

  void changeItem(std::string_view headid, int y);
};

/// A column of ten made-up players who climb beside the player in the popups of challenges: ranks/HeadColumn. Half of
/// them move up each second time that it is shown.
///   column->Show(shows, PlayerInfo::Instance().crazyFriendItems);  // and keep `shows`
class FriendsHeadSliderUpController : public Component {
 public:
  COMPONENT(FriendsHeadSliderUpController, pattern, minYvalue, maxYvalue)
  Ref<FriendHeadItem> pattern;
  float minYvalue = 0, maxYvalue = 0;

  using Heights = Kept<OrderedMap<std::string, int>>;  // by the head's index and avatar: "3_17"

  void Show(int& clicknum, Heights& heights);  // `clicknum` counts the popup's shows; 0 asks for a new column
  void initNewFriendHeadItems(int& clicknum, Heights& heights);  // only while there are none
  void freshFriendHeadItems(int& clicknum, Heights& heights);
  void clearFriendHeadItems(Heights& heights);

 private:
  void PlaceHeads(const Heights& heights);

  std::vector<Ref<FriendHeadItem>> friendHeadItems;
};

}  // namespace play

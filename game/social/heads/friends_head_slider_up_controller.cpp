/*
 * Places a column of heads that climb as the caller's click count grows. The heights live in the
 * caller's map, whose keys hold an index and a head id, and the head objects are only a picture of
 * it. Show starts anew at a count of 0 and otherwise refreshes; both ways end in PlaceHeads, which
 * spreads the heads and saves.
 */
#include "game/social/heads/friends_head_slider_up_controller.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/widgets/widget.h"
#include "game/data/name_tools.h"
#include "game/profile/player_info.h"
#include "game/social/lists/portrait.h"

namespace play {

DEFINE(FriendHeadItem)
DEFINE(FriendsHeadSliderUpController)

void FriendHeadItem::changeItem(std::string_view headid, int y) {
  Head->Show(headid);
  object().SetLocalPosition({object().localPosition().x, y, object().localPosition().z});
}

void FriendsHeadSliderUpController::Show(int& clicknum, Heights& heights) {
  if (clicknum != 0) return freshFriendHeadItems(clicknum, heights);
  clearFriendHeadItems(heights);
  initNewFriendHeadItems(clicknum, heights);
}

void FriendsHeadSliderUpController::initNewFriendHeadItems(int& clicknum, Heights& heights) {
  constexpr int headCount = 10;
  if (!heights().empty()) return;
  for (int i = 0; i < headCount; ++i) {
    // Heads start in the lower half, to leave room to climb: in a range from 0 to 400, between 0
    // and 200.
    const int height = Truncate(random.From(minYvalue).UpTo(minYvalue + std::abs(maxYvalue - minYvalue) / 2));
    // The index keeps the keys apart when two heads draw the same id.
    heights.raw()[Format("{0}_{1}", i, NameTools::GetHeadIDRandom())] = height;
  }
  clicknum = 1;
  PlaceHeads(heights);
}

void FriendsHeadSliderUpController::freshFriendHeadItems(int& clicknum, Heights& heights) {
  // Heads climb on every second refresh: the count is 1 after the start, so the first refresh only
  // places them and the second, at 2, moves about half of them. A new height lies between the old
  // one and the top.
  if (clicknum++ % 2 == 0)
    for (auto& [key, height] : heights.raw())
      if (random.Below(2) == 1) height = Truncate(random.From(static_cast<float>(height)).UpTo(maxYvalue));
  PlaceHeads(heights);
}

void FriendsHeadSliderUpController::clearFriendHeadItems(Heights& heights) {
  heights.raw().clear();
  for (const Ref<FriendHeadItem>& head : std::exchange(friendHeadItems, {})) Destroy(&head->object());
  PlayerInfo::Instance().SaveIfImmediatelyDirty();
}

/// Puts each head at the height that it has climbed to, without overlaps. The heights are stretched to the column,
/// which is longer on a tall screen.
void FriendsHeadSliderUpController::PlaceHeads(const Heights& heights) {
  constexpr float margin = 20;
  const float stretch = (static_cast<float>(Get<Widget>()->height()) - 2 * margin) / (maxYvalue - minYvalue);
  const int pitch = Truncate(pattern->Get<Widget>()->height() * pattern->object().localScale().y) + 2;
  std::vector<std::pair<int, std::string>> heads;
  for (const auto& [key, height] : heights())
    heads.emplace_back(Truncate(static_cast<float>(height) * stretch), key.substr(key.find('_') + 1));
  std::ranges::sort(heads);
  // Sorted from the bottom, a head too close to the one below is pushed up by the pitch, which may
  // lift it over the top.
  for (std::size_t i = 1; i < heads.size(); ++i) heads[i].first = std::max(heads[i].first, heads[i - 1].first + pitch);
  int highest = Truncate(maxYvalue * stretch);
  // The way back down corrects that. With a pitch of 50 and a top of 400, heads at 380 and 390
  // become 380 and 430, then 350 and 400.
  for (auto& [height, avatar] : heads | std::views::reverse) {
    height = std::min(height, highest);
    highest = height - pitch;
  }
  for (std::size_t i = 0; i < heads.size(); ++i) {
    // Copies are made only when there are too few; later calls move the same ones.
    if (i == friendHeadItems.size()) friendHeadItems.emplace_back(&Copy(*pattern, &object()));
    FriendHeadItem& head = *friendHeadItems[i];
    head.object().SetActive(true);
    head.changeItem(heads[i].second, heads[i].first);
  }
  PlayerInfo::Instance().SaveIfImmediatelyDirty();
}

}  // namespace play

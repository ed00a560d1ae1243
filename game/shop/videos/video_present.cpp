/*
 * Chooses a present by weight, counts the videos watched for it and gives it when the count is
 * complete. The chosen index and the count are preferences stored under the present's name.
 * PickItem starts both anew, and OnVideoWatched adds to the count.
 */
#include "game/shop/videos/video_present.h"

#include <algorithm>

#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/weighted.h"

namespace play {

namespace {

constexpr Preference itemIndex{"{0}VideoItemIndex"};
constexpr Preference videosWatched{"{0}VideoItemWatchTime"};

bool IsUseful(const VideoPresent::Item& item) { return item.weight > 0 && IsOfUse(item.rewardType); }

}  // namespace

bool VideoPresent::IsOffered() const { return std::ranges::any_of(items, IsUseful); }

void VideoPresent::PickItem() const {
  if (!IsOffered()) return;
  // PickWeighted's result points into `items`, so its distance from the start is the index: 2 for
  // the third item.
  itemIndex.For(name).Set(static_cast<int>(PickWeighted(items, IsUseful) - items.data()));
  videosWatched.For(name).Set(0);
}

const VideoPresent::Item& VideoPresent::item() const {
  const int index = itemIndex.For(name)();
  return items.at(index >= 0 && index < std::ssize(items) ? index : 0);  // an update may have shortened the list
}

int VideoPresent::watched() const { return videosWatched.For(name)(); }

void VideoPresent::OnVideoWatched() const {
  // Without this, each further video would give the present again.
  if (completed()) return;
  videosWatched.For(name).Add(1);
  SaveTogether();
  if (!completed()) return;
  PlayerInfo& player = PlayerInfo::Instance();
  const bool isOfToday = !player.newDayVideoShop();  // otherwise the next day's presents are due
  // Stops at 0. If a new day is due, its count is left alone, but the present is still given.
  if (isOfToday) player.watchFreeVideoTime.Set(std::max(player.watchFreeVideoTime() - 1, 0));
  FreeRewardManager::SetRewardType(item().rewardType, "videoShop", "", item().amount);
}

}  // namespace play

#pragma once

#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/core/ordered_map.h"
#include "game/net/reply.h"
#include "game/profile/remembered_list.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/lists/season_prize.h"

namespace play {

/// The season's contest for the highest sum of scores. Runs count in its activity phase; a reward phase follows, and
/// the place is paid in the next season. It goes by the server's time, and its list comes from the server.
struct ScoringChallengeData {
  /// What the places from `max`, the best, to `min` get.
  struct RankReward2 {
    int max = 0, min = 0;
    OrderedMap<int, int> rewardcells;  // amounts by the server's type of goods
    std::string name;

    std::vector<FreeRewardManager::Award> Awards() const;  // goods of an unknown type are of the kind before them
  };

  // ---- the season
  static constexpr Remembered current_season{"current_season_SC"};  // its start in Unix seconds; 0: none is known
  static constexpr Remembered last_season{"last_season_SC", -1};
  static constexpr Remembered activityTimeAC{"activityTimeAC", -1};         // seconds for which scores count
  static constexpr Remembered RewardTimeMultiple{"RewardTimeMultiple", 2};  // a season lasts so many activity phases
  static constexpr Remembered HasReward{"HasReward_SC", -1};  // For(season): 2 running, 1 unsettled, 0 settled
  static constexpr RememberedList<SeasonPrize> prizes{"ScoringPrizes"};  // that wait to be claimed, the oldest first

  static constexpr int firstLevel = 6;
  enum class Status { Hidden, Open, Reward, Running };
  static Status getCurStatus();        // also asks the server for its time: not for every frame
  static Status KnownStatus();         // by the server's last answer
  static bool PrizeWaits();            // and can be collected now; some places have only their result shown
  static bool HasNews();               // the same, but it also asks like getCurStatus
  static bool IsOver();                // the reward phase too
  static bool RewardIsUnsettled();     // the list has no prize of last season for the player, and he hasn't looked yet
  static std::int64_t ActivityLeft();  // seconds, by the server's last answer
  static std::string GetRemainTime();  // of the activity phase: "2d3h", "0h1m"; "-" after it
  static std::string TimeToPrizes();   // which come with the next season, in the same form

  // ---- the list
  static inline Global<std::vector<HornorRankInfo>> toprun;
  static inline Global<std::vector<RankReward2>> topreward;
  static inline Global<int> listedSeason;         // that of the rows; a new one may begin with an empty list
  static inline Global<bool> GetServerData;       // a reply has been taken; no other is until this is cleared
  static inline Global<bool> pullDataInGameOver;  // the run was begun from the challenge's popup
  static inline Global<float> pullLastTime;       // real time of the last Pull
  static inline Global<int> left_seconds;         // of the activity phase, when the reply was taken …
  static inline Global<int> timestartime;         // … at this real time
  static inline Global<Event<>> OnList;           // a list has been taken

  static bool NeedPullData();
  static void Pull();      // asks for a list that replaces the one held
  static void GetScore();  // asks for the list
  static void PullGlobalListListener(ReplyStatus status, const Json& data);
  static void OrderTopRun();      // the best first, with the player's total as the device has it
  static void OrderRankReward();  // the best places first

  // ---- the player's runs
  static void AddRun(int score);  // of the cities, in the frame in which it ends
  static void TellTotal();        // the server, when the result opens; asks for the list if a run waits for it
  static bool HasUntold();        // a run that the server hasn't confirmed; the next list leads to that

  // ---- the player's row
  static int
  getMyRank();  // from 1; 0 when unknown. Without a list it is the last one known, and the list is asked for.
  // -1 when the list has no row of the player
  static int GetMyLastSeasonRank();
  static int GetMyLastSeasonScore();
};

}  // namespace play

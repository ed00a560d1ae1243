#pragma once

#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/core/ordered_map.h"
#include "game/net/reply.h"
#include "game/profile/preference_list.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/lists/season_prize.h"

namespace play {

/// The scoring challenge, a contest for the highest sum of scores. It has seasons of its own, which players know as
/// rounds: runs count in the activity phase, a reward phase follows, and the prizes are paid in the next season. The
/// list and the time come from the server.
struct ScoringChallengeData {
  /// The rewards for the ranks from `max`, the best one, to `min`.
  struct RankReward2 {
    int max = 0, min = 0;
    OrderedMap<int, int> rewardcells;  // the amounts, by the server's type of goods
    std::string name;

    std::vector<FreeRewardManager::Award> Awards() const;  // goods of an unknown type count as the kind before them
  };

  // ---- the season
  static constexpr Preference current_season{"current_season_SC"};  // its start in Unix seconds; 0: no season is known
  static constexpr Preference last_season{"last_season_SC", -1};
  static constexpr Preference activityTimeAC{"activityTimeAC", -1};         // how many seconds the activity phase lasts
  static constexpr Preference RewardTimeMultiple{"RewardTimeMultiple", 2};  // the season's length, in activity phases
  static constexpr Preference HasReward{"HasReward_SC", -1};  // For(season): 2 running, 1 prize unsettled, 0 settled
  static constexpr PreferenceList<SeasonPrize> prizes{"ScoringPrizes"};  // that wait to be claimed, the oldest first

  static constexpr int minLevel = 6;
  /// Open: no running season is known. Reward: the season is in its reward phase, or a result waits to be shown.
  enum class Status { Hidden, Open, Reward, Running };
  static Status getCurStatus();        // also asks the server for its time, so don't call it every frame
  static Status KnownStatus();         // by the server's last answer
  static bool PrizeWaits();            // a prize can be collected now; a result without a prize doesn't count
  static bool HasNews();               // the player should look at the challenge; also asks the server for its time
  static bool IsOver();                // the whole season is over, with its reward phase
  static bool RewardIsUnsettled();     // the list has no prize for last season, and the player hasn't looked yet
  static std::int64_t ActivityLeft();  // seconds until the activity phase ends, by the server's last answer
  static std::string GetRemainTime();  // until the activity phase ends: "2d3h", "0h1m"; "-" after it
  static std::string TimeToPrizes();   // the time until the next season, in the same form

  // ---- the list
  static inline Global<std::vector<HornorRankInfo>> toprun;
  static inline Global<std::vector<RankReward2>> topreward;
  static inline Global<int> listedSeason;         // the season of `toprun`; a new season may begin with an empty list
  static inline Global<bool> GetServerData;       // a reply was accepted; others are ignored until this is cleared
  static inline Global<bool> pullDataInGameOver;  // the run was started from the challenge's popup
  static inline Global<float> pullLastTime;       // real time of the last Pull
  static inline Global<int> left_seconds;         // seconds left of the activity phase when the reply came …
  static inline Global<int> timestartime;         // … at this real time
  static inline Global<Event<>> OnList;           // a reply with the list was accepted

  /// The list is a minute old, or the status is Reward. Also asks the server for its time.
  static bool NeedPullData();
  static void Pull();      // asks for a list, which replaces the current one
  static void GetScore();  // asks for a list, which is ignored if GetServerData is set
  static void PullGlobalListListener(ReplyStatus status, const Json& data);
  static void OrderTopRun();      // the best first; sets the player's row to the total on the device
  static void OrderRankReward();  // the best ranks first

  // ---- the player's runs
  static void AddRun(int score);  // for a run in the cities, in the frame in which it ends
  static void SendTotal();        // when the result opens: sends the total, or asks for the list if runs wait for it
  static bool HasUnsentScore();   // the server hasn't confirmed all runs; the next list makes the game send them again

  // ---- the player's row
  /// The player's rank, from 1; 0 if it is unknown. Without a list, returns the last known rank and asks for the
  /// list.
  static int getMyRank();
  // Both are -1 if the list has no row for the player
  static int GetMyLastSeasonRank();
  static int GetMyLastSeasonScore();
};

}  // namespace play

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "game/data/reward_type.h"
#include "game/net/reply.h"
#include "game/profile/preference_list.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/lists/season_prize.h"

namespace play {

enum class LanguageKey : int;

/// The honour ranking: the season's list and reward bands from the server, the player's best score of the season, and
/// the reward for last season. The list is requested after the first run, on each new day, and when its tab opens.
///
/// A band's honour level is its index plus 1: 1 Champion, 2 Diamond, 3 Gold, 4 Silver, 5 Bronze, 6 no medal. -1 stands
/// for no level.
class HornorScore : public Component {
 public:
  COMPONENT(HornorScore)
  static HornorScore& Instance();

  /// A band of scores, and its reward.
  struct RankReward {
    int min = 0, max = 0;
    int coinReward = 0, keyReward = 0;  // -1 for the currency that the band doesn't pay
    std::string name;
    RewardType type() const { return keyReward == -1 ? RewardType::coins : RewardType::keys; }
    int amount() const { return keyReward == -1 ? coinReward : keyReward; }
  };
  std::vector<HornorRankInfo> toprun;  // the season's list
  std::vector<RankReward> topreward;   // its bands, the champion's first

  static inline Global<bool> IsGameovered;   // a run has ended since the start
  static inline Global<bool> GetServerData;  // the list has arrived
  static inline Global<int> left_seconds;  // how many seconds the season had left when the list arrived; 0 before that
  static inline Global<int> timestartime;  // the real time when the list arrived, in whole seconds
  static constexpr Preference current_season{"current_season"};
  static constexpr Preference last_season{"last_season", -1};
  static constexpr Preference UpRankPersonCount{"UpRankPersonCount"};  // players overtaken in this season

  static LanguageKey GetRankHornorKey(int level);  // the level's name

  // ---- the list
  /// Requests the list. Calls `onAccepted` if the reply is accepted.
  void GetScore(std::function<void()> onAccepted = {});
  bool PullGlobalListListener(ReplyStatus status, const Json& data);  // returns false if the reply isn't accepted
  void OrderTopRun();  // puts the season's best score into the player's row, and sorts the list

  // ---- the player's row
  void SubmitScore(int score);   // call it with the score of each run
  static void SendBest();        // when a result opens: sends the unconfirmed best score, or requests the missing list
  static bool HasUnsentScore();  // the server hasn't confirmed a run; the next list makes the game send it again
  void SetMyRankScore(int score);
  static void OnValueChange();  // notifies ServerManager's listeners of a new score
  void FreshMyRank() { RefreshOwnRow(toprun); }
  int GetMeIndex() const;       // -1 if the list has no row for the player
  int GetDownMeIdxNum() const;  // the number of rows below the player's
  int GetCurHornorScore();
  std::string GetCurHornorHeadid();

  // ---- last season
  int GetLastSeasonHornor(int score) const;  // -1 for no medal; never the champion's level
  int LastSeasonHornorOf(const HornorRankInfo& row) const;
  int GetMyLastSeasonHornor();
  const RankReward* GetLastSeasonReward();                              // null if the player has earned none
  static constexpr PreferenceList<SeasonPrize> prizes{"HornorPrizes"};  // waiting to be claimed, the oldest first
  static bool IsHasHornorRankReward() { return !prizes.IsEmpty(); }
  static SeasonPrize SetHornorRankReward() { return prizes.TakeFirst(); }  // claims the oldest one

  void Step() override;  // requests the list automatically after the first run, until it has arrived

 private:
  bool HandleReply(const Json& data);
  bool ReadRows(const Json& rows);
  void ReadBands(const Json& bands);
  void SavePrize();
  void RaiseBest(int score);

  double nextRequestTime_ = 5;  // real time; for automatic requests only
  int requestCount_ = 0;
};

}  // namespace play

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "game/data/reward_type.h"
#include "game/net/reply.h"
#include "game/profile/remembered_list.h"
#include "game/social/honour/hornor_rank_info.h"
#include "game/social/lists/season_prize.h"

namespace play {

enum class LanguageKey : int;

/// The honour ranking: the season's list and reward bands from the server, the player's best of the season, and the
/// reward of the last one. The list is asked for after the first run, on each new day, and by the screen that shows it.
///
/// A band's honour level is its index plus 1: Champion, Diamond, Gold, Silver, Bronze, none. -1 is no level.
class HornorScore : public Component {
 public:
  COMPONENT(HornorScore)
  static HornorScore& Instance();

  struct RankReward {
    int min = 0, max = 0;               // season scores
    int coinReward = 0, keyReward = 0;  // -1 for the currency that it doesn't pay
    std::string name;
    RewardType type() const { return keyReward == -1 ? RewardType::coins : RewardType::keys; }
    int amount() const { return keyReward == -1 ? coinReward : keyReward; }
  };
  std::vector<HornorRankInfo> toprun;
  std::vector<RankReward> topreward;

  static inline Global<bool> IsGameovered;   // a run has ended since the start
  static inline Global<bool> GetServerData;  // the list has arrived
  static inline Global<int> left_seconds;    // that the season had left when the list arrived; 0 before
  static inline Global<int> timestartime;    // the real time then, in whole seconds
  static constexpr Remembered current_season{"current_season"};
  static constexpr Remembered last_season{"last_season", -1};
  static constexpr Remembered UpRankPersonCount{"UpRankPersonCount"};  // players overtaken in this season

  static LanguageKey GetRankHornorKey(int level);  // its name

  // ---- the list
  void GetScore(std::function<void()> taken = {});                    // asks for it, and calls back if a good one comes
  bool PullGlobalListListener(ReplyStatus status, const Json& data);  // false when it is no good
  void OrderTopRun();  // puts the season best into the player's row and sorts

  // ---- the player's row
  void SubmitScore(int score);  // of a run
  static void TellBest();   // at each result: what the server hasn't confirmed, or asks for the list that is missing
  static bool HasUntold();  // a run that the server hasn't confirmed; the next list leads to that
  void SetMyRankScore(int score);
  static void OnValueChange();  // tells ServerManager's listeners of a new score
  void FreshMyRank() { FreshOwnRow(toprun); }
  int GetMeIndex() const;       // -1 without one
  int GetDownMeIdxNum() const;  // rows below it
  int GetCurHornorScore();
  std::string GetCurHornorHeadid();

  // ---- last season
  int GetLastSeasonHornor(int score) const;  // never the champion's level, nor that of the last band
  int LastSeasonHornorOf(const HornorRankInfo& row) const;
  int GetMyLastSeasonHornor();
  const RankReward* GetLastSeasonReward();                              // null when none is earned
  static constexpr RememberedList<SeasonPrize> prizes{"HornorPrizes"};  // that wait to be claimed, the oldest first
  static bool IsHasHornorRankReward() { return !prizes.IsEmpty(); }
  static SeasonPrize SetHornorRankReward() { return prizes.TakeFirst(); }  // it is claimed

  void Step() override;  // the automatic pull; the list switches it off

 private:
  bool TakeReply(const Json& data);
  bool TakeRows(const Json& rows);
  void TakeBands(const Json& bands);
  void KeepPrize();
  void RaiseBest(int score);

  double MaxInterval = 5;  // the real time after which the next automatic pull is due
  int RequestTimes = 0;
};

}  // namespace play

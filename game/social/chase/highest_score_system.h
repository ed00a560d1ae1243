#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/net/reply.h"
#include "game/social/ranks/top_run.h"

namespace play {

struct HornorRankInfo;

/// The rivals that the player passes during a run, from the lowest up: made-up ones (content/ranks/Rivals.json) and,
/// once the season's list is known, its players among them. The rows that it hands out last until the next run begins.
class HighestScoreSystem : public Component {
 public:
  COMPONENT(HighestScoreSystem, topRuns_AI, minimumInterval)
  std::vector<TopRun> topRuns_AI;  // the best first
  int minimumInterval = 50;        // the least lead of a new target over the run's score
  static HighestScoreSystem& Instance();

  const TopRun* lastBeatenTopRun = nullptr;  // the best one passed in this run
  bool isDailyChallenge = false;
  bool isAI() const { return walk_ == Walk::MadeUp; }

  // ---- the chase of a run
  void GatherRivals();  // anew before each run, whose frames mustn't ask for memory
  const TopRun* InitNewTopRun();
  const TopRun* NextnewTopRun();                               // null when nobody is left
  const TopRun* NextTopRun() const { return At(rankId - 1); }  // the rival above the present target
  void End(int score);                                         // of a new best: passes all below it
  void AddFriendTopRun(const HornorRankInfo& friendInfo);      // at the end, unless the name is there

  // ---- the chase over the week's list of the world
  void Clear() { topRunList.clear(); }
  void Add(const std::string& userId);
  const TopRun* Init();
  const TopRun* Next();
  void PullListListener(ReplyStatus status, const Json& scores);  // by user id; asks for names and pictures
  static void Request() {}                                        // the login calls it

  void Created() override;

 private:
  enum class Walk { MadeUp, Season, Week };
  const TopRun* Begin(Walk walk, int index);
  const TopRun* At(int index) const;
  const TopRun* Advance();
  void AskForUsers(const std::string& userIds, const std::string& key, std::string TopRunInfo::* field);

  std::deque<TopRun> FriendTopRun;      // made-up rivals and the season's players, the best first
  std::vector<std::string> topRunList;  // user ids of the week's list
  Walk walk_ = Walk::MadeUp;
  int rankId = 0;  // index of the target
};

}  // namespace play

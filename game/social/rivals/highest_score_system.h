#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/net/reply.h"
#include "game/social/ranks/top_run.h"

namespace play {

struct HornorRankInfo;

/// The rivals that the player passes during a run, from the lowest score up. Some are made up
/// (content/ranks/Rivals.json). If the season's ranking is known and has at least three players, these join in. The
/// returned rows are valid until the next run begins.
class HighestScoreSystem : public Component {
 public:
  COMPONENT(HighestScoreSystem, topRuns_AI, minimumInterval)
  std::vector<TopRun> topRuns_AI;  // the made-up rivals, the best first
  int minimumInterval = 50;        // a new target is at least this many points above the run's score
  static HighestScoreSystem& Instance();

  const TopRun* lastBeatenTopRun = nullptr;  // the best rival that this run has passed
  bool isDailyChallenge = false;             // nothing sets it yet
  bool isAI() const { return rivalList_ == RivalList::MadeUp; }

  // ---- the rivals of a run
  void GatherRivals();            // call it before each run, because a frame of the run must not allocate memory
  const TopRun* InitNewTopRun();  // the first target of a run
  const TopRun* NextnewTopRun();  // the next target; null if nobody is left
  const TopRun* NextTopRun() const { return At(targetIndex_ - 1); }  // the rival above the current target
  void End(int score);  // for a new best score: also counts the rivals below `score` as passed
  void AddFriendTopRun(const HornorRankInfo& friendInfo);  // adds a row at the end, unless the name is already there

  // ---- the rivals from the week's list of the world; the game doesn't start it yet
  void Clear() { weekUserIds_.clear(); }
  void Add(const std::string& userId);
  const TopRun* Init();
  const TopRun* Next();
  /// Takes the scores by user id, and requests the names and pictures.
  void PullListListener(ReplyStatus status, const Json& scores);
  static void Request() {}  // called after the login; does nothing yet

  void Created() override;

 private:
  enum class RivalList { MadeUp, Season, Week };
  const TopRun* Begin(RivalList list, int index);
  const TopRun* At(int index) const;
  const TopRun* Advance();
  void RequestUserValues(const std::string& userIds, const std::string& key, std::string TopRunInfo::* field);

  std::deque<TopRun> rivals_;             // made-up rivals and the season's players, the best first
  std::vector<std::string> weekUserIds_;  // user ids of the week's list
  RivalList rivalList_ = RivalList::MadeUp;
  int targetIndex_ = 0;
};

}  // namespace play

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/social/lists/list_pull.h"
#include "game/social/lists/rank_table.h"
#include "game/social/ranks/top_run.h"

namespace play {

/// Puts the player's row into a list that is sorted best first and has room for `maxRows` rows. Returns the player's
/// rank. If the list is full and `best` is below its last score, returns nullopt and doesn't change the list.
std::optional<int> InsertOwnRow(std::vector<TopRun>& rows, const std::string& userId, int best, int maxRows);

/// The base class of the lists on the three tabs of "RankScreen". It waits for the server, and shows the rows.
class WeeklyList : public Component {
 public:
  COMPONENT(WeeklyList, table, NonetTip)
  Ref<RankTable> table;
  Ref<Object> NonetTip;  // shown instead of the rows if there are none

  void Show();  // does nothing if called again before Hide()
  void Hide() { isShown_ = false; }
  virtual void ShowEmptyHint();
  const TopRun* OwnRow() const;  // the player's row; null if the list has none

 protected:
  virtual void Load() = 0;                       // shows the known rows, or requests them
  virtual void ReadRows(const Json& users) = 0;  // `users`: the rows by user id
  virtual std::vector<RankTable::Line> Lines() const = 0;
  virtual void FillTitle(RankCell& /*cell*/, int /*index*/) {}
  virtual void ShowCopy() {}  // called when the server hasn't answered in time

  ResultCallback BeginPull();  // begins the wait, and returns the handler for the reply
  void HandleReply(ReplyStatus status, const Json& users);
  void FillTable();

  ListPull pull_;
  std::vector<TopRun> topRunList;
  bool isShown_ = false;

 private:
  bool arrived_ = false;  // the reply has arrived since the last BeginPull
};

/// The week's best players of the world, or the week's best VIPs. The list is requested once a day, and after a new
/// best score. Otherwise the device's copy is shown.
class WeeklyTopList : public WeeklyList {
 protected:
  struct Leaderboard;
  virtual const Leaderboard& leaderboard() const = 0;
  virtual void OnRowsRead() = 0;
  virtual bool IncludesPlayer() const { return true; }

  void Load() override;
  void ReadRows(const Json& users) override;
  void ShowCopy() override;
  virtual void HandleOwnRank(ReplyStatus status, const Json& users);

 private:
  void UpdateOwnRow();
  void SetOwnRank(int rank);
};

struct WeeklyTopList::Leaderboard {
  std::string rankKey;
  int maxRows;
  bool (*hasCopyOfToday)();
  void (*readCopy)(std::function<void(const std::string&)> onComplete);
  void (*storeOwnRank)(int rank);
  TopRun& (*sharedRow)(const std::string& userId);  // the row in ServerManager, created on first use
};

}  // namespace play

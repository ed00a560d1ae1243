#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/social/lists/list_pull.h"
#include "game/social/lists/rank_table.h"
#include "game/social/ranks/top_run.h"

namespace play {

/// Puts the player's row, by his best score, into a list of at most `places` rows that is sorted best first, and
/// returns his place. None, with the list unchanged, when the list is full and the score is below its last.
std::optional<int> PlaceOwnRow(std::vector<TopRun>& rows, const std::string& userId, int best, int places);

/// What the three tabs of "RankScreen" share: the wait for the server, and the rows on show.
class WeeklyList : public Component {
 public:
  COMPONENT(WeeklyList, table, NonetTip)
  Ref<RankTable> table;
  Ref<Object> NonetTip;  // in place of the rows when none can be had

  void Show();  // once, until Hide
  void Hide() { isShow = false; }
  virtual void TellIfEmpty();
  const TopRun* OwnRow() const;  // the player's; null when he isn't in the list

 protected:
  virtual void Load() = 0;                       // shows what is known, or pulls
  virtual void ReadRows(const Json& users) = 0;  // an object with a member at least
  virtual std::vector<RankTable::Line> Lines() const = 0;
  virtual void FillTitle(RankCell& /*cell*/, int /*index*/) {}
  virtual void TimedOut() {}

  OnAnswer BeginPull();  // returns the handler for the request's reply
  void TakeReply(ReplyStatus status, const Json& users);
  void FillTable();

  ListPull pull_;
  std::vector<TopRun> topRunList;
  bool isShow = false;

 private:
  bool arrived_ = false;  // since the last BeginPull
};

/// The week's best of the world or of VIPs. The server is asked once a day; then the device's copy is shown.
class WeeklyTopList : public WeeklyList {
 protected:
  struct Board;
  virtual const Board& board() const = 0;
  virtual void RowsWereRead() = 0;
  virtual bool ListsThePlayer() const { return true; }

  void Load() override;
  void ReadRows(const Json& users) override;
  void TimedOut() override;
  virtual void TakeOwnPlace(ReplyStatus status, const Json& users);

 private:
  void ShowCopy();
  void RefreshTopRunList();
  void SetOwnPlace(int place);
};

struct WeeklyTopList::Board {
  std::string rankKey;
  int places;
  bool (*hasCopyOfToday)();
  void (*readCopy)(std::function<void(const std::string&)> onComplete);
  void (*keepOwnPlace)(int place);
  TopRun& (*sharedRow)(const std::string& userId);  // ServerManager's, made on first use
};

}  // namespace play

#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/data/reward_type.h"
#include "game/social/mail/good.h"

namespace play {

/// A mail from the server: a personal one, or a "multi" mail, which many players get, for example for their place in a
/// ranking.
struct Email {
  std::string id, title, content, from;
  Goods goods;
  std::string startTime, endTime;  // Unix seconds; a multi mail has no start
  bool multi = false;
  std::string year, week, rank;               // of a multi mail
  RECORD(Email, id, startTime, multi, goods)  // the fields that are stored with an open claim

  /// Reads the mails in a reply's "data", in its order. Skips mails that can't be read. Throws JsonError if `data`
  /// isn't an object.
  static std::vector<Email> ReadAll(const Json& data, bool multi);

  bool SameAs(const Email& other) const {
    return id == other.id && startTime == other.startTime && multi == other.multi;
  }
  bool claimed() const;  // whether this device has ever claimed it
  void MarkClaimed() const;
  bool HasUnknownGoods() const;  // if so, the mail waits until the player updates the game
  bool CanBeClaimed() const { return !claimed() && !HasUnknownGoods(); }

  std::string FilledContent() const;                    // the content with the year, the week and the rank filled in
  std::string TimeLeft(std::int64_t serverTime) const;  // "1d1h", "0h1m", or "-" after its end

  /// The type of reward that the game shows and pays for this good: event tokens become coins once the season is over.
  /// Nullopt if this version doesn't know the id. For `seb`, the good's amount is the number of points, not of boxes.
  static std::optional<RewardType> GetRewardType(const Good& good);
};

}  // namespace play

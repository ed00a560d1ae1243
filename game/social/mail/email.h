#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/data/reward_type.h"
#include "game/social/mail/good.h"

namespace play {

/// One mail from the server: a personal one, or a "multi" mail that many players get, as for a place in a ranking.
struct Email {
  std::string id, title, content, from;
  Goods goods;
  std::string startTime, endTime;  // Unix seconds; a multi mail has no start
  bool multi = false;
  std::string year, week, rank;               // of a multi mail
  RECORD(Email, id, startTime, multi, goods)  // what a claim keeps over a restart

  /// The mails of a reply's "data", in its order, without those that can't be read. Throws JsonError.
  static std::vector<Email> ReadAll(const Json& data, bool multi);

  bool SameAs(const Email& other) const {
    return id == other.id && startTime == other.startTime && multi == other.multi;
  }
  bool claimed() const;  // on this device, for good
  void MarkClaimed() const;
  bool HasUnknownGoods() const;  // then it waits for an update of the game
  bool CanBeClaimed() const { return !claimed() && !HasUnknownGoods(); }

  std::string FilledContent() const;                    // with year, week and rank in their places
  std::string TimeLeft(std::int64_t serverTime) const;  // "1d1h", "0h1m", or "-" after its end

  /// As it is shown and paid: event tokens are coins once the season is over. None for an id that this version doesn't
  /// know. For `seb` a good's amount counts points, not boxes.
  static std::optional<RewardType> GetRewardType(const Good& good);
};

}  // namespace play

#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/core/listener.h"
#include "game/ui/kit/price_tag.h"

namespace play {

class Label;
class Sitting;

/// Holds the purse against the screen: what leaves it stood there as a price when the player tapped, what comes into it
/// is shown as an amount before or soon after, and the next start finds it as it was left. Anything else is a fault.
class Ledger : public Listener {
 public:
  explicit Ledger(Sitting& sitting);

  static constexpr std::array currencies{Currency::Coins, Currency::Keys, Currency::EventTokens};
  using Purse = std::array<int, currencies.size()>;
  static Purse PurseNow();

 private:
  struct Amount {  // on the screen
    Currency currency;
    int count;
    const Label* label;
    bool isPrice;
    bool isWon;  // on a screen that tells what was won, where one payment may be several amounts
    double seenAt;
  };
  struct Reading {
    int count = -1;
    double since = 0;
  };
  struct Change {
    Currency currency;
    int count;
    std::string where;
    double at;
  };

  void Watch();
  void Note(const Change& change);
  void ReadScreen(bool isTouching);
  bool IsShown(const Change& change) const;
  void Close(bool killed);

  Sitting& sitting_;
  Purse purse_;
  Purse beforeRun_;
  std::map<const Label*, Reading> readings_;
  std::vector<Amount> amounts_;
  std::vector<Change> open_;  // not yet found on the screen
};

}  // namespace play

#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/listener.h"
#include "game/shop/purchases/price_tag.h"

namespace play {

class Label;
class Sitting;

/// Holds the purse against the screen. Between two visits to the menu it must have changed by all that was shown as
/// won, and besides only by amounts and prices that stood before the player when he tapped, each once. A run's score
/// must count in the frame in which the run ends. The next start must find all as it was left. Anything else is a
/// fault.
class Ledger : public Listener {
 public:
  explicit Ledger(Sitting& sitting);

  static constexpr std::array currencies{Currency::Coins, Currency::Keys, Currency::EventTokens};
  using Purse = std::array<int, currencies.size()>;
  static Purse PurseNow();

 private:
  using Amounts = std::multiset<int>;  // prices are negative
  struct Account {                     // of one currency
    Amounts offered;                   // at the last touch
    std::vector<int> changes;          // since then
    std::set<int> unexplained = {0};   // what is left over, for each way to match the two
    void Explain();
  };

  void Watch();
  void CountRuns();
  void ReadScreen();
  std::map<Currency, Amounts> ReadAmounts(const std::string& page);
  void BookWon(Currency currency, const Label& label, int count);
  void Balance();
  void Close(bool killed);

  Sitting& sitting_;
  int runs_, points_;  // that have ended, and what they have brought for the scoring challenge
  Purse purse_;
  std::set<Purse> atHalts_;  // before the present run, and whenever it stood still
  std::string touchedPage_;
  std::map<Currency, Account> accounts_;
  std::map<const Label*, int> won_;  // on show, and booked
};

}  // namespace play

#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/ref_target.h"
#include "game/shop/purchases/price_tag.h"

namespace play {

class Label;
class GameSession;

/// Checks the purse against the screen. Between two visits to the menu, the purse must change by every amount that was
/// shown as won. Apart from that, it may only change by amounts and prices that were on the screen when the player
/// tapped, and by each of them only once. A run's score must count in the frame in which the run ends. The next start
/// must find the purse and the scores as they were left. Anything else is a fault.
class Ledger : public RefTarget {
 public:
  explicit Ledger(GameSession& session);

  static constexpr std::array currencies{Currency::Coins, Currency::Keys, Currency::EventTokens};
  using Purse = std::array<int, currencies.size()>;
  static Purse PurseNow();

 private:
  using Amounts = std::multiset<int>;  // prices are negative
  struct Account {                     // for one currency
    Amounts offered;                   // on the screen at the last touch
    std::vector<int> changes;          // of the purse since then
    std::set<int> unexplained = {0};   // the possible sums of changes that no offer explains
    void Explain();
  };

  void CheckFrame();
  void CountRuns();
  void ReadScreen();
  std::map<Currency, Amounts> ReadAmounts(const std::string& page);
  void BookWon(Currency currency, const Label& label, int count);
  void Balance();
  void Close(bool killed);

  GameSession& session_;
  int runs_, points_;  // the number of ended runs, and their points for the scoring challenge
  Purse purse_;
  std::set<Purse> atHalts_;  // the purse before the current run, and whenever the run halted
  std::string touchedPage_;
  std::map<Currency, Account> accounts_;
  std::map<const Label*, int> won_;  // amounts on the screen that are already booked as won
};

}  // namespace play

#pragma once

#include <map>
#include <string>

#include "tests/month/sitting.h"

namespace play {

bool EndsTheGame(const Sitting::Target& target);
/// Whether the name contains one of the words, in upper or lower case.
bool Mentions(const std::string& name, std::initializer_list<const char*> words);

/// A player who knows no screen by heart. The visitor collects what is ready, follows the red dots, tries each new
/// button, and then looks for the way back. A screen without a way back is a fault.
class Visitor {
 public:
  explicit Visitor(Sitting& sitting) : sitting_(sitting) {}

  enum class Mood {
    Hurried,  // only collects rewards
    Keen,     // also follows red dots
    Curious,  // also tries everything once, and watches videos
  };
  /// Taps around until the menu is in front and nothing is left to do there.
  void Stroll(Mood mood);
  void GoBackTo(const std::string& screen);
  void Run();           // begins in the menu, and ends there
  void SkipAMission();  // because the visitor's runs don't aim at missions
  void GoShopping();    // buys the cheapest runners and boards until the money is spent
  double skill = 60;    // how many seconds of a run the visitor runs carefully, more or less
  double secondsRun = 0;

 private:
  using Target = Sitting::Target;

  bool Act(Mood mood);  // false: nothing is left to do on this screen
  int WishFor(const Target& target, Mood mood);
  bool WouldPay(const Target& target);
  bool ScrollOn();
  void Leave(int attempt);
  void AwaitTargets();
  void Steer();

  Sitting& sitting_;
  std::map<std::string, int> tries_;  // how often each target was tried
};

}  // namespace play

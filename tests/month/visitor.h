#pragma once

#include <map>
#include <string>

#include "tests/month/sitting.h"

namespace play {

bool EndsTheGame(const Sitting::Target& target);
bool Mentions(const std::string& name, std::initializer_list<const char*> words);  // one of them, in any case

/// A player who knows no screen by heart: he collects what is ready, follows the red dots, tries the buttons that he
/// hasn't tried, and then looks for the way back. Where he finds none, that is a fault.
class Visitor {
 public:
  explicit Visitor(Sitting& sitting) : sitting_(sitting) {}

  enum class Mood {
    Hurried,  // only collects what stands before him
    Keen,     // also follows dots
    Curious,  // also tries everything once, and watches videos
  };
  /// Until the menu is in front with nothing left to do there.
  void Stroll(Mood mood);
  void GoBackTo(const std::string& screen);
  void Run();           // from the menu and back to it
  void SkipAMission();  // since he aims at none while he runs
  void GoShopping();    // for the cheapest runners and boards, as long as he can afford one
  double skill = 60;    // seconds for which he is careful in a run, more or less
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
  std::map<std::string, int> tries_;  // by target
};

}  // namespace play

#pragma once

#include <map>
#include <string>

#include "tests/month/game_session.h"

namespace play {

bool EndsTheGame(const GameSession::Target& target);
/// Whether the name contains one of the words, in upper or lower case.
bool Mentions(const std::string& name, std::initializer_list<const char*> words);

/// A player who knows no screen by heart. It collects what is ready, follows the red dots, tries each new
/// button, and then looks for the way back. A screen without a way back is a fault.
class SimulatedPlayer {
 public:
  explicit SimulatedPlayer(GameSession& session) : session_(session) {}

  enum class Mood {
    Hurried,  // only collects rewards
    Keen,     // also follows red dots
    Curious,  // also tries everything once, and watches videos
  };
  /// Taps around until the menu is in front and nothing is left to do there.
  void Explore(Mood mood);
  void GoBackTo(const std::string& screen);
  void Run();           // begins in the menu, and ends there
  void SkipAMission();  // because its runs don't aim at missions
  void GoShopping();    // buys the cheapest runners and boards until the money is spent
  double skill = 60;    // how many seconds of a run it runs carefully, more or less
  double secondsRun = 0;

 private:
  using Target = GameSession::Target;

  bool Act(Mood mood);  // false: nothing is left to do on this screen
  int PriorityOf(const Target& target, Mood mood);
  bool WouldPay(const Target& target);
  bool ScrollOn();
  void Leave(int attempt);
  void AwaitTargets();
  void Steer();

  GameSession& session_;
  std::map<std::string, int> tries_;  // how often each target was tried
};

}  // namespace play

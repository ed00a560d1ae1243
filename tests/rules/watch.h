#pragma once

#include <set>
#include <string>

#include "engine/core/listener.h"
#include "tests/rules/run_watch.h"
#include "tests/rules/screen_watch.h"

namespace play {

/// Checks the rules while anybody plays. Reports whatever breaks a rule, with the place and the time, but only once.
class Watch : public Listener {
 public:
  explicit Watch(Report report);  // needs a running program or a Stage

 private:
  void Tell(const Rule& rule, const std::string& what);

  const Report report_;
  std::set<std::string> told_;  // the earlier reports, without their numbers
  RunWatch run_{[this](const Rule& rule, const std::string& what) { Tell(rule, what); }};
  ScreenWatch screens_{[this](const Rule& rule, const std::string& what) { Tell(rule, what); }};
};

}  // namespace play

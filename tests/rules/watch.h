#pragma once

#include <set>
#include <string>

#include "engine/core/listener.h"
#include "tests/rules/run_watch.h"
#include "tests/rules/screen_watch.h"

namespace play {

/// Looks on while anybody plays, and reports what breaks a rule: with the place and the moment, and each thing once.
class Watch : public Listener {
 public:
  explicit Watch(Report report);  // on a running program or a stage

 private:
  void Tell(const Rule& rule, const std::string& what);

  const Report report_;
  std::set<std::string> told_;  // without their numbers
  RunWatch run_{[this](const Rule& rule, const std::string& what) { Tell(rule, what); }};
  ScreenWatch screens_{[this](const Rule& rule, const std::string& what) { Tell(rule, what); }};
};

}  // namespace play

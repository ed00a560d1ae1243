#pragma once

#include <set>
#include <string>

#include "engine/core/ref_target.h"
#include "tests/rules/run_rule_checker.h"
#include "tests/rules/screen_rule_checker.h"

namespace play {

/// Checks the rules while anybody plays. Reports whatever breaks a rule, with the place and the time, but only once.
class RuleChecker : public RefTarget {
 public:
  explicit RuleChecker(Report report);  // needs a running program or a Stage

 private:
  void ReportOnce(const Rule& rule, const std::string& what);

  const Report report_;
  std::set<std::string> reported_;  // the earlier reports, without their numbers
  RunRuleChecker run_{[this](const Rule& rule, const std::string& what) { ReportOnce(rule, what); }};
  ScreenRuleChecker screens_{[this](const Rule& rule, const std::string& what) { ReportOnce(rule, what); }};
};

}  // namespace play

/*
 * Parses the text of an enumeration's members once and builds indexes for lookups. ENUMERATION
 * makes that text with the # operator, which doesn't expand macros, so DESCRIBED is still in it
 * although the enum itself gets nothing from it. MemberReader works from front to back on
 * remaining_ and throws at the first thing it can't read. The indexes point into members_, which
 * therefore must not change after the constructor.
 */
#include "engine/core/enumeration.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/text.h"

namespace play {

namespace {
/// Reads the members as written in the code: Apple = 0 DESCRIBED("red"), Pear
class MemberReader {
 public:
  explicit MemberReader(std::string_view written) : written_(written), remaining_(written) {}

  std::vector<Enumeration::Member> Read() {
    std::vector<Enumeration::Member> members;
    int next = 0;
    for (SkipBlanks(); !remaining_.empty(); SkipBlanks()) {
      Enumeration::Member member = ReadMember(next);
      // Counts on as C++ does: after Pear = 3, Plum gets 4.
      next = member.value + 1;
      members.push_back(std::move(member));
      SkipBlanks();
      // A comma after the last member is allowed, as in C++.
      if (!remaining_.empty() && !Take(",")) Fail();
    }
    return members;
  }

 private:
  Enumeration::Member ReadMember(int next) {
    Enumeration::Member member{std::string(Until(" ,=")), next, {}};
    if (member.name.empty()) Fail();
    if (member.name.ends_with('_')) member.name.pop_back();
    for (SkipBlanks(); !remaining_.empty() && remaining_.front() != ','; SkipBlanks()) {
      if (Take("=")) {
        SkipBlanks();
        const std::optional<int> value = ParseInt(Until(" ,"));
        if (!value) Fail();
        member.value = *value;
      } else if (Take("DESCRIBED(\"")) {
        // Ends at the first quotation mark, even an escaped one.
        member.description = std::string(Until("\""));
        if (!Take("\")")) Fail();
      } else {
        Fail();
      }
    }
    return member;
  }

  // The # operator turns line breaks between tokens into blanks, so only blanks need skipping. If
  // nothing else is left, the search returns npos, which min cuts to the size, as remove_prefix
  // must not exceed it.
  void SkipBlanks() { remaining_.remove_prefix(std::min(remaining_.find_first_not_of(' '), remaining_.size())); }
  bool Take(std::string_view wanted) {
    if (!remaining_.starts_with(wanted)) return false;
    remaining_.remove_prefix(wanted.size());
    return true;
  }
  std::string_view Until(std::string_view ends) {
    const std::string_view taken = remaining_.substr(0, remaining_.find_first_of(ends));
    remaining_.remove_prefix(taken.size());
    return taken;
  }
  [[noreturn]] void Fail() const {
    throw std::logic_error("an enumeration has more than names, whole numbers and descriptions at \"" +
                           std::string(remaining_.substr(0, 40)) + "\" in \"" + std::string(written_.substr(0, 80)) +
                           "\"");
  }

  std::string_view written_, remaining_;
};
}  // namespace

Enumeration::Enumeration(std::string_view writtenMembers) : members_(MemberReader(writtenMembers).Read()) {
  // Sorting comes before the pointers are taken, as it moves the members. It is stable, so of Plum
  // = 4, Prune = 4 the first written gives the value its name.
  std::ranges::stable_sort(members_, {}, &Member::value);
  for (const Member& member : members_) {  // emplace keeps the first of equal keys
    byName_.emplace(member.name, &member);
    byLowerName_.emplace(ToLower(member.name), &member);
    byValue_.emplace(member.value, &member);
    if (member.description) byDescription_.emplace(*member.description, &member);
  }
}

namespace {
template <class Index, class Key> const Enumeration::Member* Find(const Index& index, const Key& key) {
  const auto found = index.find(key);
  return found == index.end() ? nullptr : found->second;
}
}  // namespace

const Enumeration::Member* Enumeration::WithName(std::string_view name) const { return Find(byName_, name); }
const Enumeration::Member* Enumeration::WithNameIgnoringCase(std::string_view name) const {
  // An exact match goes first, so members that differ only in case can each be found.
  if (const Member* exact = WithName(name)) return exact;
  return Find(byLowerName_, ToLower(name));
}
const Enumeration::Member* Enumeration::WithValue(int value) const { return Find(byValue_, value); }
const Enumeration::Member* Enumeration::WithDescription(std::string_view description) const {
  return Find(byDescription_, description);
}
std::optional<int> Enumeration::Value(std::string_view nameOrNumber) const {
  const Member* member = WithName(nameOrNumber);
  return member ? member->value : ParseInt(nameOrNumber);
}

}  // namespace play

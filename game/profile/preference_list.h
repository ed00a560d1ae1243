#pragma once

#include <stdexcept>
#include <vector>

#include "engine/content/records.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/profile/preference.h"

namespace play {

/// A list of records, stored as JSON in one preference.
template <class Record> class PreferenceList {
 public:
  explicit constexpr PreferenceList(std::string_view key) : text_(key) {}

  /// A text that can't be read counts as an empty list.
  std::vector<Record> operator()() const {
    try {
      return FromJson<std::vector<Record>>(text_.Or("[]"));
    } catch (const std::runtime_error& error) {
      LogWarning(Format("A list in the preferences is skipped: {0}", error.what()));
      return {};
    }
  }

  void Set(const std::vector<Record>& records) const {
    if (records.empty()) text_.Delete();
    else text_.Set(ToJson(records));
  }

  void Add(const std::vector<Record>& more) const {
    std::vector<Record> all = (*this)();
    all.insert(all.end(), more.begin(), more.end());
    Set(all);
  }

  bool IsEmpty() const { return (*this)().empty(); }
  /// Removes the first record and returns it. If the list is empty, returns a new record.
  Record TakeFirst() const {
    std::vector<Record> all = (*this)();
    if (all.empty()) return {};
    Record first = std::move(all.front());
    all.erase(all.begin());
    Set(all);
    return first;
  }

 private:
  Preference<std::string> text_;
};

}  // namespace play

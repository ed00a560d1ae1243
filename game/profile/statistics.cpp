/*
 * Stores the counters and converts the lifetime ones to and from text. All changes except loading
 * go through the two Set functions, which ignore a value that is already there and otherwise set
 * the flags.
 */
#include "game/profile/statistics.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {

void Statistics::Set(Stat stat, int value) {
  Counter& counter = counters_[stat];
  // The value is stored before the event is raised, so listeners that read the counter see the new
  // one. Setting an equal value ends here, without an event.
  if (std::exchange(counter.value, value) == value) return;
  dirty = changed = true;
  counter.changed(stat, value);
}

void Statistics::Set(TempStat stat, int value) {
  // Leaves `changed` alone, since a temporary counter gives no reason to save.
  if (std::exchange(temporary_[stat], value) != value) dirty = true;
}

Stat Statistics::StatOf(std::string_view name) {
  const std::optional<Stat> stat = FromNameIgnoringCase<Stat>(name);
  if (!stat) throw std::invalid_argument("there is no counter " + std::string(name));
  return *stat;
}

void Statistics::Clear() {
  for (const Stat stat : EnumValues<Stat>()) Set(stat, 0);
}

void Statistics::Copy(const Statistics& source) {
  for (const Stat stat : EnumValues<Stat>()) Set(stat, source[stat]);
}

std::string Statistics::ToString() const {
  using play::ToString;  // the member hides it
  std::string text;
  for (const Stat stat : EnumValues<Stat>())
    if ((*this)[stat] != 0) text += (text.empty() ? "" : ";") + ToString(stat) + "=" + ToString((*this)[stat]);
  return text;
}

void Statistics::Parse(std::string_view text) {
  // ToString leaves out counters that are zero, so those missing from the text must be reset here.
  for (Counter& counter : counters_) counter.value = 0;
  dirty = false;
  if (text.empty()) return;
  for (const std::string& part : Split(text, ';')) {
    const std::size_t equals = part.find('=');
    if (equals == part.npos) continue;
    const std::optional<Stat> stat = FromNameIgnoringCase<Stat>(part.substr(0, equals));
    const std::optional<int> value = ParseInt(part.substr(equals + 1));
    // A known counter whose number can't be read stays at zero.
    if (!stat)
      LogWarning(Format("Unknown int stat \"{0}\"encountered while reading statistics: ", part.substr(0, equals)));
    else if (value) counters_[*stat].value = *value;
  }
}

}  // namespace play

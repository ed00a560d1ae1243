#include "game/profile/statistics.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {

void Statistics::Set(Stat stat, int value) {
  int& current = values_.at(static_cast<std::size_t>(stat));
  if (current == value) return;
  current = value;
  dirty = true;
  changed(stat, value);
}

void Statistics::Clear() {
  for (const Stat stat : AllOf<Stat>()) Set(stat, 0);
}

std::string Statistics::ToString() const {
  std::string text;
  for (const Stat stat : AllOf<Stat>())
    if ((*this)[stat] != 0) text += (text.empty() ? "" : ";") + Text(stat) + "=" + Text((*this)[stat]);
  return text;
}

void Statistics::Parse(std::string_view text) {
  values_ = {};
  dirty = false;
  if (text.empty()) return;
  for (const std::string& part : Split(text, ';')) {
    const std::size_t equals = part.find('=');
    if (equals == part.npos) continue;
    const std::optional<Stat> stat = FromNameInAnyCase<Stat>(part.substr(0, equals));
    const std::optional<int> value = ParseInt(part.substr(equals + 1));
    if (!stat)
      LogWarning(Format("Unknown int stat \"{0}\"encountered while reading statistics: ", part.substr(0, equals)));
    else if (value) values_.at(static_cast<std::size_t>(*stat)) = *value;
  }
}

}  // namespace play

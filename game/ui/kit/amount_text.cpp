#include "game/ui/kit/amount_text.h"

#include <algorithm>
#include <iterator>

#include "engine/core/text.h"
#include "game/data/strings.h"

namespace play {

namespace {

/// The separator that a language puts between groups of three digits. Shorter numbers than `minDigits` have none.
struct Grouping {
  std::string_view language, separator;
  std::size_t minDigits = 4;
};

// The correct character is the narrow no-break space (U+202F), but the display font doesn't have it. Labels don't break
// lines at a thin space either.
constexpr std::string_view thinSpace = "\u2009";
constexpr Grouping groupings[] = {
    {"German", "."},     {"Turkish", "."},      {"Indonesian", "."},    {"Portuguese_Brasil", "."},
    {"Spanish", ".", 5}, {"French", thinSpace}, {"Russian", thinSpace}, {"Portuguese", thinSpace, 5}};
constexpr Grouping defaultGrouping{"", ","};

const Grouping& CurrentGrouping() {
  const auto* found = std::ranges::find(groupings, Strings::Language(), &Grouping::language);
  return found == std::end(groupings) ? defaultGrouping : *found;
}

}  // namespace

std::string AmountText(std::int64_t amount) {
  std::string text = ToString(amount);
  const std::size_t sign = amount < 0 ? 1 : 0, digits = text.size() - sign;
  const Grouping& grouping = CurrentGrouping();
  if (digits < grouping.minDigits) return text;
  for (std::size_t position = text.size(); position > 3 + sign;) text.insert(position -= 3, grouping.separator);
  return text;
}

std::string DecimalText(double amount) {
  std::string text = Format("{0:0.####}", amount);
  const std::size_t point = text.find('.');
  if (point != std::string::npos && CurrentGrouping().separator != defaultGrouping.separator) text[point] = ',';
  return text;
}

std::string FactorText(int factor) { return "x" + ToString(factor); }

}  // namespace play

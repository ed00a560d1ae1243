/*
 * Splits a text into rows of fields, one row per call of ReadLine. The row's line comes from
 * NextLine, which cuts it off the front of remaining_. While a quote is open, ReadQuoted fetches
 * further lines into line_, and ReadLine goes on in the last of them at the position it gets back.
 */
#include "game/data/csv_reader.h"

namespace play {

const std::vector<std::string>* CSVReader::ReadLine() {
  fields_.clear();
  while (!remaining_.empty() && static_cast<unsigned char>(remaining_.front()) < 0x20) remaining_.remove_prefix(1);
  if (!NextLine()) return nullptr;

  std::size_t at = 0;
  while (true) {
    // After a final comma, `at` equals the line's size. Nothing is found then, and an empty last
    // field is added: `a,` gives "a" and "".
    const std::size_t end = line_.find_first_of(",\"", at);
    if (end != std::string::npos && line_[end] == '"') {
      at = end + 1;
      if (!ReadQuoted(at)) return nullptr;
      if (at == line_.size()) return &fields_;
      if (line_[at] == ',') ++at;
    } else {
      fields_.push_back(line_.substr(at, end - at));
      if (end == std::string::npos) return &fields_;
      at = end + 1;
    }
  }
}

/// Reads the text up to the closing quote, and moves `at` past it. Returns false if the file ends first.
bool CSVReader::ReadQuoted(std::size_t& at) {
  std::string field;
  while (true) {
    const std::size_t quote = line_.find('"', at);
    field += line_.substr(at, quote - at);
    if (quote == std::string::npos) {
      if (!NextLine()) return false;
      field += '\n';
      at = 0;
      continue;
    }
    at = quote + 1;
    if (at == line_.size() || line_[at] != '"') break;
    // A doubled quote adds one quote and doesn't end the field.
    field += '"';
    ++at;
  }
  fields_.push_back(std::move(field));
  return true;
}

bool CSVReader::NextLine() {
  if (remaining_.empty()) return false;
  const std::size_t end = std::min(remaining_.find_first_of("\r\n"), remaining_.size());
  line_ = remaining_.substr(0, end);
  remaining_.remove_prefix(std::min(end + 1, remaining_.size()));
  for (std::size_t at = 0; (at = line_.find("\\n", at)) != std::string::npos; ++at) line_.replace(at, 2, "\n");
  return true;
}

}  // namespace play

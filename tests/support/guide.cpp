/*
 * Reads project files as text and takes the tables in them apart into cells.
 */
#include "tests/support/guide.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/content/folder.h"
#include "engine/core/text.h"

namespace play {

std::string ReadProjectFile(const std::string& path) {
  std::ostringstream text;
  // A file that can't be opened gives an empty text.
  text << std::ifstream(std::filesystem::canonical(ContentFolder()).parent_path() / path).rdbuf();
  return text.str();
}

std::vector<std::vector<std::string>> GuideRows(const std::string& guide, std::string_view begin) {
  std::vector<std::vector<std::string>> rows;
  for (const std::string& line : Split(guide, '\n')) {
    if (!line.starts_with("| " + std::string(begin))) continue;
    std::vector<std::string>& cells = rows.emplace_back();
    // The outer bars go before the split: "| a | `b` |" gives the cells "a" and "b".
    for (const std::string& cell : Split(line.substr(1, line.rfind('|') - 1), '|'))
      cells.push_back(Trim(Join(Split(cell, '`'), "")));
  }
  return rows;
}

}  // namespace play

/*
 * Appends notes to a text file and reads them back by their kind.
 */
#include "tests/month/diary.h"

#include <algorithm>
#include <fstream>

namespace play {

void Diary::Note(std::string_view kind, std::string_view text) const {
  std::string line(text);
  // A line break inside the text would start another note.
  std::ranges::replace(line, '\n', ' ');
  std::ofstream(file_, std::ios::app) << kind << ' ' << line << '\n';
}

std::vector<std::string> Diary::All(std::string_view kind) const {
  // The space keeps a kind from matching a longer one that begins alike.
  const std::string head = std::string(kind) + ' ';
  std::vector<std::string> notes;
  std::ifstream stream(file_);
  for (std::string line; std::getline(stream, line);)
    if (line.starts_with(head)) notes.push_back(line.substr(head.size()));
  return notes;
}

std::string Diary::Last(std::string_view kind) const {
  const std::vector<std::string> notes = All(kind);
  return notes.empty() ? "" : notes.back();
}

}  // namespace play

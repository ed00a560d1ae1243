/*
 * Loads and saves the achievement tiers as two parallel lists, one of goals and one of titles with
 * rewards, where an index means the same tier in both. Loading empties the shared table, reads
 * into a separate one and moves that into place only when every row has been parsed, so a fault
 * never leaves half a table.
 */
#include "game/progression/missions/achievements.h"

#include "engine/content/records.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "game/progression/rows.h"

namespace play {

namespace {

constexpr const char* path = "Text/Task/Achievements";
constexpr auto totalTiers = static_cast<std::size_t>(3 * Achievements::NUMBER_OF_ACHIEVEMENTS());

struct Table {
  std::vector<Task> tasks;
  std::vector<AchievementInfo> infos;
};
Global<Table> table;

/// An entry is two objects with a hyphen between them: {"type":…}-{"title":…}. The objects may contain hyphens, too.
void ReadTier(const std::string& entry, Table& read) {
  // The match is at the first closing brace. In {"a":1}-{"b":2} it is 6, so the goal is the first
  // 7 characters and the reward starts at 8.
  const std::size_t split = entry.find("}-{");
  if (split == std::string::npos) throw JsonError("a goal and a reward are needed, with a hyphen between them");
  read.tasks.push_back(Task::Parse(entry.substr(0, split + 1)));
  read.infos.push_back(FromJson<AchievementInfo>(entry.substr(split + 2)));
}

}  // namespace

std::vector<Task>& Achievements::achievementArray() { return table->tasks; }
std::vector<AchievementInfo>& Achievements::achievementInfo() { return table->infos; }

bool Achievements::LoadFile() {
  *table = {};
  Table read;
  try {
    EachRow(path, [&](const std::string&, const std::string& entry) {
      // Rows after the 60th are ignored.
      if (read.tasks.size() < totalTiers) ReadTier(entry, read);
    });
  } catch (const JsonError& error) {
    LogError("there are no achievements: " + std::string(error.what()));
    return false;
  }
  // A short table is filled up with default entries, so every achievement has its three tiers.
  // Their empty titles make AchievementCell leave out heading and reward.
  read.tasks.resize(totalTiers);
  read.infos.resize(totalTiers);
  *table = std::move(read);
  return true;
}

bool Achievements::SaveFile() {
  Json file = Json::array();
  for (std::size_t i = 0; i < table->tasks.size(); ++i)
    file.push_back(Task::ToJson(table->tasks[i]) + "-" + ToJson(table->infos.at(i), EnumFormat::AsNumbers));
  return WriteTable(path, file);
}

}  // namespace play

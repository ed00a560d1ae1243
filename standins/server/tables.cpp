/*
 * Fills one record from five JSON files in turn and stops at the first that fails.
 */
#include "standins/server/tables.h"

#include "engine/content/folder.h"
#include "engine/content/records.h"

namespace play::standin {

Tables Tables::Read() {
  Tables tables;
  for (const char* name : {"players.json", "seasons.json", "campaigns.json", "mails.json", "codes.json"}) {
    const std::string file = std::string(tablesFolder) + name;
    try {
      ReadJsonText(ReadContentText(file), tables);
    } catch (const std::exception& error) {
      // The message begins with the path, such as "standins/server/mails.json: ".
      throw std::runtime_error(file + ": " + error.what());
    }
  }
  return tables;
}

}  // namespace play::standin

#include "standins/stand_ins.h"

#include <random>

#include "engine/content/settings.h"
#include "engine/core/hash.h"
#include "engine/core/text.h"
#include "engine/device/disk.h"
#include "engine/device/files.h"
#include "engine/device/system_info.h"
#include "standins/sdk/desktop_sdk.h"
#include "standins/server/local_server.h"

namespace play {

namespace {

/// Returns the id in this file of the player's folder. If there is none, makes a random one, but not with `random`: two
/// games that start with the same seed are still two users.
std::string IdOfFolder(std::string_view file) {
  std::string id = Trim(ReadFile(files->Resolve(file)).value_or(""));
  if (!id.empty()) return id;
  std::random_device system;
  id = ToString(std::uniform_int_distribution<std::int64_t>(100'000'000'000'000, 999'999'999'999'999)(system));
  files->Write(file, id);
  return id;
}

}  // namespace

void ConnectStandIns(bool inStory) {
  if (!inStory) systemInfo->deviceId = Md5Hex(IdOfFolder("device_id"));
  SetSdk(inStory ? MakeDesktopSdk() : MakeDesktopSdk(IdOfFolder("profile_id")));
  if (Setting("rankServer").empty()) StartLocalServer();
}

}  // namespace play

#include "game/profile/save_file.h"

#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/disk.h"
#include "engine/device/files.h"

namespace play {

namespace {

constexpr FileUtil::SaveTarget target{.path = "playerdata", .redundancy = 1, .slots = 5};

/// Goes into the tag, which reveals files that are torn or were edited by hand. Nothing is encrypted.
const std::string& Secret() { return Setting("saveSecret"); }

}  // namespace

std::string SaveFile::Load() { return FileUtil::Load(target.path, Secret()); }

FileUtil::PreparedSave SaveFile::Prepare(std::string_view payload) {
  return FileUtil::Prepare(target, payload, Secret());
}

void SaveFile::SetAside() {
  const std::string stamp = ToString(clock.utc().unixSeconds());
  files->MakeFolder("damaged");
  for (const std::string& file : FileUtil::GetFilesForPath(target.path)) {
    try {  // moving needs no room on a full disk
      Rename(files->Resolve(file), files->Resolve("damaged/" + stamp + "-" + file));
    } catch (const DiskError& failure) {
      LogError(std::string("A damaged save file stays where it is: ") + failure.what());
    }
  }
}

}  // namespace play

#include "game/screens/menu/main/version.h"

#include <array>

#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/system_info.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/social/new_update_popup.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(Version)

namespace {

/// The parts of a version such as "1.2.3". A part that is missing or isn't a number counts as 0.
std::array<int, 4> PartsOf(const std::string& version) {
  std::array<int, 4> parts{};
  const std::vector<std::string> texts = Split(version, '.');
  for (std::size_t i = 0; i < std::min(parts.size(), texts.size()); ++i) parts[i] = ParseInt(texts[i]).value_or(0);
  return parts;
}

void ShowPopup(bool offer) {
  *NewUpdatePopup::ShowUpdate = offer;
  UIScreenController::Instance().QueuePopup("NewUpdatePopup");
}

}  // namespace

void Version::Created() { child->SetActive(false); }

/// If the player leaves the menu before the check, or if there is no network, the check is made on the next visit.
void Version::Enabled() {
  Start(DelayInvoke::start([this] { Check(); }, 3));
}

void Version::Check() {
  if (checkedOn_ == *NewDay::dayCount) return;
  const std::string newest = GlobalInit::CheckNetwork() ? TavroSdk::Instance().GetRemoteConfigString("data") : "";
  if (newest.empty()) return;
  checkedOn_ = *NewDay::dayCount;
  ProfileValue<bool>& updates = PlayerInfo::Instance().updateFromLastApp;
  if (newest == systemInfo->version && updates())
    ShowPopup(false);  // the popup clears the flag when it pays the reward
  child->SetActive(PartsOf(systemInfo->version) < PartsOf(newest));
  if (child->active()) updates.Set(true);
}

void Version::ShowUpdate() { ShowPopup(true); }

}  // namespace play

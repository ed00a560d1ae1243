#include "game/screens/menu/main/version.h"

#include <array>

#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/facts.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/social/new_update_popup.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(Version)

namespace {

/// "1.2.3"; what is missing or no number counts as 0.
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

/// Who leaves the menu before the check gets it when he is back.
void Version::Enabled() {
  if (!checked_) Start(DelayInvoke::start([this] { Check(); }, 3));
}

void Version::Check() {
  checked_ = true;
  const std::string newest = GlobalInit::CheckNetwork() ? TavroSdk::Instance().GetRemoteConfigString("data") : "";
  if (newest.empty()) return Destroy(&object());
  if (newest != facts->version) return Compare(newest);
  if (PlayerInfo::Instance().updateFromLastApp()) ShowPopup(false);  // which clears the flag as it pays
  Destroy(&object());
}

void Version::Compare(const std::string& newest) {
  if (PartsOf(facts->version) >= PartsOf(newest)) return;
  PlayerInfo::Instance().updateFromLastApp.Set(true);
  child->SetActive(true);
}

void Version::ShowUpdate() { ShowPopup(true); }

}  // namespace play

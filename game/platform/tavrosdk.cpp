/*
 * Forwards the game's requests to the device's SDK by method name, through one global TavroSdk.
 * Questions carry a fallback answer, and Init has to open the SDK first.
 */
#include "game/platform/tavrosdk.h"

#include "engine/core/global.h"
#include "engine/device/sdk.h"

namespace play {

namespace {

Global<TavroSdk> tavroSdk;

}  // namespace

TavroSdk& TavroSdk::Instance() { return *tavroSdk; }

void TavroSdk::Init() {
  // A second Init finds the SDK open and does nothing.
  if (!sdk().IsOpen()) sdk().Open();
}
void TavroSdk::TrackEvent(std::string_view category, std::string_view keyValueData) { sdk().Tell("trackEvent", category, keyValueData); }
std::string TavroSdk::GetRemoteConfigString(std::string_view key) const { return sdk().Ask("getRemoteConfigString", "", key); }

void TavroSdk::UpdateGoogleAchievement(std::string_view id, int step) { sdk().Tell("updateGoogleAchievement", id, step); }
bool TavroSdk::HasRewardAd() const { return sdk().Ask("hasRewardAd", false); }
bool TavroSdk::HasNotch() const { return sdk().Ask("hasNotch", false); }

}  // namespace play

#include "game/platform/tavrosdk.h"

#include "engine/core/global.h"
#include "engine/device/sdk.h"

namespace play {

namespace {

Global<TavroSdk> tavroSdk;

}  // namespace

TavroSdk& TavroSdk::Instance() { return *tavroSdk; }

void TavroSdk::UpdateGoogleAchievement(std::string_view id, int step) { sdk().Tell("updateGoogleAchievement", id, step); }

}  // namespace play

/*
 * Counts completed runs to decide on the first gifts and the player menu popup, and answers small
 * questions about tutorials, the rating prompt and ads from stored values.
 */
#include "engine/content/settings.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/profile/rating.h"
#include "game/run/run_context.h"
#include "game/shop/ads/ad_strategy.h"

namespace play {

void PlayerInfo::RunCompleted() {
  numberOfRunsSinceLastGuideline.Set(numberOfRunsSinceLastGuideline() + 1);
  numberOfRuns.Set(numberOfRuns() + 1);
  dirty = true;
  if (numberOfRuns() == 1) {
    IncreaseUpgradeAmount(PropType::scorebooster, 1);
    IncreaseUpgradeAmount(PropType::headstart2000, 1);
  }
  if (numberOfRunsSinceLastGuideline() < 5) return;
  numberOfRunsSinceLastGuideline.Set(0);
  if (hasShownPlayerMenuPopup()) return;
  const bool knowsTheMenu = HasThemeUnlockedForCharactersNum() > 2;
  // From three on, the popup counts as shown, and the return above ends later checks. With two or
  // fewer it is requested, and the check comes again after five more runs while it stays unshown.
  shouldShowPlayerMenuPopup.Set(!knowsTheMenu);
  hasShownPlayerMenuPopup.Set(knowsTheMenu);
}

bool PlayerInfo::CheckWallWalkingTutorial(const std::string& city) {
  const auto count = wallWalkTutorialCount().find(city);
  // A city without an entry counts as 0, so the tutorial is due until its count reaches 10.
  return count == wallWalkTutorialCount().end() || count->second < 10;
}
void PlayerInfo::AddWallWalkingTutorial(const std::string& city) { ++wallWalkTutorialCount.raw()[city]; }

bool PlayerInfo::IsCanshowRate() const { return !runContext->isPopRating && Rating::answer() != Rating::neverAskAgain; }

void PlayerInfo::SetHasRemoveAd(bool has) {
  if (hasRemoveAd() == has) return;
  hasRemoveAd_.Set(has);
  AdStrategy::CloseBanner();
  TavroSdk::Instance().BACK_HOME_AD_ENABLE = !has;
}

std::string PlayerInfo::GetCodeID(bool isVideo) const { return Setting(isVideo ? "videoAdCode" : "otherAdCode"); }

}  // namespace play

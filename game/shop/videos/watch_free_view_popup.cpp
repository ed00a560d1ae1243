/*
 * Shows the prizes for the player's level and pays them after a video. Show picks the entries and
 * lays out their icons, and Pay later rolls amounts from those same entries. The number of videos
 * left is the player's watchFreeVideoTime, which the video shop's popup also sets.
 */
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/ads/ad_requests.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "WatchVideoPopup" gives two prizes for one video, which depend on the player's level. The video uses up one of the
/// day's presents.
class WatchFreeViewPopup : public UIBaseScreen {
 public:
  COMPONENT(WatchFreeViewPopup, itemIcons, normalGo, remainTimeLbl)
  ACTIONS(WatchFreeViewPopup, OnFreeViewClick)
  std::vector<Ref<Sprite>> itemIcons;  // three, each on its stamp
  Ref<Object> normalGo;                // the video button
  Ref<Label> remainTimeLbl;

  void Show() override {
    UIBaseScreen::Show();
    const PlayerInfo& player = PlayerInfo::Instance();
    const int remaining = player.watchFreeVideoTime(), level = player.amountOfLevel();
    normalGo->SetActive(remaining > 0);
    remainTimeLbl->SetText(ToString(remaining));
    // Pay uses these entries too, so lowering the count there doesn't change which prizes were
    // promised.
    prizeEntries_ = LevelExpManager::GetLevelFreeViewBox(static_cast<float>(level), remaining, false);

    const std::string_view tokens = CampaignIcon();
    // While a collection runs, its tokens normally come third: prize, prize, tokens. From the top
    // level on they take the first place instead, which leaves tokens and the second prize.
    const bool tokensComeFirst = !tokens.empty() && level >= Experience::topLevel;
    ShowIcons(
        {tokensComeFirst ? tokens : IconOf(prizeEntries_[0]), IconOf(prizeEntries_[1]), tokensComeFirst ? "" : tokens});
  }

  void OnFreeViewClick() {
    AdRequests::Watch({.owner = this, .rewardId = 18, .onWatched = [this] { Pay(); }});
  }

 private:
  using PrizeEntry = LevelExpManager::PrizeEntry;

  // A null entry stands for no prize: its kind is notset, and Roll gives it the amount 0.
  static RewardType KindOf(const PrizeEntry* prize) { return prize ? RewardOf(prize->itemType) : RewardType::notset; }
  static std::string_view IconOf(const PrizeEntry* prize) { return RewardIcon::SpriteOf(KindOf(prize)); }
  static FreeRewardManager::Award Roll(const PrizeEntry* prize) {
    return {KindOf(prize), prize ? random.From(prize->min).Below(prize->max) : 0};
  }

  /// The icon of the running collection's tokens; empty if no collection is running.
  static std::string_view CampaignIcon() {
    return CollectUpgradeManager::Instance().GetActiveRolePack() ? RewardIcon::SpriteOf(RewardType::collect) : "";
  }

  void ShowIcons(std::vector<std::string_view> icons) {
    // Empty names are dropped first, so the remaining icons move up and are placed as a row
    // without holes.
    std::erase(icons, "");
    const int count = static_cast<int>(icons.size());
    for (int slot = 0; slot < std::ssize(itemIcons); ++slot) {
      // The whole stamp is switched and moved, not just the icon on it. With two icons, slots 0
      // and 1 are placed for a row of two and slot 2 is hidden.
      Object& stamp = *itemIcons[slot]->object().parent();
      stamp.SetActive(slot < count);
      if (slot >= count) continue;
      itemIcons[slot]->SetSprite(icons[slot]);
      stamp.SetLocalPosition({PrizeCard::PositionOf(slot, count, {188, 0}), 0});
    }
  }

  void Pay() {
    // The video is used up before the awards are handed over, so the count is already lower when
    // their callback closes this popup.
    PlayerInfo::Instance().watchFreeVideoTime.Set(PlayerInfo::Instance().watchFreeVideoTime() - 1);
    const FreeRewardManager::Award first = Roll(prizeEntries_[0]), second = Roll(prizeEntries_[1]);
    // The callback is weak because this popup may be gone by the time the awards are done.
    const auto close = WeakCallback(this, [this] { Close(); });
    // Without a first prize the second is handed over alone, as a single reward; otherwise both go
    // together. Either way the popup closes through the same callback.
    if (first.type != RewardType::notset) FreeRewardManager::SetAwards({first, second}, close);
    else FreeRewardManager::SetRewardType(second.type, "", "", second.amount, close);
  }

  std::vector<const PrizeEntry*> prizeEntries_;
};
DEFINE(WatchFreeViewPopup)

}  // namespace play

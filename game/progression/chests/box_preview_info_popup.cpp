/*
 * Fills a popup that previews a chest: its model, and a card with the amount for each kind of
 * prize. Opening the popup and choosing a tab both end in ShowChest, which replaces the whole
 * content. PrizesIn first converts the template's features into what this player would get now,
 * merging duplicates, and Fill then writes each result on a card.
 */
#include <algorithm>
#include <optional>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/text/label.h"
#include "game/progression/chests/chest_model_factory.h"
#include "game/progression/levels/experience.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/kit/tabs.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// The popup "BoxPreviewInfoPopup". It shows what each of the shop's three chests may contain. It can be opened with a
/// std::optional<ChestType>, the chest to show first.
class BoxPreviewInfoPopup : public UIBaseScreen {
 public:
  COMPONENT(BoxPreviewInfoPopup, tabs, kinds, chest, features, feature)
  ACTIONS(BoxPreviewInfoPopup, ShowTab)
  Ref<Tabs> tabs;
  std::vector<ChestType> kinds;  // the chest of each tab
  Ref<ChestView> chest;
  Ref<Grid> features;
  std::vector<Ref<PrizeCard>> feature;

  void Show() override {
    UIBaseScreen::Show();
    if (const auto wanted = Arguments<std::optional<ChestType>>())
      tabs->Select(static_cast<int>(std::ranges::find(kinds, *wanted) - kinds.begin()));
    // Fills the popup for the tab that is selected by now, so there is content even if no chest
    // was asked for.
    ShowTab(tabs->selected());
  }
  // The index of a tab is also the index in `kinds`; at() throws if there is no such entry.
  void ShowTab(int index) { ShowChest(kinds.at(static_cast<std::size_t>(index))); }

 private:
  void ShowChest(ChestType kind) {
    chest->Show(ChestModelFactory::GetChestInCell(kind));
    chest->Play("Open");
    const std::vector<ChestTemplate::Feature> prizes = PrizesIn(kind);
    // The cards are a fixed set, and card i shows prize i. With 6 cards and 4 prizes, cards 4 and
    // 5 are hidden; prizes beyond the last card aren't shown.
    for (std::size_t i = 0; i < feature.size(); ++i) {
      const bool isThere = i < prizes.size();
      feature[i]->object().SetActive(isThere);
      if (!isThere) continue;
      Fill(*feature[i], prizes[i]);
      feature[i]->Appear(0.03f * static_cast<float>(i));
    }
    features->Arrange();
  }

  /// Keys replace tokens that the player no longer needs.
  static std::vector<ChestTemplate::Feature> PrizesIn(ChestType kind) {
    std::vector<ChestTemplate::Feature> prizes;
    const ChestTemplate* chest = ChestsData::GetChestTemplate(kind);
    if (!chest) return prizes;
    for (ChestTemplate::Feature prize : chest->features) {
      const PrizeEntryTemplate* entry = ChestsData::GetPrizeEntryTemplate(prize.type);
      // `prize` is a copy, so the shared table keeps its token type.
      if (entry && entry->IsRedundant()) prize.type = PrizeEntryType::Key;
      const auto same = std::ranges::find(prizes, prize.type, &ChestTemplate::Feature::type);
      // One card for each type, with the widest range: keys 1 to 3 and redundant tokens 2 to 5
      // become keys 1 to 5.
      if (same == prizes.end()) prizes.push_back(prize);
      else *same = {prize.type, std::min(same->min, prize.min), std::max(same->max, prize.max)};
    }
    return prizes;
  }

  static void Fill(PrizeCard& card, const ChestTemplate::Feature& prize) {
    const RewardType type = RewardTypeOf(prize.type);
    const int points = ExperienceIn(type, prize.min);
    // At the top level, experience is shown as coins: 200 points give 1000, followed by a plus
    // since this is only the lower bound. The text is set after Show, which was given an amount of
    // 0.
    if (points > 0 && Experience::OfPlayer().level >= Experience::topLevel) {
      constexpr int coinsForAPoint = 5;  // as in PrizeEntryPool::Roll
      card.Show(RewardType::coins, 0);
      return card.reward->amount->SetText(AmountText(points * coinsForAPoint) + "+");
    }
    card.Show(type, prize.min);
    // Only a real range replaces the text; if `min` equals `max`, the card stays as Show left it.
    if (prize.max > prize.min) card.reward->amount->SetText(AmountText(prize.min) + "–" + AmountText(prize.max));
  }
};
DEFINE(BoxPreviewInfoPopup)

}  // namespace play

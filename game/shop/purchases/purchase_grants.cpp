/*
 * Decides what a purchase for money contains, hands it over and celebrates it. `For` turns an
 * order into a grant by trying the campaign, then the bill id, then the campaign that sells that
 * bill id. `Give` changes the profile and reports whether the first-purchase bonus was new, and
 * that result is meant for `Celebrate`, which queues the animations and selects a character. The
 * ownership tests read the same grant, so what is sold and what counts as owned come from one
 * table.
 */
#include "game/shop/purchases/purchase_grants.h"

#include <algorithm>

#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/offers/special_offers.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

PlayerInfo& Player() { return PlayerInfo::Instance(); }

void AddScore() {
  PurchaseGrant::BufferPack2.Set(1);
  Player().SetHasScoreAdd(true);
}
void DoubleCoins() {
  PurchaseGrant::BufferPack1.Set(1);
  Player().hasDoubleCoins.Set(true);
}
// The address of this function also identifies a grant that removes ads, see `RemovesAds`.
void RemoveAds() {
  Player().SetHasRemoveAd(true);
  TavroSdk::Instance().BACK_HOME_AD_ENABLE = false;
}
void MarkCoinsBought() { Player().hadBuyCoin.Set(true); }
void MarkKeysBought() { Player().hadBuyKeys.Set(true); }
void MarkValueRole() { PurchaseGrant::BlackFiveAmerica.Set(1); }

// ---- the table

/// A campaign's row applies whatever bill id the server gives the campaign.
struct Row {
  int billId;
  // Empty for rows that are found by bill id.
  std::string_view campaign;
  PurchaseGrant grant;
};
// Must stay negative: `OfBillId` rejects negative ids, so a search by bill id can't hit a campaign
// row by accident.
constexpr int byCampaign = -1;

std::vector<Row> Rows() {
  using enum RewardType;
  using enum CharacterType;
  // clang-format off
  return {
      {13, "", {.goods = {{coins, 50'000}, {keys, 20}}, .reportedAs = "pay_score", .setFlags = AddScore}},
      {14, "", {.setFlags = DoubleCoins}},
      {15, "", {.setFlags = RemoveAds, .bonusApplies = false}},
      {16, "", {.goods = {{coins, 40'000}}, .showsGoods = false, .setFlags = RemoveAds, .bonusApplies = false}},
      {17, "", {.character = milkmaid}},
      {18, "", {.character = magician}},
      {19, "", {.character = pirate}},
      {20, "", {.character = sweep}},
      {21, "", {.board = HelmType::baguette}},
      {38, "", {.goods = {{coins, 10'000}, {keys, 10}, {helmet, 10}}, .marksBillId = true, .setFlags = SpecialOffers::SelectNext}},
      {39, "", {.goods = {{coins, 80'000}, {keys, 40}, {helmet, 60}}, .marksBillId = true, .setFlags = SpecialOffers::SelectNext}},
      {40, "", {.goods = {{keys, 20}}, .character = pirate, .board = HelmType::keyhole, .marksBillId = true, .setFlags = SpecialOffers::SelectNext}},
      {49, "", {.goods = {{helmet, 10}, {scorebooster, 6}, {keys, 10}}, .character = carpetseller}},
      {byCampaign, "002", {.character = magician, .setFlags = MarkValueRole}},
      {byCampaign, "003", {.goods = {{coins, 20'000}}, .character = astronaut, .board = HelmType::baguette}},
      {byCampaign, "004", {.goods = {{keys, 20}}, .character = pirate, .board = HelmType::keyhole, .marksBillId = true}},
      {byCampaign, "005", {.goods = {{keys, 800}}}},
      {byCampaign, "006", {.goods = {{coins, 20'000}, {keys, 100}, {helmet, 10}, {headstart2000, 2}}, .marksBillId = true}},
  };
  // clang-format on
}

// `member` is the field to compare, and the first matching row wins. The grant is returned as a
// copy because the rows are local, which also lets `For` alter it freely.
template <class Member, class Value> std::optional<PurchaseGrant> RowWith(Member member, const Value& value) {
  const std::vector<Row> rows = Rows();
  const auto found = std::ranges::find(rows, value, member);
  return found == rows.end() ? std::nullopt : std::optional(found->grant);
}
// An empty code has to be refused, since the bill id rows carry an empty campaign and the search
// would return the first of them, bill id 13.
std::optional<PurchaseGrant> OfCampaign(std::string_view code) {
  return code.empty() ? std::nullopt : RowWith(&Row::campaign, code);
}

/// Packs of coins and keys contain what their product says. They need no reward popup, because the purse shows the
/// change.
std::optional<PurchaseGrant> OfBillId(int billId) {
  if (billId < 0) return {};
  // The table goes before the product data. Bill ids 13 to 21 are in both and take the row here,
  // so only the coin and key packs 0 to 12 get past this line.
  if (std::optional<PurchaseGrant> grant = RowWith(&Row::billId, billId)) return grant;
  if (!InAppData::inAppData().contains(billId)) return {};
  const InAppProfile& product = InAppData::inAppData().at(billId);
  // One of the two amounts is 0: bill id 3 gives 90,000 coins and 0 keys.
  return PurchaseGrant{.goods = {{RewardType::coins, product.amountOfCoins}, {RewardType::keys, product.amountOfKeys}},
                       .showsGoods = false,
                       .setFlags = product.type == InAppDataType::Coin ? MarkCoinsBought : MarkKeysBought,
                       .bonusApplies = false};
}

/// For a purchase whose order isn't stored on this device.
std::optional<PurchaseGrant> OfCampaignSelling(int billId) {
  const auto& packs = CollectUpgradeManager::Instance().packs;
  // A pack's `title` is the campaign code that the rows use, so a match on `cgId` leads back to a
  // campaign row.
  const auto found = std::ranges::find(packs, billId, &CollectUpgradeManager::Pack::cgId);
  return found == packs.end() ? std::nullopt : OfCampaign(found->title);
}

}  // namespace

std::optional<PurchaseGrant> PurchaseGrant::For(const PurchaseOrder& order) {
  // The campaign comes first because its bill id may be any number. An unknown code isn't an error
  // but falls through to the bill id.
  std::optional<PurchaseGrant> grant = OfCampaign(order.campaign);
  if (!grant) grant = OfBillId(order.billId);
  if (!grant) grant = OfCampaignSelling(order.billId);
  if (!grant) return {};
  // The order's choice replaces the `magician` of the row. The test is on the order's own code, so
  // a grant found through `OfCampaignSelling` keeps the character of the row.
  if (order.campaign == "002" && order.character != CharacterType::none) grant->character = order.character;
  // In the same way a chosen board replaces `baguette`.
  if (order.billId == 21 && order.board != HelmType::notset) grant->board = order.board;
  return grant;
}

// Compares function pointers, so it holds for bill ids 15 and 16. A row that removed ads through
// another function wouldn't count.
bool PurchaseGrant::RemovesAds() const { return setFlags == RemoveAds; }

bool PurchaseGrant::IsCharacterOwned() const {
  return character != CharacterType::none && Player().IsCollectionComplete(character);
}
bool PurchaseGrant::IsBoardOwned() const { return board != HelmType::notset && HelmetManager::isHelmetUnlocked(board); }

bool PurchaseGrant::IsOwned() const {
  return IsCharacterOwned() || IsBoardOwned() || (RemovesAds() && Player().hasRemoveAd());
}

bool PurchaseGrant::IsWhollyOwned() const {
  // `IsOwned` is needed because the other two conditions hold for a grant without character and
  // board: bill id 13 would otherwise count as owned. Ads aren't checked separately beside a
  // character or board, as no row combines them.
  return IsOwned() && (character == CharacterType::none || IsCharacterOwned()) &&
         (board == HelmType::notset || IsBoardOwned());
}

// ---- giving and showing

bool PurchaseGrant::Give(int billId) const {
  const auto giveCharacter = [](CharacterType type) {
    // Statistics start only for a character that is new to the player; the result tells the caller
    // which case it was.
    const bool isNew = FreeRewardManager::MakeCharacterOwned(type);
    if (isNew) Player().StatisticsRoles(type, 0);
    return isNew;
  };
  // Goods are paid even if the character or board of the same grant is already owned.
  for (const FreeRewardManager::Award& award : goods)
    FreeRewardManager::PayReward(award.type, award.amount, reportedAs);
  if (character != CharacterType::none) giveCharacter(character);
  if (board != HelmType::notset && !HelmetManager::isHelmetUnlocked(board)) Player().UnlockHelmet(board);
  if (marksBillId) OnePaymentResult.For(billId).Set(1);
  if (setFlags) setFlags();
  // The order of the operands matters: giving the character is a side effect that must not happen
  // for grants without a bonus. A player who already has the bonus character gets false, so it
  // isn't celebrated again.
  return bonusApplies && giveCharacter(firstPurchaseBonus);
}

void PurchaseGrant::Celebrate(bool withBonus) const {
  UIScreenController& screens = UIScreenController::Instance();
  const bool hasCharacter = character != CharacterType::none, hasBoard = board != HelmType::notset;
  // True if the bonus comes on top of a character or board. For bill id 13 with a bonus it is
  // false, and the bonus character is shown alone.
  const bool several = withBonus && (hasCharacter || hasBoard);
  // Set before the first animation is requested, so that the following ones can queue behind it.
  if (several) *RewardManager::canShowMultipleQueuedCelebrations = true;

  if (hasCharacter && hasBoard) screens.ShowUnlockAnimationForCharacterAndHelmet(character, 0, board, !several, true);
  else if (hasCharacter) screens.ShowUnlockAnimationForCharacter(character, 0, !several, true);
  if (withBonus) screens.ShowUnlockAnimationForCharacter(firstPurchaseBonus, 0, !several, true);
  // A board without a character comes after the bonus. If the character was shown above, `several`
  // leads to the chest instead: bill id 17 with a bonus queues `milkmaid`, `tailor`, then the
  // chest.
  if (hasBoard && !hasCharacter) screens.ShowUnlockAnimationForHelmet(board);
  else if (several) screens.QueueChest(false);

  const auto select = [](CharacterType type) {
    Game::ChooseCharacter(type, 0);
    CharacterScreenManager::OnCharacterUnlocked(type, 0);
  };
  // A bought character takes precedence over the bonus character, which is selected only if the
  // purchase has none, and not during the listed tutorial steps.
  if (hasCharacter) select(character);
  else
    TutorialController::DoActionIfNotInTheseSetp(
        {TutorialStep::Begin, TutorialStep::EndTutorial, TutorialStep::AfterUnlockCharacterSkin,
         TutorialStep::AfterShopClick},
        [&] { select(firstPurchaseBonus); }, withBonus);
}

}  // namespace play

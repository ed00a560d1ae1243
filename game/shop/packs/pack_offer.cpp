/*
 * Holds the table of packs, each tied to a popup, and answers when a pack is on offer, for how
 * long, what it contains and how it is bought. Callers find their entry with PackOffer::Of(). Most
 * answers start from the campaign's live pack, while the starter packs run on a timer of their
 * own. order() settles the bill id, which grant(), the price checks and Buy() then use; a pack
 * with a coin price takes a separate path without a bill.
 */
#include "game/shop/packs/pack_offer.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/screens/menu/characters/character_screen.h"
#include "game/shop/packs/value_role.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/shop/videos/watch_free_view_system.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

using Campaigns = CollectUpgradeManager;
using Availability = PackOffer::Availability;

constexpr int novicePack = 38, masterPack = 39;

// clang-format off
constexpr PackOffer offers[] = {
    {.popup = "PackPopup",                    .campaign = Campaigns::packageTitle,        .countsAsShown = true},
    {.popup = "ValueRolePopup",               .campaign = Campaigns::blackTitle,          .availability = Availability::ValueRole, .hidesBanner = true, .countsAsShown = true},
    {.popup = "SuperComboPopup",              .campaign = Campaigns::comboGiftTitle,      .hidesBanner = true, .countsAsShown = true},
    {.popup = "SuperCorvessaPeacockPopup",    .campaign = Campaigns::sambaComboGiftTitle, .hidesBanner = true, .countsAsShown = true},
    {.popup = "SuperDiamondPopup",            .campaign = Campaigns::diamondGiftTitle,    .hidesBanner = true, .countsAsShown = true},
    {.popup = "HallpweentPackPopup",          .campaign = Campaigns::HallpweentPackTitle, .discount = 0.4957f, .hidesBanner = true, .countsAsShown = true},
    {.popup = "LimitArabianPrinceGiftPopup",  .campaign = Campaigns::arabianLimitedTitle, .billId = 49},
    {.popup = "LimitGlobeGiftPopup",          .campaign = Campaigns::globeLimitedTitle,   .coins = 100'000},
    {.popup = "NoviePackPopup",               .campaign = Campaigns::giftTitle,           .billId = novicePack},
    {.popup = "MasterPackPopup",              .campaign = Campaigns::giftTitle,           .availability = Availability::AfterNovicePack, .billId = masterPack},
    {.popup = "ActiviteCollectionPopup",      .availability = Availability::Collection},
    {.popup = "DoubleAndScorePackPopup",      .availability = Availability::Starter},
};
// clang-format on

/// A server may announce a pack without a product, or with a product that has no price in this version.
bool HasPrice(int billId) { return billId > 0 && !InAppData::PriceOf(billId).empty(); }

bool IsMarkedBought(int billId) { return PurchaseGrant::OnePaymentResult.For(billId).IsSet(); }

/// The time left for the starter packs: three days, which begin again as soon as they are over.
Duration StarterTimeLeft() {
  // The timer is found by this key, which differs from the popup name of the starter packs in the
  // table.
  constexpr std::string_view coolDown = "RemoveAdPackPopup";
  if (WatchFreeViewSystem::TimeLeft(coolDown) <= Duration()) {
    // 259,200 seconds are 3 × 86,400, or three days. The time left is read again because the
    // addition may not lift it above zero; SetFreeTime() then takes over.
    WatchFreeViewSystem::AddNewTime(coolDown, 259'200);
    if (WatchFreeViewSystem::TimeLeft(coolDown) <= Duration()) WatchFreeViewSystem::SetFreeTime(coolDown);
  }
  return WatchFreeViewSystem::TimeLeft(coolDown);
}

/// The contents of the only pack that is sold for coins. The packs for money are in purchase_grants.cpp.
PurchaseGrant GlobeGift() {
  using enum RewardType;
  return {.goods = {{helmet, 5}, {headstart2000, 3}, {keys, 10}},
          .character = CharacterType::teacher,
          .bonusApplies = false};
}

/// Takes the coins and gives the goods and the character in one step. The popups afterwards only show them.
void BuyForCoins(const PackOffer& offer) {
  const PurchaseGrant grant = offer.grant().value();
  // IsOnMenu() is asked first, so no coins are taken once the campaign is over or the goods are
  // wholly owned.
  if (!offer.IsOnMenu() || !PurchaseHandler::Charge(Currency::Coins, offer.coins)) return;
  // Giving comes before the award popups, so the goods don't depend on the player seeing those
  // through.
  grant.Give(offer.billId);
  *CharacterScreen::forceRefreshOnCharacterScreen = true;
  // The callback copies the grant and the popup's name, as it may run after this function has
  // returned.
  FreeRewardManager::ShowAwards(grant.goods, [grant, popup = offer.popup] {
    UIScreenController::Instance().ClosePopupplus(popup);
    grant.Celebrate(false);
  });
}

}  // namespace

const PackOffer& PackOffer::Of(std::string_view popup) {
  const auto found = std::ranges::find(offers, popup, &PackOffer::popup);
  // An unknown name is an error in the calling code or layout, so there is no fallback entry.
  if (found == std::end(offers)) throw std::out_of_range(Format("No offer has the popup {0}", popup));
  return *found;
}

// ---- when

const Campaigns::Pack* PackOffer::livePack() const {
  const Campaigns& campaigns = Campaigns::Instance();
  // The starter packs belong to no campaign. IsOnMenu() therefore exempts them from its check for
  // a live pack.
  if (availability == Availability::Starter) return nullptr;
  return availability == Availability::Collection ? campaigns.GetActiveRolePack() : campaigns.GetLivePack(campaign);
}

bool PackOffer::IsOnMenu() const {
  if (availability != Availability::Starter && !livePack()) return false;
  // Packs sold for coins need no store price, and entries without a campaign skip this check as
  // well.
  if (!campaign.empty() && coins == 0 && !HasPrice(order().billId)) return false;
  switch (availability) {
    case Availability::UntilBought: {
      const std::optional<PurchaseGrant> goods = grant();
      return goods && !goods->IsWhollyOwned() && !IsMarkedBought(order().billId);
    }
    // Both packs share one campaign: as soon as bill 38 is marked as bought, the novice pack
    // leaves the menu and this one takes its place until 39 is marked.
    case Availability::AfterNovicePack: return IsMarkedBought(novicePack) && !IsMarkedBought(billId);
    case Availability::ValueRole: return ValueRole::IsOpen();
    case Availability::Starter: return PurchaseGrant::BufferPack1() != 1 || PurchaseGrant::BufferPack2() != 1;
    // A live role pack, checked at the top, is all that a collection needs.
    case Availability::Collection: break;
  }
  return true;
}

// The order matters: for a pack offered until bought, IsOnMenu() has already ruled out a missing
// grant, on which value() would throw.
bool PackOffer::IsOnResult() const { return IsOnMenu() && !grant().value().IsOwned(); }

Duration PackOffer::timeLeft() const {
  // This is more than a read: asking for the time of the starter packs restarts their timer if it
  // has run out.
  if (availability == Availability::Starter) return StarterTimeLeft();
  const Campaigns::Pack* pack = livePack();
  if (!pack) return {};
  // The earlier end counts: with 2 hours left for the role and 5 for the campaign, the result is 2
  // hours.
  return availability == Availability::ValueRole ? std::min(ValueRole::timeLeft(), pack->timeLeft()) : pack->timeLeft();
}

// ---- what, and for how much

PurchaseOrder PackOffer::order() const {
  const Campaigns::Pack* pack = Campaigns::Instance().GetPack(campaign);
  // An entry with its own bill id, such as 49, keeps it. One marked ofCampaign takes the id from
  // the campaign's pack, if there is one.
  return {.billId = billId == ofCampaign && pack ? pack->cgId : billId,
          .campaign = std::string(campaign),
          .character =
              availability == Availability::ValueRole ? ValueRole::roles[ValueRole::offered()] : CharacterType::none,
          .popup = std::string(popup)};
}

std::optional<PurchaseGrant> PackOffer::grant() const { return coins > 0 ? GlobeGift() : PurchaseGrant::For(order()); }

std::string PackOffer::crossedOutPrice() const { return discount > 0 ? CrossedOutPrice(order().billId, discount) : ""; }

void PackOffer::Buy() const {
  if (!livePack()) return;
  // Coins are handled before the network check, so a missing connection doesn't stop this
  // purchase.
  if (coins > 0) return BuyForCoins(*this);
  if (!GlobalInit::CheckNetwork()) return UIScreenController::Instance().PushPopup("NoNetworkPopup");
  Billing::Buy(order());
}

std::string CrossedOutPrice(int billId, float discount) {
  const InAppProfile* product = InAppData::Find(billId);
  if (!product) return {};
  std::string text = product->price;
  const std::string amount = Format("{0:F2}", product->priceAmount);
  // Replaces only the digits, so the currency sign stays where the store put it. With "$4.99" and
  // a discount of 0.4957, 4.99 / 0.5043 is about 9.895, or 989.49 cents, which rounds to 989 and
  // gives "$9.89". The discount must be below 1.
  const std::size_t position = text.find(amount);
  // A price such as "¥500" doesn't contain "500.00", so it is returned unchanged.
  if (position == text.npos) return text;
  return text.replace(position, amount.size(),
                      Format("{0:F2}", RoundHalfEven(product->priceAmount / (1 - discount) * 100) * 0.01));
}

}  // namespace play

/*
 * Carries a purchase from the tap to the celebration. Buy saves the order and then opens the
 * store's page; the answer comes back later as an event, perhaps after a restart, and is matched
 * to the saved order by bill id. The goods are granted at once and saved, and only then is the
 * purchase finished with the store. What the player sees is queued separately and waits for a
 * screen that can show it.
 */
#include "game/shop/purchases/billing.h"

#include <deque>

#include "engine/content/records.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/sdk.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/tavro_sdk.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/profile/preference.h"
#include "game/profile/save_together.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/purchases/purchase_grants.h"
#include "game/startup/load_scene.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr Preference storedOrder{"PurchaseOrder_", ""};  // by bill id, as JSON
constexpr Preference granted{"PurchaseGranted_"};        // by the store's id of the purchase

/// The store may report a product under its bill id plus 10,000.
int PlainBillId(int billId) { return billId >= 10'000 ? billId - 10'000 : billId; }

// If no order was saved, or it can't be read, the bare bill id takes its place, so a purchase
// isn't refused just for that.
PurchaseOrder OrderOf(int billId) {
  const std::string stored = storedOrder.For(billId)();
  try {
    if (!stored.empty()) return FromJson<PurchaseOrder>(stored);
  } catch (const std::exception& error) {
    LogWarning(Format("The order of bill id {0} can't be read: {1}", billId, error.what()));
  }
  return {.billId = billId};
}

// Holds the queue back while the game is loading, during a run, and while another reward popup or
// celebration is waiting.
bool CanShowPopup() {
  const UIScreenController& screens = UIScreenController::Instance();
  const Game* game = Game::Instance();
  return *LoadScene::finished && !(game && game->IsInGame()) && !screens.GetTopScreenName().empty() &&
         !screens.IsPopupAlreadyQueued("GetFreeRewardPopup") && !screens.IsPopupAlreadyQueued(ScreenName::celebration);
}

/// Shown even over a run's result, because parcels are offered there.
void ShowNoConnection() { UISliderInController::OnErrorMessage(Strings::Get(LanguageKey::UI_TOP_TIP_NET_ERROR)); }

class PurchaseProcessor : public RefTarget {
 public:
  PurchaseProcessor() {
    TavroSdkListener::OnPurchaseEvent->Add(this, &PurchaseProcessor::OnPurchase);
    application->focusChanged.Add(this, &PurchaseProcessor::OnFocusChanged);
    frame->input.Add(this, &PurchaseProcessor::ShowNextGrant);
  }

  // Returns true once the attempt has begun; later failures arrive through OnFailed. A tap at
  // second 10 blocks others until 13, unless a failure or an answer from the store lifts the block
  // sooner.
  bool Buy(const PurchaseOrder& order) {
    constexpr double pageOpensWithin = 3;
    if (clock.realTime < openingUntil_) return false;
    openingUntil_ = clock.realTime + pageOpensWithin;
    storedOrder.For(order.billId).Set(ToJson(order));
    // The bill id is copied because the callback may run after `order` is gone. The page opens
    // only if the order was written, since the grant depends on it.
    TrySaveTogether([this, billId = order.billId](bool written) {
      if (written && TavroSdk::Instance().Buy(billId)) return;
      if (written) LogWarning(Format("The SDK can't open the store's page for bill id {0}", billId));
      openingUntil_ = 0;
      (*Billing::OnFailed)(billId);
    });
    return true;
  }

 private:
  /// Asks for the open purchases again, because one may have been paid although its answer got lost.
  void OnFocusChanged(bool focus) {
    if (focus) TavroSdk::Instance().ReportPurchases();
  }

  void OnPurchase(PurchaseResult result, const std::string& bill, const std::string& purchase) {
    openingUntil_ = 0;
    // "10038" becomes 38, and a text that is no number becomes -1.
    const int billId = PlainBillId(ParseInt(bill).value_or(-1));
    if (result != PurchaseResult::Paid) {
      LogInfo(Format("The purchase of bill id {0} has ended unpaid: {1}", bill, ToString(result)));
      if (result == PurchaseResult::Failed) ShowNoConnection();
      return (*Billing::OnFailed)(billId);
    }
    if (Characters::characterData().empty()) return;  // without the tables, the profile must not be opened
    const bool isGranted = granted.For(purchase).IsSet();
    if (isGranted)
      LogInfo(Format("The goods of purchase {0} were already granted: the purchase only has to be finished", purchase));
    // A purchase reported again skips the grant but is still saved and finished, in case the app
    // stopped between the two. Finishing waits for the save: the other way round, a crash could
    // lose goods that were paid for.
    if (isGranted || Grant(billId, purchase))
      SaveTogether([purchase] { TavroSdk::Instance().FinishPurchase(purchase); });
    else LogWarning(Format("Bill id {0} is unknown: its purchase stays open", bill));
  }

  // Returns false before anything is changed if the order is unknown, so a later report can try
  // again. The mark, the deleted order and the goods are all set before the caller saves, so one
  // save covers them.
  bool Grant(int billId, const std::string& purchase) {
    const PurchaseOrder order = OrderOf(billId);
    const std::optional<PurchaseGrant> grant = PurchaseGrant::For(order);
    if (!grant) return false;
    granted.For(purchase).Set(1);
    storedOrder.For(billId).Delete();
    const bool withBonus = grant->Give(billId);
    grantsToShow_.push_back({*grant, withBonus, order.popup});
    LogInfo(Format("Bill id {0} is granted", billId));
    (*Billing::OnGranted)(billId);
    return true;
  }

  // Shows one grant at a time. The order leaves the queue first, and `celebrate` holds its own
  // copy, because it may run long after this call has returned.
  void ShowNextGrant() {
    if (grantsToShow_.empty() || showingGrant_ || !CanShowPopup()) return;
    const GrantedOrder order = std::move(grantsToShow_.front());
    grantsToShow_.pop_front();
    const auto celebrate = [this, order] {
      showingGrant_ = false;
      if (!order.popup.empty()) UIScreenController::Instance().ClosePopupplus(order.popup);
      order.grant.Celebrate(order.withBonus);
    };
    // Without goods to show there is no reward popup to wait for, so the celebration follows
    // directly.
    if (!order.grant.showsGoods || order.grant.goods.empty()) return celebrate();
    showingGrant_ = true;
    FreeRewardManager::ShowAwards(order.grant.goods, celebrate);
  }

  struct GrantedOrder {
    PurchaseGrant grant;
    bool withBonus;
    std::string popup;
  };
  std::deque<GrantedOrder> grantsToShow_;
  bool showingGrant_ = false;  // the reward popup is open
  double openingUntil_ = 0;    // until this real time, another Buy is refused
};
Global<PurchaseProcessor> purchaseProcessor;

}  // namespace

// The processor must exist before the purchases are reported, because its constructor attaches the
// handler that receives them.
void Billing::Init() {
  *purchaseProcessor;
  TavroSdk::Instance().ReportPurchases();
}

bool Billing::Buy(const PurchaseOrder& order) {
  // Also asks for the grant in advance, so that nobody pays for an order that couldn't be
  // fulfilled.
  if (!InAppData::Find(order.billId) || !PurchaseGrant::For(order)) {
    LogWarning(Format("Bill id {0} isn't for sale", order.billId));
    return false;
  }
  if (!sdk().IsOpen()) {
    ShowNoConnection();
    return false;
  }
  return purchaseProcessor->Buy(order);
}

}  // namespace play

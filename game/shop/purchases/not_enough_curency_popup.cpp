/*
 * Handles a lack of coins or keys with two offers side by side: one for money and one for a video.
 * `Show` fills both from the shortage passed as the popup's arguments, and `SellsOnTheSpot`
 * decides whether the money button buys a product or leads to the shop. A completed purchase
 * arrives through `Billing::OnGranted`, a watched video through `PayTopUp`. The count of key
 * videos is a stored preference that a new day resets.
 */
#include "engine/core/fields.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/profile/new_day.h"
#include "game/profile/preference.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/run/game.h"
#include "game/screens/menu/shop/ui_shop_screen.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/screen_change.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr Preference videosForKeys{"NotEnoughKey"};  // how many were watched today
// Lives at namespace scope, so the count is reset whether or not the popup is open.
const Subscription newDay(NewDay::utc, [] { videosForKeys.Set(0); });

}  // namespace

/// "NotEnoughCurencyPopup" says how many coins or keys are missing. It gives a few for a video, and leads to the shop
/// for more. During a run, where the shop can't be opened, it sells a pack itself.
class NotEnoughCurencyPopup : public UIBaseScreen {
 public:
  COMPONENT(NotEnoughCurencyPopup, Title, description, pack, packSpr, packLbl, buyLbl, topUp, iconSpr, amountLbl, free)
  ACTIONS(NotEnoughCurencyPopup, OnClickBuy, OnOkClicked, OnFreeClick)
  Ref<Label> Title, description;
  Ref<Object> pack;  // the column with the button `buy`
  Ref<Sprite> packSpr;
  Ref<Label> packLbl, buyLbl;
  Ref<Object> topUp;  // the column with the video
  Ref<Sprite> iconSpr;
  Ref<Label> amountLbl;
  Ref<CheckRewardVideo> free;

  void Init() override {
    UIBaseScreen::Init();
    // `ShowTopUp` moves the column, so the position from the layout is kept here to be restored
    // later.
    packPosition_ = pack->localPosition();
    Billing::OnGranted->Add(this, &NotEnoughCurencyPopup::OnGranted);
  }

  void Show() override {
    UIBaseScreen::Show();
    if (shortage().cost == 0) return;        // opened without a shortage
    // Must come before `ShowTopUp`, which reads the video count that a new day sets back to 0.
    if (!SellsOnTheSpot()) NewDay::Check();  // the screen below may have been open since yesterday
    Title->SetText(shortage().popupTitle());
    description->SetText(shortage().popupDescription());
    ShowPack();
    ShowTopUp();
  }

  void OnClickBuy() {
    if (SellsOnTheSpot()) Billing::Buy({.billId = BillId()});
    else GoToShop();
  }

  /// For a layout whose button only leads to the shop. The shop replaces the screen that is shown.
  void OnOkClicked() {
    // Sets `barIndex`, which the next line reads, so the order matters.
    CloseForShop();
    UIShopScreen::OpenAt(ShopManager::Instance().barIndex);
  }

  void OnFreeClick() {
    free->Watch({.owner = this, .rewardId = 6, .allowInterstitial = true, .onWatched = [this] { PayTopUp(); }});
  }

 private:
  const InAppManagerPopupData& shortage() { return Arguments<InAppManagerPopupData>(); }

  // ---- for money

  static bool SellsOnTheSpot() {
    // There may be no game at all, as in the menu; that counts as not selling here.
    const Game* game = Game::Instance();
    return game && (game->IsInGame() || game->InLevelUpPop);
  }
  // Bill id 3 holds 90,000 coins and bill id 7 holds 10 keys.
  int BillId() { return shortage().isCoins() ? 3 : 7; }

  void ShowPack() {
    if (!SellsOnTheSpot()) {
      packSpr->SetSprite("shop");
      packLbl->SetText("");
      return buyLbl->SetKey(ToString(LanguageKey::UI_SCREEN_FRONT_SHOP));
    }
    const InAppProfile& product = InAppData::inAppData().at(BillId());
    packSpr->SetSprite(product.iconName);
    // The sum works because one of the two amounts is 0 in both products: 90,000 + 0 for coins, 0
    // + 10 for keys.
    packLbl->SetText("+" + AmountText(product.amountOfCoins + product.amountOfKeys));
    buyLbl->SetText(product.price);
  }

  // The bill id is ignored, since `amount` reads the balance anew. If the purchase wasn't enough,
  // the popup stays open with the smaller shortage.
  void OnGranted(int) {
    if (!isActive()) return;
    if (shortage().amount() <= 0) Close();
    else description->SetText(shortage().popupDescription());
  }

  void CloseForShop() {
    ShopManager::Instance().barIndex = shortage().isCoins() ? 1 : 2;
    // Copied, so that the loop doesn't depend on the popup's arguments while popups are being
    // closed.
    const std::vector<std::string> openers = shortage().openers;
    for (const std::string& opener : openers) UIScreenController::Instance().CloseShownPopup(opener);
    Close();
  }

  void GoToShop() {
    UIScreenController& screens = UIScreenController::Instance();
    // Set before anything closes, while the events screen is still known to be on top.
    if (screens.GetTopScreenName() == ScreenName::events) *UIScreenController::leavetoEventScreen = true;
    CloseForShop();
    if (screens.GetTopScreenName() == ScreenName::result) ScreenChange::OpenOverGameOver("CoinsUI_shop");
    else UIShopScreen::OpenAt(ShopManager::Instance().barIndex);
  }

  // ---- for a video

  void ShowTopUp() {
    constexpr int keyVideosADay = 3, largeShortage = 20'000;
    const bool coins = shortage().isCoins();
    // Key videos are offered at counts 0, 1 and 2, and the column disappears at 3. Coin videos
    // have no such limit here.
    const bool offered = coins || videosForKeys() < keyVideosADay;
    // Keys give 2. A shortage of 20,000 coins gives 600, and one of 20,001 gives 1200.
    topUpAmount_ = !coins ? 2 : shortage().amount() <= largeShortage ? 600 : 1200;
    topUp->SetActive(offered);
    // With the video column hidden, the remaining column moves to x = 0; otherwise it returns to
    // its place in the layout.
    pack->SetLocalPosition({offered ? packPosition_.x : 0, packPosition_.y, 0});
    iconSpr->SetSprite(coins ? "jinbi" : "diamond");
    amountLbl->SetText("+" + AmountText(topUpAmount_));
    if (offered) free->RefreshvideoBtn();
  }

  // Pays the amount that `ShowTopUp` chose and displayed, even if the shortage has changed since.
  // Only key videos count towards the daily limit.
  void PayTopUp() {
    const bool coins = shortage().isCoins();
    if (!coins) videosForKeys.Add(1);
    FreeRewardManager::SetRewardType(coins ? RewardType::coins : RewardType::keys, "notEnough", "video_notenough",
                                     topUpAmount_, WeakCallback(this, &UIBaseScreen::Close));
  }

  glm::vec3 packPosition_{0};
  int topUpAmount_ = 0;
};
DEFINE(NotEnoughCurencyPopup)

}  // namespace play

/*
 * Shows the collection's popup, where tokens are exchanged for goods, and keeps it current while
 * it is open. Each step runs Refresh, which looks up the collection to show, lets ChangeCollection
 * swap colours and models if it differs, and redraws the cells only if the token count has
 * changed. A click only calls Exchange::Buy; the next Refresh notices the lower count and updates
 * prices and ownership. Hiding the popup drops the collection, so the next Show builds everything
 * anew.
 */
#include "engine/content/styles.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/models/character_model_sample_factory.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/campaigns/exchange.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// One Exchange in the collection's popup: packs/Exchange.
class ExchangeCell : public Component {
 public:
  COMPONENT(ExchangeCell, nameLbl, reward, price, tip, had)
  Ref<Label> nameLbl;
  OptionalRef<RewardIcon> reward;  // none for the character and the board, whose models are shown
  Ref<PriceTag> price;
  Ref<Object> tip;  // shown when the player has enough tokens
  Ref<Object> had;  // shown instead of the price when the player owns it

  void Show(const Exchange& exchange, const Exchange::Collect& collect) {
    nameLbl->SetText(
        Format(Strings::Get(LanguageKey::UI_POPUP_ACTIVITE_COLLECTION_EXCHANGE_FOR), {exchange.name(collect)}));
    if (reward) reward->Show(exchange.goods, exchange.amount);
    const bool isOwned = exchange.IsOwned(collect);
    had->SetActive(isOwned);
    price->object().SetActive(!isOwned);
    // The tag gets its price before it is asked whether the player can afford it.
    price->Show(Currency::CampaignTokens, exchange.PriceIn(collect));
    tip->SetActive(price->affordable());
  }
};
DEFINE(ExchangeCell)

/// The collection's popup, in its colours, where the player buys things with its tokens: "ActiviteCollectionPopup".
class CollectionPopup : public UIBaseScreen {
 public:
  COMPONENT(CollectionPopup, card, Title, roleBg, collectIcon, collectAmountLabel, timeLbl, model, helmetmodel,
            animClip, cell)
  ACTIONS(CollectionPopup, OnExchangeClick)
  Ref<Sprite> card;
  Ref<Label> Title;
  std::vector<Ref<Sprite>> roleBg;
  Ref<Sprite> collectIcon;
  Ref<Label> collectAmountLabel, timeLbl;
  Ref<Object> model, helmetmodel;       // hold the character and the board
  Asset<Clip> animClip;                 // the character's animation
  // Cell i shows entry i of Exchange::All, so there must not be more cells than entries; the index
  // is not checked.
  std::vector<Ref<ExchangeCell>> cell;  // in the order of Exchange::All

  void Init() override {
    UIBaseScreen::Init();
    InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    // Refresh sets `collect_`, so it has to run before the test below.
    Refresh();
    if (collect_) PlayerInfo::Instance().collectPopupShow.Set(true);
  }

  void Step() override {
    constexpr float degreesEachSecond = 30;
    // Uses the real frame time; at 30 degrees a second, a full turn takes 12 seconds.
    helmetmodel->SetLocalRotation(Euler({0, degreesEachSecond * clock.realFrameTime, 0}) *
                                  helmetmodel->localRotation());
    Refresh();
  }

  void OnExchangeClick(int index) {
    // The index comes from the clicked button and has to be the position of its cell, from 0 to 6.
    if (collect_) Exchange::All()[static_cast<std::size_t>(index)].Buy(*collect_);
  }

  void Hide() override {
    // Clears the models and resets the shown count, so nothing of this collection remains when the
    // popup opens again.
    ChangeCollection(nullptr);
    UIBaseScreen::Hide();
  }

 private:
  /// Looks for the collection again, because a reply may change it while the popup is open.
  void Refresh() {
    // The pointer is used only within this call, since a reply may replace the packs before the
    // next one.
    const CollectUpgradeManager::Pack* pack = CollectUpgradeManager::Instance().GetShownRolePack();
    ChangeCollection(pack ? CollectUpgradeManager::GetCollect(pack->title) : nullptr);
    const std::string timeLeft = pack && pack->timeLeft() > Duration() ? TimeText(pack->timeLeft()) : "----";
    // Called each frame, so the label is set only when the text has really changed.
    if (timeLeft != timeLbl->text) timeLbl->SetText(timeLeft);

    const int tokens = pack ? CollectUpgradeManager::GetTokens(pack->title) : 0;
    // After a change of collection the shown count is -1, which differs even from 0 tokens, so the
    // cells are drawn at least once. Without a collection this first pass hides them.
    if (tokens == shownTokens_) return;
    shownTokens_ = tokens;
    collectAmountLabel->SetText(AmountText(tokens));
    for (std::size_t i = 0; i < cell.size(); ++i) {
      cell[i]->object().SetActive(collect_ != nullptr);
      if (collect_) cell[i]->Show(Exchange::All()[i], *collect_);
    }
  }

  void ChangeCollection(const Exchange::Collect* collect) {
    // Comparing pointers is enough, because each collection is an entry of one fixed table.
    if (collect == collect_) return;
    // The old models have to go before `collect_` changes and BuildModels overwrites the reference
    // to the board.
    if (collect_) ClearModels();
    collect_ = collect;
    shownTokens_ = -1;
    if (!collect) return;
    card->SetSprite(collect->bg);
    ApplyStyle(*Title, collect->titleStyle);
    for (const Ref<Sprite>& each : roleBg) ApplyStyle(*each, collect->roleBg);
    collectIcon->SetSprite(collect->bigicon);
    BuildModels();
  }

  void BuildModels() {
    board_ = HelmetModelPreviewFactory::ShowWithoutRider(collect_->helmetType, *helmetmodel);
    CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance();
    // Without the factory the popup shows only the board.
    if (!factory) return;
    Object& figure = factory->GetCharacterSample(Characters::characterData().at(collect_->characterType).modelName, 0);
    figure.SetParent(model.get());
    // The figure takes the layer of its holder, together with everything below it.
    figure.SetLayerBelow(model->layer);
    ClipPlayer& player = *figure.Get<ClipPlayer>();
    player.Add(animClip);
    // The clip is both added and made the current one, because Play is called without a name.
    player.clip = animClip;
    player.Play();
  }

  void ClearModels() {
    Destroy(board_);
    if (CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance()) factory->ClearCharacterModel();
  }

  const Exchange::Collect* collect_ = nullptr;
  // The token count that the cells were last drawn for; -1 forces a redraw.
  int shownTokens_ = -1;
  Ref<Object> board_;
};
DEFINE(CollectionPopup)

}  // namespace play

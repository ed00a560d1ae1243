#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/season/pass/battle_pass_rewards.h"
#include "game/season/season_item.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// Shows the SeasonItem that it is opened with, and one button for what the player can do with it:
/// "SeasoRoleOrBoardPopup".
class SeasoRoleOrBoardPopup : public UIBaseScreen {
 public:
  COMPONENT(SeasoRoleOrBoardPopup, Title, helmetParent, scoreSkillGo, skill2ContentLbl, strip, Buyobj, Viewobj,
            selectobj, selectedobj)
  ACTIONS(SeasoRoleOrBoardPopup, OnClickButton)
  Ref<Label> Title;
  Ref<Object> helmetParent;  // turns, and holds the board
  Ref<Object> scoreSkillGo;
  Ref<Label> skill2ContentLbl;
  Ref<Object> strip;  // the season's time left, shown while the player doesn't own the item
  Ref<PriceTag> Buyobj;
  Ref<Object> Viewobj, selectobj;
  Ref<Label> selectedobj;

  void Init() override {
    UIBaseScreen::Init();
    InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    item_ = Arguments<SeasonItem>();
    if (item_.isBoard() && item_.helmType == HelmType::notset) item_.characterType = DressedCharacter::Current().type;
    if (item_.isBoard()) board_ = HelmetModelPreviewFactory::ShowWithoutRider(item_.helmType, *helmetParent);
    else if (UIModelController* models = UIModelController::Instance()) models->SeasonRoleModel(item_.characterType, 0);
    Refresh();
  }

  void Step() override {
    constexpr float degreesEachSecond = 30;
    helmetParent->SetLocalRotation(Euler({0, degreesEachSecond * clock.realFrameTime, 0}) *
                                   helmetParent->localRotation());
  }

  void Hide() override {
    if (board_) Destroy(board_);
    else if (UIModelController* models = UIModelController::Instance()) models->ClearTutorialPopup();
    UIBaseScreen::Hide();
  }

  void OnClickButton() {
    using enum SeasonItem::State;
    switch (item_.state()) {
      case DaibiBuy:
      case CoinBuy: return Buy(*item_.price());
      case BattlePassView:
        *BattlePassPopup::SpShowIdx = item_.isBoard() ? BattlePassDatas::boardTier : BattlePassDatas::runnerTier;
        return CloseAndOpen("BattlePassPopup");
      case SuperRunnerView: return CloseAndOpen("CrazyRunnerPopup");
      case Select:
        if (item_.isBoard()) PlayerInfo::Instance().currentHelmet.Set(item_.helmType);
        else CharacterScreenManager::SelectCharacter(item_.characterType, 0);
        return Refresh();
      case Selected:
      case NotOffered: return;
    }
  }

 private:
  void Refresh() {
    Title->SetText(item_.name());
    scoreSkillGo->SetActive(item_.scoreBonus() > 0);
    skill2ContentLbl->SetText("+" + ToString(item_.scoreBonus()));
    strip->SetActive(!item_.isOwned());
    const std::optional<Price> price = item_.price();
    Buyobj->object().SetActive(price.has_value());
    if (price) Buyobj->Show(*price);
    Viewobj->SetActive(item_.isEarnable());
    selectobj->SetActive(item_.state() == SeasonItem::State::Select);
    selectedobj->object().SetActive(item_.state() == SeasonItem::State::Selected);
    selectedobj->SetKey(ToString(item_.isBoard() ? LanguageKey::HOVERBOARD_SELCTECT_BUTTON_SELECTED
                                                 : LanguageKey::UICHARACTER_SELECT_BUTTON_SELECTED));
  }

  void Buy(const Price& price) {
    Close();
    if (PurchaseHandler::Charge(*price.currency, price.amount, "role"))
      BattlePassRewards::GiveRunner(item_.characterType);
  }

  void CloseAndOpen(const char* popup) {
    UIScreenController::Instance().QueuePopupRightAfterCurrentActivePopup(popup);
    Close();
  }

  SeasonItem item_;
  Ref<Object> board_;  // the model on helmetParent; null for a runner
};
DEFINE(SeasoRoleOrBoardPopup)

}  // namespace play

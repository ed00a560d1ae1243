#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Explains a boost, shows how many the player has and offers more: "HeadStartPopup" and "ScoreBoosterPopup". It pauses
/// a run. IngameScreen continues the run once it has the focus again.
class BoostPopup : public UIBaseScreen {
 public:
  COMPONENT(BoostPopup, type, Title, description, bonus, amountLabel, stock)
  PropType type = PropType::headstart2000;
  Ref<Label> Title, description;
  OptionalRef<Label> bonus;  // what a score booster adds to the multiplier
  Ref<Label> amountLabel;
  Ref<WidgetTween> stock;  // swells when the amount changes

  void Init() override {
    UIBaseScreen::Init();
    PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &BoostPopup::OnStockChanged);
  }

  void Show() override {
    UIBaseScreen::Show();
    const Upgrade& upgrade = Upgrades::upgrades().at(type);
    const float strength = PlayerInfo::Instance().GetPowerupDuration(type);
    Title->SetText(Format(Strings::Get(upgrade.name), Truncate(strength)));
    description->SetKey(ToString(upgrade.description));
    if (bonus) bonus->SetText(Format("+{0}", strength));
    ShowStock();
    stock->ToEnd();

    Game* game = Game::Instance();
    if (!game || !game->IsInGame()) return;
    game->TriggerPause(true);
    TasksManager::Instance().ReportLane();
  }

 private:
  void ShowStock() { amountLabel->SetText(AmountText(PlayerInfo::Instance().GetUpgradeAmount(type))); }
  void OnStockChanged() {
    if (!isActive()) return;
    ShowStock();
    stock->ToStart();
    stock->PlayForward();
  }
};
DEFINE(BoostPopup)

}  // namespace play

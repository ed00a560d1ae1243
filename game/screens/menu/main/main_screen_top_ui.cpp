/*
 * Keeps the header's labels and level bar equal to the profile while the component is enabled.
 * Enabled subscribes to the profile's events and then fills everything in once, since changes made
 * while it was disabled went unheard. Disabled takes the subscriptions back.
 */
#include "game/screens/menu/main/main_screen_top_ui.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"

namespace play {

DEFINE(MainScreenTopUI)

void MainScreenTopUI::Enabled() {
  PlayerInfo& player = PlayerInfo::Instance();
  player.onCoinsChanged.Add(this, &MainScreenTopUI::OnCoinsChanged);
  player.onKeysChanged.Add(this, &MainScreenTopUI::OnKeysChanged);
  player.onLevelChanged.Add(this, &MainScreenTopUI::OnLevelChanged);
  player.onExpChanged.Add(this, &MainScreenTopUI::OnExpChanged);
  // The amounts are written again when the language changes, though the numbers stay the same.
  Language::OnChanged->Add(this, &MainScreenTopUI::OnCoinsChanged);
  Language::OnChanged->Add(this, &MainScreenTopUI::OnKeysChanged);
  OnCoinsChanged();
  OnKeysChanged();
  // This also fills the bar, so OnExpChanged needs no call of its own here.
  OnLevelChanged();
}

void MainScreenTopUI::Disabled() {
  PlayerInfo& player = PlayerInfo::Instance();
  for (Event<>* event : {&player.onCoinsChanged, &player.onKeysChanged, &player.onLevelChanged, &player.onExpChanged})
    event->Remove(this);
  Language::OnChanged->Remove(this);
}

void MainScreenTopUI::OnCoinsChanged() { coinAmountLabel->SetText(AmountText(PlayerInfo::Instance().amountOfCoins())); }
void MainScreenTopUI::OnKeysChanged() { keyAmountLabel->SetText(AmountText(PlayerInfo::Instance().amountOfKeys())); }

void MainScreenTopUI::OnLevelChanged() {
  levelAmountLabel->SetText("LV. " + ToString(PlayerInfo::Instance().amountOfLevel()));
  // The experience needed depends on the level, so the bar must follow each change of level.
  OnExpChanged();
}

void MainScreenTopUI::OnExpChanged() {
  const PlayerInfo& player = PlayerInfo::Instance();
  const int level = player.amountOfLevel();
  // At the top level the bar is full and no needed amount is looked up. Below it, 50 of 200 gives
  // 0.25, and the cast keeps the fraction.
  expSlider->SetValue(level >= Experience::topLevel
                          ? 1
                          : static_cast<float>(player.amountOfExp()) / LevelExpManager::GetNeededExp(level));
}

}  // namespace play

#include "game/ui/widgets/coin_box_sizer.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(CoinBoxSizer)

void CoinBoxSizer::Init(bool, bool coinsEnabled, bool keysEnabled, bool updateAutomatically) {
  _coinsParent->SetActive(coinsEnabled);
  _keysParent->SetActive(keysEnabled);
  updateAutomatically_ = updateAutomatically;
  Refresh();
}

void CoinBoxSizer::Enabled() {
  PlayerInfo::Instance().onCoinsChanged.Add(this, &CoinBoxSizer::Follow);
  PlayerInfo::Instance().onKeysChanged.Add(this, &CoinBoxSizer::Follow);
  Refresh();
}
void CoinBoxSizer::Disabled() {
  PlayerInfo::Instance().onCoinsChanged.Remove(this, &CoinBoxSizer::Follow);
  PlayerInfo::Instance().onKeysChanged.Remove(this, &CoinBoxSizer::Follow);
}

void CoinBoxSizer::Follow() {
  if (updateAutomatically_) Refresh();
}

void CoinBoxSizer::Refresh() {
  coinAmountLabel->SetText(AmountText(PlayerInfo::Instance().amountOfCoins()));
  keyAmountLabel->SetText(AmountText(PlayerInfo::Instance().amountOfKeys()));
}

}  // namespace play

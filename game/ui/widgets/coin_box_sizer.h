#pragma once

#include "engine/core/announcement.h"
#include "engine/core/component.h"
#include "game/data/reward_type.h"
#include "game/progression/levels/experience.h"

namespace play {

class ExperienceBar;
class Label;
class TouchArea;

/// The purse at the top of a screen: the player's level, coins and keys. UIBaseScreen::InitializeCoinbox adds it. It
/// shows the amounts in the profile. In manual mode, it shows a base amount plus whatever its screen adds.
class CoinBoxSizer : public Component {
 public:
  COMPONENT(CoinBoxSizer, _coinsParent, _keysParent, _levelParent, coinAdd, keyAdd, levelCollider, coinAmountLabel,
            keyAmountLabel, experience)
  ACTIONS(CoinBoxSizer, OnCoinPlusClick, OnKeyPlusClick)
  Ref<Object> _coinsParent, _keysParent, _levelParent;  // the three parts of the purse
  Ref<Object> coinAdd, keyAdd;                          // the plus buttons
  Ref<TouchArea> levelCollider;
  Ref<Label> coinAmountLabel, keyAmountLabel;
  Ref<ExperienceBar> experience;

  /// If `fundsEnabled` is false, nothing in the purse can be tapped.
  void Init(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically);
  void EnableElements(bool fundsEnabled, bool coinsEnabled, bool keysEnabled);
  void Refresh();  // shows the profile's amounts, which become the new base
  bool updateAutomatically() const { return updateAutomatically_; }
  void SetUpdateAutomatically(bool automatically);

  // In manual mode, these show the base amount plus `add`, and keep the base. In automatic mode, they do nothing.
  void AddCoins(int add);
  void AddKeys(int add);
  void AddLevel(int add);
  void AddExps(int add);
  // The same, but the sum becomes the new base.
  void AddOriginCoins(int add);
  void AddOriginKeys(int add);
  void AddOriginLevel(int add);
  void AddOriginExps(int add);

  // For rewards of any kind, in manual mode only. Nothing happens if the purse has no counter for this kind.
  void HoldBack(RewardType type, int amount);                // subtracts an amount that CountUp will add again
  void CountUp(RewardType type, int amount, float seconds);  // adds it step by step; Refresh ends all counts

  /// Where a reward flies to: the icon of its counter or, if it has none, the player's head.
  Object& TargetOf(RewardType type) const;

  void OnCoinPlusClick() { plusTapped(RewardType::coins); }
  void OnKeyPlusClick() { plusTapped(RewardType::keys); }
  static constinit inline Announcement<RewardType> plusTapped;  // the player has tapped the plus next to coins or keys

  void Enabled() override;
  void Disabled() override;

 private:
  void OnProfileChanged();
  Routine Count(RewardType type, int amount, float seconds);
  bool CanAddTo(const Object& part) const { return !updateAutomatically_ && part.active(); }

  bool updateAutomatically_ = true;
  int baseCoins_ = 0, baseKeys_ = 0;
  Experience baseExperience_;
};

}  // namespace play

#pragma once

#include "engine/core/announcement.h"
#include "engine/core/component.h"
#include "game/data/reward_type.h"
#include "game/progression/levels/experience.h"

namespace play {

class ExperienceBar;
class Label;
class TouchArea;

/// The player's level, coins and keys at the top of a screen: UIBaseScreen::InitializeCoinbox adds it. It follows the
/// profile, or in manual mode shows base amounts plus what its screen counts up.
class CoinBoxSizer : public Component {
 public:
  COMPONENT(CoinBoxSizer, _coinsParent, _keysParent, _levelParent, coinAdd, keyAdd, levelCollider, coinAmountLabel,
            keyAmountLabel, experience)
  ACTIONS(CoinBoxSizer, OnCoinPlusClick, OnKeyPlusClick)
  Ref<Object> _coinsParent, _keysParent, _levelParent;  // its three parts
  Ref<Object> coinAdd, keyAdd;                          // the plus buttons
  Ref<TouchArea> levelCollider;
  Ref<Label> coinAmountLabel, keyAmountLabel;
  Ref<ExperienceBar> experience;

  /// Without `fundsEnabled` nothing on it can be pressed.
  void Init(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically);
  void EnableElements(bool fundsEnabled, bool coinsEnabled, bool keysEnabled);
  void Refresh();  // takes the profile's amounts as its base and shows them
  bool updateAutomatically() const { return updateAutomatically_; }
  void SetUpdateAutomatically(bool automatically);

  // Manual mode only: shows the base and so much more …
  void AddCoins(int add);
  void AddKeys(int add);
  void AddLevel(int add);
  void AddExps(int add);
  // … and makes that the base.
  void AddOriginCoins(int add);
  void AddOriginKeys(int add);
  void AddOriginLevel(int add);
  void AddOriginExps(int add);

  // Manual mode, for a reward of any kind; one that has no counter here changes nothing.
  void HoldBack(RewardType type, int amount);                // it is in the profile, but hasn't been shown to arrive
  void CountUp(RewardType type, int amount, float seconds);  // Refresh ends all counts

  /// Where a reward flies to: the icon of its counter, else the player's head.
  Object& TargetOf(RewardType type) const;

  void OnCoinPlusClick() { wantsMore(RewardType::coins); }
  void OnKeyPlusClick() { wantsMore(RewardType::keys); }
  static constinit inline Announcement<RewardType> wantsMore;  // the player, of coins or keys

  void Enabled() override;
  void Disabled() override;

 private:
  void Follow();
  Routine Count(RewardType type, int amount, float seconds);
  bool Counts(const Object& part) const { return !updateAutomatically_ && part.active(); }

  bool updateAutomatically_ = true;
  int originCoins_ = 0, originKeys_ = 0;
  Experience originExperience_;
};

}  // namespace play

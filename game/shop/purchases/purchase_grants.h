#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/remembered.h"
#include "game/progression/rewards/free_reward_manager.h"

namespace play {

struct PurchaseOrder;

/// What a purchase for money gives: a row of the table in purchase_grants.cpp. Billing grants it; a screen may read it
/// to show what is on offer.
struct PurchaseGrant {
  static constexpr CharacterType firstPurchaseBonus = CharacterType::tailor;
  // Each is 1 for good once its product has been bought.
  static constexpr Remembered OnePaymentResult{"OnePaymentResult_"};  // by bill id
  static constexpr Remembered BufferPack1{"BufferPack1"};             // bill id 14, double coins
  static constexpr Remembered BufferPack2{"BufferPack2"};             // bill id 13, more score
  static constexpr Remembered BlackFiveAmerica{"BlackFiveAmerica"};   // a character of campaign "002"

  std::vector<FreeRewardManager::Award> goods = {};
  bool showsGoods = true;            // in the reward popup
  std::string_view reportedAs = {};  // coins and keys, to the analytics; empty: not at all
  CharacterType character = CharacterType::none;
  HelmType board = HelmType::notset;
  bool marksBillId = false;  // in OnePaymentResult
  void (*setFlags)() = nullptr;
  bool bonusApplies = true;  // the first-purchase bonus comes with it

  static std::optional<PurchaseGrant> For(const PurchaseOrder& order);  // none for an unknown bill id
  bool RemovesAds() const;
  bool IsCharacterOwned() const;  // false when it gives none
  bool IsBoardOwned() const;
  // Nobody sells the player again what he has. That is its character, its board, or a game without ads:
  bool IsOwned() const;        // one of them
  bool IsWhollyOwned() const;  // all that it gives of them

  /// Changes profile and preferences, and shows nothing. True when it has brought the first-purchase bonus.
  bool Give(int billId) const;
  /// Celebrates the characters and the board that were given, and selects who runs next.
  void Celebrate(bool withBonus) const;
};

}  // namespace play

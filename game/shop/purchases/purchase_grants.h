#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/preference.h"
#include "game/progression/rewards/free_reward_manager.h"

namespace play {

struct PurchaseOrder;

/// What a purchase for money gives: a row of the table in purchase_grants.cpp. Billing grants it; a screen may read it
/// to show what the purchase gives.
struct PurchaseGrant {
  static constexpr CharacterType firstPurchaseBonus = CharacterType::tailor;
  // Each becomes 1 when its product is bought, and stays 1.
  static constexpr Preference OnePaymentResult{"OnePaymentResult_"};  // by bill id
  static constexpr Preference BufferPack1{"BufferPack1"};             // bill id 14, double coins
  static constexpr Preference BufferPack2{"BufferPack2"};             // bill id 13, more score
  static constexpr Preference BlackFiveAmerica{"BlackFiveAmerica"};   // a character of campaign "002"

  std::vector<FreeRewardManager::Award> goods = {};
  bool showsGoods = true;            // in the reward popup
  std::string_view reportedAs = {};  // the source of coins and keys in the analytics; empty: not reported
  CharacterType character = CharacterType::none;
  HelmType board = HelmType::notset;
  bool marksBillId = false;  // sets OnePaymentResult for the bill id
  void (*setFlags)() = nullptr;
  bool bonusApplies = true;  // the first-purchase bonus comes with it

  static std::optional<PurchaseGrant> For(const PurchaseOrder& order);  // nullopt for an unknown bill id
  bool RemovesAds() const;
  bool IsCharacterOwned() const;  // false if it gives no character
  bool IsBoardOwned() const;
  // The player can own three things only once, so they are never sold again: the character, the board, and a game
  // without ads.
  bool IsOwned() const;        // the player owns at least one of those that it gives
  bool IsWhollyOwned() const;  // the player owns all of those that it gives

  /// Changes the profile and the preferences, and shows nothing. Returns true if the first-purchase bonus came with it.
  bool Give(int billId) const;
  /// Celebrates the characters and the board that were given, and selects the character that runs next.
  void Celebrate(bool withBonus) const;
};

}  // namespace play

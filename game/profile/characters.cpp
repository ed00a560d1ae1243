/*
 * Keeps each character's tokens, ownership and outfits in the player's profile, and answers what
 * the player owns or can pay for now. Tokens and the ownership flag share one integer per
 * character. Outfits are lists of numbers starting at 1, while 0 stands for the default look,
 * which needs no entry. For characters unlocked by tokens, collecting pays for the character first
 * and for its outfits later. The purchase checks combine ownership, level and price and change
 * nothing.
 */
#include <algorithm>

#include "engine/core/clock.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/profile/price.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

namespace {

// Sits just above the 16 bits of the count, so 0x10005 is an owned character with 5 tokens left.
constexpr int ownedFlag = 0x10000;
constexpr int maxTokens = 32767;  // the count is read as a signed 16-bit number

int TokenCount(int packed) { return static_cast<std::int16_t>(packed & 0xFFFF); }
// Replaces the low 16 bits and keeps the flag. The clamp stops a count from dropping below 0 or
// growing past 32767, where it would be read back as negative.
int WithTokenCount(int packed, int count) { return (packed & ~0xFFFF) | (std::clamp(count, 0, maxTokens) & 0xFFFF); }

const Characters::Model& RowOf(CharacterType type) { return Characters::characterData().at(type); }
bool OwnedByAll(CharacterType type) { return RowOf(type).unlockType == Characters::UnlockType::all; }

template <class Map, class Key> bool Contains(const Map& lists, const Key& key, int value) {
  const auto found = lists.find(key);
  return found != lists.end() && std::ranges::find(found->second, value) != found->second.end();
}

/// A character whose extra outfits are a bonus. When tokens unlock such a character, that is reported to the
/// statistics.
struct BonusCharacter {
  int type, outfitCount;
  bool outfitsAreReported;
};
constexpr BonusCharacter bonusCharacters[] = {{6, 2, true}, {7, 2, true}, {29, 1, true}, {30, 1, false}};

const BonusCharacter* FindBonusCharacter(CharacterType type) {
  const auto found = std::ranges::find(bonusCharacters, static_cast<int>(type), &BonusCharacter::type);
  return found == std::end(bonusCharacters) ? nullptr : found;
}

}  // namespace

int& PlayerInfo::PackedTokens(CharacterType type) {
  return collectedCharacterTokens.raw().at(static_cast<std::size_t>(type));
}
int PlayerInfo::PackedTokens(CharacterType type) const {
  return collectedCharacterTokens().at(static_cast<std::size_t>(type));
}

// ---- ownership and tokens

int PlayerInfo::GetCollectedSymbols(CharacterType type) const { return TokenCount(PackedTokens(type)); }

bool PlayerInfo::IsUnlockCharacterType(CharacterType type) const {
  // Characters of the first two kinds are owned without a flag, so testing the flag alone would
  // miss them.
  return RowOf(type).unlockType == Characters::UnlockType::free || OwnedByAll(type) ||
         (PackedTokens(type) & ownedFlag) != 0;
}

bool PlayerInfo::IsSymbolUseful(CharacterType type) const { return GetCollectedSymbols(type) < RowOf(type).Price; }

// Adds tokens and spends them at once where they suffice. One call either unlocks the character or
// buys outfits, not both: tokens left over from the character's price wait for the next call.
void PlayerInfo::CollectSymbol(CharacterType type, int amount) {
  const Characters::Model& row = RowOf(type);
  int& packed = PackedTokens(type);
  // Includes the flag. An owned character's value is at least 0x10000, above any price the count
  // can reach, so it skips the unlock below and goes on to the outfits.
  const int before = packed;
  packed = WithTokenCount(packed, TokenCount(packed) + std::min(amount, maxTokens));
  dirty = true;
  const BonusCharacter* bonus = FindBonusCharacter(type);

  if (row.unlockType != Characters::UnlockType::symbols) {
    // These characters gain the flag at the price but keep their tokens, and the unlock isn't
    // celebrated.
    if (packed >= row.Price) packed |= ownedFlag;
  } else if (before < row.Price && packed >= row.Price) {
    // With a price of 50, 45 tokens held and 10 collected, 55 reaches the price; 5 remain and the
    // flag is set.
    packed = WithTokenCount(packed, TokenCount(packed) - row.Price) | ownedFlag;
    TasksManager::Instance().PlayerDidThis(TaskTarget::HaveCharacters, 1);
    if (bonus) StatisticsRoles(type, 0);
    UpdateGoogleAchievement_UnlockedCharacterCount();
    RewardManager::CelebrateUnlockByTokens(type, 0);
  } else if (const std::vector<CharacterTheme>* outfits = CharacterThemes::TryGetCustomThemesForChar(type);
             outfits && IsUnlockCharacterType(type)) {
    // Takes the outfits in order and passes over those that cost too much. With 35 tokens and
    // prices of 20, 30 and 10, the first is bought, 15 remain, the second is skipped and the third
    // leaves 5.
    for (int outfit = 1; outfit <= static_cast<int>(outfits->size()); ++outfit) {
      const int price = outfits->at(static_cast<std::size_t>(outfit - 1)).price;
      if (IsThemeUnlockedForCharacter(type, outfit) || price > TokenCount(packed)) continue;
      // Paid before UnlockTheme() notifies others, so that they see the remaining count.
      packed = WithTokenCount(packed, TokenCount(packed) - price);
      UnlockTheme(type, outfit);
      if (bonus && bonus->outfitsAreReported) StatisticsRoles(type, outfit);
      RewardManager::CelebrateUnlockByTokens(type, outfit);
    }
  }
  OnSymbolCollected(type);
}

void PlayerInfo::DecreaseSymbol(CharacterType type, int amount) {
  PackedTokens(type) = WithTokenCount(PackedTokens(type), GetCollectedSymbols(type) - amount);
}

bool PlayerInfo::CheckSymbol(CharacterType type) const {
  const BonusCharacter* bonus = FindBonusCharacter(type);
  if (!bonus || !IsCollectionComplete(type)) return false;
  for (int outfit = 1; outfit <= bonus->outfitCount; ++outfit)
    if (!IsThemeUnlockedForCharacter(type, outfit)) return false;
  return true;
}

// ---- outfits

bool PlayerInfo::IsThemeUnlockedForCharacter(CharacterType type, int index) const {
  return index == 0 || OwnedByAll(type) || Contains(characterThemesUnlocked(), type, index);
}

void PlayerInfo::UnlockTheme(CharacterType type, int index) {
  // Keeps the list free of duplicates: HasThemeUnlockedForCharactersNum() adds up list sizes, and
  // the mission must count an outfit once.
  if (Contains(characterThemesUnlocked(), type, index)) return;
  characterThemesUnlocked.raw()[type].push_back(index);
  immediatelySave = true;
  TasksManager::Instance().PlayerDidThis(TaskTarget::HaveCharacterThemes, 1);
  OnCharacterOutfitUnlocked(type);
}

void PlayerInfo::ThemeSeen(CharacterType type, int index) {
  characterThemesSeen.raw()[type].push_back(index);
  dirty = true;
}

bool PlayerInfo::IsThemeSeenForCharacter(CharacterType type, int index) const {
  return index != 0 && Contains(characterThemesSeen(), type, index);
}

int PlayerInfo::GetIndexForLastSelectedTheme(CharacterType type) const {
  const auto stored = lastSelectedThemes().find(type);
  const std::vector<CharacterTheme>* outfits = CharacterThemes::TryGetCustomThemesForChar(type);
  // A stored number past the end of the list, such as 3 with two outfits, falls back to the
  // default look.
  if (stored == lastSelectedThemes().end() || !outfits || stored->second > static_cast<int>(outfits->size())) return 0;
  return stored->second;
}

void PlayerInfo::SetLastSelectedTheme(CharacterType type, int index) {
  // The default look is stored as no entry, which the getter reads as 0.
  if (index > 0) lastSelectedThemes.raw().insert_or_assign(type, index);
  else lastSelectedThemes.raw().erase(type);
  dirty = true;
}

int PlayerInfo::HasThemeUnlockedForCharactersNum() const {
  if (characterThemesUnlocked().empty()) return 0;
  int count = 0;
  for (const auto& [type, outfits] : characterThemesUnlocked()) count += static_cast<int>(outfits.size());
  // A complete collection counts as one more, so three outfits that complete one collection give
  // 4.
  for (const auto& [type, row] : Characters::characterData()) count += IsCollectionComplete(type) ? 1 : 0;
  return count;
}

// ---- what can be bought now

bool PlayerInfo::CanPayForOutfit(CharacterType type) const {
  // Ends at the first number without an outfit, so the numbers must run on without gaps.
  for (int outfit = 1; CharacterThemes::GetThemeForCharacter(type, outfit); ++outfit)
    if (!IsThemeUnlockedForCharacter(type, outfit) && CanPay(PriceOf(type, outfit))) return true;
  return false;
}

bool PlayerInfo::CanUnlockCharacter(CharacterType type) const {
  return !IsUnlockCharacterType(type) && amountOfLevel() >= RowOf(type).Level && CanPay(PriceOf(type));
}

bool PlayerInfo::CanUnlockCharacterTheme(CharacterType type, int index) const {
  if (OwnedByAll(type) || !IsUnlockCharacterType(type) || amountOfLevel() < RowOf(type).Level ||
      IsThemeUnlockedForCharacter(type, index))
    return false;
  return CharacterThemes::GetThemeForCharacter(type, index) && CanPay(PriceOf(type, index));
}

bool PlayerInfo::CanUnlockCharacterOrTheme(CharacterType type) const {
  if (OwnedByAll(type) || (static_cast<int>(type) == 8 && version() == 1) || amountOfLevel() < RowOf(type).Level)
    return false;
  return IsUnlockCharacterType(type) ? CanPayForOutfit(type) : CanPay(PriceOf(type));
}

bool PlayerInfo::CanUnlockCharacterOrCTheme() const {
  return std::ranges::any_of(Characters::characterData(), [this](const auto& entry) {
    const CharacterType type = entry.first;
    return IsUnlockCharacterType(type) ? CanPayForOutfit(type) : CanUnlockCharacter(type);
  });
}

// ---- season characters

bool PlayerInfo::isCharacterActive(CharacterType type) const {
  const Characters::Model& row = RowOf(type);
  if (!row.hasOnlineSettings) return true;
  const BattlePassManager& season = BattlePassManager::Instance();
  return season.IsInBattlePass() && row.BattlePassSeason == season.CurSeasonName;
}

// The character's type makes no difference: all season characters share the dates of the battle
// pass.
DateTime PlayerInfo::CharacterStartAvailabilityDate(CharacterType) const {
  return BattlePassManager::Instance().startPackTime();
}
DateTime PlayerInfo::CharacterExpirationDate(CharacterType) const {
  return BattlePassManager::Instance().endPackTime();
}
DateTime PlayerInfo::DefaultExpirationDateForCharacter(CharacterType type) const {
  return RowOf(type).defaultExpirationDate;
}
Duration PlayerInfo::CharacterExpirationTimespan(CharacterType type) const {
  return CharacterExpirationDate(type) - clock.local();
}

// ---- counters and reports

int PlayerInfo::GetWatchCountForCharacterType(CharacterType type) const {
  const auto found = watchFreeVideoForCharacterTypeCount().find(type);
  return found == watchFreeVideoForCharacterTypeCount().end() ? 0 : found->second;
}

int PlayerInfo::AddWatchCountForCharacterType(CharacterType type) {
  return ++watchFreeVideoForCharacterTypeCount.raw()[type];
}

void PlayerInfo::UpdateGoogleAchievement_UnlockedCharacterCount() const {
  const auto owned = std::ranges::count_if(Characters::characterData(),
                                           [this](const auto& entry) { return IsUnlockCharacterType(entry.first); });
  // Reports every milestone reached so far, not just a new one: 6 owned characters send 2 and 5 at
  // each call.
  for (const int milestone : {2, 5, 10})
    if (owned >= milestone)
      TavroSdk::Instance().UpdateGoogleAchievement("characters_" + ToString(milestone), milestone);
}

void PlayerInfo::StatisticsRoles(CharacterType type, int index) const {
  // Index 0 is the character itself and adds no number; an outfit's number follows the character
  // directly, with no separator.
  OrvelApp::Statistics3(StatisticsEventOne::role_get, "role," + ToString(type) + (index == 0 ? "" : ToString(index)),
                        1);
}

// ---- repairs of old profiles, once each

void PlayerInfo::ResetCollectedCharacterTokens() {
  for (const auto& [type, row] : Characters::characterData()) {
    const int number = static_cast<int>(type);
    const bool oneTokenIsEnough = number >= 13 && number <= 15;
    // An owned character passes the price test through its flag, and its count is set to the
    // price. A second run would therefore give back tokens spent since the first.
    if ((oneTokenIsEnough && PackedTokens(type) > 0) || PackedTokens(type) >= row.Price)
      PackedTokens(type) = WithTokenCount(0, row.Price) | ownedFlag;
  }
}

void PlayerInfo::ResetCharacter() {
  // These thresholds replace the table's price in the test only; the count is still set to the
  // table's price.
  for (const auto& [number, tokens] : {std::pair(5, 40), std::pair(4, 60), std::pair(10, 300)}) {
    const auto type = static_cast<CharacterType>(number);
    if (PackedTokens(type) >= tokens) PackedTokens(type) = WithTokenCount(0, RowOf(type).Price) | ownedFlag;
  }
  if (watchFreeVideoTime() > 5) watchFreeVideoTime.Set(4);
  dirty = true;
}

}  // namespace play

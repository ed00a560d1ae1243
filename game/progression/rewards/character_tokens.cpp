/*
 * Links token rewards to the characters they unlock, and works out from the player's profile
 * whether such tokens are still needed. One table serves both directions of the lookup, and
 * IsOfUse builds on it to filter rewards.
 */
#include "game/progression/rewards/character_tokens.h"

#include <algorithm>
#include <utility>

#include "engine/core/text.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/amount_text.h"

namespace play {

namespace {

// Each reward and each character may occur only once, because the searches stop at the first
// match.
constexpr std::pair<RewardType, CharacterType> characters[] = {{RewardType::kenzoSymbol, CharacterType::tubist},
                                                               {RewardType::wembrastSymbol, CharacterType::beekeeper},
                                                               {RewardType::vampireSymbol, CharacterType::photographer},
                                                               {RewardType::workerSymbol, CharacterType::skier}};

bool NeedsTokens(CharacterType character) {
  const PlayerInfo& player = PlayerInfo::Instance();
  // An incomplete collection settles it; the outfits matter only once the character's tokens are
  // all there.
  if (!player.IsCollectionComplete(character)) return true;
  const std::vector<CharacterTheme>* outfits = CharacterThemes::TryGetCustomThemesForChar(character);
  // Outfits count from 1, as 0 is the default look, so a list of two is checked as 1 and 2.
  // Without a list, there is nothing more to unlock.
  for (int outfit = 1; outfits && outfit <= std::ssize(*outfits); ++outfit)
    if (!player.IsThemeUnlockedForCharacter(character, outfit)) return true;
  return false;
}

}  // namespace

CharacterType CharacterOf(RewardType tokens) {
  const auto* found = std::ranges::find(characters, tokens, &std::pair<RewardType, CharacterType>::first);
  return found == std::end(characters) ? CharacterType::none : found->second;
}

RewardType TokensOf(CharacterType character) {
  const auto* found = std::ranges::find(characters, character, &std::pair<RewardType, CharacterType>::second);
  return found == std::end(characters) ? RewardType::notset : found->first;
}

std::string MissingTokensText(CharacterType character, int toCome) {
  // A character without a row has no price, and at() below would throw.
  if (!Characters::characterData().contains(character)) return {};
  const Characters::Model& row = Characters::characterData().at(character);
  // With a price of 100, 40 tokens collected and 15 to come, 45 are missing. A surplus makes this
  // negative, which counts as none missing.
  const int missing = row.Price - PlayerInfo::Instance().GetCollectedSymbols(character) - toCome;
  if (missing < 1) return {};
  return Format(Strings::Get(LanguageKey::CELEBRATION_POPUP_COLLECT_MORE_TOKENS), AmountText(missing),
                Strings::Get(row.name));
}

bool IsOfUse(RewardType reward) {
  const CharacterType character = CharacterOf(reward);
  // `none` means that the reward isn't tokens in the table, and such a reward is always of use.
  return character == CharacterType::none || NeedsTokens(character);
}

}  // namespace play

#include "game/progression/rewards/character_tokens.h"

#include <utility>

#include "game/data/character_themes.h"
#include "game/profile/player_info.h"

namespace play {

namespace {

constexpr std::pair<RewardType, CharacterType> tokenCharacters[] = {
    {RewardType::kenzoSymbol, CharacterType::tubist},
    {RewardType::wembrastSymbol, CharacterType::beekeeper},
    {RewardType::vampireSymbol, CharacterType::photographer},
    {RewardType::workerSymbol, CharacterType::skier}};

bool NeedsTokens(CharacterType character) {
  const PlayerInfo& player = PlayerInfo::Instance();
  if (!player.IsCollectionComplete(character)) return true;
  const std::vector<CharacterTheme>* outfits = CharacterThemes::TryGetCustomThemesForChar(character);
  for (int outfit = 1; outfits && outfit <= std::ssize(*outfits); ++outfit)
    if (!player.IsThemeUnlockedForCharacter(character, outfit)) return true;
  return false;
}

}  // namespace

bool IsOfUse(RewardType reward) {
  for (const auto& [tokens, character] : tokenCharacters)
    if (reward == tokens) return NeedsTokens(character);
  return true;
}

}  // namespace play

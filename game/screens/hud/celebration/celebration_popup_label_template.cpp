/*
 * Turns a reward into the text of two labels, taking names from the tables of upgrades, characters
 * and boards. Setup and SetupDouble lead to one switch in Write, which builds both strings first
 * and then sets both labels. Coins are the exception: they have no case in that switch, and
 * UpdateCoins writes their amount to the big label alone, so it can be called again with another
 * amount without touching the lower line.
 */
#include "game/screens/hud/celebration/celebration_popup_label_template.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/prizes.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(CelebrationPopupLabelTemplate)

namespace {

using Key = LanguageKey;

/// The row of a table, or an empty row if there is none, since a stored reward may have any name.
template <class Name, class Row> Row RowOf(const OrderedMap<Name, Row>& table, Name name) {
  return table.contains(name) ? table.at(name) : Row();
}

std::string BoardName(const CelebrationReward& reward) {
  return Strings::Get(RowOf(Helmets::helmData(), reward.helmType).name);
}

std::string WithAmount(int amount, const std::string& name) {
  return AmountText(amount) + Strings::Get(Key::UI_CELEBRATION_GE) + name;
}

// A text from MissingTokensText wins whenever it isn't empty. An empty one is taken to mean that
// no token is missing, and the line announces the unlocked character instead.
std::string TokenProgress(const CelebrationReward& reward) {
  const std::string missing = MissingTokensText(reward.characterType, reward.amount);
  if (!missing.empty()) return missing;
  return Format(Strings::Get(Key::CELEBRATION_POPUP_YOU_UNLOCKED_TROPHY),
                Strings::Get(RowOf(Characters::characterData(), reward.characterType).name));
}

}  // namespace

std::string CelebrationPopupLabelTemplate::NameOf(const CelebrationReward& reward) {
  if (reward.origin == CelebrationRewardOrigin::HelmetUnlock) return BoardName(reward);
  // A null theme means that the character has no outfit of its own under this index, so the
  // character's name is used.
  const CharacterTheme* outfit =
      CharacterThemes::GetThemeForCharacter(reward.characterType, reward.characterThemeIndex);
  return Strings::Get(outfit ? outfit->title : RowOf(Characters::characterData(), reward.characterType).name);
}

void CelebrationPopupLabelTemplate::Write(const CelebrationReward& reward, int amount) {
  std::string big, sub;
  switch (reward.rewardType) {
    using enum CelebrationRewardType;
    case powerup: {
      const Upgrade upgrade = RowOf(Upgrades::upgrades(), reward.powerupType);
      big = WithAmount(amount, Format(Strings::Get(upgrade.name), ScoreBoosterValue()));
      sub = Strings::Get(upgrade.mysteryBoxDescription);
      break;
    }
    case symbol:
      big = WithAmount(amount, Strings::Get(RowOf(Characters::characterData(), reward.characterType).symbolName));
      sub = TokenProgress(reward);
      break;
    case keys:
      // One key takes the singular text. Doubling it gives an amount of 2, which takes the plural.
      big = Format(Strings::Get(amount < 2 ? Key::CELEBRATION_POPUP_KEY_AMOUNT : Key::CELEBRATION_POPUP_KEYS_AMOUNT),
                   AmountText(amount));
      break;
    case specialHelm:
    case trialHelm:
    case character:
    case trialCharacter: big = Format(Strings::Get(Key::CELEBRATION_POPUP_CHARACTER_UNLOCK), NameOf(reward)); break;
    case characterHelm:
      big = Format(Strings::Get(Key::CELEBRATION_POPUP_EVENT_BOARD_TRYOUT), NameOf(reward), BoardName(reward));
      break;
    // Types without a case, coins among them, leave both strings empty, so the labels are cleared
    // and keep nothing from the reward before.
    default: break;
  }
  bigLabel->SetText(big);
  subLabel->SetText(sub);
}

void CelebrationPopupLabelTemplate::SetupDouble(const CelebrationReward& reward) {
  // 150 coins become 300 here, and the lower line stays as the last Write left it.
  if (reward.rewardType == CelebrationRewardType::coins) UpdateCoins(2 * reward.amount);
  else Write(reward, 2 * reward.amount);
}

void CelebrationPopupLabelTemplate::UpdateCoins(int amount) {
  bigLabel->SetText(Format(Strings::Get(Key::CELEBRATION_POPUP_COINS_AMOUNT), AmountText(amount)));
}

}  // namespace play

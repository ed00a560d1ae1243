/*
 * Works out which single state the button has for the character and outfit on show, and carries
 * out a tap on it. ReloadButton packs state, price and level into an Offer for the inherited Show,
 * then fills in the texts that the two locked states need. Choose and Buy hand the pair to
 * CharacterScreenManager, while Explain goes by the active state. The pair is read from
 * CharacterScreenManager::shown at each call and no copy is kept here, so ReloadButton must run
 * again after it changes.
 */
#include "game/screens/menu/characters/character_screen_select_button.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/character_themes.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(CharacterScreenSelectButton)

namespace {

using Unlock = CharacterUnlockType;

constexpr CharacterType inBundles[] = {CharacterType::milkmaid, CharacterType::magician, CharacterType::pirate,
                                       CharacterType::sweep};

const DressedCharacter& Shown() { return *CharacterScreenManager::shown; }
const Characters::Model& ShownRow() { return Characters::characterData().at(Shown().type); }

// The order of the checks decides the result. Ownership comes first, so an owned outfit is never
// offered again, and the special ways to unlock come before any check of collection or level.
ButtonStates StateOfShown(Unlock unlockType) {
  const PlayerInfo& player = PlayerInfo::Instance();
  if (Shown().IsOwned()) return Shown() == DressedCharacter::Current() ? ButtonStates::select : ButtonStates::unselect;
  switch (unlockType) {
    case Unlock::collect: return ButtonStates::collect;
    case Unlock::pay: return ButtonStates::pay;
    case Unlock::firstCharge: return ButtonStates::firstCharge;
    case Unlock::sign: return ButtonStates::sign;
    case Unlock::battlepass: return ButtonStates::battlepass;
    case Unlock::superRunner: return ButtonStates::superRunner;
    default: break;
  }
  // An outfit other than 0 waits until the character's collection is complete, even if the
  // player's level would be enough.
  if (Shown().outfit != 0 && !player.IsCollectionComplete(Shown().type)) return ButtonStates::lockedTheme;
  if (unlockType == Unlock::symbols) return ButtonStates::lockedSymbol;
  // Reaching the level exactly is enough: with a required 8, level 7 gives `level` and 8 gives
  // `buy`.
  return player.amountOfLevel() < ShownRow().Level ? ButtonStates::level : ButtonStates::buy;
}

std::string CharacterComesFirst(const std::string& name) {
  return Format(Strings::Get(LanguageKey::THEME_UNLOCK_DESCRIPTION), name);
}

}  // namespace

void CharacterScreenSelectButton::ReloadButton() {
  const PlayerInfo& player = PlayerInfo::Instance();
  const auto [type, outfit] = Shown();
  const Characters::Model& row = ShownRow();
  const CharacterTheme* theme = CharacterThemes::GetThemeForCharacter(type, outfit);
  // A theme's own unlock type wins over the character's, which serves when no theme is found. The
  // level is the character's in both cases.
  const Offer offer{.state = StateOfShown(theme ? theme->unlockType : row.unlockType),
                    .price = PriceOf(type, outfit),
                    .level = row.Level,
                    .inBundle = std::ranges::count(inBundles, type) > 0,
                    .passTier = 30,
                    .timeLimited = outfit == 0 && row.hasOnlineSettings && !player.IsCollectionComplete(type)};
  Show(offer);

  // Only the name is coloured: the default nameColor gives "[FFD547]name[-]". Explain passes the
  // name without this markup.
  if (offer.state == ButtonStates::lockedTheme)
    lockedThemeFeedback->SetText(CharacterComesFirst("[" + nameColor + "]" + Strings::Get(row.name) + "[-]"));
  if (offer.state == ButtonStates::lockedSymbol) {
    lockedSymbolProgress->SetText(AmountText(player.GetCollectedSymbols(type)) + "/" + AmountText(offer.price.amount));
    lockedSymbolToken->SetSprite(row.symbolSprite2dName);
  }
}

void CharacterScreenSelectButton::Choose() { CharacterScreenManager::SelectCharacter(Shown().type, Shown().outfit); }

void CharacterScreenSelectButton::Buy() {
  TutorialController::GoToTutorialStep(TutorialStep::EndTutorial, TutorialStep::AfterShopClick, [] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,buyoutfit");
    UIScreenController::Instance().HideTutorial();
  });
  // The purchase is requested whatever the tutorial step is, because this call stands outside the
  // callback.
  CharacterScreenManager::PurchaseCharacter(Shown().type, Shown().outfit);
}

void CharacterScreenSelectButton::Explain() {
  if (activeState() == ButtonStates::lockedTheme)
    UISliderInController::OnErrorMessage(CharacterComesFirst(Strings::Get(ShownRow().name)));
  if (activeState() == ButtonStates::lockedSymbol)
    UISliderInController::OnNeedEnoughSymbol(Strings::Get(ShownRow().symbolName));
}

}  // namespace play

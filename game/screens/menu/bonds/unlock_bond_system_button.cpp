/*
 * Draws the bonds button as locked or open by comparing the player's level with unlocklevel, and
 * opens the popup or names the needed level on a tap. Nothing in the class calls freshButton, so
 * the owning screen must do so whenever the button is to be brought up to date.
 */
#include "game/screens/menu/bonds/unlock_bond_system_button.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UnlockBondSystemButton)

namespace {

constexpr int level = CharactersEntanglementController::unlocklevel;

bool IsOpen() { return PlayerInfo::Instance().amountOfLevel() >= level; }

}  // namespace

void UnlockBondSystemButton::freshButton() {
  // Needs two entries in Colors, since at() throws if the index is out of range.
  Spr->color = Colors.at(IsOpen() ? 1 : 0);
  locktext->SetText(Format(Strings::Get(LanguageKey::UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), level));
  locktext->object().SetActive(!IsOpen());
  unlocktext->SetActive(IsOpen());
  const bool teaches = IsOpen() && PlayerInfo::EntanglementIsAlreadyTeached() == 0;
  tutorialRoot->SetActive(teaches);
  // Marked as soon as the finger is shown, not when the button is tapped, so the next freshButton
  // hides the finger in either case.
  if (teaches) PlayerInfo::EntanglementIsAlreadyTeached.Set(1);
  const FingerPose& pose = UIPosScalesAndAtlas::Instance().characterBondSystemFinger;
  finger->SetPosition(Spr->object().position() + pose.OffsetOn(object()));
  finger->SetLocalAngles({0, 0, pose.angle});
}

void UnlockBondSystemButton::Clicked() {
  if (!IsOpen()) return UISliderInController::OnBondNeedEnoughLevel(level);
  UIScreenController::Instance().QueuePopup("BondSystemPopup");
  tutorialRoot->SetActive(false);
}

}  // namespace play

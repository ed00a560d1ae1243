/*
 * Shows the table of bonds one page at a time. The global `page` keeps the index while the popup
 * is closed; Announce, swipes and the arrow actions change it, and Refresh redraws everything from
 * it. Refresh also activates a bond whose characters are complete, and passes a one-time wish to
 * celebrate on to ShowLock, which either plays the unlock clip or freezes it at one end.
 */
#include "game/screens/menu/bonds/bond_system_popup.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/bonds/bond_system.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/ui_drag.h"

namespace play {

DEFINE(BondSystemPopup)

namespace {

using Bonds = CharactersEntanglementController;

constexpr const char* popupName = "BondSystemPopup";
constexpr const char* unlockClip = "bond_unlocked";

struct Page {
  std::size_t index = 0;  // in the table of bonds
  bool justActivated = false;
};
Global<Page> page;

std::size_t PageCount() { return Bonds::charactersEntanglements().size(); }

}  // namespace

// The page index is the ability's number less one, so the table must follow the order of the enum:
// ability 3 opens index 2. A popup that is already queued is not queued twice; if it is open, it
// is redrawn in place, and otherwise Show draws the new page later.
void BondSystemPopup::Announce(EntanglementAbility activated) {
  *page = {static_cast<std::size_t>(activated) - 1, true};
  UIScreenController& screens = UIScreenController::Instance();
  BondSystemPopup* popup = screens.GetScreen<BondSystemPopup>(popupName);
  if (!screens.IsPopupAlreadyQueued(popupName)) screens.QueuePopup(popupName);
  else if (popup && popup->isActive()) popup->Refresh();
}

void BondSystemPopup::Init() {
  UIBaseScreen::Init();
  for (UIDrag* drag : GetAllBelow<UIDrag>(true)) drag->onHandleDir.Add(this, &BondSystemPopup::OnSwipe);
  tipclosebtn->dragStarted.Add(this, &BondSystemPopup::OnTipDragged);
}

void BondSystemPopup::Show() {
  UIBaseScreen::Show();
  // Any opening counts as the lesson, even one through Announce, so the bonds button no longer
  // shows its finger.
  PlayerInfo::EntanglementIsAlreadyTeached.Set(1);
  tip->SetActive(false);
  Refresh();
}

void BondSystemPopup::Hide() {
  // Destroys the figures, which would otherwise stay loaded while the popup is hidden.
  for (const Ref<BondSystem>& group : bondSystems) group->SetActive(false);
  UIBaseScreen::Hide();
}

// ---- the pages

void BondSystemPopup::OnSwipe(SwipeDir direction) {
  if (direction == SwipeDir::Left) left();
  if (direction == SwipeDir::Right) right();
}

void BondSystemPopup::left() {
  // The index is unsigned, so the page count is added before 1 is taken off: with four pages,
  // index 0 becomes (0 + 4 - 1) % 4 = 3.
  page->index = (page->index + PageCount() - 1) % PageCount();
  Refresh();
}

void BondSystemPopup::right() {
  page->index = (page->index + 1) % PageCount();
  Refresh();
}

void BondSystemPopup::Refresh() {
  const CharactersEntanglement& bond = Bonds::charactersEntanglements()[page->index];
  // Runs before GetEntanglementValue is read below, so that the lock already shows the new state.
  // The flag is only raised here, never lowered, which keeps a celebration that Announce has asked
  // for.
  if (Bonds::GetCharacterUnlock(bond.EAbility) && Bonds::SetOneEntanglement(bond.EAbility)) page->justActivated = true;
  EntanglementTitle->SetKey(ToString(bond.Ename));
  AttribuateDescription->SetText(Format(Strings::Get(bond.EDescription), bond.EAbilityValue));
  for (const Ref<BondSystem>& group : bondSystems) group->SetActive(group->entanglementAbility == bond.EAbility);
  for (std::size_t i = 0; i < point.size(); ++i) point[i]->SetSprite(i == page->index ? "bond_point2" : "bond_point1");
  // The exchange uses up the flag, so the next Refresh of an active bond shows the finished
  // picture without the clip.
  ShowLock(Bonds::GetEntanglementValue(bond.EAbility), std::exchange(page->justActivated, false));
}

/// The clip's first frame shows the closed lock, its last frame the postmark.
void BondSystemPopup::ShowLock(bool active, bool celebrate) {
  // During a celebration both the lock and the postmark are switched on, because the clip leads
  // from one to the other.
  lockobj->SetActive(!active || celebrate);
  done->SetActive(active);
  unlockAnimatoin->Stop();
  unlockAnimatoin->Play(unlockClip);
  ClipState& clip = *unlockAnimatoin->State(unlockClip);
  clip.SetNormalizedTime(active && !celebrate ? 1 : 0);
  // Puts the chosen frame on the objects before the clip may be disabled; only a celebration
  // leaves it enabled to run on.
  unlockAnimatoin->Sample();
  clip.SetEnabled(celebrate);
}

// ---- the help

void BondSystemPopup::TipClick() {
  tip->SetActive(true);
  TipSprTween->ToStart();
  TipSprTween->PlayForward();
}

void BondSystemPopup::TipClose() {
  // The help is switched off in the callback, so it stays visible while the tween runs back.
  TipSprTween->PlayBackward([this] { tip->SetActive(false); });
}

}  // namespace play

/*
 * Shows a short animation during the run when a chest is picked up, with the number of chests
 * found so far. Show restarts the display through Begin, which starts two routines: Play runs the
 * icon and background clips one after the other, and TellAfterDelay raises OnPickedChest. The
 * static Show and Hide act on the one registered instance and do nothing without it.
 */
#include "game/progression/chests/ingame_chest_picked_helper.h"

#include <bit>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/chests/chest_prizes.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"

namespace play {

DEFINE(IngameChestPickedHelper)

namespace {

Global<Ref<IngameChestPickedHelper>> instance;

/// Returns how many seconds it takes.
float PlayAt(ClipPlayer& player, float speed) {
  // The clip restarts from its beginning. A clip of 1 second at speed 2 takes 0.5 seconds; `speed`
  // must not be 0, as it is a divisor.
  ClipState& state = *player.State(player.clip->name);
  player.Stop();
  player.Play();
  state.SetSpeed(speed);
  return state.length() / speed;
}

}  // namespace

/// Whatever needs memory at its first use gets it now, not at the first chest.
void IngameChestPickedHelper::Created() {
  *instance = this;
  for (ClipPlayer* player : {iconAnim.get(), bgAnim.get()}) PlayAt(*player, 1);
  Hide();
}

void IngameChestPickedHelper::Show() {
  if (*instance && (*instance)->Running()) (*instance)->Begin();  // not under the result, which hands chests on
}

void IngameChestPickedHelper::Hide() {
  if (!*instance) return;
  (*instance)->StopRoutines();
  (*instance)->DressIcons();
  (*instance)->parent->SetActive(false);
}

void IngameChestPickedHelper::DressIcons() {
  for (const Ref<Sprite>& icon : icons) icon->sprite.assign(RunChestsAreSuper() ? "A_box_ingame_super" : "A_box_ingame");
}

void IngameChestPickedHelper::Begin() {
  // If another chest is still being shown, its routines end here, so two runs don't change the
  // same label and clips at once.
  StopRoutines();
  DressIcons();
  parent->SetActive(true);
  // Each chest is one bit, so pickups of 5 count as 2 chests. The new chest's bit has to be set
  // before this is called, or the number is one too low.
  Start(Play(std::popcount(static_cast<unsigned>(GameStats::Instance().chestPickups()))));
  Start(TellAfterDelay());
}

Routine IngameChestPickedHelper::Play(int count) {
  // Follows a faster game but never drops below 1, which also keeps the divisor in PlayAt above 0.
  const float speed = std::max(Game::Instance()->NormalizedGameSpeed(), 1.0f);
  // Starts with the previous number and changes after the icon's clip: the second chest shows
  // "x1", then "x2".
  numberLbl->SetText("x" + Text(count - 1));
  followPs->Play();  // it lies below the icon
  co_await Seconds(PlayAt(*iconAnim, speed));
  followPs->Stop();
  numberLbl->SetText("x" + Text(count));
  co_await Seconds(PlayAt(*bgAnim, speed));
  parent->SetActive(false);
}

// A routine of its own, so `delay` doesn't depend on the speed or length of the clips.
Routine IngameChestPickedHelper::TellAfterDelay() {
  co_await Seconds(delay);
  OnPickedChest()();
}

}  // namespace play

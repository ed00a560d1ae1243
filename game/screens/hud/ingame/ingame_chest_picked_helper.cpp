#include "game/screens/hud/ingame/ingame_chest_picked_helper.h"

#include <bit>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/progression/chests/chest_prizes.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(IngameChestPickedHelper)

namespace {

Global<Ref<IngameChestPickedHelper>> instance;

/// Plays the player's clip, faster in a fast run. Returns how many seconds it takes.
float Play(ClipPlayer& player) {
  const float speed = Game::Instance() ? std::max(Game::Instance()->NormalizedGameSpeed(), 1.0f) : 1;
  ClipState& state = *player.State(player.clip->name);
  player.Stop();
  player.Play();
  state.SetSpeed(speed);
  return state.length() / speed;
}

/// Returns true in the frame in which `seconds` falls below zero.
bool CountDown(float& seconds) {
  if (seconds < 0) return false;
  seconds -= clock.frameTime;
  return seconds < 0;
}

}  // namespace

/// Plays both clips once, so that they allocate their memory now and not at the first chest.
void IngameChestPickedHelper::Created() {
  *instance = this;
  for (ClipPlayer* player : {iconAnim.get(), bgAnim.get()}) {
    Play(*player);
    player->Sample();
  }
  Hide();
}

/// Does nothing on the result, which changes the number of chests, too.
void IngameChestPickedHelper::Show() {
  if (*instance && (*instance)->Running()) (*instance)->Begin();
}

/// The HUD calls this before each run, so the icons are chosen here.
void IngameChestPickedHelper::Hide() {
  if (!*instance) return;
  IngameChestPickedHelper& self = **instance;
  self.untilArrival_ = self.untilGone_ = self.untilEvent_ = -1;
  self.parent->SetAlpha(0);
  self.followPs->Stop();
  for (const Ref<Sprite>& icon : self.icons)
    icon->SetSprite(RunChestsAreSuper() ? "A_box_ingame_super" : "A_box_ingame");
}

void IngameChestPickedHelper::Begin() {
  count_ = std::popcount(static_cast<unsigned>(GameStats::Instance().chestPickups()));
  ShowCount(count_ - 1);
  parent->SetAlpha(1);
  bgAnim->Stop();
  bgAnim->object().SetLocalScale(1);
  followPs->Play();  // a child of the icon, so it flies along
  untilArrival_ = Play(*iconAnim);
  untilGone_ = -1;
  untilEvent_ = delay;
}

void IngameChestPickedHelper::Step() {
  if (CountDown(untilEvent_)) OnPickedChest()();
  if (CountDown(untilGone_)) parent->SetAlpha(0);
  if (!CountDown(untilArrival_)) return;
  followPs->Stop();
  ShowCount(count_);
  untilGone_ = Play(*bgAnim);
}

void IngameChestPickedHelper::ShowCount(int count) { numberLbl->SetText(FactorText(count)); }

}  // namespace play

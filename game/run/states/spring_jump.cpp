/*
 * Carries the runner along a curve over a fixed distance, with coins and a box placed on the same
 * curve. Height and camera depend on the distance covered, not on time, so the path fits the coins
 * at any speed. The pickups outlast the state: a routine of their own removes them once the runner
 * is well past.
 */
#include "game/run/states/spring_jump.h"

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/random.h"
#include "engine/core/the_one.h"
#include "game/data/upgrades.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/air_pickups.h"
#include "game/run/states/running.h"
#include "game/track/coins/jump_coins_manager.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

DEFINE(SpringJump)

SpringJump* SpringJump::Instance() { return TheOne<SpringJump>(); }

void SpringJump::Created() {
  CharacterState::Created();
  game_->OnStageMenuSequence.Add(this, &SpringJump::RemovePickups);
  if (mysteryBoxPrefab) box_ = Copy(*mysteryBoxPrefab->root, &object()).Get<AirPickups>();
}

Routine SpringJump::Begin() {
  isActive = true;
  const float speed = BoostedSpeed(game_->currentSpeed());
  const float startY = character_->object().position().y, startZ = character_->z;
  LaunchRunner();
  OnStart();
  PlacePickups(startZ);

  for (bool hangs = false;; co_await NextFrame()) {
    Advance(speed);
    const float progress = (character_->z - startZ) / jumpDistance;
    // Over the first tenth, 80 units by default, the height passes from `startY` to the curve;
    // after 40 units it is midway. This avoids a jolt if the bounce starts in the air.
    PlaceRunner(Lerp(startY, jumpCurve(progress) * jumpHeight, progress / fadeInPosition));
    // A swipe can end the bounce within this frame. The check on `isActive` keeps OnHangtime from
    // coming after OnStop.
    if (isActive && !hangs && progress > hangtimePosition) {
      hangs = true;
      OnHangtime();
    }
    camera_->currentSpringProgress = progress;
    FollowRunner();
    if (progress >= 1) break;
  }
  if (isActive) EndSpring();  // unless a swipe has ended it in this frame
}

void SpringJump::HandleSwipe(SwipeDir swipeDir) {
  if (swipeDir != SwipeDir::Down) return Steer(swipeDir, characterChangeTrackLength);
  EndSpring();
  character_->EndRoll();  // of a roll that led onto the pogo stick; Roll() would only store the request
  character_->Roll();
}

void SpringJump::EndSpring() {
  game_->ChangeState(Running::Instance());
  Running::Instance()->transitionFromPogostick = true;
}

void SpringJump::Leave() {
  if (!std::exchange(isActive, false)) return;
  OnStop();
  EndLaunch();
}

// ---- coins and box

void SpringJump::PlacePickups(float startZ) {
  // Both limits are excluded. With 5 rows and limits 1 and 4, rows 2 and 3 lie at 0.4 and 0.6 of
  // the distance; with limits 1 and 1 there are no coins.
  for (int row = startRowPosition + 1; row < endRowPosition; ++row) {
    const float progress = static_cast<float>(row) / static_cast<float>(rows);
    JumpCoinsManager::Instance().placeRow(startZ + progress * jumpDistance, jumpCurve(progress) * jumpHeight);
  }
  const float endZ = startZ + jumpDistance;
  if (IPickup* pickup = box_ && willShowPickup ? ChoosePickup() : nullptr)
    box_->Show(*pickup, {20 * random.From(-1).UpTo(1), jumpCurve(1) * jumpHeight, endZ + 20});
  // A routine left from an earlier bounce would remove the new coins as soon as the runner passed
  // the old end.
  Stop(cleanUp_);
  cleanUp_ = Start(RemovePickupsOncePast(endZ));
}

IPickup* SpringJump::ChoosePickup() const {
  const auto weight = [](const PickupWeight& entry) { return Upgrades::upgrades().at(entry.type).spawnProbability; };
  int sum = 0;
  for (const PickupWeight& entry : weightList) sum += weight(entry);
  int choice = random.Below(sum);
  for (const PickupWeight& entry : weightList) {
    // With weights 2 and 3, a choice of 0 or 1 falls on the first entry, and 2 to 4 on the second.
    // If the box lacks the chosen pickup, `choice` stays negative and the later entries are tried
    // in turn.
    choice -= weight(entry);
    if (choice >= 0) continue;
    for (const Ref<IPickup>& pickup : box_->pickups())
      if (pickup->object().name == entry.pickupName) return pickup.get();
  }
  return nullptr;
}

Routine SpringJump::RemovePickupsOncePast(float endZ) {
  co_await Until([&] { return character_->z >= endZ + 100; });
  RemovePickups();
}

void SpringJump::RemovePickups() {
  Stop(cleanUp_);
  JumpCoinsManager::Instance().ReleaseCoins();
  if (box_) box_->Hide();
}

}  // namespace play

/*
 * Plays idle clips one after another in a coroutine that OnUpdate steps. Starting hands the clips
 * from Clips() to the clip player and creates the routine, which asks Next() for a clip, plays it
 * and waits until its length has passed. OrderMode and RandomMode reset their own choice first and
 * then call the base start.
 */
#include "game/reserve/stage_menu_sequence.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/models/character_model.h"
#include "game/run/runner/character.h"

namespace play {

DEFINE(StageMenuSequence)
DEFINE(LoopMode)
DEFINE(OrderMode)
DEFINE(RandomMode)

void StageMenuSequence::StartPlayIdleRummagesAnimation() {
  for (const Asset<Clip>& clip : Clips())
    if (clip && anim && !anim->Has(clip->name)) anim->Add(clip);
  animationRoutine_ = Play();
  OnUpdate();
}

void StageMenuSequence::StopPlayIdleRummagesAnimation() {
  for (const Asset<Clip>& clip : Clips())
    if (clip && anim) anim->Remove(clip->name);
  OnNewGameStart();
}

void StageMenuSequence::OnNewGameStart() {
  // The routine isn't dropped here. With both values cleared, its wait and its loop end when
  // OnUpdate steps it next, so IsPlaying stays true until then.
  isPlay_ = false;
  animationTime_ = 0;
}

void StageMenuSequence::OnUpdate() {
  if (animationRoutine_ && !animationRoutine_.Step()) animationRoutine_ = {};
}

Routine StageMenuSequence::Play() {
  isPlay_ = true;
  while (isPlay_) {
    const Asset<Clip> clip = Next();
    if (!clip || !anim) co_return;
    if (ClipState* state = anim->State(clip->name)) state->SetTime(0);
    anim->Play(clip->name);
    animationTime_ = clip->length;
    // Waits once before the first test, so that even a clip of length 0 gives control back instead
    // of looping without end.
    for (co_await NextFrame(); animationTime_ > 0; co_await NextFrame()) animationTime_ -= clock.frameTime;
  }
}

void OrderMode::StartPlayIdleRummagesAnimation() {
  selectIndex_ = 0;
  StageMenuSequence::StartPlayIdleRummagesAnimation();
}
Asset<Clip> OrderMode::Next() {
  // With three clips the index gives 0, 1, 2 and then stays at 2. The test for an empty list must
  // come first, because size() - 1 would wrap around.
  return orders.empty() ? Asset<Clip>() : orders[std::min(selectIndex_++, orders.size() - 1)];
}

void RandomMode::StartPlayIdleRummagesAnimation() {
  if (Character* runner = Character::Instance()) {
    runner->object().SetPosition(object().position());
    runner->object().SetRotation(object().rotation());
    if (!anim) anim = runner->characterModel->GetAnimation();
  }
  selectClip_ = nullptr;
  StageMenuSequence::StartPlayIdleRummagesAnimation();
}

Asset<Clip> RandomMode::Next() {
  std::vector<Asset<Clip>> others;
  std::ranges::copy_if(idelRummages, std::back_inserter(others),
                       [this](const Asset<Clip>& clip) { return clip != selectClip_; });
  // With a single clip, `others` is empty from the second call on and the same clip repeats. With
  // no clips the result stays null, which ends the sequence.
  if (!others.empty()) selectClip_ = random.OneOf(others);
  return selectClip_;
}

}  // namespace play

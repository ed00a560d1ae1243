/*
 * Makes the clips of a board or raft available and points the runner's actions at them. Each pair
 * goes to two clip players, one for the runner and one for the model, and the names of the
 * runner's clips replace those in the RunnerAnimations table of CharacterRendering. Prepare only
 * fills the players, while Initialize also changes the table. The model's player may be null, and
 * then only the runner's side is set up.
 */
#include "game/presentation/runner/riding_rendering.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/motion/clip_player.h"
#include "game/data/helmets.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

DEFINE(RidingRendering)
DEFINE(HelmetRendering)
DEFINE(RaftRendering)

void HelmetRendering::Prepare(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation) {
  for (const AnimationPairs* pairs :
       {&runAnimations, &superRunAnimations, &lowAnimations, &landAnimations, &jumpAnimations, &hangtimeAnimations,
        &rollAnimations, &dodgeLeftAnimations, &dodgeRightAnimations, &grindAnimations, &grindLandAnimations,
        &getOnHelmAnimations})
    AddClips(*pairs, avatarAnimation, helmetAnimation);
  avatarAnimation.Reserve();
  if (helmetAnimation) helmetAnimation->Reserve();
}

void HelmetRendering::Initialize(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation,
                                 const AnimationPairs& defaultGetOn) {
  using enum RunnerAction;
  SetAllClips(getOnHelmAnimations.empty() ? defaultGetOn : getOnHelmAnimations, defaultHelmetAnimation, avatarAnimation,
              helmetAnimation);
  // Has its own call because SetAllClips has no row for SuperRun. On a raft, that action therefore
  // keeps the names it had.
  SetClips({{SuperRun, &superRunAnimations}}, avatarAnimation, helmetAnimation);
  // Has to follow the calls above, since it overwrites what they have set. Jump, Hangtime, Roll,
  // Grind and GetOn keep the board's normal clips.
  if (Helmets::helmData().at(HelmetManager::CurrentlyEquippedHelmet()).sleep && !lowAnimations.empty())
    for (const RunnerAction action : {Run, SuperRun, Land, DodgeLeft, DodgeRight})
      SetClips({{action, &lowAnimations}}, avatarAnimation, helmetAnimation);
}

void RaftRendering::Initialize(ClipPlayer& avatarAnimation, ClipPlayer* raftAnimation) {
  SetAllClips(getOnRaftAnimations, defaultAnimation, avatarAnimation, raftAnimation);
}

void RidingRendering::SetAllClips(const AnimationPairs& getOn, const Asset<Clip>& defaultClip, ClipPlayer& avatar,
                                  ClipPlayer* model) {
  using enum RunnerAction;
  // GetRandomHoverJumps matches a jump with its hangtime by index, so the lists should be equally
  // long. A mismatch is only logged, and the setup goes on.
  if (jumpAnimations.size() != hangtimeAnimations.size()) LogError(LengthMismatchMessage(), this);
  SetClips({{Run, &runAnimations},
            {Land, &landAnimations},
            {Jump, &jumpAnimations},
            {Hangtime, &hangtimeAnimations},
            {Roll, &rollAnimations},
            {DodgeLeft, &dodgeLeftAnimations},
            {DodgeRight, &dodgeRightAnimations},
            {Grind, &grindAnimations},
            {GetOn, &getOn}},
           avatar, model);
  AddClips(grindLandAnimations, avatar, model);  // played by the name of the grind clip + "_land"
  if (!defaultClip) return;
  if (model) model->Add(defaultClip);
  CharacterRendering::Instance()->animations.defaultAnimation = defaultClip->name;
}

void RidingRendering::SetClips(std::initializer_list<Row> rows, ClipPlayer& avatar, ClipPlayer* model) {
  RunnerAnimations& animations = CharacterRendering::Instance()->animations;
  for (const Row& row : rows) {
    AddClips(*row.pairs, avatar, model);
    // Cleared first, so the new names replace the old ones instead of joining them. An empty list
    // of pairs leaves the action without clips, and Pick then returns an empty name.
    animations.Clear(row.action);
    for (const AnimationPair& pair : *row.pairs)
      if (pair.characterAnimationClip) animations.Add(row.action, pair.characterAnimationClip->name);
  }
}

void RidingRendering::AddClips(const AnimationPairs& pairs, ClipPlayer& avatar, ClipPlayer* model) const {
  for (const AnimationPair& pair : pairs) {
    if (!pair.characterAnimationClip) {
      LogError("character cannot be null.", this);
      // The model's clip of this pair is skipped too, since it would be played by the name of the
      // runner's clip.
      continue;
    }
    // The runner's player is shared by all boards and rafts and may have the clip already, from
    // Prepare or from another list.
    if (!avatar.Has(pair.characterAnimationClip->name)) avatar.Add(pair.characterAnimationClip);
    if (model && pair.helmetAnimationClip) model->Add(pair.helmetAnimationClip);
  }
}

}  // namespace play

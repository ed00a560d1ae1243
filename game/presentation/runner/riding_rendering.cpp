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

void HelmetRendering::Initialize(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation,
                                 const AnimationPairs& defaultGetOn) {
  using enum RunnerAction;
  std::vector<Row> own{{SuperRun, &superRunAnimations}};
  if (Helmets::helmData().at(HelmetManager::CurrentlyEquippedHelmet()).sleep && !lowAnimations.empty())
    for (const RunnerAction action : {Run, SuperRun, Land, DodgeLeft, DodgeRight})
      own.push_back({action, &lowAnimations});
  HandOver(std::move(own), getOnHelmAnimations.empty() ? defaultGetOn : getOnHelmAnimations, defaultHelmetAnimation,
           avatarAnimation, helmetAnimation);
}

void RaftRendering::Initialize(ClipPlayer& avatarAnimation, ClipPlayer* raftAnimation) {
  HandOver({}, getOnRaftAnimations, defaultAnimation, avatarAnimation, raftAnimation);
}

void RidingRendering::HandOver(std::vector<Row> own, const AnimationPairs& getOn, const Asset<Clip>& defaultClip,
                               ClipPlayer& avatar, ClipPlayer* model) {
  using enum RunnerAction;
  if (jumpAnimations.size() != hangtimeAnimations.size()) LogError(lengthsDiffer(), this);
  own.insert(own.begin(), {{Run, &runAnimations},
                           {Land, &landAnimations},
                           {Jump, &jumpAnimations},
                           {Hangtime, &hangtimeAnimations},
                           {Roll, &rollAnimations},
                           {DodgeLeft, &dodgeLeftAnimations},
                           {DodgeRight, &dodgeRightAnimations},
                           {Grind, &grindAnimations},
                           {GetOn, &getOn}});
  RunnerAnimations& animations = CharacterRendering::Instance()->animations;
  for (const Row& row : own) animations.Set(row.action, Names(*row.pairs, avatar, model));
  Names(grindLandAnimations, avatar, model);  // reached as the name of the grind with "_land"
  if (!defaultClip) return;
  if (model) model->Add(defaultClip);
  animations.defaultAnimation = defaultClip->name;
}

std::vector<std::string> RidingRendering::Names(const AnimationPairs& pairs, ClipPlayer& avatar,
                                                ClipPlayer* model) const {
  std::vector<std::string> names;
  for (const AnimationPair& pair : pairs) {
    if (!pair.characterAnimationClip) {
      LogError("character cannot be null.", this);
      continue;
    }
    const std::string& name = pair.characterAnimationClip->name;
    if (!avatar.Has(name)) avatar.Add(pair.characterAnimationClip);
    if (model && pair.helmetAnimationClip) model->Add(pair.helmetAnimationClip);
    names.push_back(name);
  }
  return names;
}

}  // namespace play

/*
 * Gives enabled components their Animate call in the frame's animation phase, through one shared
 * listener. Enabled and Disabled only edit its lists; Run takes in the newcomers, restores the
 * order of creation and passes each component the game time or real time that it asks for.
 */
#include "engine/motion/animation_component.h"

#include <algorithm>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace play {

DEFINE(AnimationComponent)

/// Runs all enabled components, in the order of their creation.
class AnimationPhase : public RefTarget {
 public:
  AnimationPhase() { frame->animation.Add(this, &AnimationPhase::Run); }

  void Add(AnimationComponent& component) { added_.push_back(&component); }
  void Remove(AnimationComponent& component) {  // possibly called during Run()
    std::replace(components_.begin(), components_.end(), &component, static_cast<AnimationComponent*>(nullptr));
    std::erase(added_, &component);
  }

 private:
  void Run() {
    std::erase(components_, nullptr);
    // Sorting is needed only after additions, because removals leave the order as it is.
    if (!added_.empty()) {
      components_.insert(components_.end(), added_.begin(), added_.end());
      added_.clear();
      std::sort(components_.begin(), components_.end(),
                [](const AnimationComponent* one, const AnimationComponent* other) {
                  return one->creationOrder() < other->creationOrder();
                });
    }
    // A component that is enabled during this loop goes to added_, so components_ doesn't grow
    // here and the newcomer first runs in the next Run().
    for (std::size_t i = 0; i < components_.size(); ++i) {
      AnimationComponent* const component = components_[i];
      if (!component) continue;
      try {
        component->Animate(component->realTime ? clock.realFrameTime : clock.frameTime);
      } catch (...) {
        LogCurrentException(component, "animation");
      }
    }
  }
  std::vector<AnimationComponent*> components_, added_;
};

namespace {

Global<AnimationPhase> phase;

}  // namespace

void AnimationComponent::Enabled() { phase->Add(*this); }
void AnimationComponent::Disabled() { phase->Remove(*this); }

}  // namespace play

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

  void Join(AnimationComponent& component) { joining_.push_back(&component); }
  void Leave(AnimationComponent& component) {  // possibly called during Run()
    std::replace(members_.begin(), members_.end(), &component, static_cast<AnimationComponent*>(nullptr));
    std::erase(joining_, &component);
  }

 private:
  void Run() {
    std::erase(members_, nullptr);
    if (!joining_.empty()) {
      members_.insert(members_.end(), joining_.begin(), joining_.end());
      joining_.clear();
      std::sort(members_.begin(), members_.end(), [](const AnimationComponent* one, const AnimationComponent* other) {
        return one->creationOrder() < other->creationOrder();
      });
    }
    for (std::size_t i = 0; i < members_.size(); ++i) {
      AnimationComponent* const component = members_[i];
      if (!component) continue;
      try {
        component->Animate(component->realTime ? clock.realFrameTime : clock.frameTime);
      } catch (...) {
        LogCurrentException(component, "animation");
      }
    }
  }
  std::vector<AnimationComponent*> members_, joining_;
};

namespace {

Global<AnimationPhase> phase;

}  // namespace

void AnimationComponent::Enabled() { phase->Join(*this); }
void AnimationComponent::Disabled() { phase->Leave(*this); }

}  // namespace play

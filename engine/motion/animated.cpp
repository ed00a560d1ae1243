/*
 * Calls Animate on enabled components from a single listener on the frame's animation phase. An
 * enabled component waits in joining_ until the next Run, which merges it into members_ and sorts
 * by creation. A disabled one leaves both lists.
 */
#include "engine/motion/animated.h"

#include <algorithm>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace play {

DEFINE(Animated)

/// Runs all enabled components, in the order of their creation.
class AnimationPhase : public Listener {
 public:
  AnimationPhase() { frame->animation.Add(this, &AnimationPhase::Run); }

  void Join(Animated& animated) { joining_.push_back(&animated); }
  void Leave(Animated& animated) {  // possibly called during Run()
    // The slot is blanked, not erased, so that the index in a loop of Run() still fits; the next
    // Run() drops the nulls.
    std::replace(members_.begin(), members_.end(), &animated, static_cast<Animated*>(nullptr));
    std::erase(joining_, &animated);
  }

 private:
  void Run() {
    std::erase(members_, nullptr);
    if (!joining_.empty()) {
      members_.insert(members_.end(), joining_.begin(), joining_.end());
      joining_.clear();
      std::sort(members_.begin(), members_.end(),
                [](const Animated* one, const Animated* other) { return one->creation() < other->creation(); });
    }
    for (std::size_t i = 0; i < members_.size(); ++i) {
      Animated* const animated = members_[i];
      if (!animated) continue;
      try {
        // An exception ends only this component's turn: it is logged and the others still run.
        animated->Animate(animated->realTime ? clock.realFrameTime : clock.frameTime);
      } catch (...) {
        LogCaught(animated, "animation");
      }
    }
  }
  std::vector<Animated*> members_, joining_;
};

namespace {

Global<AnimationPhase> phase;

}  // namespace

void Animated::Enabled() { phase->Join(*this); }
void Animated::Disabled() { phase->Leave(*this); }

}  // namespace play

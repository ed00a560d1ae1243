/*
 * Plays clips on an object, fades between them and calls their events. In each frame, Animate
 * advances the times and fades, mixes the poses and then calls the events that were collected on
 * the way. A clip that has to wait is a copy in queue_, which shares the binding of its original
 * and starts when no other clip on its layer holds it back. activeStates_, queue_ and
 * pendingEvents_ hold plain pointers to states, so an ended copy is only marked as expired, and
 * Release frees it at the start of a later Animate.
 */
#include "engine/motion/clip_player.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/maths.h"

namespace play {

DEFINE(ClipPlayer)

// ---- a state

ClipState::ClipState(ClipPlayer& player, std::shared_ptr<Shared> shared) : player_(player), shared_(std::move(shared)) {
  wrap = clip()->wrap;
}

const std::string& ClipState::name() const { return isCopy_ ? shared_->copyName : shared_->name; }
const Asset<Clip>& ClipState::clip() const { return shared_->binding.clip; }
std::string ClipState::Path() const { return player_.Path(); }

// Callers keep their old value if this fails. A NaN in time_ would stay there, because time is
// only added to it.
bool ClipState::CheckFinite(float value) const {
  if (std::isfinite(value)) return true;
  LogError("the clip \"" + name() + "\" was given a value that isn't a finite number", this);
  return false;
}

void ClipState::SetTime(float seconds) {
  if (!CheckFinite(seconds)) return;
  time_ = seconds;
  // While fresh_ is set, an event exactly at the current time still counts as ahead. At the clip's
  // end it is off, so jumping there doesn't call an event at the end.
  fresh_ = seconds < length();
  finished_ = false;
  // Tells Begin that the pose on screen no longer fits the time. Sample clears it.
  timeChanged_ = true;
}
void ClipState::SetSpeed(float speed) {
  if (CheckFinite(speed)) speed_ = speed;
}
void ClipState::SetWeight(float weight) {
  if (CheckFinite(weight)) weight_ = std::max(weight, 0.0f);
}

void ClipState::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (!enabled) return;
  if (finished_) Rewind();
  playing_ = true;
  // Advance skips the state in this frame, so its start is shown first.
  startFrame_ = clock.frameCount;
  // A queued copy that is enabled by hand must leave the queue, or StartQueued would begin it a
  // second time.
  std::erase(player_.queue_, this);
  player_.Activate(*this);
}

void ClipState::RestrictTo(Object& bone) {
  // The binding is shared, so the restriction also holds for queued copies of this clip.
  shared_->binding.bones.push_back(&bone);
  shared_->binding.targetsVersion = 0;
}

void ClipState::Rewind() {
  time_ = 0;
  fade_ = fadeTarget_ = 1;
  finished_ = timeChanged_ = false;
  fresh_ = true;
}

void ClipState::FadeTo(float target, float seconds) {
  fadeTarget_ = target;
  // The speed comes from the distance that is left: from 0.25 to 1 in 0.5 seconds gives 1.5 per
  // second. Without a duration the fade jumps, which also avoids a division by zero.
  if (seconds <= 0) fade_ = target;
  else fadeSpeed_ = std::abs(target - fade_) / seconds;
}

/// Its weight in this frame, with all fades.
float ClipState::EffectiveWeight() const {
  // With a length of 2 and a fadeOut of 0.5, the factor at time 1.75 is 0.5.
  const float end = fadeOut > 0 ? std::clamp((length() - time_) / fadeOut, 0.0f, 1.0f) : 1;
  return weight_ * fade_ * end;
}

void ClipState::AdvanceFade(float seconds) { fade_ = MoveTowards(fade_, fadeTarget_, fadeSpeed_ * seconds); }

// ---- the clips

void ClipPlayer::Initialize() {
  if (initialized_) return;
  // Set before the clips are added, because Add calls Initialize again.
  initialized_ = true;
  for (const Asset<Clip>& each : clips) Add(each);
  Add(clip);
}

void ClipPlayer::Add(const Asset<Clip>& added, std::string name) {
  Initialize();
  if (!added) return;
  if (name.empty()) name = added->name;
  const ClipState* existing = OriginalState(name);
  // Adding the same clip again under its name leaves its state alone, even while it plays. A
  // different clip of that name replaces it.
  if (existing && existing->clip() == added) return;
  Remove(name);
  auto shared = std::make_shared<ClipState::Shared>();
  // Has to be built before `name` is moved away in the next line.
  shared->copyName = name + " - Queued Clone";
  shared->name = std::move(name);
  shared->binding.clip = added;
  states_.push_back(std::make_unique<ClipState>(*this, std::move(shared)));
}

void ClipPlayer::Remove(std::string_view name) {
  ClipState* const state = OriginalState(name);
  if (!state) return;
  Stop(name);
  const auto position =
      std::find_if(states_.begin(), states_.end(), [&](const auto& each) { return each.get() == state; });
  removed_.push_back(std::move(*position));  // kept until the next frame, because one of its events may be running now
  states_.erase(position);
}

void ClipPlayer::Reserve() {
  constexpr std::size_t atOnce = 8;  // queued copies, or events in one frame
  // From here on, lists are filled or enlarged in advance, so that starting clips and collecting
  // events needs fewer allocations during play.
  Initialize();
  while (copies_.size() < atOnce) copies_.push_back(std::make_unique<std::optional<ClipState>>());
  queue_.reserve(atOnce);
  pendingEvents_.reserve(atOnce);
  activeStates_.reserve(states_.size() + atOnce);
  weightedClips_.reserve(states_.size() + atOnce);
  // Applying a clip with weight 0 moves nothing, but finds the objects that its tracks move.
  weightedClips_.clear();
  for (const auto& state : states_)
    if (state->shared_->binding.targets.empty()) weightedClips_.push_back({&state->shared_->binding, 0, 0, 0});
  if (!weightedClips_.empty()) poseMixer_.Apply(object(), weightedClips_);
}

ClipState* ClipPlayer::OriginalState(std::string_view name) {
  Initialize();
  for (const auto& state : states_)
    if (state->shared_->name == name) return state.get();
  return nullptr;
}

ClipState* ClipPlayer::State(std::string_view name) {
  if (ClipState* own = OriginalState(name)) return own;
  // Copies come after the originals, and an expired one can't be found any more although it still
  // exists.
  for (const auto& copy : copies_)
    if (*copy && !(*copy)->expired_ && (*copy)->name() == name) return &**copy;
  return nullptr;
}

std::vector<ClipState*> ClipPlayer::States() {
  Initialize();
  std::vector<ClipState*> all;
  for (const auto& state : states_) all.push_back(state.get());
  for (const auto& copy : copies_)
    if (*copy && !(*copy)->expired_) all.push_back(&**copy);
  return all;
}

ClipState& ClipPlayer::AddCopy(const ClipState& state) {
  // An expired copy still occupies its slot until Release. Each slot is allocated by itself, so
  // pointers to copies stay valid when copies_ grows.
  auto free = std::find_if(copies_.begin(), copies_.end(), [](const auto& copy) { return !copy->has_value(); });
  if (free == copies_.end()) free = copies_.insert(free, std::make_unique<std::optional<ClipState>>());
  ClipState& copy = (*free)->emplace(*this, state.shared_);
  copy.isCopy_ = true;
  copy.layer = state.layer;
  copy.wrap = state.wrap;
  copy.fadeOut = state.fadeOut;
  copy.speed_ = state.speed_;
  copy.weight_ = state.weight_;
  return copy;
}

void ClipPlayer::Release() {
  removed_.clear();
  // An expired copy is in neither activeStates_ nor queue_, and the events of the last frame are
  // done, so nothing in these lists points to it.
  for (const auto& copy : copies_)
    if (*copy && (*copy)->expired_) copy->reset();
}

// ---- playing

void ClipPlayer::Enabled() {
  AnimationComponent::Enabled();
  if (autoPlay) Play();
}

void ClipPlayer::Play() {
  if (!clip) return;
  // `clip` may have changed since Initialize, so make sure that it has a state.
  Add(clip);
  Play(clip->name);
}

void ClipPlayer::CrossFade(std::string_view name, float seconds) {
  ClipState* const state = OriginalState(name);
  if (!state) return;
  // Starting a clip directly discards what was waiting on its layer.
  DropQueue(state->layer);
  Begin(*state, seconds);
}

void ClipPlayer::QueueCrossFade(std::string_view name, float seconds, float from) {
  const ClipState* const state = OriginalState(name);
  if (!state) return;
  const auto last =
      std::find_if(queue_.rbegin(), queue_.rend(), [&](const ClipState* each) { return each->layer == state->layer; });
  // Queueing the clip that is already last on its layer replaces the waiting copy, so repeated
  // calls don't pile up.
  if (last != queue_.rend() && (*last)->shared_ == state->shared_) {
    (*last)->expired_ = true;
    // The base of a reverse iterator is one element further on, hence the std::next.
    queue_.erase(std::next(last).base());
  }
  ClipState& copy = AddCopy(*state);
  copy.queuedFade_ = seconds;
  // `from` is a fraction of the length: 0.5 starts a clip of 2 seconds at 1 second.
  copy.time_ = from * copy.length();
  queue_.push_back(&copy);
}

void ClipPlayer::Begin(ClipState& state, float fadeSeconds, bool queued) {
  // A visible clip that continues from another time would jump. Instead, all clips end, and it fades in over the
  // current pose.
  const bool visible =
      std::find(activeStates_.begin(), activeStates_.end(), &state) != activeStates_.end() && state.AffectsPose();
  // Has to be decided before Rewind, which clears both flags.
  const bool jumps = visible && (state.timeChanged_ || state.finished_);
  if (state.finished_) state.Rewind();
  // With 0 seconds the others end at once, as the base pose takes over their part of the fade.
  FadeOthers(state.layer, &state, jumps ? 0 : fadeSeconds, queued);
  // A clip that is already visible and doesn't jump continues from its current fade, for example
  // when it was just fading out.
  if (!visible || jumps) state.fade_ = 0;
  if (jumps) poseMixer_.ResetBasePose();
  state.FadeTo(1, fadeSeconds);
  if (!state.enabled_) state.startFrame_ = clock.frameCount;
  state.enabled_ = state.playing_ = true;
  Activate(state);
}

void ClipPlayer::FadeOthers(int layer, const ClipState* except, float fadeSeconds, bool queued) {
  // Runs backwards because End removes the state from activeStates_.
  for (std::size_t i = activeStates_.size(); i-- > 0;) {
    ClipState& other = *activeStates_[i];
    if (&other == except || other.layer != layer) continue;
    if (fadeSeconds > 0 && other.AffectsPose()) {
      other.FadeTo(0, fadeSeconds);
    } else {
      // A queued clip begins when the others have ended by themselves, so their last events still have to be called.
      if (!queued) ++other.eventEpoch_;
      // Rewinding would clear finished_, so a clip that has finished keeps its time and flag.
      End(other, !other.finished_);
    }
  }
}

void ClipPlayer::FadeOut(int layer, float seconds) {
  DropQueue(layer);
  FadeOthers(layer, nullptr, seconds);
}

void ClipPlayer::Activate(ClipState& state) {
  // A state that was listed twice would advance twice and count double in the pose.
  if (std::find(activeStates_.begin(), activeStates_.end(), &state) == activeStates_.end())
    activeStates_.push_back(&state);
}

void ClipPlayer::End(ClipState& state, bool rewind) {
  std::erase(activeStates_, &state);
  state.enabled_ = state.playing_ = false;
  if (rewind) state.Rewind();
  // Also needed without a rewind: a state that has faded out would otherwise begin its next use
  // with a weight of 0.
  state.fade_ = state.fadeTarget_ = 1;
  if (state.isCopy_) state.expired_ = true;
}

void ClipPlayer::DropQueue(int layer) {
  std::erase_if(queue_, [&](ClipState* state) {
    if (state->layer != layer) return false;
    state->expired_ = true;
    return true;
  });
}

void ClipPlayer::Stop() {
  for (ClipState* state : queue_) state->expired_ = true;
  queue_.clear();
  // Events that were already collected carry the old epoch, so CallEvents skips them.
  for (ClipState* state : activeStates_) ++state->eventEpoch_;
  while (!activeStates_.empty()) End(*activeStates_.back());
  for (const auto& state : states_) state->Rewind();
}

void ClipPlayer::Stop(std::string_view name) {
  const auto stop = [&](ClipState& state) {
    // The name of an original also stops its queued copies, while the name of the copies stops
    // only those.
    if (state.shared_->name != name && state.name() != name) return;
    std::erase(queue_, &state);
    ++state.eventEpoch_;
    End(state);
  };
  for (const auto& state : states_) stop(*state);
  for (const auto& copy : copies_)
    if (*copy && !(*copy)->expired_) stop(**copy);
}

// ---- a frame

void ClipPlayer::Animate(float seconds) {
  Release();
  if (activeStates_.empty() && queue_.empty()) return;
  // Without any time passing, the pose is still applied, so a new time or weight shows even during
  // a pause.
  if (seconds > 0) Advance(seconds);
  Sample();
  CallEvents();
  // A clip that has run out can end now, because its last pose has been shown and stays. But while others on its layer
  // fade, it has to keep its part of the weight.
  for (std::size_t i = activeStates_.size(); i-- > 0;) {
    ClipState& state = *activeStates_[i];
    // Ending the clip during a fade on its layer would take its weight out of the mix too early.
    const bool fading = std::any_of(activeStates_.begin(), activeStates_.end(), [&](const ClipState* other) {
      return other->layer == state.layer && other->fade_ != other->fadeTarget_;
    });
    if (!state.enabled_ && !state.playing_ && !(state.finished_ && fading)) End(state, false);
  }
}

void ClipPlayer::Sample() {
  weightedClips_.clear();
  for (ClipState* state : activeStates_) {
    state->timeChanged_ = false;
    if (state->AffectsPose())
      weightedClips_.push_back({&state->shared_->binding, WrapTime(state->time_, state->length(), state->wrap),
                                state->EffectiveWeight(), state->layer});
  }
  // Nothing is visible, so there is no pose to apply.
  if (weightedClips_.empty()) return poseMixer_.ResetBasePose();
  // The mixer gets the highest layer first.
  std::sort(
      weightedClips_.begin(), weightedClips_.end(),
      [](const PoseMixer::WeightedClip& one, const PoseMixer::WeightedClip& other) { return one.layer > other.layer; });
  poseMixer_.Apply(object(), weightedClips_);
}

void ClipPlayer::Advance(float seconds) {
  for (std::size_t i = activeStates_.size(); i-- > 0;) {
    ClipState& state = *activeStates_[i];
    // StartQueued reads this later in the same frame, so a value from an earlier frame must not
    // remain.
    state.leftoverTime_ = 0;
    if (!state.AffectsPose() || state.startFrame_ == clock.frameCount) continue;  // a new clip first shows its start
    state.AdvanceFade(seconds);
    if (state.fadeTarget_ == 0 && state.fade_ == 0) End(state, !state.finished_);
    else if (state.enabled_) Advance(state, seconds);
  }
  // Comes after the loop, since only then is it known which clips have ended and how much time
  // they left over.
  StartQueued();
}

void ClipPlayer::Advance(ClipState& state, float seconds) {
  const float end = state.length(), delta = seconds * state.speed_;
  // Must come before time_ changes, because it takes the old time as the start of the span.
  CollectEvents(state, state.time_ + delta, state.speed_);
  state.time_ += delta;
  if (state.wrap == Wrap::Loop || state.wrap == Wrap::PingPong) {
    const float period = state.wrap == Wrap::Loop ? end : 2 * end;
    // Keeps time_ within one period, also when it runs backwards below 0. For PingPong it goes up
    // to twice the length, and Sample folds it back.
    if (period > 0) state.time_ -= std::floor(state.time_ / period) * period;
    return;
  }
  const float beyond = state.speed_ > 0 ? state.time_ - end : -state.time_;
  if (state.speed_ == 0 || beyond < 0) return;
  // Converts clip time into seconds of the frame: at speed 2, a clip that ends 0.1 too far has
  // 0.05 seconds left. A held clip passes its end again in each frame, but is no longer playing
  // and leaves nothing.
  if (state.playing_) state.leftoverTime_ = beyond / std::abs(state.speed_);
  state.time_ = std::clamp(state.time_, 0.0f, end);
  state.playing_ = false;
  // Hold stays enabled and keeps its pose, but a queued clip can start because playing_ is off.
  if (state.wrap == Wrap::Hold) return;
  state.enabled_ = false;
  state.finished_ = true;
}

/// At the same moment, the events at a loop's end come before those at its start.
bool ClipPlayer::PendingEvent::Earlier(const PendingEvent& one, const PendingEvent& other) {
  return one.moment != other.moment ? one.moment < other.moment : one.clipTime > other.clipTime;
}

/// Collects the events between the state's time and `to`, each only once, even if a loop passes it several times.
void ClipPlayer::CollectEvents(ClipState& state, float to, float speed) {
  const float end = state.length(), from = state.time_;
  const float period = state.wrap == Wrap::Loop ? end : state.wrap == Wrap::PingPong ? 2 * end : 0;
  const auto next = [&](float clipTime) {  // when `clipTime` is passed next, counted from `from`
    // An event exactly at `from` was called in the step before, unless the state is fresh.
    if (clipTime == from && state.fresh_) return clipTime;
    // In a loop of length 2, from 1.5, an event at 0.5 comes next at 2.5, so it is due if `to` is
    // at least 2.5.
    if (period > 0) return clipTime + (std::floor((from - clipTime) / period) + 1) * period;
    // INFINITY is beyond any finite `to`, so an event that has passed is skipped.
    return clipTime > from ? clipTime : INFINITY;
  };
  if (speed > 0)
    for (const Clip::Event& event : state.clip()->events()) {
      // An event that lies after the clip's end is called at the end. PingPong passes each event
      // twice in a period: with a length of 2, one at 0.5 also comes at 3.5.
      const float clipTime = std::min(event.time, end);
      const float moment =
          state.wrap == Wrap::PingPong ? std::min(next(clipTime), next(period - clipTime)) : next(clipTime);
      if (moment > to) continue;
      // Dividing by the speed turns clip time into seconds, so events of clips with different
      // speeds can be sorted together.
      const PendingEvent due{&state, &event, (moment - from) / speed, clipTime, state.eventEpoch_};
      pendingEvents_.insert(std::upper_bound(pendingEvents_.begin(), pendingEvents_.end(), due, PendingEvent::Earlier),
                            due);
    }
  state.fresh_ = false;
}

void ClipPlayer::StartQueued() {
  for (std::size_t i = 0; i < queue_.size(); ++i) {
    ClipState& next = *queue_[i];
    const auto onLayer = [&](const ClipState* other) { return other != &next && other->layer == next.layer; };
    // Only the first queued clip of each layer may start, so the queue keeps its order.
    const bool first = std::none_of(queue_.begin(), queue_.begin() + static_cast<std::ptrdiff_t>(i), onLayer);
    // A clip that is fading out or has stopped at its end doesn't hold the next one back.
    const bool waits = std::any_of(activeStates_.begin(), activeStates_.end(), [&](const ClipState* other) {
      return onLayer(other) && other->playing_ && other->fadeTarget_ > 0;
    });
    if (!first || waits) continue;
    // If the clip before ended 0.05 seconds before the end of the frame, the new clip and the
    // layer's fades make up for these 0.05 seconds, so no time is lost between them.
    float leftoverTime = 0;
    for (const ClipState* other : activeStates_)
      if (onLayer(other)) leftoverTime = std::max(leftoverTime, other->leftoverTime_);
    queue_.erase(queue_.begin() + static_cast<std::ptrdiff_t>(i));
    Begin(next, next.queuedFade_, true);
    for (ClipState* state : activeStates_)
      if (state->layer == next.layer) state->AdvanceFade(leftoverTime);
    Advance(next, leftoverTime);
    // The loop's increment wraps this round to 0.
    i = static_cast<std::size_t>(-1);  // check the whole queue again: this clip may already be over
  }
}

// ---- events

void ClipPlayer::CallEvents() {
  if (pendingEvents_.empty()) return;
  for (std::size_t i = 0; i < pendingEvents_.size() && Running(); ++i) {
    // Copied, because an action may call the player again, and Reserve can move the list.
    const PendingEvent due = pendingEvents_[i];
    // A different epoch means that the state was stopped or replaced after the event was
    // collected, perhaps by an event just before.
    if (due.state->eventEpoch_ == due.eventEpoch) Call(*due.state, *due.event);
  }
  pendingEvents_.clear();
}

void ClipPlayer::Call(ClipState& state, const Clip::Event& event) {
  bool handled = false;
  // A copy of the list, since an action may add or remove components while this loop runs.
  const std::vector<Component*> components(object().components().begin(), object().components().end());
  for (Component* component : components) {
    // An action called earlier in this loop may have destroyed the component.
    const Action* action = component->life().Alive() ? component->GetComponentType().FindAction(event.action) : nullptr;
    if (!action) continue;
    // Set before the call, so an action that throws is logged as an exception but not also
    // reported as missing.
    handled = true;
    try {
      action->call(*component, action->argumentType == Action::ArgumentType::Clip ? Argument(&state) : event.argument);
    } catch (...) {
      LogCurrentException(component, event.action);
    }
  }
  if (!handled)
    LogError(
        "the clip \"" + state.name() + "\" calls " + event.action + ", which nothing on its player's object offers",
        this);
}

}  // namespace play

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

ClipState::ClipState(ClipPlayer& player, std::shared_ptr<Entry> entry) : player_(player), entry_(std::move(entry)) {
  wrap = clip()->wrap;
}

const std::string& ClipState::name() const { return copy_ ? entry_->copyName : entry_->name; }
const Asset<Clip>& ClipState::clip() const { return entry_->binding.clip; }
std::string ClipState::Path() const { return player_.Path(); }

bool ClipState::IsFinite(float value) const {
  if (std::isfinite(value)) return true;
  LogError("the clip \"" + name() + "\" was given a value that isn't a finite number", this);
  return false;
}

void ClipState::SetTime(float seconds) {
  if (!IsFinite(seconds)) return;
  time_ = seconds;
  fresh_ = seconds < length();
  ranOut_ = false;
  moved_ = true;
}
void ClipState::SetSpeed(float speed) {
  if (IsFinite(speed)) speed_ = speed;
}
void ClipState::SetWeight(float weight) {
  if (IsFinite(weight)) weight_ = std::max(weight, 0.0f);
}

void ClipState::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (!enabled) return;
  if (ranOut_) Rewind();
  playing_ = true;
  begun_ = clock.frameCount;
  std::erase(player_.queue_, this);
  player_.Join(*this);
}

void ClipState::Mix(Object& bone) {
  entry_->binding.bones.push_back(&bone);
  entry_->binding.found = 0;
}

void ClipState::Rewind() {
  time_ = 0;
  fade_ = fadeTo_ = 1;
  ranOut_ = moved_ = false;
  fresh_ = true;
}

void ClipState::FadeTo(float share, float seconds) {
  fadeTo_ = share;
  if (seconds <= 0) fade_ = share;
  else fadeSpeed_ = std::abs(share - fade_) / seconds;
}

/// Its weight in this frame, with all fades.
float ClipState::Share() const {
  const float end = fadeOut > 0 ? std::clamp((length() - time_) / fadeOut, 0.0f, 1.0f) : 1;
  return weight_ * fade_ * end;
}

void ClipState::Fade(float seconds) { fade_ = MoveTowards(fade_, fadeTo_, fadeSpeed_ * seconds); }

// ---- the clips

void ClipPlayer::Ready() {
  if (ready_) return;
  ready_ = true;
  for (const Asset<Clip>& each : clips) Add(each);
  Add(clip);
}

void ClipPlayer::Add(const Asset<Clip>& added, std::string name) {
  Ready();
  if (!added) return;
  if (name.empty()) name = added->name;
  const ClipState* same = Own(name);
  if (same && same->clip() == added) return;
  Remove(name);
  auto entry = std::make_shared<ClipState::Entry>();
  entry->copyName = name + " - Queued Clone";
  entry->name = std::move(name);
  entry->binding.clip = added;
  states_.push_back(std::make_unique<ClipState>(*this, std::move(entry)));
}

void ClipPlayer::Remove(std::string_view name) {
  ClipState* const state = Own(name);
  if (!state) return;
  Stop(name);
  const auto place =
      std::find_if(states_.begin(), states_.end(), [&](const auto& each) { return each.get() == state; });
  removed_.push_back(std::move(*place));  // kept until the next frame, because one of its events may be running now
  states_.erase(place);
}

void ClipPlayer::Reserve() {
  constexpr std::size_t atOnce = 8;  // queued copies, or events in one frame
  Ready();
  while (copies_.size() < atOnce) copies_.push_back(std::make_unique<std::optional<ClipState>>());
  queue_.reserve(atOnce);
  due_.reserve(atOnce);
  mix_.reserve(states_.size() + atOnce);
  wishes_.reserve(states_.size() + atOnce);
  // Showing a clip with weight 0 moves nothing, but finds the objects that its tracks move.
  wishes_.clear();
  for (const auto& state : states_)
    if (state->entry_->binding.targets.empty()) wishes_.push_back({&state->entry_->binding, 0, 0, 0});
  if (!wishes_.empty()) pose_.Show(object(), wishes_);
}

ClipState* ClipPlayer::Own(std::string_view name) {
  Ready();
  for (const auto& state : states_)
    if (state->entry_->name == name) return state.get();
  return nullptr;
}

ClipState* ClipPlayer::State(std::string_view name) {
  if (ClipState* own = Own(name)) return own;
  for (const auto& copy : copies_)
    if (*copy && !(*copy)->gone_ && (*copy)->name() == name) return &**copy;
  return nullptr;
}

std::vector<ClipState*> ClipPlayer::States() {
  Ready();
  std::vector<ClipState*> all;
  for (const auto& state : states_) all.push_back(state.get());
  for (const auto& copy : copies_)
    if (*copy && !(*copy)->gone_) all.push_back(&**copy);
  return all;
}

ClipState& ClipPlayer::CopyOf(const ClipState& state) {
  auto free = std::find_if(copies_.begin(), copies_.end(), [](const auto& copy) { return !copy->has_value(); });
  if (free == copies_.end()) free = copies_.insert(free, std::make_unique<std::optional<ClipState>>());
  ClipState& copy = (*free)->emplace(*this, state.entry_);
  copy.copy_ = true;
  copy.layer = state.layer;
  copy.wrap = state.wrap;
  copy.fadeOut = state.fadeOut;
  copy.speed_ = state.speed_;
  copy.weight_ = state.weight_;
  return copy;
}

void ClipPlayer::Release() {
  removed_.clear();
  for (const auto& copy : copies_)
    if (*copy && (*copy)->gone_) copy->reset();
}

// ---- playing

void ClipPlayer::Enabled() {
  Animated::Enabled();
  if (autoPlay) Play();
}

void ClipPlayer::Play() {
  if (!clip) return;
  Add(clip);
  Play(clip->name);
}

void ClipPlayer::CrossFade(std::string_view name, float seconds) {
  ClipState* const state = Own(name);
  if (!state) return;
  DropQueue(state->layer);
  Begin(*state, seconds);
}

void ClipPlayer::QueueCrossFade(std::string_view name, float seconds) {
  const ClipState* const state = Own(name);
  if (!state) return;
  const auto last =
      std::find_if(queue_.rbegin(), queue_.rend(), [&](const ClipState* each) { return each->layer == state->layer; });
  if (last != queue_.rend() && (*last)->entry_ == state->entry_) {
    (*last)->gone_ = true;
    queue_.erase(std::next(last).base());
  }
  ClipState& copy = CopyOf(*state);
  copy.queuedFade_ = seconds;
  queue_.push_back(&copy);
}

void ClipPlayer::Begin(ClipState& state, float seconds, bool queued) {
  // A visible clip that continues from another time would jump. Instead, all clips end, and it fades in over the
  // present pose.
  const bool seen = std::find(mix_.begin(), mix_.end(), &state) != mix_.end() && state.Shows();
  const bool jumps = seen && (state.moved_ || state.ranOut_);
  if (state.ranOut_) state.Rewind();
  FadeOthers(state.layer, &state, jumps ? 0 : seconds, queued);
  if (!seen || jumps) state.fade_ = 0;
  if (jumps) pose_.Hold();
  state.FadeTo(1, seconds);
  if (!state.enabled_) state.begun_ = clock.frameCount;
  state.enabled_ = state.playing_ = true;
  Join(state);
}

void ClipPlayer::FadeOthers(int layer, const ClipState* except, float seconds, bool queued) {
  for (std::size_t i = mix_.size(); i-- > 0;) {
    ClipState& other = *mix_[i];
    if (&other == except || other.layer != layer) continue;
    if (seconds > 0 && other.Shows()) {
      other.FadeTo(0, seconds);
    } else {
      // A queued clip begins when the others have ended by themselves, so their last events still have to be called.
      if (!queued) ++other.cut_;
      End(other, !other.ranOut_);
    }
  }
}

void ClipPlayer::FadeOut(int layer, float seconds) {
  DropQueue(layer);
  FadeOthers(layer, nullptr, seconds);
}

void ClipPlayer::Join(ClipState& state) {
  if (std::find(mix_.begin(), mix_.end(), &state) == mix_.end()) mix_.push_back(&state);
}

void ClipPlayer::End(ClipState& state, bool rewind) {
  std::erase(mix_, &state);
  state.enabled_ = state.playing_ = false;
  if (rewind) state.Rewind();
  state.fade_ = state.fadeTo_ = 1;
  if (state.copy_) state.gone_ = true;
}

void ClipPlayer::DropQueue(int layer) {
  std::erase_if(queue_, [&](ClipState* state) {
    if (state->layer != layer) return false;
    state->gone_ = true;
    return true;
  });
}

void ClipPlayer::Stop() {
  for (ClipState* state : queue_) state->gone_ = true;
  queue_.clear();
  for (ClipState* state : mix_) ++state->cut_;
  while (!mix_.empty()) End(*mix_.back());
  for (const auto& state : states_) state->Rewind();
}

void ClipPlayer::Stop(std::string_view name) {
  const auto stop = [&](ClipState& state) {
    if (state.entry_->name != name && state.name() != name) return;
    std::erase(queue_, &state);
    ++state.cut_;
    End(state);
  };
  for (const auto& state : states_) stop(*state);
  for (const auto& copy : copies_)
    if (*copy && !(*copy)->gone_) stop(**copy);
}

// ---- a frame

void ClipPlayer::Animate(float seconds) {
  Release();
  if (mix_.empty() && queue_.empty()) return;
  if (seconds > 0) Advance(seconds);
  Sample();
  CallEvents();
  // A clip that has run out can end now, because its last pose has been shown and stays. But while others on its layer
  // fade, it has to keep its share of the weight.
  for (std::size_t i = mix_.size(); i-- > 0;) {
    ClipState& state = *mix_[i];
    const bool fading = std::any_of(mix_.begin(), mix_.end(), [&](const ClipState* other) {
      return other->layer == state.layer && other->fade_ != other->fadeTo_;
    });
    if (!state.enabled_ && !state.playing_ && !(state.ranOut_ && fading)) End(state, false);
  }
}

void ClipPlayer::Sample() {
  wishes_.clear();
  for (ClipState* state : mix_) {
    state->moved_ = false;
    if (state->Shows())
      wishes_.push_back(
          {&state->entry_->binding, Wrapped(state->time_, state->length(), state->wrap), state->Share(), state->layer});
  }
  if (wishes_.empty()) return pose_.Hold();
  std::sort(wishes_.begin(), wishes_.end(),
            [](const PoseMixer::Wish& one, const PoseMixer::Wish& other) { return one.layer > other.layer; });
  pose_.Show(object(), wishes_);
}

void ClipPlayer::Advance(float seconds) {
  for (std::size_t i = mix_.size(); i-- > 0;) {
    ClipState& state = *mix_[i];
    state.over_ = 0;
    if (!state.Shows() || state.begun_ == clock.frameCount) continue;  // a new clip first shows its start
    state.Fade(seconds);
    if (state.fadeTo_ == 0 && state.fade_ == 0) End(state, !state.ranOut_);
    else if (state.enabled_) Run(state, seconds);
  }
  StartQueued();
}

void ClipPlayer::Run(ClipState& state, float seconds) {
  const float end = state.length(), way = seconds * state.speed_;
  Collect(state, state.time_ + way, state.speed_);
  state.time_ += way;
  if (state.wrap == Wrap::Loop || state.wrap == Wrap::PingPong) {
    const float round = state.wrap == Wrap::Loop ? end : 2 * end;
    if (round > 0) state.time_ -= std::floor(state.time_ / round) * round;
    return;
  }
  const float beyond = state.speed_ > 0 ? state.time_ - end : -state.time_;
  if (state.speed_ == 0 || beyond < 0) return;
  if (state.playing_) state.over_ = beyond / std::abs(state.speed_);
  state.time_ = std::clamp(state.time_, 0.0f, end);
  state.playing_ = false;
  if (state.wrap == Wrap::Hold) return;
  state.enabled_ = false;
  state.ranOut_ = true;
}

/// At the same moment, the events at a loop's end come before those at its start.
bool ClipPlayer::Due::Earlier(const Due& one, const Due& other) {
  return one.moment != other.moment ? one.moment < other.moment : one.place > other.place;
}

/// Notes the events between the state's time and `to`. Each is noted only once, even if a loop passes it several times.
void ClipPlayer::Collect(ClipState& state, float to, float speed) {
  const float end = state.length(), from = state.time_;
  const float round = state.wrap == Wrap::Loop ? end : state.wrap == Wrap::PingPong ? 2 * end : 0;
  const auto next = [&](float place) {  // when `place` is passed next, counted from `from`
    if (place == from && state.fresh_) return place;
    if (round > 0) return place + (std::floor((from - place) / round) + 1) * round;
    return place > from ? place : INFINITY;
  };
  if (speed > 0)
    for (const Clip::Event& event : state.clip()->events()) {
      const float place = std::min(event.time, end);
      const float passed = state.wrap == Wrap::PingPong ? std::min(next(place), next(round - place)) : next(place);
      if (passed > to) continue;
      const Due due{&state, &event, (passed - from) / speed, place, state.cut_};
      due_.insert(std::upper_bound(due_.begin(), due_.end(), due, Due::Earlier), due);
    }
  state.fresh_ = false;
}

void ClipPlayer::StartQueued() {
  for (std::size_t i = 0; i < queue_.size(); ++i) {
    ClipState& next = *queue_[i];
    const auto onLayer = [&](const ClipState* other) { return other != &next && other->layer == next.layer; };
    const bool first = std::none_of(queue_.begin(), queue_.begin() + static_cast<std::ptrdiff_t>(i), onLayer);
    const bool waits = std::any_of(mix_.begin(), mix_.end(), [&](const ClipState* other) {
      return onLayer(other) && other->playing_ && other->fadeTo_ > 0;
    });
    if (!first || waits) continue;
    float over = 0;
    for (const ClipState* other : mix_)
      if (onLayer(other)) over = std::max(over, other->over_);
    queue_.erase(queue_.begin() + static_cast<std::ptrdiff_t>(i));
    Begin(next, next.queuedFade_, true);
    for (ClipState* state : mix_)
      if (state->layer == next.layer) state->Fade(over);
    Run(next, over);
    i = static_cast<std::size_t>(-1);  // check the whole queue again: this clip may already be over
  }
}

// ---- events

void ClipPlayer::CallEvents() {
  if (due_.empty()) return;
  for (std::size_t i = 0; i < due_.size() && Running(); ++i) {
    const Due due = due_[i];
    if (due.state->cut_ == due.cut) Call(*due.state, *due.event);
  }
  due_.clear();
}

void ClipPlayer::Call(ClipState& state, const Clip::Event& event) {
  bool heard = false;
  const std::vector<Component*> components(object().components().begin(), object().components().end());
  for (Component* component : components) {
    const Action* action = component->life().Alive() ? component->GetComponentType().FindAction(event.action) : nullptr;
    if (!action) continue;
    heard = true;
    try {
      action->call(*component, action->takes == Action::Takes::Clip ? Argument(&state) : event.argument);
    } catch (...) {
      LogCaught(component, event.action);
    }
  }
  if (!heard)
    LogError(
        "the clip \"" + state.name() + "\" calls " + event.action + ", which nothing on its player's object offers",
        this);
}

}  // namespace play

#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/animation_component.h"
#include "engine/motion/clip.h"
#include "engine/motion/pose_mixer.h"

namespace play {

class ClipPlayer;

/// How a ClipPlayer plays one of its clips. Everything here can be changed at any time, even without Play().
class ClipState : public RefTarget {
  struct Shared;

 public:
  const std::string& name() const;
  const Asset<Clip>& clip() const;
  float length() const { return clip()->length; }  // in seconds at speed 1

  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  float time() const { return time_; }  // in seconds; past the end, a loop wraps and other clips hold their last pose
  void SetTime(float seconds);          // calls no events
  float normalizedTime() const { return length() > 0 ? time_ / length() : 0; }  // 1 at the end
  void SetNormalizedTime(float time) { SetTime(time * length()); }
  float speed() const { return speed_; }
  void SetSpeed(float speed);
  float weight() const { return weight_; }  // without fades, which are applied on top of it
  void SetWeight(float weight);

  int layer = 0;                  // higher layers take their weight first, lower ones what is left
  Wrap wrap = Wrap::Once;         // initially that of the clip
  float fadeOut = 0;              // how many seconds before its end it begins to fade to the pose of the lower layers
  void RestrictTo(Object& bone);  // moves only this object and everything below it; can be called for several objects

  std::string Path() const override;  // the ClipPlayer's path

  ClipState(ClipPlayer& player, std::shared_ptr<Shared> shared);  // only the ClipPlayer makes states

 private:
  friend class ClipPlayer;
  /// What the state of a clip shares with its queued copies.
  struct Shared {
    std::string name, copyName;
    Binding binding;
  };
  bool CheckFinite(float value) const;  // logs an error if it isn't
  bool AffectsPose() const { return enabled_ || finished_; }
  float EffectiveWeight() const;
  void Rewind();
  void FadeTo(float target, float seconds);
  void AdvanceFade(float seconds);

  ClipPlayer& player_;
  std::shared_ptr<Shared> shared_;
  float time_ = 0, speed_ = 1, weight_ = 1;
  float fade_ = 1;  // a factor for its weight, from 0 to 1
  float fadeTarget_ = 1;
  float fadeSpeed_ = 0;  // its change a second
  bool enabled_ = false;
  bool playing_ = false;          // has begun and not ended, even if SetEnabled(false) has interrupted it
  bool finished_ = false;         // has reached its end: it starts over when it is played again
  bool fresh_ = true;             // events exactly at `time_` are still to be called
  bool timeChanged_ = false;      // SetTime() was called, and the new pose hasn't been shown yet
  bool isCopy_ = false;           // a queued copy
  bool expired_ = false;          // will be released in the next frame
  float queuedFade_ = 0;          // how many seconds a queued copy will fade in
  float leftoverTime_ = 0;        // how many seconds of this frame were left when it ended
  std::int64_t startFrame_ = -1;  // the frame in which it began
  std::uint32_t eventEpoch_ = 0;  // changes when its pending events are cancelled
};

/// Plays clips by name. They move this component's object and the objects below it. Unknown names do nothing.
class ClipPlayer : public AnimationComponent {
 public:
  COMPONENT(ClipPlayer, clip, clips, autoPlay)
  Asset<Clip> clip;                // the default clip
  std::vector<Asset<Clip>> clips;  // more clips that are there from the start
  bool autoPlay = false;           // plays the default clip whenever it is enabled; an interrupted clip continues

  /// Adds a clip under this name, or under its own name if this is empty. Replaces a clip that already has the name.
  void Add(const Asset<Clip>& clip, std::string name = {});
  void Remove(std::string_view name);  // and its queued copies
  bool Has(std::string_view name) { return State(name) != nullptr; }
  /// Allocates memory now, so that the first use of each clip doesn't have to.
  void Reserve();

  /// Starts the clip at once, and ends all others on its layer, even queued ones. If the clip itself is still playing,
  /// it continues; to start it over, call Stop() first.
  void Play(std::string_view name) { CrossFade(name, 0); }
  void Play();  // the default clip
  void CrossFade(std::string_view name, float seconds = 0.3f);
  /// Starts a copy of the clip when everything that plays on its layer has ended. After a loop, it waits forever.
  /// `from`: with 0.5, the copy begins in the middle of the clip.
  void QueuePlay(std::string_view name) { QueueCrossFade(name, 0); }
  void QueueCrossFade(std::string_view name, float seconds = 0.3f, float from = 0);
  /// Ends all clips on a layer, even queued ones, so that the lower layers show again.
  void FadeOut(int layer, float seconds = 0.3f);

  void Stop();  // ends and rewinds all clips; the pose stays
  void Stop(std::string_view name);

  void Sample();  // applies the current pose at once, not only in the next frame

  ClipState* State(std::string_view name);  // null when there is none
  std::vector<ClipState*> States();         // including queued copies, which are named "<clip> - Queued Clone"

  void Enabled() override;

 protected:
  void Animate(float seconds) override;

 private:
  friend class ClipState;
  struct PendingEvent {
    ClipState* state;
    const Clip::Event* event;
    float moment;    // when it happens, in seconds from the beginning of the frame
    float clipTime;  // the event's time in the clip
    std::uint32_t eventEpoch;
    static bool Earlier(const PendingEvent& one, const PendingEvent& other);
  };
  void Initialize();
  ClipState* OriginalState(std::string_view name);  // ignores queued copies
  ClipState& AddCopy(const ClipState& state);
  void Begin(ClipState& state, float fadeSeconds, bool queued = false);
  void Activate(ClipState& state);
  void FadeOthers(int layer, const ClipState* except, float fadeSeconds, bool queued = false);
  void End(ClipState& state, bool rewind = true);
  void DropQueue(int layer);
  void Release();  // frees removed clips and ended copies

  void Advance(float seconds);
  void Advance(ClipState& state, float seconds);
  void CollectEvents(ClipState& state, float to, float speed);
  void StartQueued();
  void CallEvents();
  void Call(ClipState& state, const Clip::Event& event);

  bool initialized_ = false;
  std::vector<std::unique_ptr<ClipState>> states_, removed_;
  std::vector<std::unique_ptr<std::optional<ClipState>>> copies_;  // reused
  std::vector<ClipState*> queue_;
  std::vector<ClipState*> activeStates_;  // the states that have begun and not ended
  std::vector<PendingEvent> pendingEvents_;
  std::vector<PoseMixer::WeightedClip> weightedClips_;
  PoseMixer poseMixer_;
};

}  // namespace play

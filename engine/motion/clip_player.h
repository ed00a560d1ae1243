#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/animated.h"
#include "engine/motion/clip.h"
#include "engine/motion/pose_mixer.h"

namespace play {

class ClipPlayer;

/// How one clip of a player is being played. All of it can be set at any time, with or without Play.
class ClipState : public Listener {
  struct Entry;

 public:
  const std::string& name() const;
  const Asset<Clip>& clip() const;
  float length() const { return clip()->length; }  // seconds at speed 1, whatever the speed is

  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  float time() const { return time_; }  // in seconds; beyond the end a loop wraps and others hold
  void SetTime(float seconds);          // brings no event
  float normalizedTime() const { return length() > 0 ? time_ / length() : 0; }  // 1 at the end
  void SetNormalizedTime(float time) { SetTime(time * length()); }
  float speed() const { return speed_; }
  void SetSpeed(float speed);
  float weight() const { return weight_; }  // the caller's own; fades count beside it
  void SetWeight(float weight);

  int layer = 0;           // higher ones take their weight first
  Wrap wrap = Wrap::Once;  // at first as in the clip
  void Mix(Object& bone);  // moves only this one and all below it; can be called for several

  std::string Path() const override;  // of the player

  ClipState(ClipPlayer& player, std::shared_ptr<Entry> entry);  // the player makes them

 private:
  friend class ClipPlayer;
  /// What a clip and its queued copies have in common.
  struct Entry {
    std::string name, copyName;
    Binding binding;
  };
  bool Sound(float value) const;
  bool Shows() const { return enabled_ || ranOut_; }
  void Rewind();
  void FadeTo(float share, float seconds);
  void Fade(float seconds);

  ClipPlayer& player_;
  std::shared_ptr<Entry> entry_;
  float time_ = 0, speed_ = 1, weight_ = 1;
  float fade_ = 1, fadeTo_ = 1, fadeSpeed_ = 0;  // the share of its weight, and how it changes in a second
  bool enabled_ = false;
  bool playing_ = false;     // has begun and not ended, though perhaps disabled by hand
  bool ranOut_ = false;      // begins anew when it is played again
  bool fresh_ = true;        // events at exactly its time still come
  bool moved_ = false;       // its time was set by hand and hasn't been shown yet
  bool copy_ = false;        // made by the queue
  bool gone_ = false;        // released in the next frame
  float queuedFade_ = 0;     // in seconds
  float over_ = 0;           // seconds of this frame that were left at its end
  std::int64_t begun_ = -1;  // in which frame
  std::uint32_t cut_ = 0;    // grows when its events no longer come
};

/// Plays clips, by name, on the objects below its own. Unknown names do nothing.
class ClipPlayer : public Animated {
 public:
  COMPONENT(ClipPlayer, clip, clips, autoPlay)
  Asset<Clip> clip;                // the default one
  std::vector<Asset<Clip>> clips;  // others that it has from the start
  bool autoPlay = false;           // plays the default clip at each activation

  void Add(const Asset<Clip>& clip, std::string name = {});  // under its own name; replaces what has that name
  void Remove(std::string_view name);                        // with its queued copies
  bool Has(std::string_view name) { return State(name) != nullptr; }
  /// Takes now the memory that playing and queueing the clips that it has would ask for at their first use.
  void Reserve();

  /// Starts it at once, from where its time is, in place of all others on its layer and of what is queued there.
  void Play(std::string_view name) { CrossFade(name, 0); }
  void Play();  // the default one
  void CrossFade(std::string_view name, float seconds = 0.3f);
  /// Starts a copy when what now plays on the layer has ended. Behind a loop it waits for ever.
  void QueuePlay(std::string_view name) { QueueCrossFade(name, 0); }
  void QueueCrossFade(std::string_view name, float seconds = 0.3f);

  void Stop();  // ends and rewinds all; the pose stays
  void Stop(std::string_view name);

  void Sample();  // shows the pose of all enabled states now

  ClipState* State(std::string_view name);  // null when there is none
  std::vector<ClipState*> States();         // queued copies too, named "<clip> - Queued Clone"

  void Enabled() override;

 protected:
  void Animate(float seconds) override;

 private:
  friend class ClipState;
  struct Due {
    ClipState* state;
    const Clip::Event* event;
    float moment;  // seconds of the frame
    float place;   // in the clip
    std::uint32_t cut;
    static bool Earlier(const Due& one, const Due& other);
  };
  void Ready();
  ClipState* Own(std::string_view name);  // not a copy
  ClipState& CopyOf(const ClipState& state);
  void Begin(ClipState& state, float seconds, bool queued = false);
  void Join(ClipState& state);
  void End(ClipState& state, bool rewind = true);
  void DropQueue(int layer);
  void Release();  // what is over

  void Advance(float seconds);
  void Run(ClipState& state, float seconds);
  void Collect(ClipState& state, float to, float speed);
  void StartQueued();
  void CallEvents();
  void Call(ClipState& state, const Clip::Event& event);

  bool ready_ = false;
  std::vector<std::unique_ptr<ClipState>> states_, removed_;
  std::vector<std::unique_ptr<std::optional<ClipState>>> copies_;  // used again and again
  std::vector<ClipState*> queue_;
  std::vector<ClipState*> mix_;  // all that have begun and not ended
  std::vector<Due> due_;
  std::vector<PoseMixer::Wish> wishes_;
  PoseMixer pose_;
};

}  // namespace play

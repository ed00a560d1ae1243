#pragma once

#include <list>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/gltf.h"
#include "engine/core/action_list.h"
#include "engine/core/enumeration.h"

namespace play {

/// What a clip does at its end: it stops, starts over, runs back and forth, or keeps showing its last pose.
ENUMERATION(Wrap, Once, Loop, PingPong, Hold)
/// Returns the time in the clip that is shown `time` seconds after its start. `time` may be beyond the clip's end.
float WrapTime(float time, float length, Wrap wrap);

struct ClipTrack;

/// An animation of an object and the objects below it. It is part of a model file ("models/clips/run#dodge") or a JSON
/// file, which can also animate any number, colour or flag that a component lists as a field:
///   {"wrap": "Loop", "events": [{"time": 0.4, "action": "Shine", "argument": 3}],
///    "tracks": {"panel/title": {"position.y": [[0, -50], [0.4, 0]], "scale": [[0, 0.8], [0.2, 1]],
///                               "angles.z": [[0, 0], [1, 360]], "Label.color": [[0, "FFFFFF00"], [0.4, "FFFFFF"]],
///                               "Label.enabled": [[0, true]]}}}
/// Numbers change between keys as in a KeyCurve, colours as in a Gradient.
class Clip {
 public:
  std::string name;
  float length = 0;      // in seconds at speed 1
  float frameRate = 30;  // frames per second of the recording
  Wrap wrap = Wrap::Once;

  /// Calls an action of the components on the ClipPlayer's object.
  struct Event {
    float time = 0;
    std::string action;
    Argument argument;  // ignored if the action takes a ClipState*: it gets the one that plays the clip
  };
  const std::list<Event>& events() const { return events_; }              // sorted by time
  void AddEvent(float time, std::string action, Argument argument = {});  // affects every ClipPlayer that has this clip

  const std::vector<ClipTrack>& tracks() const { return tracks_; }
  const std::string& file() const { return file_; }

  Clip();
  ~Clip();
  static std::shared_ptr<Clip> Read(const AssetSource& source);

 private:
  friend struct ClipFile;
  static std::shared_ptr<Clip> FromGltf(const Gltf& model, Gltf::Animation& animation, const std::string& path);
  void ReadJsonFile(const AssetSource& source);
  std::list<Event> events_;  // a list, so that pointers to events stay valid when one is added
  std::vector<ClipTrack> tracks_;
  std::string file_;
};

}  // namespace play

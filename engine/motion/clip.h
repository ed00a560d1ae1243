#pragma once

#include <list>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/gltf.h"
#include "engine/core/calls.h"
#include "engine/core/enumeration.h"

namespace play {

/// What a clip does at its end: it is over, begins anew, runs backwards, or shows its last pose for ever.
ENUMERATION(Wrap, Once, Loop, PingPong, Hold)
/// The place within the clip that is shown at a time beyond its end.
float Wrapped(float time, float length, Wrap wrap);

struct ClipTrack;

/// A recorded movement of an object and of those below it: an animation of a model file ("models/clips/run#dodge"),
/// or a JSON file, which can also move any number, colour or flag that a component lists as a field:
///   {"wrap": "Loop", "events": [{"time": 0.4, "action": "Shine", "argument": 3}],
///    "tracks": {"panel/title": {"position.y": [[0, -50], [0.4, 0]], "scale": [[0, 0.8], [0.2, 1]],
///                               "angles.z": [[0, 0], [1, 360]], "Label.color": [[0, "FFFFFF00"], [0.4, "FFFFFF"]],
///                               "Label.enabled": [[0, true]]}}}
/// Numbers run as in a KeyCurve, colours as in a Gradient.
class Clip {
 public:
  std::string name;
  float length = 0;      // in seconds at speed 1
  float frameRate = 30;  // in which it was made
  Wrap wrap = Wrap::Once;

  /// Calls an action of the components on the player's own object.
  struct Event {
    float time = 0;
    std::string action;
    Argument argument;  // an action that takes a ClipState* gets the one that plays
  };
  const std::list<Event>& events() const { return events_; }              // by their times
  void AddEvent(float time, std::string action, Argument argument = {});  // for all who play this clip

  const std::vector<ClipTrack>& tracks() const { return tracks_; }
  const std::string& file() const { return file_; }

  Clip();
  ~Clip();
  static std::shared_ptr<Clip> Read(const AssetSource& source);

 private:
  friend struct ClipFile;
  static std::shared_ptr<Clip> Of(const Gltf& model, Gltf::Animation& animation, const std::string& path);
  void ReadText(const AssetSource& source);
  std::list<Event> events_;  // stays in place while one of them adds another
  std::vector<ClipTrack> tracks_;
  std::string file_;
};

}  // namespace play

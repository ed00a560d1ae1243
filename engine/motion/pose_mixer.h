#pragma once

#include <cstdint>
#include <glm/vec4.hpp>
#include <span>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/motion/clip.h"

namespace play {

struct Field;
struct ClipTrack;

/// A clip, and what its tracks move below one object.
struct Binding {
  Asset<Clip> clip;
  std::vector<Ref<Object>> bones;    // moves only these objects and everything below them; empty: everything
  std::vector<int> targets;          // for each track, an index into PoseMixer::targets_
  std::vector<char> isMoved;         // for each track, whether its target exists and is below one of the bones
  std::uint32_t targetsVersion = 0;  // the PoseMixer::targetsVersion_ for which `isMoved` is right
};

/// Mixes the poses of several clips, and applies the result to the objects below one object.
class PoseMixer {
 public:
  struct WeightedClip {
    Binding* binding;
    float time;
    float weight;
    int layer;  // higher layers take their weight first, lower ones what is left
  };
  /// The clips have to be sorted by layer, the highest first. If their weights for a property add up to less than 1,
  /// the rest of the weight goes to the value that the property had before these clips began to move it.
  void Apply(Object& top, std::span<const WeightedClip> clips);
  /// From now on, the rest of the weight goes to the current values.
  void ResetBasePose() { ++round_; }

 private:
  enum class Kind : std::uint8_t { Position, Rotation, Scale, Angles, Enabled, Field };
  /// One property of an object or component.
  struct Target {
    std::string path, property;
    Ref<Object> object;
    Ref<Component> component;
    const play::Field* field = nullptr;
    Kind kind = Kind::Field;
    int axis = -1;       // 0 to 2: only x, y or z; -1: all of them
    bool known = false;  // found, and its loss hasn't been noticed yet

    glm::vec4 sum{0}, baseValue{0};
    float remainingWeight = 1;  // what the higher layers leave
    float layerWeight = 0;      // what this layer takes
    std::uint32_t round = 0;    // the last round in which it was moved
    bool hasBaseValue = false;

    /// The first target with the same path remembers the angles that were written last, and the rotation that they
    /// gave. If x is beyond 90 degrees, the rotation alone would read back as three other angles.
    int firstWithPath = 0;
    glm::vec3 lastAngles{0};
    glm::quat lastRotation{0, 0, 0, 0};
  };
  void Bind(Object& top, Binding& binding);
  int GetOrCreateTarget(const ClipTrack& track);
  static bool Exists(const Target& target) {
    return target.object && (target.kind < Kind::Enabled || target.component);
  }
  static bool Resolve(Object& top, Target& target);  // finds the object and property that the target names
  glm::vec3 Angles(const Target& target) const;
  glm::vec4 Read(const Target& target) const;
  void Write(Target& target, const glm::vec4& value);
  void Finish(Target& target);  // adds the base value's part, and writes the result

  std::vector<Target> targets_;
  std::vector<int> moved_;   // the targets that the current round moves
  std::uint32_t round_ = 1;  // each Apply is a round. After a gap in its rounds, a target's base value is read again
  std::uint32_t targetsVersion_ = 1;  // grows when a target is found or lost
};

}  // namespace play

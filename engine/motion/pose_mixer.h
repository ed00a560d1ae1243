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
  std::vector<Ref<Object>> bones;  // only these and all below them; without any, everything
  std::vector<int> targets;        // by track
  std::vector<char> moves;         // by track: whether the target is there and below the bones
  std::uint32_t found = 0;         // for which state of the targets that holds
};

/// Mixes what several clips want of the objects below one, and shows it.
class PoseMixer {
 public:
  struct Wish {
    Binding* binding;
    float time;
    float weight;
    int layer;  // higher ones take their weight first, lower ones what is left
  };
  /// They stand by descending layers. What they leave of something stays as it was when they began to leave it.
  void Show(Object& top, std::span<const Wish> wishes);
  /// From now on that is what is there now.
  void Hold() { ++round_; }

 private:
  enum class Kind : std::uint8_t { Position, Rotation, Scale, Angles, Enabled, Field };
  /// One property of an object or component.
  struct Target {
    std::string path, property;
    Ref<Object> object;
    Ref<Component> component;
    const play::Field* field = nullptr;
    Kind kind = Kind::Field;
    int axis = -1;       // of a single one
    bool known = false;  // found, and not noticed as lost yet

    glm::vec4 sum{0}, held{0};
    float left = 1, taken = 0;  // of the weight, by the layers so far and by this one
    std::uint32_t round = 0;    // in which it was moved last
    bool holds = false;
  };
  void Bind(Object& top, Binding& binding);
  int TargetOf(const ClipTrack& track);
  static bool There(const Target& target) { return target.object && (target.kind < Kind::Enabled || target.component); }
  static bool Find(Object& top, Target& target);
  static glm::vec4 Read(const Target& target);
  static void Write(Target& target, const glm::vec4& value);
  void Finish(Target& target);

  std::vector<Target> targets_;
  std::vector<int> moved_;  // in this round
  std::uint32_t round_ = 1;
  std::uint32_t found_ = 1;  // grows when a target is found or lost
};

}  // namespace play

#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/core/enumeration.h"
#include "engine/core/random.h"
#include "engine/draw/mesh.h"
#include "engine/draw/renderer.h"
#include "engine/motion/gradient.h"
#include "engine/motion/key_curve.h"

namespace play {

class FieldReader;
class FieldWriter;

/// A value that each particle gets at random when it is born, and a factor for it over the particle's life (0 to 1).
/// In content: 3, or [2, 4], or {"birth": [2, 4], "life": [[0, 1], [1, 0]]}
struct ParticleValue {
  float low = 0, high = 0;
  KeyCurve life;  // a factor; empty: 1
};
/// The same for colours: "FFFFFF", or ["FFFFFF", "FFEEDD"], or {"birth": …, "life": [[0, "FFFFFF"], [1, "FFFFFF00"]]}
struct ParticleColor {
  glm::vec4 low{1}, high{1};
  Gradient life;
};

ENUMERATION(ParticleShape, Point, Sphere, Box, Cone, Ring)
ENUMERATION(ParticleSpace, Local, World)
// Billboard faces the camera; Stretched is drawn out along its path
ENUMERATION(ParticleLook, Billboard, Stretched, Mesh)

struct Burst {
  RECORD(Burst, time, count)
  float time = 0;  // seconds after the start of each round
  int count = 10;
};

/// Many small pictures that appear, fly and fade. They scale with their object, and move even while nobody sees them.
class Particles : public Renderer {
 public:
  COMPONENT(Particles, duration, loop, delay, rate, bursts, maxCount, shape, shapeSize, spread, space, spaceObject,
            gravity, lifetime, speed, size, spin, color, look, stretch, mesh, columns, rows, autoPlay, realTime,
            playbackSpeed)
  ACTIONS(Particles, Play, Stop, Clear)

  // How many are born
  float duration = 5;  // length of a round, in seconds
  bool loop = true;
  float delay = 0;
  float rate = 10;  // particles a second
  std::vector<Burst> bursts;
  int maxCount = 1000;  // alive at the same time

  // Where, and how they fly
  ParticleShape shape = ParticleShape::Cone;   // cones and rings open along z
  glm::vec3 shapeSize{1};                      // half the size of a box; for other shapes, x is the radius
  float spread = 25;                           // the largest angle between z and a particle's path, in degrees
  ParticleSpace space = ParticleSpace::Local;  // what carries the particles once they are born
  OptionalRef<Object> spaceObject;             // if set, this object carries them
  float gravity = 0;                           // downward acceleration, in units per second squared
  // Seconds, units a second, units, degrees a second
  ParticleValue lifetime{1, 1, {}}, speed{5, 5, {}}, size{1, 1, {}}, spin;
  ParticleColor color;

  // What they look like
  ParticleLook look = ParticleLook::Billboard;
  float stretch = 0.1f;  // seconds of flight that a stretched particle covers
  Asset<Mesh> mesh;
  int columns = 1, rows = 1;  // frames in the texture, shown one after the other during a particle's life

  bool autoPlay = true;
  bool realTime = false;  // runs on while the game is paused
  float playbackSpeed = 1;

  // Factors for particles that are born from now on
  float rateFactor = 1, speedFactor = 1, lifetimeFactor = 1;

  // All of these apply to the active Particles on objects below this one, too.
  void Play();  // starts emitting from the beginning; living particles stay
  void Stop();  // stops emitting; living particles finish their flight
  void Clear();
  void Advance(float seconds);
  bool IsPlaying() const;  // whether anything is emitting or alive, here or below

  void Emit(int count);

  struct Particle {
    glm::vec3 position{0}, velocity{0};  // in the space of whatever carries them
    float size = 1;                      // at birth
    glm::vec4 color{1};                  // at birth
    float age = 0, lifetime = 1;         // seconds
    float angle = 0, spin = 0;           // degrees
  };
  std::span<Particle> LiveParticles() {  // valid until the next Advance() or Emit()
    ++version_;
    return live_;
  }

  play::Bounds Bounds() const override;
  void Draw(Painter& painter) const override;
  bool hasDynamicBounds() const override { return true; }

  void Enabled() override;
  void Disabled() override;

 private:
  friend class ParticleUpdater;
  template <class Visit> static void ForEach(const Object& object, const Visit& visit);
  void PlayOwn();
  void AdvanceOwn(float seconds);
  void EmitOver(float seconds);
  void Spawn(float age, float step);
  const Object* Carrier() const;  // the object that carries them; null: the world
  glm::mat4 SpaceMatrix() const;

  std::vector<Particle> live_;
  bool emitting_ = false;
  float time_ = 0;                             // since the start of this round; negative during the delay
  float due_ = 0;                              // the fraction of a particle that is due
  glm::vec3 lastPosition_{0};                  // the object's position after the last step
  std::uint32_t version_ = 0;                  // changes whenever particles do
  mutable std::uint32_t boundsVersion_ = ~0u;  // the `version_` for which `bounds_` is right
  mutable play::Bounds bounds_;                // in the carrier's space
  Random random_{1};                           // its own, so that effects never change the game's random numbers
};

void ReadField(FieldReader& reader, ParticleValue& value);
void ReadField(FieldReader& reader, ParticleColor& value);
void WriteField(FieldWriter& writer, const ParticleValue& value);
void WriteField(FieldWriter& writer, const ParticleColor& value);

}  // namespace play

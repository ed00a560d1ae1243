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

/// A value that each particle draws at its birth, and what becomes of it over its life (0..1).
///   3 · [2, 4] · {"birth": [2, 4], "life": [[0, 1], [1, 0]]}
struct Course {
  float low = 0, high = 0;
  KeyCurve life;  // a factor; empty: 1
};
/// The same for colours: "FFFFFF" · ["FFFFFF", "FFEEDD"] · {"birth": …, "life": [[0, "FFFFFF"], [1, "FFFFFF00"]]}
struct ColorCourse {
  glm::vec4 low{1}, high{1};
  Gradient life;
};

ENUMERATION(ParticleShape, Point, Ball, Box, Cone, Ring)
ENUMERATION(ParticleSpace, Own, World)
ENUMERATION(ParticleLook, Flat, Stretched, Mesh)  // towards the camera · along its way · as a mesh

struct Burst {
  RECORD(Burst, time, count)
  float time = 0;  // seconds after the start of each round
  int count = 10;
};

/// Many small pictures that are born, fly and fade. They scale with their object and move whether drawn or not.
class Particles : public Renderer {
 public:
  COMPONENT(Particles, duration, loop, delay, rate, bursts, most, shape, shapeSize, spread, space, spaceObject, gravity,
            lifetime, speed, size, spin, color, look, stretch, mesh, columns, rows, autoPlay, realTime, playbackSpeed)
  ACTIONS(Particles, Play, Stop, Clear)

  // How many are born
  float duration = 5;  // seconds of one round
  bool loop = true;
  float delay = 0;
  float rate = 10;  // a second
  std::vector<Burst> bursts;
  int most = 1000;  // at once

  // Where, and how they fly
  ParticleShape shape = ParticleShape::Cone;                         // cones and rings open along z
  glm::vec3 shapeSize{1};                                            // half sizes of a box; else x is the radius
  float spread = 25;                                                 // degrees by which they leave the way ahead
  ParticleSpace space = ParticleSpace::Own;                          // what they stay with once they are born
  OptionalRef<Object> spaceObject;                                   // set: they stay with this one
  float gravity = 0;                                                 // units per second, each second, downwards
  Course lifetime{1, 1, {}}, speed{5, 5, {}}, size{1, 1, {}}, spin;  // seconds, units a second, units, degrees a second
  ColorCourse color;

  // What they look like
  ParticleLook look = ParticleLook::Flat;
  float stretch = 0.1f;  // seconds of its way that a stretched one covers
  Asset<Mesh> mesh;
  int columns = 1, rows = 1;  // pictures in the texture, shown one after the other over life

  bool autoPlay = true;
  bool realTime = false;  // runs on while the game is paused
  float playbackSpeed = 1;

  // Factors for what is born from now on
  float rateFactor = 1, speedFactor = 1, lifetimeFactor = 1;

  // Each of these holds for the active particles below as well.
  void Play();  // starts emission anew and leaves what is in the air
  void Stop();  // lets what is in the air finish
  void Clear();
  void Advance(float seconds);
  bool IsPlaying() const;  // emits, or has living ones; it or one below

  void Emit(int count);

  struct Particle {
    glm::vec3 position{0}, velocity{0};  // in the space that they stay with
    float size = 1;                      // at birth
    glm::vec4 color{1};                  // at birth
    float age = 0, lifetime = 1;         // seconds
    float angle = 0, spin = 0;           // degrees
  };
  std::span<Particle> Live() {  // to read and write, until the next step or emission
    ++steps_;
    return live_;
  }

  play::Bounds Bounds() const override;
  void Draw(Painter& painter) const override;
  bool restless() const override { return true; }

  void Enabled() override;
  void Disabled() override;

 private:
  friend class ParticleClock;
  template <class Visit> static void ForEach(const Object& object, const Visit& visit);
  void PlayOwn();
  void AdvanceOwn(float seconds);
  void EmitOver(float seconds);
  void Birth(float ago, float step);
  const Object* Carrier() const;  // with whom they stay; null: with the world
  glm::mat4 SpaceMatrix() const;

  std::vector<Particle> live_;
  bool emitting_ = false;
  float time_ = 0;     // since the start of this round; negative during the delay
  float due_ = 0;      // part of a particle
  glm::vec3 from_{0};  // where its object was after the last step
  std::uint32_t steps_ = 0;
  mutable std::uint32_t boundsAt_ = ~0u;
  mutable play::Bounds bounds_;  // in their space, after that step
  Random random_{1};             // its own: what is only seen never changes the game's chance
};

void ReadField(FieldReader& reader, Course& course);
void ReadField(FieldReader& reader, ColorCourse& course);
void WriteField(FieldWriter& writer, const Course& course);
void WriteField(FieldWriter& writer, const ColorCourse& course);

}  // namespace play

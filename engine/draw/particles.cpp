/*
 * Runs particle effects: reads their ranges and curves from content, moves the live particles,
 * spawns new ones at the moment they are due, and hands the painter one instance per particle.
 * ParticleUpdater calls AdvanceOwn before drawing, which ages and moves what lives, drops what has
 * expired, and then lets EmitOver call Spawn. Positions and velocities in live_ are in the space
 * of Carrier(), or in the world if there is none, so Bounds and Draw go through SpaceMatrix().
 * Play, Stop, Clear and Advance act on the object and the active tree below it, PlayOwn and
 * AdvanceOwn on one component.
 */
#include "engine/draw/particles.h"

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_inverse.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/draw/camera.h"
#include "engine/draw/painter.h"
#include "engine/draw/particle_updater.h"
#include "engine/draw/trail.h"

namespace play {

ParticleUpdater::ParticleUpdater() { frame->beforeDraw.Add(this, &ParticleUpdater::Advance); }

void ParticleUpdater::Advance() {
  // Calls AdvanceOwn, not Advance: enabled components are in this list themselves, so walking down
  // the tree here would move the children twice.
  for (Particles* particles : particles_)
    particles->AdvanceOwn(particles->realTime ? clock.realFrameTime : clock.frameTime);
  for (Trail* trail : trails_) trail->Advance(clock.frameTime);
}

// ---- The fields in content

namespace {

/// Either the birth alone, or {"birth": …, "life": …}.
template <class Value, class ReadBirth> void ReadBirthAndLife(FieldReader& reader, Value& result, ReadBirth readBirth) {
  if (reader.valueType() != FieldReader::ValueType::Map) return readBirth(reader);
  reader.ForEach([&](std::string_view name, FieldReader& value) {
    if (name == "birth") readBirth(value);
    else if (name == "life") ReadField(value, result.life);
    else throw FieldError("\"birth\" and \"life\" are possible here, not \"" + std::string(name) + "\"");
  });
}

}  // namespace

void ReadField(FieldReader& reader, ParticleValue& value) {
  ReadBirthAndLife(reader, value, [&](FieldReader& birth) {
    // A single number makes both ends equal, so RandomBetween gives exactly that number.
    if (birth.valueType() != FieldReader::ValueType::List) {
      ReadField(birth, value.low);
      value.high = value.low;
      return;
    }
    glm::vec2 range;
    ReadField(birth, range);
    value.low = range.x;
    value.high = range.y;
  });
}
void ReadField(FieldReader& reader, ParticleColor& value) {
  ReadBirthAndLife(reader, value, [&](FieldReader& birth) {
    if (birth.valueType() != FieldReader::ValueType::List) {
      value.low = value.high = birth.Color();
      return;
    }
    std::array<glm::vec4, 2> range;
    ReadField(birth, range);
    value.low = range[0];
    value.high = range[1];
  });
}
// Writes the long form with both ends, even if the content had a single number; ReadField accepts
// either.
void WriteField(FieldWriter& writer, const ParticleValue& value) {
  writer.BeginMap();
  writer.Name("birth");
  WriteField(writer, glm::vec2(value.low, value.high));
  writer.Name("life");
  WriteField(writer, value.life);
  writer.EndMap();
}
void WriteField(FieldWriter& writer, const ParticleColor& value) {
  writer.BeginMap();
  writer.Name("birth");
  WriteField(writer, std::array{value.low, value.high});
  writer.Name("life");
  WriteField(writer, value.life);
  writer.EndMap();
}

// ---- Playing

void Particles::Enabled() {
  Renderer::Enabled();
  particleUpdater->Add(*this);
  // Each gets its own seed, so that copies of the same effect don't look alike.
  random_.Seed(particleUpdater->NextSeed());
  constexpr int usualCount = 64;
  live_.reserve(static_cast<std::size_t>(std::clamp(maxCount, 0, usualCount)));  // so that most bursts allocate nothing
  if (autoPlay) PlayOwn();
}

void Particles::Disabled() {
  Renderer::Disabled();
  // The updater holds plain pointers, so a component has to leave its list before it goes away.
  particleUpdater->Remove(*this);
  emitting_ = false;
  live_.clear();  // when enabled again somewhere else, nothing is drawn at the old position
}

// Starts the emission from the beginning, but keeps the particles that still live. A negative
// time_ is the remaining delay: with a delay of 0.5 it starts at -0.5, and EmitOver spawns nothing
// before 0. lastPosition_ is reset so that the first particles aren't spread along a path from an
// older place.
void Particles::PlayOwn() {
  emitting_ = true;
  time_ = -delay;
  due_ = 0;
  lastPosition_ = object().position();
}

/// Visits all Particles on this object and below, but skips inactive objects.
template <class Visit> void Particles::ForEach(const Object& object, const Visit& visit) {
  if (!object.ActiveInScene()) return;
  for (Component* component : object.components())
    if (auto* particles = dynamic_cast<Particles*>(component)) visit(*particles);
  for (const Object* child : object.children()) ForEach(*child, visit);
}

void Particles::Play() {
  ForEach(object(), [](Particles& each) { each.PlayOwn(); });
}
// Ends only the emission. Living particles go on until their lifetime is over, and IsPlaying stays
// true until then.
void Particles::Stop() {
  ForEach(object(), [](Particles& each) { each.emitting_ = false; });
}
void Particles::Clear() {
  ForEach(object(), [](Particles& each) { each.live_.clear(); });
}
void Particles::Advance(float seconds) {
  ForEach(object(), [&](Particles& each) { each.AdvanceOwn(seconds); });
}
bool Particles::IsPlaying() const {
  bool playing = false;
  ForEach(object(), [&](const Particles& each) { playing |= each.emitting_ || !each.live_.empty(); });
  return playing;
}

// Age and step are 0, so the particles are born at the object's present position, without the
// shift along its path. maxCount still applies.
void Particles::Emit(int count) {
  for (int i = 0; i < count; ++i) Spawn(0, 0);
  ++version_;
}

// ---- Moving

namespace {

float RandomBetween(Random& random, float low, float high) { return low + (high - low) * random.Unit(); }
// The geometric mean of the scales of the three axes: 1, 2 and 4 give 2. The absolute value keeps
// it positive for mirrored matrices.
float Scale(const glm::mat4& matrix) { return std::cbrt(std::abs(glm::determinant(glm::mat3(matrix)))); }

}  // namespace

// A spaceObject takes precedence over `space`. Null means that the particles live in the world.
const Object* Particles::Carrier() const {
  if (const Object* other = spaceObject.get()) return other;
  return space == ParticleSpace::Local ? &object() : nullptr;
}
glm::mat4 Particles::SpaceMatrix() const {
  const Object* carrier = Carrier();
  return carrier ? carrier->Matrix() : glm::mat4(1);
}

void Particles::AdvanceOwn(float seconds) {
  seconds *= playbackSpeed;
  // Written this way round so that NaN returns too, as do a pause and a negative speed.
  if (!(seconds > 0)) return;
  ++version_;
  const Object* carrier = Carrier();
  // Gravity points down in the world, but velocities are in the carrier's space, so the inverse of
  // its rotation is applied.
  const glm::vec3 down(0, -gravity * seconds, 0), fall = carrier ? glm::conjugate(carrier->rotation()) * down : down;
  for (Particle& particle : live_) {
    particle.age += seconds;
    particle.velocity += fall;
    // The curve scales only the distance covered in this step. The stored velocity stays free of
    // it, or the factors would pile up from step to step.
    particle.position +=
        particle.velocity * (seconds * (speed.life.empty() ? 1 : speed.life(particle.age / particle.lifetime)));
    particle.angle += particle.spin * seconds * (spin.life.empty() ? 1 : spin.life(particle.age / particle.lifetime));
  }
  // Comes before emitting, so that the expired ones make room under maxCount. The new ones miss
  // the loop above because Spawn has already moved them to the end of the step.
  std::erase_if(live_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
  if (emitting_) EmitOver(seconds);
  lastPosition_ = object().position();
}

/// Emits the particles that are due in this stretch of time, each at its exact moment.
void Particles::EmitOver(float seconds) {
  const float step = seconds;
  while (emitting_ && seconds > 0) {
    // Goes no further than the next boundary, which is 0 during the delay and `duration` after it.
    // With a looping duration of 1, time_ at 0.9 and a step of 0.3, the first round covers 0.1 and
    // the second 0.2 from time 0. From here on, `seconds` is what remains of the step after this
    // stretch.
    const float start = time_, length = std::min(seconds, (time_ < 0 ? 0 : duration) - time_);
    time_ += length;
    seconds -= length;
    if (start >= 0) {
      // The stretch includes its start but not its end, so a burst on the border of two steps
      // fires once. A burst exactly at `duration` is the exception: time_ restarts at 0, so no
      // later stretch would contain it.
      for (const Burst& burst : bursts)
        if (burst.time >= start && (burst.time < time_ || (burst.time == time_ && time_ >= duration)))
          for (int i = 0; i < burst.count; ++i) Spawn(seconds + time_ - burst.time, step);
      const float perSecond = rate * rateFactor;
      // due_ carries the fraction of a particle over to the next stretch. At 10 per second, with
      // 0.5 due and a length of 0.2, it becomes 2.5: two are born, 0.15 and 0.05 seconds before
      // the end of the stretch, and 0.5 remains.
      due_ += perSecond * length;
      for (; due_ >= 1; due_ -= 1) Spawn(seconds + (due_ - 1) / perSecond, step);
    }
    if (time_ >= duration) {
      // Without a duration each round would have length 0, and a loop would never use up
      // `seconds`.
      emitting_ = loop && duration > 0;
      time_ = 0;
    }
  }
}

/// `age`: how many seconds before the end of this step the particle was born. `step`: the length of the step.
void Particles::Spawn(float age, float step) {
  if (static_cast<int>(live_.size()) >= maxCount) return;
  Particle particle;
  particle.lifetime = RandomBetween(random_, lifetime.low, lifetime.high) * lifetimeFactor;
  // It would already be dead at the end of this step. This also keeps lifetime above zero, which
  // the divisions of age by lifetime rely on.
  if (!(particle.lifetime > age)) return;

  glm::vec3 direction(0, 0, 1);
  const float angle = RandomBetween(random_, 0, glm::two_pi<float>());
  const glm::vec3 outward(std::cos(angle), std::sin(angle), 0);
  // Leans from the z axis towards `outward`: 0 degrees is straight ahead, 90 is fully sideways.
  const auto tilt = [&](float degrees) {
    return glm::vec3(0, 0, std::cos(glm::radians(degrees))) + outward * std::sin(glm::radians(degrees));
  };
  switch (shape) {
    case ParticleShape::Point: direction = tilt(RandomBetween(random_, 0, spread)); break;
    case ParticleShape::Sphere:
      particle.position = random_.InsideUnitSphere() * shapeSize.x;
      // A particle exactly in the centre has no direction to normalize and keeps the z axis.
      direction = glm::length(particle.position) > 0 ? glm::normalize(particle.position) : direction;
      break;
    case ParticleShape::Box:
      for (int axis = 0; axis < 3; ++axis)
        particle.position[axis] = RandomBetween(random_, -shapeSize[axis], shapeSize[axis]);
      direction = tilt(RandomBetween(random_, 0, spread));
      break;
    case ParticleShape::Cone: {
      // The root spreads the particles evenly over the disc: half the radius encloses a quarter of
      // the area, and 0.25 gives 0.5. The same fraction tilts them, so with a spread of 30 one
      // halfway out leans by 15 degrees.
      const float fraction = std::sqrt(random_.Unit());
      particle.position = outward * (shapeSize.x * fraction);
      direction = tilt(spread * fraction);
      break;
    }
    case ParticleShape::Ring:
      particle.position = outward * shapeSize.x;
      direction = tilt(spread);
      break;
  }
  particle.velocity = direction * (RandomBetween(random_, speed.low, speed.high) * speedFactor);
  particle.size = RandomBetween(random_, size.low, size.high);
  particle.spin = RandomBetween(random_, spin.low, spin.high);
  // One random number for all channels, so the result is a blend of the two colours and not an
  // unrelated one.
  particle.color = glm::mix(color.low, color.high, random_.Unit());

  if (space != ParticleSpace::Local || spaceObject) {
    const glm::mat4 fromWorld = glm::affineInverse(SpaceMatrix()), toCarrier = fromWorld * object().Matrix();
    particle.position = glm::vec3(toCarrier * glm::vec4(particle.position, 1));
    particle.velocity = glm::mat3(toCarrier) * particle.velocity;
    particle.size *= Scale(toCarrier);
    // The particle is born on the path that the object has taken in this step, unless the object has jumped.
    const glm::vec3 toLastPosition = lastPosition_ - object().position();
    // If the object has moved by 4 units and the age is a quarter of the step, the particle starts
    // 1 unit back. Emit passes a step of 0, which must not be divided by.
    if (step > 0 && glm::length(toLastPosition) < 100)
      particle.position += glm::mat3(fromWorld) * toLastPosition * (age / step);
  }
  particle.age = age;
  particle.position += particle.velocity * age;
  live_.push_back(particle);
}

// ---- Showing

Bounds Particles::Bounds() const {
  // The box is cached in the carrier's space and recalculated only when version_ has changed. The
  // carrier's matrix is applied at each call, so its movement needs no recalculation.
  if (boundsVersion_ != version_) {
    boundsVersion_ = version_;
    bounds_ = {};
    if (!live_.empty()) {
      glm::vec3 low = live_[0].position, high = low;
      float largest = 0;
      for (const Particle& particle : live_) {
        low = glm::min(low, particle.position);
        high = glm::max(high, particle.position);
        largest = std::max(largest, particle.size);
      }
      // An upper estimate: the product of the keys above 1 is at least the largest of them. Keys
      // of 2 and 1.5 give 3.
      for (const KeyCurve::Key& key : size.life.keys()) largest *= std::max(key.value, 1.0f);
      bounds_ = play::Bounds::Between(low - largest, high + largest);
    }
  }
  return bounds_.Transformed(SpaceMatrix());
}

namespace {

/// A square, one unit wide and high.
const Mesh& Quad() {
  static Global<Mesh> quad;
  if (quad->vertices.empty()) {
    for (const auto& [x, y] : {std::pair{0, 0}, {0, 1}, {1, 1}, {1, 0}}) {
      Vertex corner;
      corner.position = {static_cast<float>(x) - 0.5f, static_cast<float>(y) - 0.5f, 0};
      corner.normal = Vertex::PackNormal({0, 0, -1});
      corner.uv = {x * 65535, (1 - y) * 65535};
      quad->vertices.push_back(corner);
    }
    quad->indices = {0, 1, 2, 0, 2, 3};
    quad->Apply();
  }
  return *quad;
}

}  // namespace

void Particles::Draw(Painter& painter) const {
  const Material* material = MaterialOf(0);
  if (live_.empty() || !material || (look == ParticleLook::Mesh && !mesh)) return;
  const Mesh& shown = look == ParticleLook::Mesh ? *mesh : Quad();
  const glm::mat4 transform = painter.RelativeToEye(SpaceMatrix());
  const float scale = Scale(transform);
  const Object& camera = painter.camera().object();
  const glm::vec3 right = camera.right(), up = camera.up();

  const std::span<Painter::Instance> instances = painter.AddInstances(shown, 0, *material, live_.size(), Bounds());
  for (std::size_t i = 0; i < live_.size(); ++i) {
    const Particle& particle = live_[i];
    Painter::Instance& instance = instances[i];
    const float progress = particle.age / particle.lifetime;
    const float width = particle.size * scale * (size.life.empty() ? 1 : size.life(progress));
    const glm::vec3 center(transform * glm::vec4(particle.position, 1));
    const float cosine = std::cos(glm::radians(particle.angle)), sine = std::sin(glm::radians(particle.angle));

    glm::mat4 matrix(1);
    if (look == ParticleLook::Billboard) {
      // Turns the camera's axes by the angle within the picture plane: at 90 degrees the square's
      // x axis is `up`. The third column can stay as it is, since the square has no depth.
      matrix[0] = glm::vec4((right * cosine + up * sine) * width, 0);
      matrix[1] = glm::vec4((up * cosine - right * sine) * width, 0);
    } else if (look == ParticleLook::Stretched) {
      const glm::vec3 velocity = glm::mat3(transform) * particle.velocity;
      const float length = glm::length(velocity);
      // `center` is also the line of sight, because the transform is relative to the eye. The
      // cross product therefore turns the square about its direction of flight to face the eye. It
      // nears zero for a particle flying straight at the eye, hence the lower limit in the
      // division.
      const glm::vec3 along = length > 1e-4f ? velocity / length : up, across = glm::cross(along, center);
      matrix[0] = glm::vec4(across * (width / std::max(glm::length(across), 1e-4f)), 0);
      // With a width of 0.2, a speed of 10 and a stretch of 0.05, the square is 0.7 long.
      matrix[1] = glm::vec4(along * (width + length * stretch), 0);
    } else {
      // `width` already contains the scale, so it is divided out of the transform: size 0.5 at
      // scale 2 gives width 1, and axes of length 2 become 1. The angle then turns the mesh about
      // its own y axis.
      const glm::mat3 rotation = glm::mat3(transform) * (width / std::max(scale, 1e-6f));
      matrix[0] = glm::vec4(rotation[0] * cosine - rotation[2] * sine, 0);
      matrix[1] = glm::vec4(rotation[1], 0);
      matrix[2] = glm::vec4(rotation[0] * sine + rotation[2] * cosine, 0);
    }
    matrix[3] = glm::vec4(center, 1);
    instance.transform = Painter::Matrix3x4(matrix);
    instance.color *= particle.color * (color.life.empty() ? glm::vec4(1) : color.life(progress));
    if (columns * rows > 1) {
      // With 4 columns and 2 rows, a progress of 0.7 gives 5.6, so frame 5: column 1, row 1. The
      // limit keeps a progress that rounds up to 1 within the last frame.
      const int frameIndex =
          std::min(static_cast<int>(progress * static_cast<float>(columns * rows)), columns * rows - 1);
      // The first two values are the size of the texture area and the last two its offset. The
      // material's own area is divided into the grid, so frame 5 of a full texture gets size 0.25,
      // 0.5 and offset 0.25, 0.5.
      const glm::vec2 frameSize = glm::vec2(instance.values) / glm::vec2(columns, rows);
      instance.values = glm::vec4(frameSize, glm::vec2(instance.values.z, instance.values.w) +
                                                 frameSize * glm::vec2(frameIndex % columns, frameIndex / columns));
    }
  }
}

DEFINE(Particles)

}  // namespace play

/*
 * Builds clips from model files and JSON files and finds the value of a track at a given time.
 * Clip::Read parses a JSON clip directly, but takes a model's clip from the ClipFile asset, which
 * converts all of the model's animations together. Both routes fill ClipTracks, derive the length
 * from the last keys and then let the file's own settings override it. WrapTime folds a running
 * time into the clip, and ClipTrack::At interpolates between the keys around it.
 */
#include "engine/motion/clip.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>

#include "engine/content/records.h"
#include "engine/motion/clip_track.h"
#include "engine/motion/gradient.h"
#include "engine/motion/hermite.h"
#include "engine/motion/key_curve.h"

namespace play {

DEFINE_ASSET(Clip, ".glb", ".json")

namespace {

std::string StemOf(const std::string& path) {
  // Without a slash, rfind returns npos, and adding 1 wraps it to 0, the start of the path.
  // "models/run.glb" gives "run".
  const std::size_t begin = path.rfind('/') + 1;
  return path.substr(begin, path.rfind('.') - begin);
}

Argument ReadArgument(const Json& json) {
  if (json.is_boolean()) return json.get<bool>();
  if (json.is_number()) return json.get<double>();
  return String(json);
}

/// Reads the settings that a clip can have in model files and in JSON files.
void ReadClipSettings(const Json& json, Clip& clip) {
  // "wrap" is read after "loops", so it wins if a file has both.
  if (const Json* loops = Member(json, "loops"); loops && Bool(*loops)) clip.wrap = Wrap::Loop;
  if (const Json* wrap = Member(json, "wrap")) ReadJson(*wrap, clip.wrap);
  // Callers read the settings after the keys, so a length given here replaces the one derived from
  // them.
  if (const Json* length = Member(json, "length")) clip.length = static_cast<float>(Number(*length));
  if (const Json* rate = Member(json, "frameRate")) clip.frameRate = static_cast<float>(Number(*rate));
  if (const Json* events = Member(json, "events"))
    for (const Json& event : *events) {
      const Json* argument = Member(event, "argument");
      clip.AddEvent(static_cast<float>(Number(RequiredMember(event, "time"))), String(RequiredMember(event, "action")),
                    argument ? ReadArgument(*argument) : Argument{});
    }
}

/// Reads the keys of a property: those of a number as a KeyCurve, of a colour as a Gradient, and of a flag as steps.
ClipTrack ReadTrack(const std::string& path, const std::string& property, const Json& keys) {
  if (property == "position" || property == "rotation" || property == "angles")
    throw std::runtime_error("\"" + path + "\" needs an axis: \"" + (property == "position" ? property : "angles") +
                             ".x\"");
  ClipTrack track{path, property, Gltf::Interpolation::Cubic, {}, {}};
  // The value of the first key decides how the whole track is read. If there is no such value, the
  // KeyCurve branch gets the data.
  const Json* first =
      keys.is_array() && !keys.empty() && keys[0].is_array() && keys[0].size() > 1 ? &keys[0][1] : nullptr;
  if (first && first->is_boolean()) {
    track.interpolation = Gltf::Interpolation::Step;
    for (const Json& key : keys) {
      track.times.push_back(static_cast<float>(Number(key.at(0))));
      track.values.emplace_back(Bool(key.at(1)) ? 1 : 0);
    }
  } else if (first && !first->is_number()) {
    Gradient gradient;
    ReadJson(keys, gradient);
    track.interpolation = Gltf::Interpolation::Linear;
    for (const Gradient::Key& key : gradient.keys) {
      track.times.push_back(key.time);
      track.values.push_back(key.color);
    }
  } else {
    KeyCurve curve;
    ReadJson(keys, curve);
    for (const KeyCurve::Key& key : curve.keys()) {
      track.times.push_back(key.time);
      // The order of these three values matters: ClipTrack::At expects the value in the middle,
      // the incoming tangent before it and the outgoing one after it.
      for (const float value : {key.inTangent, key.value, key.outTangent}) track.values.emplace_back(value);
    }
  }
  // ClipTrack::At and the length calculation use the first and last key without a check, so a
  // track must have at least one.
  if (track.times.empty()) throw std::runtime_error("\"" + path + "\" has no keys for \"" + property + "\"");
  return track;
}

}  // namespace

float WrapTime(float time, float length, Wrap wrap) {
  if (time >= 0 && time <= length) return time;
  if (wrap == Wrap::Once || wrap == Wrap::Hold || length <= 0) return std::clamp(time, 0.0f, length);
  // Back and forth takes twice the length. For a length of 2, time 3 gives 1 with both wraps: Loop
  // has 3 - 2, PingPong has 4 - 3. Because of the floor, -0.5 in a loop becomes 1.5.
  const float period = wrap == Wrap::Loop ? length : 2 * length;
  const float phase = time - std::floor(time / period) * period;
  return phase <= length ? phase : period - phase;
}

Clip::Clip() = default;
Clip::~Clip() = default;

void Clip::AddEvent(float time, std::string action, Argument argument) {
  // Inserting before the first later event keeps the list sorted, and events at the same time stay
  // in the order in which they were added.
  const auto later =
      std::find_if(events_.begin(), events_.end(), [&](const Event& event) { return event.time > time; });
  events_.insert(later, {time, std::move(action), std::move(argument)});
}

/// All clips of a model file, so that the file is read only once.
struct ClipFile {
  std::vector<std::shared_ptr<Clip>> clips;
  static std::shared_ptr<ClipFile> Read(const AssetSource& source) {
    Gltf model(source, Gltf::Animations);
    auto file = std::make_shared<ClipFile>();
    for (Gltf::Animation& animation : model.animations)
      file->clips.push_back(Clip::FromGltf(model, animation, source.path));
    return file;
  }
};
DEFINE_ASSET(ClipFile, ".glb")

std::shared_ptr<Clip> Clip::Read(const AssetSource& source) {
  if (source.path.ends_with(".json")) {
    auto clip = std::make_shared<Clip>();
    clip->file_ = source.path;
    clip->name = source.part.empty() ? StemOf(source.path) : source.part;
    clip->ReadJsonFile(source);
    return clip;
  }
  const Asset<ClipFile> file = Load<ClipFile>(source.path.substr(0, source.path.rfind('.')));
  if (!file || file->clips.empty()) throw std::runtime_error("it has no animation");
  // Without a part, the first animation is used; with one, the first whose name matches.
  if (source.part.empty()) return file->clips.front();
  for (const std::shared_ptr<Clip>& clip : file->clips)
    if (clip->name == source.part) return clip;
  throw std::runtime_error("it has no animation \"" + source.part + "\"");
}

void Clip::ReadJsonFile(const AssetSource& source) {
  const Json file = ParseJson({reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()});
  // A part names a member of the file, so one JSON file can hold several clips.
  const Json& json = source.part.empty() ? file : RequiredMember(file, source.part);
  for (const auto& [path, properties] : RequiredMember(json, "tracks").items())
    for (const auto& [property, keys] : properties.items()) tracks_.push_back(ReadTrack(path, property, keys));
  for (const ClipTrack& track : tracks_) length = std::max(length, track.times.back());
  ReadClipSettings(json, *this);
}

std::shared_ptr<Clip> Clip::FromGltf(const Gltf& model, Gltf::Animation& animation, const std::string& path) {
  auto clip = std::make_shared<Clip>();
  clip->file_ = path;
  clip->name = animation.name.empty() ? StemOf(path) : animation.name;
  std::size_t maxKeys = 0;
  for (Gltf::Track& from : animation.tracks) {
    if (from.node < 0 || from.times.empty()) continue;
    // is_sorted can't be relied on to find a NaN, because every comparison with it is false, so
    // the times are tested for that first.
    const bool finite =
        std::all_of(from.times.begin(), from.times.end(), [](float time) { return std::isfinite(time); });
    if (!finite || !std::is_sorted(from.times.begin(), from.times.end()))
      throw std::runtime_error("the keys of \"" + clip->name + "\" aren't in order");
    // Indexed by the value of from.property, so the order has to match that enumeration.
    static constexpr const char* properties[] = {"position", "rotation", "scale"};
    // The keys are moved out of the animation, so it can be converted only once.
    ClipTrack& track =
        clip->tracks_.emplace_back(ClipTrack{model.PathOf(from.node), properties[static_cast<int>(from.property)],
                                             from.interpolation, std::move(from.times), std::move(from.values)});
    // A quaternion and its negative are the same rotation, but blending between opposite signs
    // takes the long way. Each key is compared with the one before it, which may itself have just
    // been negated.
    if (track.isRotation() && track.interpolation == Gltf::Interpolation::Linear)
      for (std::size_t i = 1; i < track.values.size(); ++i)  // rotate the short way from key to key
        if (glm::dot(track.values[i - 1], track.values[i]) < 0) track.values[i] = -track.values[i];
    maxKeys = std::max(maxKeys, track.times.size());
    clip->length = std::max(clip->length, track.times.back());
  }
  // Counts the intervals, not the keys: 31 keys in 1 second give 30 frames per second. With a
  // single key, the default rate stays.
  if (clip->length > 0 && maxKeys > 1) clip->frameRate = std::round(static_cast<float>(maxKeys - 1) / clip->length);
  if (!animation.extras.empty()) ReadClipSettings(ParseJson(animation.extras), *clip);
  return clip;
}

glm::vec4 ClipTrack::At(float time) const {
  const std::size_t last = times.size() - 1;
  const std::size_t valuesPerKey = interpolation == Gltf::Interpolation::Cubic ? 3 : 1, middle = valuesPerKey / 2;
  // A track with a single key ends here or in the next line, so the code below has at least two
  // keys.
  if (time <= times.front()) return values[middle];
  if (time >= times[last]) return values[last * valuesPerKey + middle];

  // Keys are mostly evenly spaced, so this guess is right or nearly right.
  auto key =
      static_cast<std::size_t>((time - times.front()) / (times[last] - times.front()) * static_cast<float>(last));
  // The guess has to leave room for a following key. For keys at 0, 0.1 and 1, time 0.2 gives the
  // guess 0, and the second loop moves on to 1.
  key = std::min(key, last - 1);
  while (times[key] > time) --key;
  while (times[key + 1] <= time) ++key;

  // The loops end with times[key] <= time < times[key + 1], so the duration is above 0 even if
  // some keys share a time.
  const float duration = times[key + 1] - times[key], t = (time - times[key]) / duration;
  const glm::vec4* from = &values[key * valuesPerKey];
  switch (interpolation) {
    case Gltf::Interpolation::Step: return *from;
    case Gltf::Interpolation::Linear: return from[0] + (from[1] - from[0]) * t;
    // For a cubic track, from[0] to from[2] belong to this key and from[3] to from[5] to the next
    // one.
    case Gltf::Interpolation::Cubic: return Hermite(from[1], from[2], from[4], from[3], duration, t);
  }
  return *from;
}

}  // namespace play

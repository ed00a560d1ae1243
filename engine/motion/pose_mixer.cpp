/*
 * Mixes weighted clips and writes the result to objects and to fields of their components. Apply()
 * first binds each clip, which turns its tracks into indices of targets that the clips share. Then
 * it goes through the layers, and each takes its part of the weight that the layers before it have
 * left. Finish() fills up the rest with the value from before the mixing and writes the target.
 * The targets keep their state between calls, and `round` tells when they were last used.
 */
#include "engine/motion/pose_mixer.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/motion/clip_track.h"

namespace play {

// ---- what the tracks move

namespace {

/// Finds the object "a/b", at any depth. If a clip was made with its whole model, the path may begin with `top` itself.
Object* ResolvePath(Object& top, std::string_view path) {
  if (path.empty()) return &top;
  if (Object* direct = top.Child(path)) return direct;
  const std::size_t end = path.find('/');
  const std::string_view remaining = end == std::string_view::npos ? std::string_view() : path.substr(end + 1);
  if (Object* first = top.FindBelow(path.substr(0, end))) return remaining.empty() ? first : first->Child(remaining);
  // The first part names nothing below `top`, so it is taken for `top` itself and dropped:
  // "model/hips" becomes the child "hips", and "model" alone becomes `top`.
  return remaining.empty() ? &top : top.Child(remaining);
}

bool IsAnimatable(const FieldKind& kind) {
  for (const std::type_info* type : {&typeid(float), &typeid(glm::vec4), &typeid(bool), &typeid(int), &typeid(double)})
    if (*kind.type == *type) return true;
  return false;
}

}  // namespace

// Clips that animate the same property of the same path get the same target; otherwise their
// weights couldn't be added up.
int PoseMixer::GetOrCreateTarget(const ClipTrack& track) {
  for (std::size_t i = 0; i < targets_.size(); ++i)
    if (targets_[i].path == track.path && targets_[i].property == track.property) return static_cast<int>(i);
  // If the path is new, the search ends at the size of the list, which is the index the new target
  // is about to get. It then is its own first target.
  const auto first = std::ranges::find(targets_, track.path, &Target::path) - targets_.begin();
  Target& target = targets_.emplace_back();
  target.firstWithPath = static_cast<int>(first);
  target.path = track.path;
  target.property = track.property;
  return static_cast<int>(targets_.size()) - 1;
}

bool PoseMixer::Resolve(Object& top, Target& target) {
  Object* const object = ResolvePath(top, target.path);
  if (!object) return false;
  std::string_view name = target.property;
  const std::size_t dot = name.find('.');
  const std::string_view first = name.substr(0, dot),
                         second = dot == std::string_view::npos ? std::string_view() : name.substr(dot + 1);

  static constexpr std::pair<std::string_view, Kind> own[] = {
      {"position", Kind::Position}, {"rotation", Kind::Rotation}, {"scale", Kind::Scale}, {"angles", Kind::Angles}};
  for (const auto& [word, kind] : own)
    if (first == word) {
      target.kind = kind;
      // "x", "y" and "z" become 0, 1 and 2, and -1 stands for the whole vector. The next line
      // rejects "scale.w" and "scale.xy", and also "angles" without an axis.
      target.axis = second.size() == 1 ? second[0] - 'x' : -1;
      if (target.axis > 2 || (second.empty() ? kind == Kind::Angles : target.axis < 0)) return false;
      target.object = object;
      return true;
    }
  for (Component* component : object->components()) {
    if (component->GetComponentType().name != first) continue;
    target.field = component->GetComponentType().FindField(second);
    target.kind = Kind::Field;
    // "enabled" goes through the component's own getter and setter, so it needs no field.
    if (second == "enabled") target.kind = Kind::Enabled;
    else if (!target.field || !IsAnimatable(*target.field->kind)) return false;
    target.object = object;
    target.component = component;
    return true;
  }
  return false;
}

/// Finds the targets of a clip's tracks. Objects may appear late, be replaced or be destroyed, so this is repeated.
void PoseMixer::Bind(Object& top, Binding& binding) {
  const std::vector<ClipTrack>& tracks = binding.clip->tracks();
  // True for a binding that hasn't been used yet. Resetting its version makes the code below
  // rebuild `isMoved` for the new targets.
  if (binding.targets.size() != tracks.size()) {
    binding.targets.clear();
    for (const ClipTrack& track : tracks) binding.targets.push_back(GetOrCreateTarget(track));
    binding.targetsVersion = 0;
  }
  bool checked = false;
  for (const int index : binding.targets) {
    Target& target = targets_[static_cast<std::size_t>(index)];
    // The first existing target stands for all of them, which saves checking every one in each
    // frame. Once it is no longer below `top`, all targets are forgotten and looked up again.
    if (Exists(target) && !checked && !target.object->IsBelow(top))  // a whole skeleton has got another parent
      for (Target& each : targets_) each.object = nullptr;
    checked = checked || Exists(target);
    if (Exists(target)) continue;
    const bool lost = target.known;
    target.field = nullptr;
    target.known = Resolve(top, target);
    // The version changes when a target is found or lost, but not while it simply stays missing.
    // This keeps the error below from being logged again in each frame, although the search itself
    // is repeated.
    if (target.known || lost) ++targetsVersion_;
  }
  if (binding.targetsVersion == targetsVersion_) return;
  binding.targetsVersion = targetsVersion_;
  binding.isMoved.assign(tracks.size(), false);
  bool anyExists = false;
  for (std::size_t i = 0; i < tracks.size(); ++i) {
    const Target& target = targets_[static_cast<std::size_t>(binding.targets[i])];
    if (!Exists(target)) continue;
    anyExists = true;
    // Without bones, the clip moves everything it has found. With bones, a target has to be below
    // at least one that still exists.
    binding.isMoved[i] = binding.bones.empty() ||
                         std::any_of(binding.bones.begin(), binding.bones.end(),
                                     [&](const Ref<Object>& bone) { return bone && target.object->IsBelow(*bone); });
  }
  if (!anyExists) return;  // the model hasn't been loaded yet
  for (std::size_t i = 0; i < tracks.size(); ++i)
    if (!Exists(targets_[static_cast<std::size_t>(binding.targets[i])]))
      LogError("the clip \"" + binding.clip->name + "\" (" + binding.clip->file() + ") moves " + tracks[i].property +
                   " of \"" + tracks[i].path + "\", which isn't there",
               &top);
}

// ---- the mixture

void PoseMixer::Apply(Object& top, std::span<const WeightedClip> clips) {
  // A target with another round hasn't been touched in this call yet, and its sums are reset when
  // a clip first reaches it.
  ++round_;
  moved_.clear();
  for (const WeightedClip& clip : clips) Bind(top, *clip.binding);

  // Clips of one layer have to be next to each other, and the layers have to come in the order in
  // which they take their weight.
  for (std::size_t begin = 0, end = 0; begin < clips.size(); begin = end) {
    while (end < clips.size() && clips[end].layer == clips[begin].layer) ++end;
    const std::span<const WeightedClip> layer = clips.subspan(begin, end - begin);

    // The weights of the whole layer are added up first, because the next loop divides by their
    // sum.
    for (const WeightedClip& clip : layer)
      for (std::size_t i = 0; i < clip.binding->targets.size(); ++i) {
        if (!clip.binding->isMoved[i]) continue;
        Target& target = targets_[static_cast<std::size_t>(clip.binding->targets[i])];
        if (target.round != round_) {
          // A base value is kept only if the target was also moved in the previous call. After a
          // pause, something else may have changed the object.
          target.hasBaseValue = target.hasBaseValue && target.round + 1 == round_;
          target.round = round_;
          target.sum = glm::vec4(0);
          target.remainingWeight = 1;
          target.layerWeight = 0;
          moved_.push_back(clip.binding->targets[i]);
        }
        target.layerWeight += clip.weight;
      }
    for (const WeightedClip& clip : layer)
      for (std::size_t i = 0; i < clip.binding->targets.size(); ++i) {
        if (!clip.binding->isMoved[i]) continue;
        Target& target = targets_[static_cast<std::size_t>(clip.binding->targets[i])];
        // Weights are scaled down only if their sum is above 1: two clips with 1 get 0.5 each, but
        // a single 0.3 stays 0.3. If an earlier layer took 0.6, a clip with 1 gets the remaining
        // 0.4.
        const float weight = clip.weight * target.remainingWeight / std::max(target.layerWeight, 1.0f);
        if (weight <= 0) continue;
        const ClipTrack& track = clip.binding->clip->tracks()[i];
        const glm::vec4 value = track.At(clip.time);
        // A quaternion and its negative are the same rotation. Without the change of sign, the two
        // could cancel each other out.
        target.sum += value * (track.isRotation() && glm::dot(target.sum, value) < 0 ? -weight : weight);
      }
    for (const int index : moved_) {
      Target& target = targets_[static_cast<std::size_t>(index)];
      // `moved_` also holds targets that only earlier layers move. Their layer weight is 0 here,
      // so their remaining weight doesn't change.
      target.remainingWeight *= 1 - std::min(target.layerWeight, 1.0f);
      target.layerWeight = 0;
    }
  }
  for (const int index : moved_) Finish(targets_[static_cast<std::size_t>(index)]);
}

void PoseMixer::Finish(Target& target) {
  if (target.remainingWeight > 0.9999f) return;  // no clip moves it
  if (target.remainingWeight > 0.0001f) {
    // Read once and kept while clips cover the target only partly. Otherwise each call would mix
    // in its own last result: with a base of 10 and a clip at 20 with weight 0.5, 15 would become
    // 17.5 in the next call.
    if (!target.hasBaseValue) target.baseValue = Read(target);
    target.hasBaseValue = true;
    const bool opposite = target.kind == Kind::Rotation && glm::dot(target.sum, target.baseValue) < 0;
    target.sum += target.baseValue * (opposite ? -target.remainingWeight : target.remainingWeight);
  } else {
    // The clips cover the target fully. When their weight drops later, the value they have left
    // there becomes the new base.
    target.hasBaseValue = false;
  }
  Write(target, target.sum);
}

// Different angles can give the same rotation, so angles computed from it may differ from those
// that were set. As long as the rotation is exactly the one written last, the remembered angles
// are used. They are kept in the first target of the path, so that tracks for x, y and z build on
// each other.
glm::vec3 PoseMixer::Angles(const Target& target) const {
  const Target& first = targets_[static_cast<std::size_t>(target.firstWithPath)];
  return target.object->localRotation() == first.lastRotation ? first.lastAngles : target.object->localAngles();
}

glm::vec4 PoseMixer::Read(const Target& target) const {
  const Object& object = *target.object;
  const auto selectAxis = [&](const glm::vec3& value) {
    // A single axis is repeated in all four components, and Write() takes it from x.
    return target.axis < 0 ? glm::vec4(value, 0) : glm::vec4(value[target.axis]);
  };
  switch (target.kind) {
    case Kind::Position: return selectAxis(object.localPosition());
    case Kind::Scale: return selectAxis(object.localScale());
    case Kind::Angles: return selectAxis(Angles(target));
    case Kind::Rotation: {
      const glm::quat& rotation = object.localRotation();
      return {rotation.x, rotation.y, rotation.z, rotation.w};
    }
    case Kind::Enabled: return glm::vec4(target.component->enabled() ? 1 : 0);
    case Kind::Field: break;
  }
  void* const value = target.field->AddressIn(static_cast<void*>(target.component.get()));
  const FieldKind& kind = *target.field->kind;
  if (const auto* number = kind.As<float>(value)) return glm::vec4(*number);
  if (const auto* color = kind.As<glm::vec4>(value)) return *color;
  if (const auto* flag = kind.As<bool>(value)) return glm::vec4(*flag ? 1 : 0);
  if (const auto* number = kind.As<int>(value)) return glm::vec4(static_cast<float>(*number));
  if (const auto* number = kind.As<double>(value)) return glm::vec4(static_cast<float>(*number));
  return glm::vec4(0);
}

void PoseMixer::Write(Target& target, const glm::vec4& value) {
  Object& object = *target.object;
  const auto withAxis = [&](glm::vec3 old) {
    if (target.axis < 0) return glm::vec3(value);
    old[target.axis] = value.x;
    return old;
  };
  switch (target.kind) {
    case Kind::Position: return object.SetLocalPosition(withAxis(object.localPosition()));
    case Kind::Scale: return object.SetLocalScale(withAxis(object.localScale()));
    case Kind::Angles: {
      Target& first = targets_[static_cast<std::size_t>(target.firstWithPath)];
      first.lastAngles = withAxis(Angles(target));
      object.SetLocalAngles(first.lastAngles);
      // Read back from the object, because Angles() compares it for exact equality.
      first.lastRotation = object.localRotation();
      return;
    }
    case Kind::Rotation: {
      // A weighted sum of rotations generally doesn't have length 1. The target keeps w last,
      // while the constructor of the quaternion takes it first.
      const glm::vec4 rotation = glm::normalize(value);
      return object.SetLocalRotation({rotation.w, rotation.x, rotation.y, rotation.z});
    }
    case Kind::Enabled: return target.component->SetEnabled(value.x >= 0.5f);
    case Kind::Field: break;
  }
  void* const address = target.field->AddressIn(static_cast<void*>(target.component.get()));
  const FieldKind& kind = *target.field->kind;
  // These are the types that IsAnimatable() accepts. A mixed flag is true from 0.5 on, and whole
  // numbers are rounded.
  if (auto* number = kind.As<float>(address)) *number = value.x;
  else if (auto* color = kind.As<glm::vec4>(address)) *color = value;
  else if (auto* flag = kind.As<bool>(address)) *flag = value.x >= 0.5f;
  else if (auto* count = kind.As<int>(address)) *count = RoundHalfEven(value.x);
  else if (auto* precise = kind.As<double>(address)) *precise = value.x;
}

}  // namespace play

#include "engine/draw/crowd.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/core/moves.h"
#include "engine/core/object.h"
#include "engine/draw/renderer.h"

namespace play {

// ---- Groups

constexpr std::size_t spareNotes = 16;  // room in a group's list of changes, beyond one place for each entry

void Crowd::Add(Renderer& renderer) {
  if (renderer.restless()) {
    renderer.place_ = static_cast<int>(restless_.size());
    restless_.push_back(&renderer);
    return;
  }
  drawnMoves->Watch(renderer.object());
  Group& group = GroupFor(renderer.object());
  File(renderer, group);
  if (group.entries.size() > most && !split_.contains(&*group.top)) Split(group);
}

void Crowd::File(Renderer& renderer, Group& group) {
  renderer.group_ = &group;
  renderer.place_ = static_cast<int>(group.entries.size());
  group.entries.push_back({{}, &renderer});
  group.changed.reserve(group.entries.capacity() + spareNotes);  // so that Remove needs no memory
  Note(group, renderer.place_);
}

/// While nothing is drawn, nobody empties the list of changes. Once it is full, the whole group counts as changed.
void Crowd::Note(Group& group, int place) {
  if (group.changed.size() < group.entries.size() + spareNotes) group.changed.push_back(place);
  else group.fresh = false;
}

void Crowd::Remove(Renderer& renderer) {
  const auto take = [&](auto& list, const auto& rendererOf) {
    list[renderer.place_] = list.back();
    rendererOf(list.back())->place_ = renderer.place_;
    list.pop_back();
  };
  if (!renderer.group_) return take(restless_, [](Renderer* each) { return each; });
  take(renderer.group_->entries, [](const Entry& each) { return each.renderer; });
  Note(*renderer.group_, renderer.place_);  // the last entry has taken this place
  renderer.group_ = nullptr;
}

void Crowd::Changed(Renderer& renderer) {
  if (renderer.group_) Note(*renderer.group_, renderer.place_);
}

/// Finds the object's group: its own, or else that of the nearest parent that has one. So whatever moves with a group's
/// top is in that group or in one further down. The search ends at the top of a split group, or at the root. If it
/// finds nothing, the highest object that it has reached gets a new group.
Crowd::Group& Crowd::GroupFor(Object& object) {
  Object* top = &object;
  for (Object* above = &object; above; above = above->parent()) {
    if (above != &object && split_.contains(above)) break;
    if (const auto found = byTop_.find(above); found != byTop_.end() && found->second->top) return *found->second;
    top = above;
  }
  return GroupOf(*top);
}

Crowd::Group& Crowd::GroupOf(Object& top) {
  if (groups_.size() >= tidyAt_) ForgetEnded();
  Group*& group = byTop_[&top];
  if (!group) group = groups_.emplace_back(std::make_unique<Group>(top)).get();
  if (!group->top) {  // a destroyed object had the same address
    *group = Group(top);
    split_.erase(&top);
  }
  drawnMoves->Watch(top);
  return *group;
}

/// Removes the groups of destroyed objects now and then, so that they don't pile up in a long game.
void Crowd::ForgetEnded() {
  const auto ended = [](const Group& group) { return !group.top && group.entries.empty(); };
  std::erase_if(split_, [&](const Object* top) { return ended(*byTop_.at(top)); });
  std::erase_if(byTop_, [&](const auto& each) { return ended(*each.second); });
  std::erase_if(groups_, [&](const std::unique_ptr<Group>& group) { return ended(*group); });
  tidyAt_ = groups_.size() * 2 + 64;
}

/// Splits a group: each child of its top gets a group of its own.
void Crowd::Split(Group& group) {
  Object& top = *group.top;
  const std::vector<Entry> entries = std::move(group.entries);
  group.entries.clear();
  group.changed.clear();
  split_.insert(&top);
  for (const Entry& entry : entries) File(*entry.renderer, GroupFor(entry.renderer->object()));
  for (const Object* child : top.children())
    if (const auto found = byTop_.find(child); found != byTop_.end() && found->second->entries.size() > most)
      Split(*found->second);
}

// ---- Places

void Crowd::Update() {
  const bool rehung = treeStamp_ != TreeStamp();
  treeStamp_ = TreeStamp();
  drawnMoves->Take([&](Object& object) {
    // If a whole group has moved, the loop below notices that. The bounds of its parts may never be needed.
    if (const auto found = byTop_.find(&object);
        found != byTop_.end() && !found->second->young && !split_.contains(&object))
      return false;
    for (Component* component : object.components())
      if (auto* renderer = dynamic_cast<Renderer*>(component); renderer && renderer->group_) {
        if (rehung && &GroupFor(object) != renderer->group_) {
          Remove(*renderer);
          Add(*renderer);
        }
        Changed(*renderer);
      }
    return true;
  });
  for (const std::unique_ptr<Group>& group : groups_) {
    group->young = false;
    if (group->entries.empty()) continue;
    const bool moved = group->topStamp != group->top->PoseStamp();
    group->topStamp = group->top->PoseStamp();
    if (moved || !group->changed.empty()) Refresh(*group, moved);
  }
}

void Crowd::Refresh(Group& group, bool moved) {
  const glm::mat4& place = group.top->Matrix();
  if (!group.changed.empty()) {
    if (moved || !group.fresh) FindBounds(group);
    else
      for (const int index : group.changed)
        if (index < static_cast<int>(group.entries.size()))
          group.entries[index].bounds = group.entries[index].renderer->Bounds();
    group.inWorld = {};
    for (const Entry& entry : group.entries) group.inWorld.Grow(entry.bounds);
    group.common = group.inWorld.Moved(glm::affineInverse(place));
    group.changed.clear();
  } else {
    group.inWorld = group.common.Moved(place);
    group.fresh = false;
  }
}

void Crowd::FindBounds(Group& group) {
  for (Entry& entry : group.entries) entry.bounds = entry.renderer->Bounds();
  group.fresh = true;
}

void Crowd::Collect(const Frustum& frustum, std::vector<const Renderer*>& seen) const {
  const auto look = [&](const Bounds& bounds, const Renderer& renderer) {
    const int layer = renderer.object().layer;
    if (frustum.SeesLayer(layer) && frustum.Reaches(bounds, layer)) seen.push_back(&renderer);
  };
  for (const std::unique_ptr<Group>& group : groups_) {
    if (group->entries.empty() || !frustum.Sees(group->inWorld)) continue;
    if (!group->fresh) FindBounds(*group);
    for (const Entry& entry : group->entries)
      if (frustum.Sees(entry.bounds)) look(entry.bounds, *entry.renderer);
  }
  for (const Renderer* renderer : restless_)
    if (const Bounds bounds = renderer->Bounds(); !renderer->bends() || frustum.Sees(bounds)) look(bounds, *renderer);
}

// ---- Visibility events

void Crowd::Watch(Renderer& renderer) { watched_.push_back(renderer); }

void Crowd::TellVisible(std::span<const Frustum> frustums) {
  std::erase_if(watched_, [](const Ref<Renderer>& renderer) { return !renderer; });
  for (std::size_t i = 0; i < watched_.size(); ++i) {  // handlers may watch more renderers
    Renderer* renderer = watched_[i].get();
    if (!renderer) continue;
    const int layer = renderer->object().layer;
    const Bounds bounds = renderer->Running() ? renderer->Bounds() : Bounds();
    renderer->SetVisible(std::any_of(frustums.begin(), frustums.end(), [&](const Frustum& frustum) {
      return frustum.SeesLayer(layer) && (!renderer->bends() || frustum.Sees(bounds)) && frustum.Reaches(bounds, layer);
    }));
  }
}

}  // namespace play

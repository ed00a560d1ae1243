#include "engine/draw/culler.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/core/moved_objects.h"
#include "engine/core/object.h"
#include "engine/draw/renderer.h"

namespace play {

// ---- Groups

constexpr std::size_t spareChanges = 16;  // room in a group's list of changes, beyond one for each entry

void Culler::Add(Renderer& renderer) {
  if (renderer.hasDynamicBounds()) {
    renderer.groupIndex_ = static_cast<int>(dynamic_.size());
    dynamic_.push_back(&renderer);
    return;
  }
  movedRenderers->Watch(renderer.object());
  Group& group = GroupFor(renderer.object());
  AddToGroup(renderer, group);
  if (group.entries.size() > maxGroupSize && !split_.contains(&*group.top)) Split(group);
}

void Culler::AddToGroup(Renderer& renderer, Group& group) {
  renderer.group_ = &group;
  renderer.groupIndex_ = static_cast<int>(group.entries.size());
  group.entries.push_back({{}, &renderer});
  group.changed.reserve(group.entries.capacity() + spareChanges);  // so that Remove needs no memory
  MarkChanged(group, renderer.groupIndex_);
}

/// While nothing is drawn, nobody empties the list of changes. Once it is full, the whole group counts as changed.
void Culler::MarkChanged(Group& group, int index) {
  if (group.changed.size() < group.entries.size() + spareChanges) group.changed.push_back(index);
  else group.boundsValid = false;
}

void Culler::Remove(Renderer& renderer) {
  const auto swapAndPop = [&](auto& list, const auto& rendererOf) {
    list[renderer.groupIndex_] = list.back();
    rendererOf(list.back())->groupIndex_ = renderer.groupIndex_;
    list.pop_back();
  };
  if (!renderer.group_) return swapAndPop(dynamic_, [](Renderer* each) { return each; });
  swapAndPop(renderer.group_->entries, [](const Entry& each) { return each.renderer; });
  MarkChanged(*renderer.group_, renderer.groupIndex_);  // the last entry has moved to this index
  renderer.group_ = nullptr;
}

void Culler::OnShapeChanged(Renderer& renderer) {
  if (renderer.group_) MarkChanged(*renderer.group_, renderer.groupIndex_);
}

/// Finds the object's group: its own, or else that of the nearest parent that has one. So whatever moves with a group's
/// top is in that group or in one further down. The search ends at the top of a split group, or at the root. If it
/// finds nothing, the highest object that it has reached gets a new group.
Culler::Group& Culler::GroupFor(Object& object) {
  Object* top = &object;
  for (Object* above = &object; above; above = above->parent()) {
    if (above != &object && split_.contains(above)) break;
    if (const auto found = byTop_.find(above); found != byTop_.end() && found->second->top) return *found->second;
    top = above;
  }
  return GetOrCreateGroup(*top);
}

Culler::Group& Culler::GetOrCreateGroup(Object& top) {
  if (groups_.size() >= cleanupThreshold_) RemoveDeadGroups();
  Group*& group = byTop_[&top];
  if (!group) group = groups_.emplace_back(std::make_unique<Group>(top)).get();
  if (!group->top) {  // a destroyed object had the same address
    *group = Group(top);
    split_.erase(&top);
  }
  movedRenderers->Watch(top);
  return *group;
}

/// Removes the groups of destroyed objects now and then, so that they don't pile up in a long game.
void Culler::RemoveDeadGroups() {
  const auto isDead = [](const Group& group) { return !group.top && group.entries.empty(); };
  std::erase_if(split_, [&](const Object* top) { return isDead(*byTop_.at(top)); });
  std::erase_if(byTop_, [&](const auto& each) { return isDead(*each.second); });
  std::erase_if(groups_, [&](const std::unique_ptr<Group>& group) { return isDead(*group); });
  cleanupThreshold_ = groups_.size() * 2 + 64;
}

/// Splits a group: each child of its top gets a group of its own.
void Culler::Split(Group& group) {
  Object& top = *group.top;
  const std::vector<Entry> entries = std::move(group.entries);
  group.entries.clear();
  group.changed.clear();
  split_.insert(&top);
  for (const Entry& entry : entries) AddToGroup(*entry.renderer, GroupFor(entry.renderer->object()));
  for (const Object* child : top.children())
    if (const auto found = byTop_.find(child); found != byTop_.end() && found->second->entries.size() > maxGroupSize)
      Split(*found->second);
}

// ---- Bounds

void Culler::Update() {
  const bool hierarchyChanged = treeStamp_ != TreeStamp();
  treeStamp_ = TreeStamp();
  movedRenderers->VisitMoved([&](Object& object) {
    // If a whole group has moved, the loop below notices that. The bounds of its parts may never be needed.
    if (const auto found = byTop_.find(&object);
        found != byTop_.end() && !found->second->isNew && !split_.contains(&object))
      return false;
    for (Component* component : object.components())
      if (auto* renderer = dynamic_cast<Renderer*>(component); renderer && renderer->group_) {
        if (hierarchyChanged && &GroupFor(object) != renderer->group_) {
          Remove(*renderer);
          Add(*renderer);
        }
        OnShapeChanged(*renderer);
      }
    return true;
  });
  for (const std::unique_ptr<Group>& group : groups_) {
    group->isNew = false;
    if (group->entries.empty()) continue;
    const bool moved = group->topStamp != group->top->PoseStamp();
    group->topStamp = group->top->PoseStamp();
    if (moved || !group->changed.empty()) UpdateGroupBounds(*group, moved);
  }
}

void Culler::UpdateGroupBounds(Group& group, bool moved) {
  const glm::mat4& matrix = group.top->Matrix();
  if (!group.changed.empty()) {
    if (moved || !group.boundsValid) UpdateEntryBounds(group);
    else
      for (const int index : group.changed)
        if (index < static_cast<int>(group.entries.size()))
          group.entries[index].bounds = group.entries[index].renderer->Bounds();
    group.worldBounds = {};
    for (const Entry& entry : group.entries) group.worldBounds.Grow(entry.bounds);
    group.localBounds = group.worldBounds.Transformed(glm::affineInverse(matrix));
    group.changed.clear();
  } else {
    group.worldBounds = group.localBounds.Transformed(matrix);
    group.boundsValid = false;
  }
}

void Culler::UpdateEntryBounds(Group& group) {
  for (Entry& entry : group.entries) entry.bounds = entry.renderer->Bounds();
  group.boundsValid = true;
}

void Culler::Collect(const Frustum& frustum, std::vector<const Renderer*>& visible) const {
  const auto addIfInRange = [&](const Bounds& bounds, const Renderer& renderer) {
    const int layer = renderer.object().layer;
    if (frustum.SeesLayer(layer) && frustum.IsInLayerRange(bounds, layer)) visible.push_back(&renderer);
  };
  for (const std::unique_ptr<Group>& group : groups_) {
    if (group->entries.empty() || !frustum.Sees(group->worldBounds)) continue;
    if (!group->boundsValid) UpdateEntryBounds(*group);
    for (const Entry& entry : group->entries)
      if (frustum.Sees(entry.bounds)) addIfInRange(entry.bounds, *entry.renderer);
  }
  for (const Renderer* renderer : dynamic_)
    if (const Bounds bounds = renderer->Bounds(); !renderer->bends() || frustum.Sees(bounds))
      addIfInRange(bounds, *renderer);
}

// ---- Visibility events

void Culler::Watch(Renderer& renderer) { watched_.push_back(renderer); }

void Culler::UpdateVisibility(std::span<const Frustum> frustums) {
  std::erase_if(watched_, [](const Ref<Renderer>& renderer) { return !renderer; });
  for (std::size_t i = 0; i < watched_.size(); ++i) {  // handlers may watch more renderers
    Renderer* renderer = watched_[i].get();
    if (!renderer) continue;
    const int layer = renderer->object().layer;
    const Bounds bounds = renderer->Running() ? renderer->Bounds() : Bounds();
    renderer->SetVisible(std::any_of(frustums.begin(), frustums.end(), [&](const Frustum& frustum) {
      return frustum.SeesLayer(layer) && (!renderer->bends() || frustum.Sees(bounds)) &&
             frustum.IsInLayerRange(bounds, layer);
    }));
  }
}

}  // namespace play

#pragma once

#include <memory>
#include <span>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/core/ref_target.h"
#include "engine/draw/frustum.h"

namespace play {

class Renderer;

/// Renderers that move together.
struct CullingGroup {
  struct Entry {
    Bounds bounds;  // in the world; up to date while the group is `boundsValid`
    Renderer* renderer;
  };
  explicit CullingGroup(Object& top) : top(top) {}
  Ref<Object> top;  // moves the whole group
  std::vector<Entry> entries;
  Bounds localBounds;          // the box around all entries, in the space of `top`
  Bounds worldBounds;          // the same box in the world
  bool isNew = true;           // renderers below `top` may still be in other groups
  std::uint32_t topStamp = 0;  // PoseStamp() of `top` when `worldBounds` was computed
  bool boundsValid = false;    // the bounds of all entries are up to date
  std::vector<int> changed;    // indexes of entries that are new, or have moved or changed on their own
};

/// All enabled renderers, in groups that move together. A camera first checks a group as a whole, so thousands of
/// renderers that are parked out of sight cost next to nothing.
class Culler {
 public:
  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);
  void OnShapeChanged(Renderer& renderer);  // moves are noticed anyway

  void Update();  // finds out what has moved; call it once a frame, before Collect
  void Collect(const Frustum& frustum, std::vector<const Renderer*>& visible) const;

  /// Watched renderers raise `visibleChanged`. UpdateVisibility compares them with what the cameras see.
  void Watch(Renderer& renderer);
  void UpdateVisibility(std::span<const Frustum> frustums);

 private:
  using Group = CullingGroup;
  using Entry = CullingGroup::Entry;
  static constexpr std::size_t maxGroupSize = 400;  // a larger group is split, if possible

  Group& GroupFor(Object& object);
  Group& GetOrCreateGroup(Object& top);
  void RemoveDeadGroups();
  void AddToGroup(Renderer& renderer, Group& group);
  static void MarkChanged(Group& group, int index);  // adds the entry to `group.changed`
  void Split(Group& group);
  static void UpdateGroupBounds(Group& group, bool moved);
  static void UpdateEntryBounds(Group& group);

  std::vector<std::unique_ptr<Group>> groups_;  // in order of creation
  std::unordered_map<const Object*, Group*> byTop_;
  std::unordered_set<const Object*> split_;  // tops of split groups: each of their children has a group of its own
  std::size_t cleanupThreshold_ = 64;        // when there are this many groups, the empty ones are removed
  std::uint32_t treeStamp_ = 0;              // TreeStamp() at the last Update
  std::vector<Renderer*> dynamic_;           // renderers whose shape changes all the time
  std::vector<Ref<Renderer>> watched_;
};

inline Global<Culler> culler;

}  // namespace play

#pragma once

#include <memory>
#include <span>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/listener.h"
#include "engine/core/object.h"
#include "engine/draw/frustum.h"

namespace play {

class Renderer;

/// Renderers that move together.
struct CrowdGroup {
  struct Entry {
    Bounds bounds;  // in the world; up to date while the group is `fresh`
    Renderer* renderer;
  };
  explicit CrowdGroup(Object& top) : top(top) {}
  Ref<Object> top;  // moves the whole group
  std::vector<Entry> entries;
  Bounds common;               // the box around all entries, in the space of `top`
  Bounds inWorld;              // the same box in the world
  bool young = true;           // renderers below `top` may still be in other groups
  std::uint32_t topStamp = 0;  // PoseStamp() of `top` when `inWorld` was computed
  bool fresh = false;          // the bounds of all entries are up to date
  std::vector<int> changed;    // indexes of entries that are new, or have moved or changed on their own
};

/// All enabled renderers, in groups that move together. A camera first checks a group as a whole, so thousands of
/// renderers that are parked out of sight cost next to nothing.
class Crowd {
 public:
  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);
  void Changed(Renderer& renderer);  // call it when the shape has changed; moves are noticed anyway

  void Update();  // finds out what has moved; call it once a frame, before Collect
  void Collect(const Frustum& frustum, std::vector<const Renderer*>& seen) const;

  /// Watched renderers raise `visibleChanged`. TellVisible compares them with what the cameras see.
  void Watch(Renderer& renderer);
  void TellVisible(std::span<const Frustum> frustums);

 private:
  using Group = CrowdGroup;
  using Entry = CrowdGroup::Entry;
  static constexpr std::size_t most = 400;  // a larger group is split, if possible

  Group& GroupFor(Object& object);
  Group& GroupOf(Object& top);
  void ForgetEnded();
  void File(Renderer& renderer, Group& group);
  static void Note(Group& group, int place);  // adds the entry to `group.changed`
  void Split(Group& group);
  static void Refresh(Group& group, bool moved);
  static void FindBounds(Group& group);  // of all entries

  std::vector<std::unique_ptr<Group>> groups_;  // in order of creation
  std::unordered_map<const Object*, Group*> byTop_;
  std::unordered_set<const Object*> split_;  // tops of split groups: each of their children has a group of its own
  std::size_t tidyAt_ = 64;                  // when there are this many groups, the empty ones are removed
  std::uint32_t treeStamp_ = 0;
  std::vector<Renderer*> restless_;  // renderers whose shape changes all the time
  std::vector<Ref<Renderer>> watched_;
};

inline Global<Crowd> crowd;

}  // namespace play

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
    Bounds bounds;  // in the world, as long as the group is fresh
    Renderer* renderer;
  };
  explicit CrowdGroup(Object& top) : top(top) {}
  Ref<Object> top;  // all of it moves with this object
  std::vector<Entry> entries;
  Bounds common;  // of all, in the space of `top`
  Bounds inWorld;
  bool young = true;           // what is below the top may still be in other groups
  std::uint32_t topStamp = 0;  // of its pose when `inWorld` was found
  bool fresh = false;          // the entries' bounds are those of now
  std::vector<int> changed;    // entries that have moved by themselves
};

/// All renderers that are on, in groups that move together and are looked at as a whole: of thousands that are parked
/// somewhere only those few whose group is in view cost anything.
class Crowd {
 public:
  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);
  void Changed(Renderer& renderer);  // its shape, not only its place

  void Update();  // takes note of all that has moved; once before Collect
  void Collect(const Frustum& frustum, std::vector<const Renderer*>& seen) const;

  /// Those whose visibility someone wants to hear of.
  void Watch(Renderer& renderer);
  void TellVisible(std::span<const Frustum> frustums);

 private:
  using Group = CrowdGroup;
  using Entry = CrowdGroup::Entry;
  static constexpr std::size_t most = 400;  // in a group, as long as it can be parted

  Group& GroupFor(Object& object);
  Group& GroupOf(Object& top);
  void ForgetEnded();
  void File(Renderer& renderer, Group& group);
  static void Note(Group& group, int place);  // as changed
  void Part(Group& group);
  static void Refresh(Group& group, bool moved);
  static void FindBounds(Group& group);  // of its entries

  std::vector<std::unique_ptr<Group>> groups_;  // in order of creation
  std::unordered_map<const Object*, Group*> byTop_;
  std::unordered_set<const Object*> parted_;  // what is below them is in groups of its own
  std::size_t tidyAt_ = 64;                   // groups
  std::uint32_t treeStamp_ = 0;
  std::vector<Renderer*> restless_;  // change their shape all the time
  std::vector<Ref<Renderer>> watched_;
};

inline Global<Crowd> crowd;

}  // namespace play

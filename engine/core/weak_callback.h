#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "engine/core/ref_target.h"

namespace play {

/// A callback that does nothing once its owner has been destroyed. Use it wherever the answer may come after the object
/// that asked is gone. The callback's return value is ignored.
///   LoadPortrait(player, WeakCallback(this, &RankRow::ShowPortrait));
///   DelayInvoke::delayDo(WeakCallback(this, [this, rank] { Highlight(rank); }), 0.5f);
template <class Owner, class Callback> auto WeakCallback(Owner* owner, Callback callback) {
  return [owner = Ref<Owner>(owner), callback = std::move(callback)]<class... Args>(Args&&... args) mutable {
    if (!owner) return;
    if constexpr (std::is_member_function_pointer_v<Callback>)
      std::invoke(callback, *owner, std::forward<Args>(args)...);
    else callback(std::forward<Args>(args)...);
  };
}

}  // namespace play

#pragma once

namespace play {

/// What the shop sells for money. Until that is built there is nothing to prepare.
struct InAppManager {
  static void Init() {}
};

}  // namespace play

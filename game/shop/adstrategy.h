#pragma once

namespace play {

/// When which advertisement is shown.
struct AdStrategy {
  static void CloseBanner();
};

}  // namespace play

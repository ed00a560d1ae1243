#pragma once

namespace play {

/// The button of a run that starts the board. There is none yet.
struct HelmetButtonHelp {
  static constexpr bool isBuilt = false;  // nobody is taught what he can't do
  static void Show() {}
  static void SetActive(bool /*active*/) {}
};

}  // namespace play

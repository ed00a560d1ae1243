#pragma once

#include <string_view>

namespace play {

/// The game's way to the maker's SDK.
class TavroSdk {
 public:
  static TavroSdk& Instance();

  void UpdateGoogleAchievement(std::string_view id, int step);

  bool BACK_HOME_AD_ENABLE = false;                // an advertisement may greet the player who comes back
};

}  // namespace play

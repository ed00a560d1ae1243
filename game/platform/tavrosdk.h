#pragma once

#include <string>
#include <string_view>

namespace play {

/// The game's way to the maker's SDK.
class TavroSdk {
 public:
  static TavroSdk& Instance();

  void Init();                                     // once, before anything else is asked
  void TrackEvent(std::string_view category, std::string_view keyValueData);
  std::string GetRemoteConfigString(std::string_view key) const;           // empty when there is none
  void UpdateGoogleAchievement(std::string_view id, int step);
  bool HasRewardAd() const;                        // a rewarded video is ready
  bool HasNotch() const;                           // the display's upper edge is cut out in the middle

  bool BACK_HOME_AD_ENABLE = false;                // an advertisement may greet the player who comes back
};

}  // namespace play

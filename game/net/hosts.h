#pragma once

#include <string>

namespace play {

/// The origins of the servers, such as "https://ranks.example", from content/settings.json. For an empty setting, the
/// origin is a placeholder, and Http sends its requests to the stand-in.
struct Hosts {
  static constexpr const char* placeholderOrigin = "http://server.invalid";

  static std::string Rank();           // "rankServer": users, their values, rankings, mail and gift codes
  static std::string RankPlainHttp();  // the same server without TLS: seasons, campaigns and group rankings
  static std::string Time();           // "timeHost"
  static std::string Country();        // "countryHost": the country of an IP address
  static std::string IpAddress();      // "addressHost": the device's public IP address
  static std::string Removal();        // "removalHost": removes users from the ranking lists

  /// Logs a warning if there is a real rank server, but the host for the time or the country is still empty. Requests
  /// to an empty host then get no answer.
  static void CheckSettings();
};

}  // namespace play

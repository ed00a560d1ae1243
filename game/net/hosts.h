#pragma once

#include <string>

namespace play {

/// The origins of the servers, as content/settings.json names them: "https://ranks.example". Where a setting is
/// empty, it is the made-up origin, which Http leads to the stand-in.
struct Hosts {
  static constexpr const char* madeUpOrigin = "http://server.invalid";

  static std::string Rank();           // "rankServer": users, their values, rankings, mail and codes
  static std::string RankPlainHttp();  // the server of Rank without TLS: seasons, campaigns and group rankings
  static std::string Time();           // "timeHost"
  static std::string Country();        // "countryHost": the country of an IP address
  static std::string OwnAddress();     // "addressHost": the device's public IP address
  static std::string Removal();        // "removalHost": takes users off the rank lists

  /// Says in the log which of them are still empty although there is a real server: nothing answers for these.
  static void CheckSettings();
};

}  // namespace play

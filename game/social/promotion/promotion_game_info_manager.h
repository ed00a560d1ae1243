#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

namespace play {

/// The makers' other games, from the remote setting "run_promotion". Also downloads their pictures.
class PromotionGameInfoManager {
 public:
  /// One of the other games.
  struct Pack {
    int priority = 0;  // the lowest number comes first
    std::string key, package;
    std::string pic, icon, link;  // the URLs of the cover, the icon and the page in the store

    bool Check() const;  // whether the game is installed
  };

  static PromotionGameInfoManager& Instance();

  void RequestPromotionGameInfo();         // reads the setting, at most every 30 s, until the promotion is open
  bool Analysis(const std::string& data);  // returns whether the promotion is open and has a game that isn't installed

  /// The games that aren't installed. The result is valid until the next call.
  std::span<const Pack* const> Packs();
  /// The same, but asks the phone only once a second. For the menu's icon, which needs the games in every frame.
  std::span<const Pack* const> RecentPacks();

  /// Whether ImageManager has the picture. If not, downloads it, unless a download is under way or has just failed.
  bool Fetch(const std::string& url);
  static constexpr double retrySeconds = 10;

 private:
  bool isOpen_ = false;      // the promotion is open
  double nextReadTime_ = 0;  // game time
  std::vector<Pack> packs_;
  std::vector<const Pack*> notInstalled_;
  double nextCheckTime_ = 0;                    // real time, for RecentPacks()
  std::map<std::string, double> nextTryTimes_;  // by URL: the real time from which the picture may be downloaded again
};

}  // namespace play

#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

namespace play {

/// The makers' other games, as the remote setting "run_promotion" lists them, and the downloads of their pictures.
class PromotionGameInfoManager {
 public:
  struct Pack {
    int priority = 0;  // smaller ones come first
    std::string key, package;
    std::string pic, icon, link;  // addresses of its cover, its icon and its page in the store

    bool Check() const;  // it is installed
  };

  static PromotionGameInfoManager& Instance();

  void RequestPromotionGameInfo();         // at most every 30 s, and never again once the promotion is open
  bool Analysis(const std::string& data);  // whether it is open and has a game that isn't installed

  /// Those that aren't installed now; valid until the next call. It doesn't allocate.
  std::span<const Pack* const> Packs();

  /// Whether ImageManager has the picture. If not, it is downloaded, unless that is under way or has just failed.
  bool Fetch(const std::string& url);
  static constexpr double retrySeconds = 10;

 private:
  bool promotionGameInfo_ = false;  // it is open
  double packTime_ = 0;             // game time before which the setting isn't read again
  std::vector<Pack> packs_;
  std::vector<const Pack*> cachePacks_;
  std::map<std::string, double> nextTry_;  // real time, by address
};

}  // namespace play

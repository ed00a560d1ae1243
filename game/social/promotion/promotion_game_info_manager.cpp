/*
 * Reads the promoted games from a remote setting, keeps them sorted, and tells which ones the
 * phone lacks. RequestPromotionGameInfo passes the setting to Analysis, which fills packs_ and
 * starts the downloads. Packs and RecentPacks hand out pointers into packs_, so these hold only
 * while that list is unchanged. Fetch keeps a time for each URL, so callers may ask in every
 * frame.
 */
#include "game/social/promotion/promotion_game_info_manager.h"

#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/net/image_downloader.h"
#include "game/net/image_manager.h"
#include "game/net/reply.h"
#include "game/platform/tavro_sdk.h"

namespace play {

namespace {

using Pack = PromotionGameInfoManager::Pack;

Global<PromotionGameInfoManager> instance;

Pack ReadPack(const std::string& key, const Json& written) {
  const auto text = [&](std::string_view name) {
    const Json* member = Member(written, name);
    return member && member->is_string() ? String(*member) : std::string();
  };
  const Json* priority = Member(written, "priority");
  const std::string link = text("app");
  // The package is what follows the last "=": "id=abc" gives "abc". Without "=", rfind returns
  // npos, adding 1 wraps to 0, and the whole link is taken.
  return {.priority = priority && priority->is_number_integer() ? Int(*priority) : 0,
          .key = key,
          .package = link.substr(link.rfind('=') + 1),
          .pic = text("cover"),
          .icon = text("icon"),
          .link = link};
}

}  // namespace

bool Pack::Check() const { return TavroSdk::Instance().HasApp(package); }

PromotionGameInfoManager& PromotionGameInfoManager::Instance() { return *instance; }

void PromotionGameInfoManager::RequestPromotionGameInfo() {
  if (isOpen_ || nextReadTime_ > clock.gameTime) return;
  nextReadTime_ = clock.gameTime + 30;
  const std::string data = TavroSdk::Instance().GetRemoteConfigString("run_promotion");
  if (!data.empty()) Analysis(data);
}

bool PromotionGameInfoManager::Analysis(const std::string& data) {
  LogInfo(data);
  const Json setting = JsonOrNull(data);
  const Json* open = Member(setting, "open");
  if (!open) return false;
  isOpen_ = open->is_boolean() && Bool(*open);
  if (!isOpen_) return false;

  packs_.clear();
  // notInstalled_ still points into the cleared list. A time of 0 makes RecentPacks rebuild it
  // before handing it out.
  nextCheckTime_ = 0;
  for (const auto& [key, written] : setting.items()) {
    // Skips "open" and other plain values; each object is a game.
    if (!written.is_object()) continue;
    Pack pack = ReadPack(key, written);
    if (pack.Check()) continue;
    Fetch(pack.pic);
    Fetch(pack.icon);
    packs_.push_back(std::move(pack));
  }
  // Games of equal priority keep their order in the setting. Sorting moves the packs, so it must
  // come before Packs takes their addresses.
  std::ranges::stable_sort(packs_, {}, &Pack::priority);
  return !packs_.empty();
}

std::span<const Pack* const> PromotionGameInfoManager::Packs() {
  nextCheckTime_ = clock.realTime + 1;
  notInstalled_.clear();
  // Asked again although Analysis has left out installed games, as the player may have installed
  // one since.
  for (const Pack& pack : packs_)
    if (!pack.Check()) notInstalled_.push_back(&pack);
  return notInstalled_;
}

std::span<const Pack* const> PromotionGameInfoManager::RecentPacks() {
  return clock.realTime < nextCheckTime_ ? notInstalled_ : Packs();
}

bool PromotionGameInfoManager::Fetch(const std::string& url) {
  if (ImageManager::Instance().ContainsKey(url)) return true;
  // A new URL starts at 0, so its first try isn't delayed. References into a std::map survive
  // later insertions.
  double& nextTryTime = nextTryTimes_[url];
  if (url.empty() || clock.realTime < nextTryTime) return false;
  // Blocks further tries while the download runs. When it ends, at 50 s say, the next one may
  // start at 60 s.
  nextTryTime = std::numeric_limits<double>::infinity();
  const auto ended = [](bool success, const ImageDownloader& loader) {
    LogInfo(Format("{0}_{1}", success, loader.url));
    Instance().nextTryTimes_[loader.url] = clock.realTime + retrySeconds;
  };
  CoroutineC::StartCoroutineC(ImageDownloader{.url = url, .onDownloadComplete = ended}.Download());
  return false;
}

}  // namespace play

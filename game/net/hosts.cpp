/*
 * Turns settings into server origins. Each call reads its setting anew and puts the placeholder in
 * for an empty one, so a caller gets something to append a path to. CheckSettings looks at the
 * settings themselves, because an origin no longer shows that its setting was empty.
 */
#include "game/net/hosts.h"

#include <vector>

#include "engine/content/settings.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {

namespace {

std::string Origin(std::string_view setting) {
  const std::string& origin = Setting(setting);
  return origin.empty() ? Hosts::placeholderOrigin : origin;
}

}  // namespace

std::string Hosts::Rank() { return Origin("rankServer"); }
std::string Hosts::Time() { return Origin("timeHost"); }
std::string Hosts::Country() { return Origin("countryHost"); }
std::string Hosts::IpAddress() { return Origin("addressHost"); }
std::string Hosts::Removal() { return Origin("removalHost"); }

void Hosts::CheckSettings() {
  if (Setting("rankServer").empty()) return;
  std::vector<std::string> empty;
  for (const char* host : {"timeHost", "countryHost"})  // the game sends the other hosts no requests yet
    if (Setting(host).empty()) empty.emplace_back(host);
  if (!empty.empty())
    LogWarning("content/settings.json names a rankServer, but no " + Join(empty, " and no ") +
               ". Without the time nobody has a name or a score, without the country no flag.");
}

std::string Hosts::RankPlainHttp() {
  constexpr std::string_view secure = "https:";
  std::string origin = Rank();
  return origin.starts_with(secure) ? origin.replace(0, secure.size(), "http:") : origin;
}

}  // namespace play

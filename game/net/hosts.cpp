#include "game/net/hosts.h"

#include "engine/content/settings.h"

namespace play {

namespace {

std::string Origin(std::string_view setting) {
  const std::string& named = Setting(setting);
  return named.empty() ? Hosts::madeUpOrigin : named;
}

}  // namespace

std::string Hosts::Rank() { return Origin("rankServer"); }
std::string Hosts::Time() { return Origin("timeHost"); }
std::string Hosts::Country() { return Origin("countryHost"); }
std::string Hosts::OwnAddress() { return Origin("addressHost"); }
std::string Hosts::Removal() { return Origin("removalHost"); }

std::string Hosts::RankPlainHttp() {
  constexpr std::string_view secure = "https:";
  std::string origin = Rank();
  return origin.starts_with(secure) ? origin.replace(0, secure.size(), "http:") : origin;
}

}  // namespace play

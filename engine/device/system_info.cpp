/*
 * Reads the language and the state of the network from the machine, and lets facts be set by name.
 * The constructor works out the language from environment variables. `NetworkReachable` prefers
 * the `network` override and otherwise looks through the network interfaces, keeping the result
 * for a second. `Set` finds a name in a table of member pointers, whose type decides how the text
 * is parsed.
 */
#include "engine/device/system_info.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>

#include <cstdlib>
#include <variant>

#include "engine/core/clock.h"
#include "engine/core/text.h"

namespace play {

namespace {

/// Turns a locale such as "pt_BR.UTF-8" into "pt-BR". For Chinese, the script replaces the country: "zh-Hant".
std::string SystemLanguage() {
  std::string locale;
  // The first variable with a text wins. An empty one leaves `locale` empty, so the next is tried.
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(name); locale.empty() && value) locale = value;
  // Cuts off the encoding and the modifier: "de_DE.UTF-8" becomes "de_DE". Without either, the
  // whole text stays.
  locale = locale.substr(0, locale.find_first_of(".@"));
  if (locale.empty() || locale == "C" || locale == "POSIX") return "en";
  if (locale == "zh_TW" || locale == "zh_HK" || locale == "zh_MO") return "zh-Hant";
  if (locale.starts_with("zh")) return "zh-Hans";
  if (const std::size_t country = locale.find('_'); country != std::string::npos) locale[country] = '-';
  return locale;
}

/// Whether a network interface other than loopback is up and has a usable address.
bool MachineHasNetwork() {
  ifaddrs* first = nullptr;
  // If the interfaces can't be listed, the machine counts as connected.
  if (getifaddrs(&first) != 0) return true;
  bool found = false;
  for (const ifaddrs* each = first; each; each = each->ifa_next) {
    // The mask keeps three flags. The comparison then needs the first two set and the loopback
    // flag clear.
    const bool up = (each->ifa_flags & (IFF_UP | IFF_RUNNING | IFF_LOOPBACK)) == (IFF_UP | IFF_RUNNING);
    if (!up || !each->ifa_addr) continue;
    if (each->ifa_addr->sa_family == AF_INET) found = true;
    if (each->ifa_addr->sa_family == AF_INET6) {
      const auto& address = reinterpret_cast<const sockaddr_in6*>(each->ifa_addr)->sin6_addr;
      // A link-local address exists even without a router, so it doesn't count as a connection.
      if (!IN6_IS_ADDR_LINKLOCAL(&address)) found = true;
    }
  }
  freeifaddrs(first);
  return found;
}

using Member = std::variant<std::string SystemInfo::*, int SystemInfo::*, float SystemInfo::*>;
const std::pair<std::string_view, Member> members[] = {
    {"model", &SystemInfo::model},
    {"processor", &SystemInfo::processor},
    {"processorCount", &SystemInfo::processorCount},
    {"memory", &SystemInfo::memory},
    {"graphicsVendor", &SystemInfo::graphicsVendor},
    {"graphicsName", &SystemInfo::graphicsName},
    {"graphicsMemory", &SystemInfo::graphicsMemory},
    {"density", &SystemInfo::density},
    {"language", &SystemInfo::language},
    {"deviceId", &SystemInfo::deviceId},
    {"version", &SystemInfo::version},
    {"versionNumber", &SystemInfo::versionNumber},
};

}  // namespace

SystemInfo::SystemInfo() : language(SystemLanguage()) {}

bool SystemInfo::NetworkReachable() const {
  if (network) return *network;
  // -1 means that the machine was never asked. An answer from 5.0 s still serves at 5.9 s; at 6.0
  // s the interfaces are read again.
  if (askedAt_ < 0 || clock.realTime - askedAt_ >= 1) {
    askedAt_ = clock.realTime;
    machineHasNetwork_ = MachineHasNetwork();
  }
  return machineHasNetwork_;
}

bool SystemInfo::Set(std::string_view fact, std::string_view value) {
  for (const auto& [name, member] : members) {
    if (name != fact) continue;
    if (const auto text = std::get_if<std::string SystemInfo::*>(&member)) {
      this->** text = value;
      return true;
    }
    if (const auto integer = std::get_if<int SystemInfo::*>(&member)) {
      const std::optional<int> number = ParseInt(value);
      // A text that isn't a number leaves the old value in place.
      if (number) this->** integer = *number;
      return number.has_value();
    }
    const std::optional<float> number = ParseFloat(value);
    if (number) this->*std::get<float SystemInfo::*>(member) = *number;
    return number.has_value();
  }
  return false;
}

}  // namespace play

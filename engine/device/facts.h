#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/global.h"

namespace play {

/// What the game may know of the device. A desktop passes for one strong phone, but for its language and network.
struct Facts {
  Facts();

  std::string model = "Desktop";
  std::string processor = "ARMv8 rev 1";
  int processorCount = 8;
  int memory = 8000;            // MB
  int graphicsVendor = 0x13B5;  // the maker's number on the PCI bus
  std::string graphicsName = "Desktop";
  int graphicsMemory = 6000;  // MB
  float density = 320;        // dots per inch, 0 when unknown
  std::string language;       // "pt-BR", "zh-Hant"
  std::string deviceId = "0123456789abcdef0123456789abcdef";
  std::string version = "1.0.0";
  int versionNumber = 1;

  std::optional<bool> network;  // none: as the machine has it; false also makes every request fail

  bool NetworkReachable() const;
  /// Sets a fact by its name above, as a story does. False when there is no such fact or the value doesn't suit it.
  bool Set(std::string_view fact, std::string_view value);

 private:
  mutable double askedAt_ = -1;
  mutable bool machineHasNetwork_ = false;
};

inline Global<Facts> facts;

}  // namespace play

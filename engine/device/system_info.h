#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/global.h"

namespace play {

/// What the game knows about the device. A desktop claims to be a powerful phone; only language and network are real.
struct SystemInfo {
  SystemInfo();

  std::string model = "Desktop";
  std::string processor = "ARMv8 rev 1";
  int processorCount = 8;
  int memory = 8000;            // MB
  int graphicsVendor = 0x13B5;  // the manufacturer's PCI vendor ID
  std::string graphicsName = "Desktop";
  int graphicsMemory = 6000;  // MB
  float density = 320;        // dots per inch; 0 if unknown
  std::string language;       // such as "pt-BR" or "zh-Hant"
  std::string deviceId = "0123456789abcdef0123456789abcdef";
  std::string version = "1.0.0";
  int versionNumber = 1;

  std::optional<bool> network;  // unset: whatever the machine has; false also makes every request fail

  bool NetworkReachable() const;
  /// Sets any fact except `network` by its name, for stories. Returns false if there is no such fact, or if the value
  /// doesn't fit.
  bool Set(std::string_view fact, std::string_view value);

 private:
  mutable double askedAt_ = -1;
  mutable bool machineHasNetwork_ = false;
};

inline Global<SystemInfo> systemInfo;

}  // namespace play

#pragma once

#include <string>

namespace play {

/// Names and pictures for players who haven't chosen any, and for made-up rivals.
struct NameTools {
  static std::string SetRandomName();
  /// A name as others read it. Stored, sent and compared, that of a player without one is "player".
  static std::string Shown(const std::string& name);
  static int GetHeadIDRandom();              // 1 to 24
  static int GetHeadID();                    // the player's own, drawn once and kept
  static std::string GetHeadSprite(int id);  // tx_icon05
};

}  // namespace play

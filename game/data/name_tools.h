#pragma once

#include <string>

namespace play {

/// Names and pictures for players who haven't chosen any, and for made-up rivals.
struct NameTools {
  static std::string SetRandomName();  // returns a name, and stores nothing
  /// A player without a name is stored, sent and compared as "player"; the screen shows that word in the current
  /// language.
  static std::string DisplayName(const std::string& name);
  static int GetHeadIDRandom();              // 1 to 24
  static int GetHeadID();                    // the player's own: chosen at random once, then stored
  static std::string GetHeadSprite(int id);  // tx_icon05
};

}  // namespace play

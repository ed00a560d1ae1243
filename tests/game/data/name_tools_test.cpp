/*
 * Checks that the player's picture number stays the same between calls, and that sprite names pad
 * it to two digits.
 */
#include "game/data/name_tools.h"

#include <gtest/gtest.h>

#include "engine/device/preferences.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

TEST(NameTools, KeepThePlayersPicture) {
  TestContent fresh;
  const int head = NameTools::GetHeadID();
  // A new random pick per call would hardly repeat 20 times.
  for (int i = 0; i < 20; ++i) EXPECT_EQ(NameTools::GetHeadID(), head);
  preferences->Write("HeadSpriteID", 17);
  EXPECT_EQ(NameTools::GetHeadSprite(NameTools::GetHeadID()), "tx_icon17");
  EXPECT_EQ(NameTools::GetHeadSprite(5), "tx_icon05");
  EXPECT_EQ(NameTools::GetHeadSprite(100), "tx_icon100");
}

}  // namespace
}  // namespace play
